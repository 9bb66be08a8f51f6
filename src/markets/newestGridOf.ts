import { ExchangeOrderType } from '@kestrelvane/trade_lib';

const gridTypesNewestFirst = [
  ExchangeOrderType.gridV3,
  ExchangeOrderType.gridPro,
  ExchangeOrderType.grid,
] as const;

/** An exchange has several generations of the classic grid; new bots are of the newest. */
export const newestGridOf = (support: readonly ExchangeOrderType[]) =>
  gridTypesNewestFirst.find((type) => support.includes(type));
