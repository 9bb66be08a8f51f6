import type { Observable } from 'rxjs';
import type { CreateOrderRequest, CreateOrderResult } from '../bots/CreateOrderRequest';
import type { ExchangeOrder } from '../orders/ExchangeOrder';
import type { ExchangeRoads } from './AdapterContext';
import type { ExchangeSymbol } from './exchangeSymbols';
import type { BalanceItem } from './FullBalance';
import type { PublicTrade } from './PublicTrade';

/** The side of an adapter that trades straight with the exchange, without the operator. */
export interface LocalAdapter extends ExchangeRoads {
  symbols: ExchangeSymbol[] | null;
  getBalancesOnce(): Observable<BalanceItem[]>;
  getTrades(base: string, quote: string): Observable<PublicTrade[]>;
  createMarketOrder(request: CreateOrderRequest): Observable<CreateOrderResult>;
  createCustomOrder(request: CreateOrderRequest): Observable<CreateOrderResult>;
  /** Gives the order's id. */
  cancelCustomOrder(order: ExchangeOrder): Observable<string>;
}
