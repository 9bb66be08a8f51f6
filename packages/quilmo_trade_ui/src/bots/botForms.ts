import { laterPart } from '../kit/laterPart';

/** The forms that create bots, each loaded when it is first opened. */

export const GridTradingClassic = laterPart(() =>
  import('./grid/form/GridTradingClassic').then((form) => form.GridTradingClassic),
);
export const GridTradingClassicAI = laterPart(() =>
  import('./grid/form/GridTradingClassicAI').then((form) => form.GridTradingClassicAI),
);
export const GridTradingClassicManual = laterPart(() =>
  import('./grid/form/GridTradingClassicManual').then((form) => form.GridTradingClassicManual),
);
export const GridTradingOld = laterPart(() =>
  import('./oldGrid/form/GridTradingOld').then((form) => form.GridTradingOld),
);
export const GridTradingFuture = laterPart(() =>
  import('./futureGrid/form/GridTradingFuture').then((form) => form.GridTradingFuture),
);
export const GridTradingLeverage = laterPart(() =>
  import('./borrowingGrid/form/GridTradingLeverage').then((form) => form.GridTradingLeverage),
);
export const GridTradingLoan = laterPart(() =>
  import('./borrowingGrid/form/GridTradingLoan').then((form) => form.GridTradingLoan),
);
export const GridTradingInfinity = laterPart(() =>
  import('./infinityGrid/form/GridTradingInfinity').then((form) => form.GridTradingInfinity),
);
export const DCATrading = laterPart(() =>
  import('./dca/form/DCATrading').then((form) => form.DCATrading),
);
export const TWAPTrading = laterPart(() =>
  import('./twap/form/TWAPTrading').then((form) => form.TWAPTrading),
);
export const TTPTrading = laterPart(() =>
  import('./trailing/form/TTPTrading').then((form) => form.TTPTrading),
);
export const TrailingBuySell = laterPart(() =>
  import('./trailing/form/TrailingBuySell').then((form) => form.TrailingBuySell),
);
export const SmartTrading = laterPart(() =>
  import('./smartTrade/form/SmartTrading').then((form) => form.SmartTrading),
);
/** No menu of this product offers it. */
export const GridTradingMoon = laterPart(() =>
  import('./grid/form/GridTradingMoon').then((form) => form.GridTradingMoon),
);
/** No menu of this product offers these two either. */
export const SLTrading = laterPart(() =>
  import('./stopLimit/form/SLTrading').then((form) => form.SLTrading),
);
export const SeparateTrading = laterPart(() =>
  import('./separate/form/SeparateTrading').then((form) => form.SeparateTrading),
);
/** Offered by no menu either; its pages are in `basketPages`. */
export const SRTrading = laterPart(() =>
  import('./rebalance/form/SRTrading').then((form) => form.SRTrading),
);
/** No menu of this product offers these either. The host hands them the pairs of its markets. */
export const FSArbitraging = laterPart(() =>
  import('./arbitrage/form/FSArbitraging').then((form) => form.FSArbitraging),
);
export const CM_FSArbitraging = laterPart(() =>
  import('./arbitrage/form/CM_FSArbitraging').then((form) => form.CM_FSArbitraging),
);
