import { ExchangeOrderType } from '@kestrelvane/trade_lib';

/** The generations of the ordinary grid bot, the oldest first. */
export const gridGenerations = [
  ExchangeOrderType.grid,
  ExchangeOrderType.gridPro,
  ExchangeOrderType.gridV3,
] as const;

/** The newest generation that an exchange supports. New bots use this type. */
export const newestGridOf = (support: readonly ExchangeOrderType[]) =>
  gridGenerations.findLast((type) => support.includes(type));
