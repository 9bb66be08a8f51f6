import { lazyComponent } from '../kit/lazyComponent';

/** Whole pages about bots, each loaded when it is first opened. */

export const OrderStuckReport = lazyComponent(() =>
  import('./report/OrderStuckReport').then((part) => part.OrderStuckReport),
);
/** No page of this product leads here. */
export const FSARiskPlan = lazyComponent(() =>
  import('./arbitrage/FSARiskPlan').then((page) => page.FSARiskPlan),
);
