/*
 * Draws the card of a stop-limit order from `order.exchangeStopLimitOrder`. The heading names the
 * order type, side and pair; below it come trigger, quantity and filled part in three equal cells,
 * then the limit price. `StopLimitCard` keeps no state: the order and the cancel callback come in
 * as props through `orderProfitWrapped`, and a press on the cancel text only passes the order to
 * that callback.
 */
import {
  ExchangeOrderSide,
  ExchangeOrderStatus,
  formatPercent,
  fractionOf,
  NumberCommonUtils,
} from '@kestrelvane/trade_lib';
import { useColours, useDateFormatter, useStr } from '@kestrelvane/ui_base';
import { StyleSheet, View } from 'react-native';
import { TouchableOpacity } from '../../../kit/buttons/TouchableOpacity';
import { Constants } from '../../../kit/text/Constants';
import { OrderCardText } from '../../../kit/text/OrderCardText';
import { endTextId } from '../../card/CancelView';
import { CardBox } from '../../card/CardBox';
import { UNKNOWN_FIGURE } from '../../card/cardPriced';
import { OrderCardInfoItem } from '../../card/OrderCardInfoItem';
import type { WrappedCardProps } from '../../card/OrderProfitProps';
import { orderProfitWrapped } from '../../card/orderProfitWrapped';
import { getOrderTypeDesc } from '../../types/orderTexts';

const { toBalance } = NumberCommonUtils;

const StopLimitCard = (card: WrappedCardProps) => {
  const $st = useStr();
  const dates = useDateFormatter();
  const { text, textSoft, brand, rise, fall } = useColours();
  // `onOrderCancel` and `marketIcon` may be missing: then a press on the cancel text does nothing,
  // and no icon is drawn.
  const { exchangeOrder: order, onOrderCancel, isHaveMarketIcon, marketIcon } = card;
  const bot = order.exchangeStopLimitOrder;
  // Must stay below the hooks, which have to run in the same order on every render, even for an
  // order without this kind of bot.
  if (!bot) return null;
  // Only an order in the `submitted` state gets the cancel button. In other states, the text that
  // `endTextId` picks takes its place.
  const { state, exchange = '', timestamp, orderType } = order;
  // A `limit` of 0 or none is shown as `UNKNOWN_FIGURE`, so that it isn't read as a real price.
  const { side, amount, filled_amount, stop, limit } = bot;
  const base = order.base.toUpperCase();
  const quote = order.quote.toUpperCase();
  const isBuying = side === ExchangeOrderSide.buy;
  // Without icons this is a value that React draws as nothing, and `Boolean(icon)` then also drops
  // the left margin of the texts.
  const icon = isHaveMarketIcon && marketIcon?.(exchange, 'market', 'small');
  // When nothing is filled, '0%' is used directly and `fractionOf` isn't called. With 0.5 filled
  // of 2, the share is a quarter.
  const filledPercent = filled_amount ? formatPercent(fractionOf(filled_amount, amount)) : '0%';
  // Used in the heading and, with `pair`, in the label of the cancel button, so that a screen
  // reader tells which order the button cancels.
  const name = getOrderTypeDesc(orderType, $st);
  // The leading space parts this from the name in both places. For the coins eth and usdt, it ends
  // in ETH/USDT.
  const pair = ` (${$st(isBuying ? 'trading_buy' : 'trading_sell')} ${base}/${quote})`;
  return (
    <CardBox style={styles.card}>
      <View style={styles.row}>
        {icon}
        <View style={[styles.texts, Boolean(icon) && styles.besideIcon]}>
          <OrderCardText role="heading" fontSize={13} color={text} style={styles.bold}>
            {name}
            <OrderCardText fontSize={13} color={isBuying ? rise : fall}>
              {pair}
            </OrderCardText>
          </OrderCardText>
          <OrderCardText fontSize={10} color={textSoft} numberOfLines={1} style={styles.time}>
            {dates.year_second(timestamp)}
          </OrderCardText>
        </View>
        {state === ExchangeOrderStatus.submitted ? (
          <TouchableOpacity
            aria-label={`${$st('trading_cancelOrder')}: ${name}${pair}`}
            hitSlop={15}
            onPress={() => onOrderCancel?.(order)}
          >
            <OrderCardText fontSize={12} color={brand}>
              {$st('trading_cancelOrder')}
            </OrderCardText>
          </TouchableOpacity>
        ) : (
          <OrderCardText fontSize={12} color={text}>
            {$st(endTextId(state))}
          </OrderCardText>
        )}
      </View>
      <View style={styles.cells}>
        <View style={styles.cell}>
          <OrderCardInfoItem
            title={`${$st('order_trigger_price')} (${quote})`}
            value={toBalance(stop)}
            alignItemsValue="flex-start"
          />
        </View>
        <View style={styles.cell}>
          <OrderCardInfoItem
            title={`${$st('trade_page_quantity_placeholder')} (${base})`}
            value={toBalance(amount)}
            alignItemsValue="flex-start"
          />
        </View>
        <View style={styles.cell}>
          <OrderCardInfoItem
            title={`${$st('trading_filled')} (${base})`}
            value={`${toBalance(filled_amount)}(${filledPercent})`}
            alignItemsValue="flex-end"
          />
        </View>
      </View>
      <OrderCardInfoItem
        title={`${$st(
          isBuying ? 'order_trigger_limit_buy_price' : 'order_trigger_limit_sell_price',
        )} (${quote})`}
        value={limit ? toBalance(limit) : UNKNOWN_FIGURE}
        alignItemsValue="flex-start"
      />
    </CardBox>
  );
};

/** The card of a stop-limit bot that `manual/sides/StopLimitTrading` has created. */
export const StopLimitOrderCard = orderProfitWrapped(StopLimitCard);

/**
 * `texts` takes the free width and so pushes the cancel button or end text to the right edge;
 * `cell` gives the three figures equal widths.
 */
const styles = StyleSheet.create({
  card: { paddingHorizontal: 12, paddingTop: 14 },
  row: { flexDirection: 'row', alignItems: 'center' },
  texts: { flex: 1 },
  besideIcon: { marginLeft: 10 },
  bold: { fontWeight: Constants.bold },
  time: { marginTop: 4 },
  // Keeps the values on one line when a title takes two lines.
  cells: { flexDirection: 'row', alignItems: 'flex-end', gap: 8, marginTop: 4 },
  cell: { flex: 1 },
});
