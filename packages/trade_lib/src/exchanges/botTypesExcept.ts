import { type BotType, ExchangeOrderType } from '../enums/tradeEnums';

/** All bot types but the given ones: a new type belongs to them by itself. */
export function botTypesExcept(...excluded: readonly BotType[]): readonly ExchangeOrderType[] {
  const { limit, market } = ExchangeOrderType;
  const excludedTypes: readonly ExchangeOrderType[] = [limit, market, ...excluded];
  return Object.values(ExchangeOrderType).filter((type) => !excludedTypes.includes(type));
}
