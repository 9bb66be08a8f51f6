import { type BotType, ExchangeOrderType } from '../enums/tradeEnums';

/** All bot types except the given ones. New bot types are included automatically. */
export function botTypesExcept(...excluded: readonly BotType[]): readonly ExchangeOrderType[] {
  const { limit, market } = ExchangeOrderType;
  const excludedTypes: readonly ExchangeOrderType[] = [limit, market, ...excluded];
  return Object.values(ExchangeOrderType).filter((type) => !excludedTypes.includes(type));
}
