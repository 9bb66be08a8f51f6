import type { ExchangeOrder, ExchangeSymbol } from '@kestrelvane/trade_lib';
import type { FSAOrderAction } from '../types/tradeEnums';

/** Asks the host screen to operate an arbitrage bot. */
export interface FSAOrderActionRequest {
  type: FSAOrderAction;
  order: ExchangeOrder;
  spotSymbol?: ExchangeSymbol;
  swapSymbol?: ExchangeSymbol;
}
