import { laterPart } from '../kit/laterPart';

/** The forms for orders by hand that stand alone, each loaded when it is first opened. */

export const StopLimitTrading = laterPart(() =>
  import('./sides/StopLimitTrading').then((form) => form.StopLimitTrading),
);
export const LimitTrading = laterPart(() =>
  import('./sides/LimitTrading').then((form) => form.LimitTrading),
);
export const MarketTrading = laterPart(() =>
  import('./sides/MarketTrading').then((form) => form.MarketTrading),
);
export const SwapView = laterPart(() => import('./swap/SwapView').then((form) => form.SwapView));
