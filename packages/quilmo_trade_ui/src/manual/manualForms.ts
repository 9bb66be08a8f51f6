import { lazyComponent } from '../kit/lazyComponent';

/** Forms for manual orders that host apps show by themselves. Each is loaded when first opened. */

export const StopLimitTrading = lazyComponent(() =>
  import('./sides/StopLimitTrading').then((form) => form.StopLimitTrading),
);
export const LimitTrading = lazyComponent(() =>
  import('./sides/LimitTrading').then((form) => form.LimitTrading),
);
export const MarketTrading = lazyComponent(() =>
  import('./sides/MarketTrading').then((form) => form.MarketTrading),
);
export const SwapView = lazyComponent(() =>
  import('./swap/SwapView').then((form) => form.SwapView),
);
