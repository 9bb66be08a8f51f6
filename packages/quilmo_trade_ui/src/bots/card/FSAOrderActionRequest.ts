import type { ExchangeOrder, ExchangeSymbol } from '@kestrelvane/trade_lib';
import type { FSAOrderAction } from '../types/tradeEnums';

/**
 * An action that the user has chosen for an arbitrage bot. The host app opens the page or sheet for
 * it.
 */
export interface FSAOrderActionRequest {
  type: FSAOrderAction;
  order: ExchangeOrder;
  spotSymbol?: ExchangeSymbol;
  swapSymbol?: ExchangeSymbol;
}
