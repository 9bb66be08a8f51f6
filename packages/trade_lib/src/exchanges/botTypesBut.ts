import { type BotType, ExchangeOrderType } from '../enums/tradeEnums';

/** All bot types but the given ones: a new type belongs to them by itself. */
export function botTypesBut(...others: readonly BotType[]): readonly ExchangeOrderType[] {
  const { limit, market } = ExchangeOrderType;
  const leftOut: readonly ExchangeOrderType[] = [limit, market, ...others];
  return Object.values(ExchangeOrderType).filter((type) => !leftOut.includes(type));
}
