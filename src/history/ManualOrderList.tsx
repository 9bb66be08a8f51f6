/*
 * Lists the finished manual orders of one API key. `ManualOrderList` picks one of three views by
 * exchange and pair filter: the kit's own list, a notice that a pair must be chosen, or a list for
 * one pair. The last one takes its pages from `useManualOrderData` and gives its cards the live
 * ticker of that pair.
 */
import {
  CustomOrderHistoryCard,
  ManualOrderList as KeyOrderList,
  OrderPairType,
  PullToRefresh,
} from '@kestrelvane/quilmo_trade_ui';
import { ExchangeID, type ExchangeSymbol, liveTicker } from '@kestrelvane/trade_lib';
import { Text, useColours, useStr } from '@kestrelvane/ui_base';
import { FlatList, StyleSheet, View } from 'react-native';
import { WebsocketProvider } from '../account/WebsocketProvider';
import { ExpiredKeyRow } from '../keys/ExpiredKeyRow';
import { ExchangeDataProvider } from '../markets/ExchangeDataProvider';
import { usePriceNotice } from '../markets/live/usePriceNotice';
import { useTicker } from '../markets/live/useTicker';
import { parseSymbolInfo } from '../markets/parseSymbolInfo';
import type { KeyInfo } from '../store/AppStoreState';
import { HistoryListHeader } from './HistoryListHeader';
import { useListHeader } from './useListHeader';
import { useManualOrderData } from './useManualOrderData';

interface ManualOrderListProps {
  keyInfo: KeyInfo;
  symbol: ExchangeSymbol;
  orderPairType: OrderPairType;
  isFocused: boolean;
}

/**
 * Defined outside the component so that the list gets the same function on each render. The socket
 * is looked up when the function is called.
 */
const observeOrders = () => WebsocketProvider.accountWebSocket.getExchangeOrderObservable();

/**
 * Finished manual orders on the operator's own exchange, which can list all pairs at once and has a
 * filter.
 */
const OwnExchangeOrders = ({ keyInfo, symbol, orderPairType, isFocused }: ManualOrderListProps) => (
  <KeyOrderList
    queryOpen={false}
    isLogin
    isPageFocused={isFocused}
    tradeApi={ExchangeDataProvider.getExchangeDataProviderByKeyInfo(keyInfo).api}
    exchangeSymbolInfo={symbol}
    currentOrderPairType={orderPairType}
    orderWebsocketObserve={observeOrders}
    subscribeTickerBatch={ExchangeDataProvider.getTickerObservableBatch}
    {...useListHeader()}
  />
);

/**
 * Finished manual orders on exchanges whose order history can only be requested for one pair at a
 * time.
 */
const PairOrders = ({ keyInfo, symbol, isFocused }: ManualOrderListProps) => {
  const str = useStr();
  const { textFaint } = useColours();
  const { exchange } = keyInfo;
  // Uses the coin's spot pair even while a perpetual is selected, because manual orders are spot
  // orders.
  const { baseDisplay: base, quote } = parseSymbolInfo({ ...symbol, exchange });
  // `isFocused` pauses the requests while the list is hidden. The new pair object on each render
  // is harmless, because the hook depends on the two texts in it.
  const { orders, hasMore, refresh, loadMore } = useManualOrderData(
    keyInfo,
    { base, quote },
    isFocused,
  );
  // One ticker is enough, since the orders belong to a single pair.
  const latest = useTicker(exchange, base, quote);
  // While there is a price notice, the cards get no ticker.
  const ticker = usePriceNotice([latest]) ? undefined : liveTicker(latest);

  // `orders` is undefined until the first page arrives, which shows the loading header, or the
  // expired row if the key has expired. An empty array shows the notice instead. `extraData` is
  // needed because a new ticker leaves `data` unchanged, and the rows would otherwise keep the old
  // price.
  return (
    <FlatList
      data={orders}
      keyExtractor={({ id }) => id}
      renderItem={({ item }) => (
        <CustomOrderHistoryCard exchangeOrder={item} ticker={ticker} $st={str} />
      )}
      extraData={ticker}
      ItemSeparatorComponent={Separator}
      ListEmptyComponent={
        !orders && keyInfo.isExpired ? (
          <ExpiredKeyRow keyInfo={keyInfo} style={styles.expired} />
        ) : (
          <HistoryListHeader isLoading={!orders} notice="trading_no_order_of_pair" />
        )
      }
      ListFooterComponent={
        orders?.length ? (
          <Text style={[styles.end, { color: textFaint }]}>
            {str(hasMore ? 'ig_trading_loading' : 'no_more_data')}
          </Text>
        ) : null
      }
      onEndReached={loadMore}
      refreshControl={<PullToRefresh onRefresh={refresh} />}
      style={styles.list}
    />
  );
};

export const ManualOrderList = (props: ManualOrderListProps) => {
  // Must come before the check of the filter, because this exchange can list `all` pairs.
  if (props.keyInfo.exchange === ExchangeID.QUILMOV2) return <OwnExchangeOrders {...props} />;
  // With `all`, `PairOrders` is not mounted, so no order request is sent.
  return props.orderPairType === OrderPairType.all ? (
    <HistoryListHeader isLoading={false} notice="order_history_manual_top_tips" />
  ) : (
    <PairOrders {...props} />
  );
};

/**
 * A constant outside the list, so that the separators keep their component type and are not
 * mounted again on each render.
 */
const Separator = () => <View style={styles.separator} />;

const styles = StyleSheet.create({
  list: { flex: 1 },
  separator: { height: 8 },
  expired: { minHeight: 40, marginTop: 12 },
  end: { padding: 24, fontSize: 12, textAlign: 'center' },
});
