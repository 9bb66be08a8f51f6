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

/** The key that a bot trades with. */
interface BotAccount {
  tradeApi: TradeAPIImpl;
  /** Where an arbitrage bot holds its contract. */
  futureApi?: FutureAPIImp;
  /** What it holds, the last known first. */
  balances: TradeBalanceSource;
  /** What it holds now. */
  queryBalances: TradeBalanceSource;
}

export interface BotOrderListHandle {
  /** Brings the first bot to the top. */
  backToTop(): void;
}

export interface BotOrderListProps extends OrderCardHost {
  ref?: Ref<BotOrderListHandle>;
  /** Fixed for the life of the list. */
  currentOrderStatus: OrderListStatus;
  currentOrderPairType: OrderPairType;
  exchangeSymbolInfo: SelectedPair;
  tradeApi: TradeAPIImpl;
  /** What a bot trades with, which may be another key than the selected one. */
  accountOf?: (order: ExchangeOrder) => BotAccount;
  /** Nothing is loaded without a signed-in user. */
  isLogin?: boolean;
  /** The host page is shown and the app is active. */
  isPageFocus?: boolean;
  /** Keep the function while the header needs no new drawing. */
  renderListHeaderComponent?: () => ReactElement | null;
  setIsLoadingTradeOrder?: (isLoading: boolean) => void;
  /** Told whether the list is empty, whenever it isn't loading. */
  setShowNoDataView?: (isEmpty: boolean) => void;
  /** `ExchangeDataProvider.getTickerObservableBatch` */
  subscribeTickerBatch?: SubscribeTickerBatch;
  /** The bots that the account socket pushes. */
  orderWebsocketObserve?: (exchange: string) => Observable<ExchangeOrder>;
  /**
   * Emits whenever the account socket is connected (again): what it would have pushed before is
   * lost, so the list asks. `() => WebsocketProvider.accountWebSocket.getOpenObservable()`
   */
  orderWebsocketOpenObserve?: () => Observable<unknown>;
  publisherList?: readonly Publisher[];
  currentOrderType?: OrderTypeFilter;
}
