import { laterPart } from '../kit/laterPart';

/** Whole pages about bots, each loaded when it is first opened. */

export const OrderStuckReport = laterPart(() =>
  import('./report/OrderStuckReport').then((part) => part.OrderStuckReport),
);
/** No page of this product leads here. */
export const FSARiskPlan = laterPart(() =>
  import('./arbitrage/FSARiskPlan').then((page) => page.FSARiskPlan),
);
