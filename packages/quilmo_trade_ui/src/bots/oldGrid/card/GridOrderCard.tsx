/*
 * Draws the card of a grid bot: a header, a summary of investment and profit, rows with the grid's
 * settings, and buttons for details and sharing. The view derives its flags from the order's state
 * and its profit from `summaryProfit`, then passes both down to the parts. Two loading overlays
 * depend on that state: one while a submitted bot has nothing invested yet, the other while the
 * bot is being stopped. The exported component is the view inside two wrappers.
 */
import { decimalText, ExchangeOrderStatus, NumberCommonUtils } from '@kestrelvane/trade_lib';
import { useColours, useStr } from '@kestrelvane/ui_base';
import type { ReactNode } from 'react';
import { type FlexAlignType, StyleSheet, View } from 'react-native';
import { toast } from '../../../kit/feedback/toast';
import { Coverable } from '../../../kit/widgets/Coverable';
import { CardBox } from '../../card/CardBox';
import { CardTextButton } from '../../card/CardTextButton';
import { OrderCardInfoItem } from '../../card/OrderCardInfoItem';
import { OrderCardLoadingOverlay } from '../../card/OrderCardLoadingOverlay';
import type { WrappedCardProps } from '../../card/OrderProfitProps';
import { orderProfitWrapped } from '../../card/orderProfitWrapped';
import { RetryViewHOC } from '../../card/RetryViewHOC';
import { summaryProfit } from '../../card/summaryProfit';
import { GridProfitInfo } from '../../gridKit/card/GridProfitInfo';
import { GridOrderHeader } from './GridOrderHeader';
import { GridOrderSummaryBox } from './GridOrderSummaryBox';
import { OrderCardInterval } from './OrderCardInterval';
import { useStoppedId } from './useStoppedId';

const { getFormatValueString, toNormalPrice } = NumberCommonUtils;

interface CellsProps {
  left: ReactNode;
  middle?: ReactNode;
  right: ReactNode;
}

/**
 * Lays out one row in cells of equal width. Without `middle` the row has two halves instead of
 * three thirds, as no empty cell is kept.
 */
const Cells = ({ left, middle, right }: CellsProps) => (
  <View style={styles.cells}>
    <View style={styles.cell}>{left}</View>
    {middle && <View style={styles.cell}>{middle}</View>}
    <View style={styles.cell}>{right}</View>
  </View>
);

/**
 * Renders nothing for an order without grid data. The hooks stay above that early return, because
 * React needs the same hooks in the same order on each render.
 */
const GridOrderCardView = (card: WrappedCardProps) => {
  const $st = useStr();
  const { rise, fall, text } = useColours();
  const stoppedId = useStoppedId();
  const { exchangeOrder: order, tickerLatest, onOrderDetail, onOrderShare } = card;
  const grid = order.exchangeGridOrder;
  if (!grid) return null;

  const { state, isRunning } = order;
  const quote = order.quote.toUpperCase();
  const isSubmitted = state === ExchangeOrderStatus.submitted;
  // Zero means that a submitted bot has not bought in yet, which keeps its loading overlay on
  // show.
  const isInvested = grid.totalInvest > 0;
  const {
    text: totalText,
    balance,
    isUnknown,
  } = summaryProfit({
    ...card,
    orderType: order.orderType,
  });
  // A balance of exactly zero takes the colour of a gain. The summary box gets no colour at all
  // while the profit is unknown.
  const profitColour = balance >= 0 ? rise : fall;
  // Values start at the left of their cell. The right-hand cells pass 'flex-end' instead, so that
  // their values end at the card's edge.
  const item = (title: string, value: string, alignItemsValue: FlexAlignType = 'flex-start') => (
    <OrderCardInfoItem title={title} value={value} alignItemsValue={alignItemsValue} />
  );
  // Without a price there is no sharing: the tap shows a message instead of calling
  // `onOrderShare`.
  const share = () =>
    card.isPriced ? onOrderShare?.(order) : toast($st('trade_create_order_get_price_failed'));
  const action = (id: string, onPress: () => void) => (
    <CardTextButton text={$st(id)} color={text} onPress={onPress} />
  );
  // A stop price or transaction count of zero shows as '--', like a missing one. The share button
  // sits inside the row that needs `onOrderDetail`, so it appears only when both callbacks are
  // given. The last overlay checks for the canceled state as well, so it goes away once the order
  // is canceled, even if `stoppedId` still names it.
  return (
    <CardBox style={styles.card}>
      <GridOrderHeader
        order={order}
        cancelOrder={card.onOrderCancel}
        marketIcon={card.marketIcon}
        isHaveMarketIcon={card.isHaveMarketIcon}
      />
      <GridOrderSummaryBox
        isRunning={isRunning}
        runningColor={isUnknown ? undefined : profitColour}
        topLeftText={$st('grid_invest', { quote })}
        bottomLeftText={getFormatValueString(grid.totalInvest, 4)}
        topRightText={`${$st('grid_total_profit_pure')} ${quote}`}
        bottomRightText={totalText}
      />
      <GridProfitInfo card={card} profitCoin={quote} />
      <View style={styles.rows}>
        <Cells
          left={item($st('grid_high_price', { quote }), decimalText(grid.high))}
          middle={item($st('gird_row_count'), String(grid.number))}
          right={item($st('grid_value'), toNormalPrice(grid.amount), 'flex-end')}
        />
        <Cells
          left={item($st('grid_low_price', { quote }), decimalText(grid.low))}
          middle={item($st('grid_transaction'), String(grid.transactionAmount || '--'))}
          right={item(
            $st('grid_stop_loss_price', { quote }),
            grid.stop ? decimalText(grid.stop) : '--',
            'flex-end',
          )}
        />
        {isSubmitted && (
          <Cells
            left={<OrderCardInterval title={$st('grid_order_lasting')} order={order} />}
            right={item(
              `${$st('grid_current_price')} (${quote})`,
              tickerLatest ?? '--',
              'flex-end',
            )}
          />
        )}
      </View>
      <Coverable>
        {onOrderDetail && (
          <View style={styles.actions}>
            {onOrderShare && action('grid_order_share', share)}
            {action('grid_transaction_detail', () => onOrderDetail(order))}
          </View>
        )}
        {isSubmitted && !isInvested && (
          // The loading overlay leaves the card's header uncovered, so that the user can stop the
          // bot.
          <View style={styles.belowHeader}>
            <OrderCardLoadingOverlay title={$st('grid_trade_create_loading_title')} />
          </View>
        )}
      </Coverable>
      {stoppedId === order.id && state !== ExchangeOrderStatus.canceled && (
        <OrderCardLoadingOverlay title={$st('trade_canceling_loading_title')} />
      )}
    </CardBox>
  );
};

/**
 * The wrappers are applied on import, before `styles` below has its value. This works because the
 * view reads `styles` only when it renders.
 */
export const GridOrderCard = RetryViewHOC(orderProfitWrapped(GridOrderCardView));

const styles = StyleSheet.create({
  card: { paddingHorizontal: 12 },
  rows: { marginTop: 7 },
  // Aligns the values of a row at the bottom, also when one of their titles wraps.
  cells: { flexDirection: 'row', alignItems: 'flex-end', gap: 8 },
  cell: { flex: 1 },
  actions: { flexDirection: 'row', justifyContent: 'flex-end', marginTop: 15, gap: 20 },
  belowHeader: { position: 'absolute', top: 50, left: 0, right: 0, bottom: 0 },
});
