/*
 * Turns the open orders of a grid bot into a scrolling list under a header with the bot's figures.
 * The orders are first split into sorted sides and then paired into rows; the slide bar takes the
 * sides, while the list and the balance headers take the rows. The bot's record decides which of
 * three summaries is shown. Each new price renders the header again, but reaches the rows through
 * the context of `LiveList`, so the memoized list can stay as it is.
 */
import {
  type ExchangeOrder,
  ExchangeOrderStatus,
  ExchangeOrderType,
  type Ticker,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import { coloursOf, type Str, type ThemeData } from '@kestrelvane/ui_base';
import { memo, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { LoadingView } from '../../../../kit/feedback/LoadingView';
import { isQuilmoProduct } from '../../../../kit/host/isQuilmoProduct';
import { Constants } from '../../../../kit/text/Constants';
import { PText } from '../../../../kit/text/PText';
import type { DetailSymbol } from '../DetailSymbol';
import { LiveList } from '../LiveList';
import { LiveRows } from '../LiveRows';
import { ProfitHeader } from '../profit/ProfitHeader';
import { GridDetailSlideBar } from './GridDetailSlideBar';
import { GridPlacedOrderItem, ROW_HEIGHT } from './GridPlacedOrderItem';
import { OldPlacedHeader } from './OldPlacedHeader';
import { PlacedHeader } from './PlacedHeader';
import { getBuySellInfoData, type PlacedRow, sidesOf } from './placedOrders';

interface GridPlacedComponentProps {
  $st: Str;
  base: string;
  quote: string;
  themeData: ThemeData;
  /** The bot's record, with profits calculated at the latest price. */
  gridOrderInfo: ExchangeOrder;
  /**
   * Undefined until the orders are loaded. An empty array means that none is open, and the two
   * cases lead to different placeholders.
   */
  openOrders?: readonly ExchangeOrder[];
  ticker?: Ticker;
  symbolInfo: DetailSymbol;
  gotoKline: (symbolInfo?: DetailSymbol) => void;
  dataProviderApi?: TradeAPIImpl;
}

/**
 * When the service began to store the balances of bots. The records of older bots don't contain
 * them.
 */
const BALANCES_SINCE = Date.UTC(2020, 2, 9, 10);

/**
 * From left to right as in a row: the buy price, the distances on both sides of the divider, the
 * sell price. The ids also serve as React keys, so they must differ.
 */
const columnTitles = [
  'grid_placed_buy_price',
  'grid_placed_how_far_fill',
  'grid_placed_sell_price',
];

interface PlacedOrderListProps extends Pick<GridPlacedComponentProps, '$st'> {
  theme: ThemeData;
  rows?: readonly PlacedRow[];
  isRunning: boolean;
  noBuy: boolean;
  noSell: boolean;
  /**
   * Whether only a part of the bot's orders is open now. These bots place further orders when the
   * price comes near them.
   */
  isPartial: boolean;
}

/**
 * Takes no ticker, because a prop that changes with the price would defeat `memo` and render every
 * row again. While the bot runs, `empty` is a spinner for undefined rows and a note for an empty
 * array. For a stopped bot it is false, since the header already says that the bot has stopped.
 * The footer needs at least one row.
 */
const PlacedOrderList = memo(
  ({ $st, theme, rows, isRunning, noBuy, noSell, isPartial }: PlacedOrderListProps) => (
    <LiveRows
      rows={rows}
      rowHeight={ROW_HEIGHT}
      renderRow={(item, index) => (
        <GridPlacedOrderItem
          theme={theme}
          index={index}
          item={item}
          $st={$st}
          noBuy={noBuy}
          noSell={noSell}
        />
      )}
      empty={
        isRunning &&
        (rows ? (
          <PText style={[styles.noOrders, { color: coloursOf(theme).textSoft }]}>
            {$st('trading_noOrders')}
          </PText>
        ) : (
          <LoadingView style={styles.loading} />
        ))
      }
      footer={
        isPartial && rows?.length ? (
          <PText style={[styles.note, styles.footer, { color: coloursOf(theme).textSoft }]}>
            {$st('grid_detail_list_footer_text')}
          </PText>
        ) : null
      }
    />
  ),
);

/**
 * The open orders of a grid bot: buys and sells side by side, the orders nearest to the price
 * first.
 */
export const GridPlacedComponent = memo(
  ({
    $st,
    base,
    quote,
    themeData: theme,
    gridOrderInfo: order,
    openOrders,
    ticker,
    symbolInfo,
    gotoKline,
    dataProviderApi,
  }: GridPlacedComponentProps) => {
    const { textSoft } = coloursOf(theme);
    // Undefined orders stay undefined through both steps, which is how the list tells loading from
    // empty. Both results are kept until `openOrders` is another array, so a new ticker alone
    // neither sorts the orders again nor gives the memoized list new rows.
    const sides = useMemo(() => openOrders && sidesOf(openOrders), [openOrders]);
    const rows = useMemo(() => sides && getBuySellInfoData(sides), [sides]);
    const isRunning = order.state === ExchangeOrderStatus.submitted;

    const shared = { $st, base, quote, theme, gridOrderInfo: order, buySellDataList: rows };
    // Only the two oldest kinds of grid have one of these records. They are checked before the
    // timestamp, so such a bot gets the profit header whatever its age.
    const oldGrid = order.exchangeGridOrder ?? order.exchangeIGOrder;
    const renderSummary = () => {
      if (oldGrid) {
        // A running bot needs the ticker to be valued. A stopped bot can do without it if its
        // closing price was recorded.
        return (
          <ProfitHeader
            quote={quote}
            gridOrderInfo={order}
            isPriced={Boolean(ticker || (!order.isRunning && oldGrid.closedPrice))}
            dataProviderApi={dataProviderApi}
          />
        );
      }
      // Both sides are in milliseconds. A bot created exactly at the limit already counts as one
      // with balances.
      const hasBalances = order.timestamp >= BALANCES_SINCE;
      return hasBalances ? (
        <PlacedHeader {...shared} symbolInfo={symbolInfo} ticker={ticker} />
      ) : (
        <OldPlacedHeader {...shared} />
      );
    };
    // Built again for each ticker, unlike the rows. A stopped bot gets a notice in place of the
    // slide bar, and no column titles. An empty `baseDisplay` falls back to `base` too, because of
    // `||`.
    const header = (
      <>
        {renderSummary()}
        {isRunning ? (
          <GridDetailSlideBar
            base={symbolInfo.baseDisplay || base}
            quote={quote}
            theme={theme}
            $st={$st}
            gridOrder={order}
            ticker={ticker}
            gotoKline={gotoKline}
            sides={sides}
            symbolInfo={symbolInfo}
          />
        ) : (
          <View style={styles.stopped}>
            <PText style={{ color: textSoft }}>{$st('grid_detail_stop_order')}</PText>
          </View>
        )}
        {isRunning && isQuilmoProduct() && (
          <View style={styles.titles}>
            {columnTitles.map((id) => (
              <PText key={id} style={[styles.note, { color: textSoft }]}>
                {$st(id)}
              </PText>
            ))}
          </View>
        )}
      </>
    );

    // `noBuy` and `noSell` are also true while the orders are loading, but there are no rows then
    // to show the notes. The list receives booleans and memoized values, so its shallow comparison
    // succeeds when only the price has changed.
    return (
      <LiveList header={header} latest={ticker?.latest}>
        <PlacedOrderList
          $st={$st}
          theme={theme}
          rows={rows}
          isRunning={isRunning}
          noBuy={!sides?.buys.length}
          noSell={!sides?.sells.length}
          isPartial={order.orderType === ExchangeOrderType.gridV3}
        />
      </LiveList>
    );
  },
);

/**
 * `note` holds the small type that the column titles and the footer share; the footer adds its own
 * padding.
 */
const styles = StyleSheet.create({
  stopped: {
    height: Constants.screenHeight / 2,
    alignItems: 'center',
    justifyContent: 'center',
  },
  titles: { flexDirection: 'row', justifyContent: 'space-between', padding: 12 },
  note: { fontSize: 12, lineHeight: 17, textAlign: 'center' },
  loading: { minHeight: 160 },
  noOrders: { padding: 60, textAlign: 'center' },
  footer: { padding: 16 },
});
