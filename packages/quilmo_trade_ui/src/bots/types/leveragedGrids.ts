import { botFacts } from './botFacts';

export const isBorrowingGrid = (orderType: string): boolean =>
  botFacts(orderType)?.leverage === 'debt';

/**
 * Whether a grid has a debt or a futures position. Such a grid can be liquidated, and can't end
 * while its market is closed.
 */
export const isLeveragedGrid = (orderType: string): boolean =>
  botFacts(orderType)?.leverage !== undefined;
