import { ExchangeOrderType } from '@kestrelvane/trade_lib';

const BORROWING: readonly string[] = [
  ExchangeOrderType.gridLoan,
  ExchangeOrderType.gridLeverage,
  ExchangeOrderType.gridLeverageShort,
];

/** A grid that borrows coins first and repays them last. */
export const isBorrowingGrid = (orderType: string): boolean => BORROWING.includes(orderType);

/** A grid with a debt or a futures position: it may be liquidated, and can't end without a market. */
export const isLeveragedGrid = (orderType: string): boolean =>
  isBorrowingGrid(orderType) || orderType === ExchangeOrderType.gridFuture;
