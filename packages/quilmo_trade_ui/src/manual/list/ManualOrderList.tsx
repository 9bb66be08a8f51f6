/*
 * Shows a user's manual orders, either the open or the finished ones. `useManualOrder` supplies
 * the data source, and the hooks after it connect it to order operations, focus and the stream of
 * pushed orders. Its state is freed of repeated ids and turned into sections, whose first one
 * supplies the rows and the report to the host. The current filter steers both the query and the
 * choice of pushed orders.
 */
import {
  ExchangeID,
  type ExchangeOrder,
  ExchangeOrderSide,
  ExchangeOrderStatus,
  ExchangeOrderType,
  ManualOrderStatus,
  NumberCommonUtils,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import { useColours, useStr } from '@kestrelvane/ui_base';
import {
  type ReactElement,
  useCallback,
  useEffect,
  useEffectEvent,
  useMemo,
  useState,
} from 'react';
import { FlatList, StyleSheet, View, type ViewToken } from 'react-native';
import type { Observable } from 'rxjs';
import { useBotOrdersTickerWebsocket } from '../../bots/list/cardTickerHooks';
import { botOrderTickerKey, type SubscribeTickerBatch } from '../../bots/list/cardTickers';
import { ListFooter } from '../../bots/list/ListFooter';
import type { SelectedPair } from '../../bots/list/orderSections';
import { unique } from '../../bots/list/unique';
import { useThrottledState } from '../../bots/list/useListedBots';
import { useNotifyHost } from '../../bots/list/useNotifyHost';
import { OrderPairType } from '../../bots/types/tradeEnums';
import { toastBottom } from '../../kit/feedback/toast';
import { isQuilmoProduct } from '../../kit/host/isQuilmoProduct';
import { MovedRowsShield, RowShield } from '../../kit/presses/MovedRowsShield';
import { TopSelectorBar } from '../../kit/selectors/TopSelectorBar';
import { PText } from '../../kit/text/PText';
import { PullToRefresh } from '../../kit/widgets/PullToRefresh';
import { CustomOrderCardView } from '../cards/CustomOrderCardView';
import { CustomOrderHistoryCard } from '../cards/CustomOrderHistoryCard';
import {
  getManualOrderListData,
  useManualOrder,
  useManualOrderDataRequestByOrderOperation,
  useManualOrderDataRequestByViewFocues,
  useManualOrderWebSocket,
} from './manualOrderData';
import { useCancelManualOrder } from './useCancelManualOrder';

export interface ManualOrderListProps {
  /**
   * A host may pass a new record in each render: the sections depend on its strings, not on its
   * identity.
   */
  exchangeSymbolInfo: SelectedPair;
  tradeApi: TradeAPIImpl;
  currentOrderPairType: OrderPairType;
  /** Whether the list shows open orders; otherwise it shows finished ones. */
  queryOpen: boolean;
  isLogin: boolean;
  /** The list subscribes to prices only while the page is focused. */
  isPageFocused: boolean;
  /**
   * Goes to two hooks, one for the listed data and one for the messages about filled orders. An
   * effect depends on its identity, so a function made anew in each render would also subscribe
   * anew each time.
   */
  orderWebsocketObserve?: (exchange: string) => Observable<ExchangeOrder>;
  subscribeTickerBatch?: SubscribeTickerBatch;
  /**
   * Called as a plain function during the render, so hooks inside it would count as hooks of
   * `ManualOrderList`.
   */
  renderListHeaderComponent?: () => ReactElement | null;
  setShowNoDataView?: (isEmpty: boolean) => void;
  setIsLoadingTradeOrder?: (isLoading: boolean) => void;
  /**
   * Gets the listed limit and market orders of the page's pair, or none if the list shows all
   * pairs.
   */
  setTradeOrders?: (orders: readonly ExchangeOrder[]) => void;
}

/**
 * The selector bar works with text keys. The statuses are turned into text for it and back with
 * `Number`, so they must stay numeric.
 */
const FILTERS = [
  [ManualOrderStatus.finished, 'manual_history_all'],
  [ManualOrderStatus.filled, 'manual_history_filled'],
  [ManualOrderStatus.canceled, 'manual_history_canceled'],
] as const;

/** Refreshes only orders that stay visible, not those that the user scrolls past quickly. */
const viewability = { viewAreaCoveragePercentThreshold: 0, minimumViewTime: 150 };

/** Whether a list with the given filter must handle a pushed order. */
const matchesFilter = (filter: ManualOrderStatus, order: ExchangeOrder): boolean => {
  // The list of open orders needs finished orders, too: they replace, and so remove, the open
  // record.
  if (filter === ManualOrderStatus.running) return true;
  // Leaves out pushed orders without a filled amount, such as one that was canceled before
  // anything was bought or sold.
  if (!order.exchangeCustomOrder?.filled_amount) return false;
  if (filter === ManualOrderStatus.finished) return true;
  // An order canceled after half of it was filled doesn't have the state `filled`, so it belongs
  // under `canceled`, not under `filled`.
  const isFilled = order.state === ExchangeOrderStatus.filled;
  return isFilled === (filter === ManualOrderStatus.filled);
};

/** Shows a message when one of the user's market orders has been filled. */
const useFilledMessage = (
  { queryOpen, orderWebsocketObserve }: ManualOrderListProps,
  market: string,
): void => {
  const $st = useStr();
  // As an effect event, this reads the current translation function without making it a
  // dependency, so a new one doesn't cause a new subscription.
  const showFilled = useEffectEvent(
    ({ baseDisplay, exchangeCustomOrder: order }: ExchangeOrder) => {
      // Amount and price come from this inner record, so there is no message without it.
      if (!order) return;
      const isBuy = order.side === ExchangeOrderSide.buy;
      toastBottom(
        $st(isBuy ? 'manual_order_filled_buy' : 'manual_order_filled_sell', {
          count: NumberCommonUtils.toNormalPrice(order.amount || order.filled_amount),
          base: baseDisplay,
          price: NumberCommonUtils.toNormalPrice(order.avgDealPrice),
        }),
      );
    },
  );
  useEffect(() => {
    // The list of finished orders doesn't subscribe, so it shows no messages of its own.
    if (!queryOpen) return undefined;
    const subscription = orderWebsocketObserve?.(market).subscribe({
      next: (order) => {
        const { orderType, state } = order;
        if (orderType === ExchangeOrderType.market && state === ExchangeOrderStatus.filled) {
          showFilled(order);
        }
      },
      // Without a handler, RxJS would raise a failure of the stream as an uncaught error. The
      // failure still ends this subscription, and a new one starts when a dependency of the effect
      // changes.
      error: () => {},
    });
    // Without a stream from the host there is no subscription to end.
    return () => subscription?.unsubscribe();
  }, [queryOpen, orderWebsocketObserve, market]);
};

/**
 * Other types, such as `stop_limit_pro`, stay in the list but are left out of the report.
 */
const isPlainOrder = ({ orderType }: ExchangeOrder): boolean =>
  orderType === ExchangeOrderType.limit || orderType === ExchangeOrderType.market;

const useReportOrders = (
  { currentOrderPairType, setTradeOrders }: ManualOrderListProps,
  listedOrders: readonly ExchangeOrder[],
): void => {
  // Hosts often pass a new callback in each render. The effect event calls the current one without
  // running the effect again; as a dependency, it could cause an endless loop of reports and
  // renders.
  const report = useEffectEvent((orders: readonly ExchangeOrder[]) => setTradeOrders?.(orders));
  useEffect(() => {
    const isAll = currentOrderPairType === OrderPairType.all;
    // The empty array replaces an earlier report when the user switches to all pairs, so the host
    // doesn't keep outdated orders.
    report(isAll ? [] : listedOrders.filter(isPlainOrder));
  }, [currentOrderPairType, listedOrders]);
};

export const ManualOrderList = (props: ManualOrderListProps) => {
  const {
    exchangeSymbolInfo,
    tradeApi,
    currentOrderPairType,
    queryOpen,
    isLogin,
    isPageFocused,
    orderWebsocketObserve,
    subscribeTickerBatch,
    renderListHeaderComponent,
  } = props;
  const $st = useStr();
  const colours = useColours();
  const { market } = tradeApi.getInnerApiKeyInfo();
  const [finishedFilter, setFinishedFilter] = useState<ManualOrderStatus>(
    ManualOrderStatus.finished,
  );
  // Open orders have no selector bar, so `running` takes the place of the selected filter.
  const filter = queryOpen ? ManualOrderStatus.running : finishedFilter;
  const data = useManualOrder(isLogin, currentOrderPairType, exchangeSymbolInfo, tradeApi, filter);
  useManualOrderDataRequestByOrderOperation(data, queryOpen);
  useManualOrderDataRequestByViewFocues(data);

  // Keeps its identity until the filter changes, so hooks that depend on it needn't start over in
  // each render.
  const isListed = useCallback((order: ExchangeOrder) => matchesFilter(filter, order), [filter]);
  useManualOrderWebSocket(data, orderWebsocketObserve, market, isListed);
  useFilledMessage(props, market);

  const { orders, isLoading, isPulled } = useThrottledState(data);
  // Taken out as strings so that the memo below holds even if the host passes an equal pair in a
  // new record. `useReportOrders` relies on this, because its effect runs whenever `listedOrders`
  // is a new array.
  const { baseDisplay, quote } = exchangeSymbolInfo;
  const sections = useMemo(
    () =>
      getManualOrderListData(queryOpen, currentOrderPairType, unique(orders, 'id'), {
        baseDisplay,
        quote,
      }),
    [queryOpen, currentOrderPairType, orders, baseDisplay, quote],
  );
  // Relies on `getManualOrderListData` returning at least one section, even if there are no
  // orders.
  const listedOrders = sections[0].data;
  const isEmpty = listedOrders.length === 0;
  useNotifyHost(props, isLoading, isEmpty);
  useReportOrders(props, listedOrders);

  const [tickers] = useBotOrdersTickerWebsocket(
    market,
    sections,
    subscribeTickerBatch,
    isPageFocused,
  );
  const cancel = useCancelManualOrder(tradeApi);
  // Decides two things: whether reaching the end loads another page, and whether a tip stands
  // above finished orders, which appears only without paging.
  const isPaged = isQuilmoProduct() || market === ExchangeID.QUILMOV2;

  // FlatList doesn't allow `onViewableItemsChanged` to change after the first render.
  const [onViewable] = useState(
    () =>
      ({ viewableItems }: { viewableItems: ViewToken<ExchangeOrder>[] }) =>
        data.setVisibleIds(viewableItems.map(({ item }) => item.id)),
  );

  // Only finished orders get a ticker, found by market, base and quote. Prices arrive without a
  // change of the orders, so the list also gets `tickers` as `extraData`; otherwise its rows
  // wouldn't render again.
  const renderOrder = ({ item }: { item: ExchangeOrder }) =>
    queryOpen ? (
      <>
        <CustomOrderCardView exchangeOrder={item} onOrderCancel={cancel} />
        <RowShield />
      </>
    ) : (
      <CustomOrderHistoryCard
        exchangeOrder={item}
        ticker={tickers.get(botOrderTickerKey(market, item.base, item.quote))}
        $st={$st}
      />
    );
  // The shield gets the ids in the order of the rows, and a key made of the scope and the pair,
  // such as "BTC" and "USDT", which changes when the user opens a different list.
  return (
    <View style={styles.list}>
      {!queryOpen && !isEmpty && !isPaged && (
        <PText style={[styles.tip, { color: colours.textSoft }]}>
          {$st('order_history_manual_top_tips')}
        </PText>
      )}
      {!queryOpen && (
        <TopSelectorBar
          items={FILTERS.map(([key, name]) => ({ key: String(key), name: $st(name) }))}
          currentKey={String(finishedFilter)}
          onItemChanged={(key) => setFinishedFilter(Number(key) as ManualOrderStatus)}
        />
      )}
      <MovedRowsShield
        rowIds={listedOrders.map(({ id }) => id)}
        listKey={[currentOrderPairType, exchangeSymbolInfo.base, exchangeSymbolInfo.quote].join()}
      >
        <FlatList
          data={listedOrders}
          keyExtractor={({ id }) => id}
          renderItem={renderOrder}
          extraData={tickers}
          ListHeaderComponent={renderListHeaderComponent?.()}
          ListFooterComponent={
            <ListFooter data={data} isEmpty={isEmpty} hasArbitrageHistory={false} />
          }
          ItemSeparatorComponent={Separator}
          refreshControl={<PullToRefresh refreshing={isPulled} onRefresh={() => data.refresh()} />}
          onEndReached={() => {
            // Runs when the end of the rows is within a tenth of the visible height. Without
            // paging, nothing more is requested here.
            if (isPaged) data.loadNextPage();
          }}
          onEndReachedThreshold={0.1}
          onViewableItemsChanged={onViewable}
          viewabilityConfig={viewability}
          keyboardShouldPersistTaps="always"
          style={[styles.list, { backgroundColor: colours.ground }]}
        />
      </MovedRowsShield>
    </View>
  );
};

/**
 * `FlatList` puts this between rows, not above the first or below the last.
 */
const Separator = () => <View style={styles.separator} />;

/**
 * `list` styles both the outer view and the `FlatList`: each must fill its parent so that the rows
 * scroll within the remaining height.
 */
const styles = StyleSheet.create({
  list: { flex: 1 },
  tip: { margin: 16, marginBottom: 8, fontSize: 12, lineHeight: 17 },
  separator: { height: 8 },
});
