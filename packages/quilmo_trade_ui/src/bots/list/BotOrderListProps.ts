import type { ExchangeOrder, FutureAPIImp, TradeAPIImpl } from '@kestrelvane/trade_lib';
import type { TradeBalanceSource } from '@kestrelvane/trade_processors';
import type { ReactElement, Ref } from 'react';
import type { Observable } from 'rxjs';
import type { OrderCardHost } from '../card/OrderCardProps';
import type { Publisher } from '../note/notePrompt';
import type { OrderListStatus, OrderPairType } from '../types/tradeEnums';
import type { SubscribeTickerBatch } from './cardTickers';
import type { SelectedPair } from './orderSections';
import type { OrderTypeFilter } from './pushedBots';

/** The APIs and balances of the exchange key that a bot trades with. */
interface BotAccount {
  tradeApi: TradeAPIImpl;
  /** The API of the futures account that an arbitrage bot uses besides its spot account. */
  futureApi?: FutureAPIImp;
  /** Emits the balances, starting with the last known ones. */
  balances: TradeBalanceSource;
  queryBalances: TradeBalanceSource;
}

export interface BotOrderListHandle {
  backToTop(): void;
}

export interface BotOrderListProps extends OrderCardHost {
  ref?: Ref<BotOrderListHandle>;
  /** Whether running or finished bots are listed. Must stay the same while the list is mounted. */
  currentOrderStatus: OrderListStatus;
  currentOrderPairType: OrderPairType;
  exchangeSymbolInfo: SelectedPair;
  tradeApi: TradeAPIImpl;
  /** Finds the exchange key that a bot trades with. It may differ from the selected key. */
  accountOf?: (order: ExchangeOrder) => BotAccount;
  /** Whether a user is signed in. Otherwise the list loads nothing. */
  isLogin?: boolean;
  /** Whether the host page is shown and the app is active. */
  isPageFocus?: boolean;
  /**
   * Renders the list's header. Pass the same function as long as the header doesn't change, because
   * a new function renders the header again.
   */
  renderListHeaderComponent?: () => ReactElement | null;
  setIsLoadingTradeOrder?: (isLoading: boolean) => void;
  /** Called when the list has loaded, with whether it is empty. */
  setShowNoDataView?: (isEmpty: boolean) => void;
  /** Subscribes to live tickers. Usually `ExchangeDataProvider.getTickerObservableBatch`. */
  subscribeTickerBatch?: SubscribeTickerBatch;
  /** Emits the bots that the account socket pushes. */
  orderWebsocketObserve?: (exchange: string) => Observable<ExchangeOrder>;
  /**
   * Emits whenever the account socket is connected (again). The list is then reloaded, because
   * pushes were lost meanwhile. Usually
   * `() => WebsocketProvider.accountWebSocket.getOpenObservable()`.
   */
  orderWebsocketOpenObserve?: () => Observable<unknown>;
  publisherList?: readonly Publisher[];
  currentOrderType?: OrderTypeFilter;
}
