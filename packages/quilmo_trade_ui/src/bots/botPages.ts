import { lazyComponent } from '../kit/lazyComponent';

/** Whole pages about bots, each loaded when it is first opened. */

export const OrderStuckReport = lazyComponent(() =>
  import('./report/OrderStuckReport').then((part) => part.OrderStuckReport),
);
/**
 * The page of the plan that covers losses of arbitrage bots. No page of this app opens it; other
 * host apps may.
 */
export const FSARiskPlan = lazyComponent(() =>
  import('./arbitrage/FSARiskPlan').then((page) => page.FSARiskPlan),
);
