import type { Observable } from 'rxjs';
import type { BalanceItem } from '../balances/FullBalance';
import type { CreateOrderRequest, CreateOrderResult } from '../orders/CreateOrderRequest';
import type { ExchangeOrder } from '../orders/ExchangeOrder';
import type { ExchangeSymbol } from '../pairs/exchangeSymbols';
import type { PublicTrade } from '../pairs/PublicTrade';
import type { ExchangeOperations } from './AdapterContext';

/** The side of an adapter that trades straight with the exchange, without the operator. */
export interface LocalAdapter extends ExchangeOperations {
  symbols: ExchangeSymbol[] | null;
  getBalancesOnce(): Observable<BalanceItem[]>;
  getTrades(base: string, quote: string): Observable<PublicTrade[]>;
  createMarketOrder(request: CreateOrderRequest): Observable<CreateOrderResult>;
  createCustomOrder(request: CreateOrderRequest): Observable<CreateOrderResult>;
  /** Gives the order's id. */
  cancelCustomOrder(order: ExchangeOrder): Observable<string>;
}
