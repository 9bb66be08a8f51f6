import type { Observable } from 'rxjs';
import type { BalanceItem } from '../balances/FullBalance';
import type { CreateOrderRequest, CreateOrderResult } from '../orders/CreateOrderRequest';
import type { WalletService } from '../wallet/WalletService';
import type { AdapterContext } from './AdapterContext';
import type { LocalAdapter } from './LocalAdapter';

/** The first argument of the operations on a key whose orders run on the operator's servers. */
export interface BotAdapterContext extends AdapterContext {
  /** Trades directly with the exchange, for keys that the operator can't use. */
  readonly baseExchangeAdapterImpl: LocalAdapter | null;
  /** The wallet, for keys of the operator's own exchange. */
  readonly assetAPIImpl?: WalletService;
  createOrder(request: CreateOrderRequest): Observable<CreateOrderResult | undefined>;
  createMarketOrder(request: CreateOrderRequest): Observable<CreateOrderResult>;
  createCustomOrder(request: CreateOrderRequest): Observable<CreateOrderResult>;
  getBalancesOnce(): Observable<BalanceItem[]>;
}
