import type { Observable } from 'rxjs';
import type { BalanceItem } from '../balances/FullBalance';
import type { CreateOrderRequest, CreateOrderResult } from '../orders/CreateOrderRequest';
import type { WalletService } from '../wallet/WalletService';
import type { AdapterContext } from './AdapterContext';
import type { LocalAdapter } from './LocalAdapter';

/**
 * The adapter of a key whose orders run on the operator's servers, as functions such as
 * `createOrder(api, request)` receive it.
 */
export interface BotAdapterContext extends AdapterContext {
  /**
   * The adapter that trades directly with the exchange, for keys that the operator's servers can't
   * use; else null.
   */
  readonly baseExchangeAdapterImpl: LocalAdapter | null;
  /** The wallet of the key; only keys of the operator's own exchange have one. */
  readonly assetAPIImpl?: WalletService;
  createOrder(request: CreateOrderRequest): Observable<CreateOrderResult | undefined>;
  createMarketOrder(request: CreateOrderRequest): Observable<CreateOrderResult>;
  createCustomOrder(request: CreateOrderRequest): Observable<CreateOrderResult>;
  getBalancesOnce(): Observable<BalanceItem[]>;
}
