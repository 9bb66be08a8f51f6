/*
 * Decides from the bot types that an exchange supports whether bots are possible: one match with a
 * list built once at load is enough, and an empty `support` gives false.
 */
import type { AdapterState } from '../context/AdapterContext';
import { ExchangeOrderType } from '../enums/tradeEnums';
import { botTypesExcept } from '../exchanges/botTypesExcept';

const { gridShort, smartTrade, SL_Pro, fsa, cm_fsa, SR, trailingBuy, trailingSell } =
  ExchangeOrderType;

const strategyTypes = botTypesExcept(
  gridShort,
  smartTrade,
  SL_Pro,
  fsa,
  cm_fsa,
  SR,
  trailingBuy,
  trailingSell,
);

/** Whether the bot service may have bots for keys of this exchange. */
export function shouldCheckStrategyOrder({ tradeExchangeInfo }: AdapterState): boolean {
  return strategyTypes.some((type) => tradeExchangeInfo.support.includes(type));
}
