import type { ExchangeOrder, ExchangeOrderType, TradeAPIImpl } from '@kestrelvane/trade_lib';
import { type ReactNode, type Ref, useImperativeHandle } from 'react';
import { View } from 'react-native';
import type { Observable } from 'rxjs';
import type { Publisher } from '../dialogs/notePrompt';
import type { OrderListStatus, OrderPairType } from '../shared/tradeEnums';
import type { SubscribeTickerBatch } from './cardTickers';
import type { OrderCardHost } from './OrderCardProps';

export interface BotOrderListHandle {
  /** Brings the first bot to the top. */
  backToTop(): void;
}

/** The pair that the user has selected. */
export interface SelectedPair {
  base: string;
  quote: string;
  baseDisplay: string;
}

export interface BotOrderListProps extends OrderCardHost {
  ref?: Ref<BotOrderListHandle>;
  /** Fixed for the life of the list. */
  currentOrderStatus: OrderListStatus;
  currentOrderPairType: OrderPairType;
  exchangeSymbolInfo: SelectedPair;
  tradeApi: TradeAPIImpl;
  /** Nothing is loaded without a signed-in user. */
  isLogin?: boolean;
  /** The host page is shown and the app is active. */
  isPageFocus?: boolean;
  renderListHeaderComponent?: () => ReactNode;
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
  /** The names of the routes shown now and before, of hosts that know better than the navigator. */
  currentRoute?: string;
  previousRoute?: string;
  currentOrderType?: 'all' | readonly ExchangeOrderType[];
}

/** The user's bots, one card each. */
export const BotOrderList = ({ ref, renderListHeaderComponent }: BotOrderListProps) => {
  useImperativeHandle(ref, () => ({ backToTop: () => {} }));
  return <View>{renderListHeaderComponent?.()}</View>;
};
