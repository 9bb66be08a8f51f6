import { lazyComponent } from '../kit/lazyComponent';

/** The forms that create bots, each loaded when it is first opened. */

export const GridTradingClassic = lazyComponent(() =>
  import('./grid/form/GridTradingClassic').then((form) => form.GridTradingClassic),
);
export const GridTradingClassicAI = lazyComponent(() =>
  import('./grid/form/GridTradingClassicAI').then((form) => form.GridTradingClassicAI),
);
export const GridTradingClassicManual = lazyComponent(() =>
  import('./grid/form/GridTradingClassicManual').then((form) => form.GridTradingClassicManual),
);
export const GridTradingOld = lazyComponent(() =>
  import('./oldGrid/form/GridTradingOld').then((form) => form.GridTradingOld),
);
export const GridTradingFuture = lazyComponent(() =>
  import('./futureGrid/form/GridTradingFuture').then((form) => form.GridTradingFuture),
);
export const GridTradingLeverage = lazyComponent(() =>
  import('./borrowingGrid/form/GridTradingLeverage').then((form) => form.GridTradingLeverage),
);
export const GridTradingLoan = lazyComponent(() =>
  import('./borrowingGrid/form/GridTradingLoan').then((form) => form.GridTradingLoan),
);
export const GridTradingInfinity = lazyComponent(() =>
  import('./infinityGrid/form/GridTradingInfinity').then((form) => form.GridTradingInfinity),
);
export const DCATrading = lazyComponent(() =>
  import('./dca/form/DCATrading').then((form) => form.DCATrading),
);
export const TWAPTrading = lazyComponent(() =>
  import('./twap/form/TWAPTrading').then((form) => form.TWAPTrading),
);
export const TTPTrading = lazyComponent(() =>
  import('./trailing/form/TTPTrading').then((form) => form.TTPTrading),
);
export const TrailingBuySell = lazyComponent(() =>
  import('./trailing/form/TrailingBuySell').then((form) => form.TrailingBuySell),
);
export const SmartTrading = lazyComponent(() =>
  import('./smartTrade/form/SmartTrading').then((form) => form.SmartTrading),
);
/** Not offered in any menu of this app. */
export const GridTradingMoon = lazyComponent(() =>
  import('./grid/form/GridTradingMoon').then((form) => form.GridTradingMoon),
);
/** Not offered in any menu of this app, and neither is `SeparateTrading`. */
export const SLTrading = lazyComponent(() =>
  import('./stopLimit/form/SLTrading').then((form) => form.SLTrading),
);
export const SeparateTrading = lazyComponent(() =>
  import('./ladder/form/SeparateTrading').then((form) => form.SeparateTrading),
);
/** Not offered in any menu of this app. The pages that it opens are in `basketPages`. */
export const SRTrading = lazyComponent(() =>
  import('./rebalance/form/SRTrading').then((form) => form.SRTrading),
);
/**
 * The arbitrage forms aren't offered in any menu of this app. A host app passes them the pairs of
 * its markets.
 */
export const FSArbitraging = lazyComponent(() =>
  import('./arbitrage/form/FSArbitraging').then((form) => form.FSArbitraging),
);
export const CM_FSArbitraging = lazyComponent(() =>
  import('./arbitrage/form/CM_FSArbitraging').then((form) => form.CM_FSArbitraging),
);
