import { laterPart } from '../kit/laterPart';

/** Whole pages about bots, each loaded when it is first opened. */

export const OrderStuckReport = laterPart(() =>
  import('./report/OrderStuckReport').then((part) => part.OrderStuckReport),
);
