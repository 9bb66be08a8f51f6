import type { Observable } from 'rxjs';
import type { BalanceItem } from '../balances/FullBalance';
import type { CreateOrderRequest, CreateOrderResult } from '../orders/CreateOrderRequest';
import type { ExchangeOrder } from '../orders/ExchangeOrder';
import type { ExchangeSymbol } from '../pairs/exchangeSymbols';
import type { PublicTrade } from '../pairs/PublicTrade';
import type { ExchangeOperations } from './AdapterContext';

/** An adapter that trades directly with the exchange, without the operator's servers. */
export interface LocalAdapter extends ExchangeOperations {
  symbols: ExchangeSymbol[] | null;
  getBalancesOnce(): Observable<BalanceItem[]>;
  getTrades(base: string, quote: string): Observable<PublicTrade[]>;
  createMarketOrder(request: CreateOrderRequest): Observable<CreateOrderResult>;
  createCustomOrder(request: CreateOrderRequest): Observable<CreateOrderResult>;
  /** Cancels an order, and gives its id. */
  cancelCustomOrder(order: ExchangeOrder): Observable<string>;
}
