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
/**
 * The form for "moon" grids, which have a very wide price range. No menu of this app offers it;
 * other host apps may.
 */
export const GridTradingMoon = lazyComponent(() =>
  import('./grid/form/GridTradingMoon').then((form) => form.GridTradingMoon),
);
/**
 * The forms for a limit order that waits for a trigger price (`SLTrading`) and for a ladder of
 * limit orders (`SeparateTrading`). No menu of this app offers them; other host apps may.
 */
export const SLTrading = lazyComponent(() =>
  import('./stopLimit/form/SLTrading').then((form) => form.SLTrading),
);
export const SeparateTrading = lazyComponent(() =>
  import('./ladder/form/SeparateTrading').then((form) => form.SeparateTrading),
);
/**
 * The form for baskets of coins. No menu of this app offers it; other host apps may. The pages that
 * it opens are in `basketPages`.
 */
export const SRTrading = lazyComponent(() =>
  import('./rebalance/form/SRTrading').then((form) => form.SRTrading),
);
/**
 * The forms for arbitrage bots. No menu of this app offers them. Other host apps must pass them the
 * pairs of both markets.
 */
export const FSArbitraging = lazyComponent(() =>
  import('./arbitrage/form/FSArbitraging').then((form) => form.FSArbitraging),
);
export const CM_FSArbitraging = lazyComponent(() =>
  import('./arbitrage/form/CM_FSArbitraging').then((form) => form.CM_FSArbitraging),
);
