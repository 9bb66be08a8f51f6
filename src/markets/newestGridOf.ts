import { ExchangeOrderType } from '@kestrelvane/trade_lib';

const gridTypesNewestFirst = [
  ExchangeOrderType.gridV3,
  ExchangeOrderType.gridPro,
  ExchangeOrderType.grid,
] as const;

/** The newest type of the classic grid bot that an exchange supports. New bots use this type. */
export const newestGridOf = (support: readonly ExchangeOrderType[]) =>
  gridTypesNewestFirst.find((type) => support.includes(type));
