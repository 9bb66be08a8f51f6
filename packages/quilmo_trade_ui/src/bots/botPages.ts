import { lazyComponent } from '../kit/lazyComponent';

/** Whole pages about bots, each loaded when it is first opened. */

export const OrderStuckReport = lazyComponent(() =>
  import('./report/OrderStuckReport').then((part) => part.OrderStuckReport),
);
/** Not opened by any page of this app. */
export const FSARiskPlan = lazyComponent(() =>
  import('./arbitrage/FSARiskPlan').then((page) => page.FSARiskPlan),
);
