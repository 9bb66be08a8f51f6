import { botFacts } from './botFacts';

/** A grid that borrows coins first and repays them last. */
export const isBorrowingGrid = (orderType: string): boolean =>
  botFacts(orderType)?.leverage === 'debt';

/** A grid with a debt or a futures position: it may be liquidated, and can't end without a market. */
export const isLeveragedGrid = (orderType: string): boolean =>
  botFacts(orderType)?.leverage !== undefined;
