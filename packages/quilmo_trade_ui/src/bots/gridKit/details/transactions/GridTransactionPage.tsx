/*
 * Shows the trades of one grid bot as a list below a header with the bot's figures. The record is
 * parsed first, then `usePairedOrders` loads pairs of orders page by page, and `rowsOfPairs` turns
 * them into rows with profits. `TransactionList` draws the rows and remembers which of them are
 * open. The current price takes another path: it goes to `LiveList`, which surrounds the list, and
 * isn't a prop of the list itself.
 */
import {
  type ExchangeOrder,
  NumberCommonUtils,
  type Ticker,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import { coloursOf, DateFormatterContext, type Str, type ThemeData } from '@kestrelvane/ui_base';
import { memo, useCallback, useContext, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { LoadingView } from '../../../../kit/feedback/LoadingView';
import { StoreLoadingView } from '../../../../kit/feedback/StoreLoadingView';
import { toastBottom } from '../../../../kit/feedback/toast';
import { Constants } from '../../../../kit/text/Constants';
import { PText } from '../../../../kit/text/PText';
import { PullToRefresh } from '../../../../kit/widgets/PullToRefresh';
import type { DetailSymbol } from '../DetailSymbol';
import { LiveList } from '../LiveList';
import { LiveRows } from '../LiveRows';
import { type ProOrderDetail, parseProOrder } from '../parseProOrder';
import { GridSpreadCardView, ROW_HEIGHT, type SharedRowProps } from './GridSpreadCardView';
import { GridTransactionHeader } from './GridTransactionHeader';
import { isPairedGrid, type PairedTransactionItem, rowsOfPairs } from './pairedTransactions';
import { usePairedOrders } from './usePairedOrders';

interface GridTransactionPageProps {
  theme: ThemeData;
  $st: Str;
  quote: string;
  orderId: string;
  /** The bot's record, with profits calculated at the latest price. */
  orderInfo: ExchangeOrder;
  ticker?: Ticker;
  exchangeSymbol?: DetailSymbol;
  exchangeDataProviderApi?: TradeAPIImpl;
  onInterestTouch: () => void;
  /** Whether the bot belongs to another user, whose interest isn't shown. */
  fromCopyTrade?: boolean;
}

/**
 * Whether the bot closes its open trades when it stops: it sells what it still had to sell, or buys
 * it back. Records of the two oldest types of grids don't say so, but then no coins are left.
 */
const closesTrades = ({ convertCoin, latestBaseAmount }: ProOrderDetail): boolean =>
  convertCoin ?? latestBaseAmount === 0;

/**
 * The state of loading is typed by what `usePairedOrders` returns, so both change together. The
 * props from `SharedRowProps` are the same for all rows and are handed on to each card.
 */
interface TransactionListProps
  extends SharedRowProps,
    Pick<
      ReturnType<typeof usePairedOrders>,
      'isLoading' | 'isRefreshing' | 'refresh' | 'loadMore'
    > {
  /**
   * Undefined while the first page is loading and also when the bot has no trades, because the
   * page replaces an empty array. `isLoading` tells the two cases apart.
   */
  rows?: readonly PairedTransactionItem[];
  /**
   * The number of trades with a profit. Undefined for types of bots whose trades aren't numbered.
   */
  count?: number;
}

/**
 * `memo` helps only while the props stay the same, so a value that changes with each price
 * shouldn't be added to them.
 */
const TransactionList = memo(
  ({ rows, isLoading, isRefreshing, refresh, loadMore, count, ...card }: TransactionListProps) => {
    const { textSoft } = coloursOf(card.theme);
    const dateFormatter = useContext(DateFormatterContext);
    /**
     * The rows that show their orders: each row's key, and the height of the orders. It is 0 until
     * it has been measured.
     */
    const [expandedRows, setExpandedRows] = useState<ReadonlyMap<string, number>>(() => new Map());
    // Copies the map, because React ignores a state that is still the same object. `delete`
    // returns true if the row was open, and the row is then closed; otherwise it is opened with
    // the height 0.
    const toggle = useCallback(
      (key: string) =>
        setExpandedRows((before) => {
          const after = new Map(before);
          if (!after.delete(key)) after.set(key, 0);
          return after;
        }),
      [],
    );
    // Ignores a height that arrives after its row was closed, which would otherwise open the row
    // again. A height that is already known returns the same map, so React has nothing to update:
    // 0 to 120 makes a new map, but a second 120 doesn't. Without this, measuring and rendering
    // could trigger each other endlessly.
    const saveOrdersHeight = useCallback(
      (key: string, height: number) =>
        setExpandedRows((before) =>
          before.has(key) && before.get(key) !== height ? new Map(before).set(key, height) : before,
        ),
      [],
    );
    // Open rows are remembered by key and translated into positions here, because positions shift:
    // a row opened at index 0 is at index 1 once a newer trade is above it.
    const tallRows = useMemo(
      () =>
        expandedRows.size === 0
          ? []
          : rows?.flatMap(({ key }, index) =>
              expandedRows.has(key) ? [{ index, extraHeight: expandedRows.get(key) ?? 0 }] : [],
            ),
      [rows, expandedRows],
    );
    // Counts down from the newest trade. With a `count` of 12, the row with `profitIndex` 0 is
    // "#12" and the next one with a profit is "#11". Rows without a profit show "-" and don't use
    // up a number.
    const numberTextOf = ({ profitIndex }: PairedTransactionItem): string | undefined => {
      if (count === undefined) return undefined;
      // A new trade can be in the list before the bot's record counts it.
      const isNumbered = profitIndex !== undefined && profitIndex < count;
      return isNumbered ? `#${count - profitIndex}` : '-';
    };
    // The footer needs rows, so while the first page loads there is only the large indicator in
    // `empty`, and for later pages only the small one at the end.
    return (
      <LiveRows
        rows={rows}
        rowHeight={ROW_HEIGHT}
        tallRows={tallRows}
        renderRow={(item, index) => (
          <GridSpreadCardView
            {...card}
            data={item}
            numberText={numberTextOf(item)}
            isFirst={index === 0}
            isLast={index === (rows?.length ?? 0) - 1}
            isExpanded={expandedRows.has(item.key)}
            onToggle={toggle}
            onOrdersHeight={saveOrdersHeight}
            dateFormatter={dateFormatter}
          />
        )}
        empty={
          <View style={styles.empty}>
            {isLoading ? (
              <LoadingView />
            ) : (
              <PText style={{ color: textSoft }}>{card.$st('no_data')}</PText>
            )}
          </View>
        }
        footer={isLoading && rows ? <StoreLoadingView style={styles.footer} /> : null}
        refreshControl={<PullToRefresh refreshing={isRefreshing} onRefresh={refresh} />}
        onEndReached={loadMore}
      />
    );
  },
);

export const GridTransactionPage = memo(
  ({
    theme,
    $st,
    quote,
    orderId,
    orderInfo: order,
    ticker,
    exchangeSymbol,
    exchangeDataProviderApi: api,
    onInterestTouch,
    fromCopyTrade,
  }: GridTransactionPageProps) => {
    const { text, textSoft, rise, fall } = coloursOf(theme);
    const { orderType, state } = order;
    // The result can be missing. The hooks below still have to run in each render, in the same
    // order, so they get 0 as a fallback, and the page returns null only after them.
    const detail = parseProOrder(order);
    const { pairs, isLoading, isRefreshing, refresh, loadMore } = usePairedOrders(
      api,
      { orderId, orderType },
      {
        orderCount: detail?.transactionAmount ?? 0,
        onRefreshed: (isSuccessful) =>
          toastBottom($st(`drop_refresh_status_${isSuccessful ? 'success' : 'failed'}`)),
      },
    );
    const initPrice = detail?.initPrice ?? 0;
    // The returned function holds the cache of rows, so it must survive renders. Another type or
    // starting price needs a new cache, because the profits in the old rows were calculated with
    // the former values.
    const toRows = useMemo(() => rowsOfPairs(orderType, initPrice), [orderType, initPrice]);
    const items = useMemo(() => pairs && toRows(pairs), [pairs, toRows]);
    if (!detail) return null;

    const earnsBase = detail.earnCoin === order.base;
    const earnCoin = earnsBase ? order.baseDisplay : order.quote;
    // Treats an empty list like one that hasn't loaded, so that the total is hidden and the
    // placeholder is shown.
    const rows = items?.length ? items : undefined;
    const { gridProfit } = detail;
    // The total of a stopped bot is calculated at its closing price, too.
    const price = order.isRunning ? ticker?.latest : detail.closedPrice || undefined;
    // The sign is added only to a gain, since a negative number brings its own. A profit of 0
    // shows "--", just like a missing one.
    const total = (
      <View style={styles.total}>
        <PText style={[styles.totalTitle, { color: text }]}>
          {$st('grid_transaction_detail_total')}
        </PText>
        {gridProfit ? (
          <PText style={[styles.totalValue, { color: gridProfit > 0 ? rise : fall }]}>
            {`${gridProfit > 0 ? '+' : ''}${NumberCommonUtils.toNormalPrice(gridProfit)} `}
            <PText style={styles.totalCoin}>{earnCoin}</PText>
            <PText style={[styles.totalCoin, { color: textSoft }]}>
              {` (${$st('grid_transaction_detail_fee_deduct')})`}
            </PText>
          </PText>
        ) : (
          <PText style={{ color: textSoft }}>--</PText>
        )}
      </View>
    );

    const header = (
      <View style={styles.header}>
        <GridTransactionHeader
          theme={theme}
          $st={$st}
          order={order}
          detail={detail}
          exchangeSymbol={exchangeSymbol}
          exchangeDataProviderApi={api}
          onInterestTouch={onInterestTouch}
          fromCopyTrade={fromCopyTrade}
        />
        {rows && total}
      </View>
    );
    // The rows use this price to convert quote coins into base coins: a profit of 1 USDT is 0.02
    // BTC at 50, and 0.04 BTC if the bot was closed at 25. A closing price of 0 becomes undefined,
    // and the rows then show "--".
    return (
      <LiveList header={header} latest={price}>
        <TransactionList
          rows={rows}
          isLoading={isLoading}
          isRefreshing={isRefreshing}
          refresh={refresh}
          loadMore={loadMore}
          count={isPairedGrid(orderType) ? undefined : detail.trx_history}
          earnCoin={earnCoin}
          orderStatus={state}
          closesTrades={closesTrades(detail)}
          orderType={orderType}
          trend={detail.trend}
          base={order.baseDisplay}
          quote={quote}
          symbolInfo={exchangeSymbol}
          theme={theme}
          $st={$st}
        />
      </LiveList>
    );
  },
);

/**
 * `totalCoin` sets its own weight, because it is nested in the bold `totalValue` and would inherit
 * that. The placeholder takes half of the screen, which is 422 for a height of 844.
 */
const styles = StyleSheet.create({
  header: { paddingHorizontal: 12, paddingBottom: 10 },
  total: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    marginTop: 16,
  },
  totalTitle: { fontSize: 13, lineHeight: 18, fontWeight: Constants.bold },
  totalValue: { fontSize: 14, lineHeight: 20, fontWeight: Constants.bold },
  totalCoin: { fontSize: 10, lineHeight: 14, fontWeight: 'normal' },
  empty: {
    height: Constants.screenHeight / 2,
    alignItems: 'center',
    justifyContent: 'center',
  },
  footer: { paddingVertical: 14 },
});
