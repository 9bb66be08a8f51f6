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

/** The APIs and balances of the key that a bot trades with. */
interface BotAccount {
  tradeApi: TradeAPIImpl;
  /** The futures account of an arbitrage bot. */
  futureApi?: FutureAPIImp;
  /** The balances, starting with the last known ones. */
  balances: TradeBalanceSource;
  /** The current balances. */
  queryBalances: TradeBalanceSource;
}

export interface BotOrderListHandle {
  /** Scrolls to the first bot. */
  backToTop(): void;
}

export interface BotOrderListProps extends OrderCardHost {
  ref?: Ref<BotOrderListHandle>;
  /** Fixed for the life of the list. */
  currentOrderStatus: OrderListStatus;
  currentOrderPairType: OrderPairType;
  exchangeSymbolInfo: SelectedPair;
  tradeApi: TradeAPIImpl;
  /** Finds the key that a bot trades with. It may differ from the selected key. */
  accountOf?: (order: ExchangeOrder) => BotAccount;
  /** Nothing is loaded without a signed-in user. */
  isLogin?: boolean;
  /** The host page is shown and the app is active. */
  isPageFocus?: boolean;
  /** Pass the same function as long as the header doesn't change. */
  renderListHeaderComponent?: () => ReactElement | null;
  setIsLoadingTradeOrder?: (isLoading: boolean) => void;
  /** Called with whether the list is empty, once it has loaded. */
  setShowNoDataView?: (isEmpty: boolean) => void;
  /** `ExchangeDataProvider.getTickerObservableBatch` */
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
