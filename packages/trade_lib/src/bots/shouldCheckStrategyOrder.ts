import type { AdapterState } from '../context/AdapterContext';
import { ExchangeOrderType } from '../enums/tradeEnums';

const strategyTypes: readonly ExchangeOrderType[] = [
  ExchangeOrderType.grid,
  ExchangeOrderType.gridPro,
  ExchangeOrderType.gridV3,
  ExchangeOrderType.gridClassic,
  ExchangeOrderType.ig,
  ExchangeOrderType.aip,
  ExchangeOrderType.twap,
  ExchangeOrderType.gridLoan,
  ExchangeOrderType.gridLeverage,
  ExchangeOrderType.gridLeverageShort,
  ExchangeOrderType.gridFuture,
  ExchangeOrderType.stopLimit,
  ExchangeOrderType.trailingStop,
];

/** Whether the bot service has anything to tell about keys of this exchange. */
export function shouldCheckStrategyOrder({ tradeExchangeInfo }: AdapterState): boolean {
  return strategyTypes.some((type) => tradeExchangeInfo.support.includes(type));
}
