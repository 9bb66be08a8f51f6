/*
 * Draws a finished order as a card with its times, amounts, prices and fee, and adds the price
 * change for a purchase that was not cancelled. The card is split by what a new price affects:
 * ChangeRow receives the latest price, while the memoised OrderFacts does not. A new price thus
 * passes through CustomOrderHistoryCard to the row and leaves the facts as they are, provided that
 * the order and $st are still the same objects.
 */
import {
  type CustomOrder,
  type ExchangeOrder,
  ExchangeOrderSide,
  ExchangeOrderStatus,
  ExchangeOrderType,
  NumberCommonUtils,
  type Ticker,
} from '@kestrelvane/trade_lib';
import {
  coloursOf,
  type DateFormatter,
  type Str,
  Text,
  type ThemeData,
  useDateFormatter,
  useStyle,
} from '@kestrelvane/ui_base';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { getOrderTypeDesc } from '../../bots/types/orderTexts';
import { Constants } from '../../kit/text/Constants';
import { changeSince, NO_FIGURE } from './manualOrderFigures';
import { OrderFigure } from './OrderFigure';
import { SideBadge } from './SideBadge';

interface CustomOrderHistoryCardProps {
  exchangeOrder: ExchangeOrder;
  /** The pair's latest price, for the price change since a purchase. */
  ticker?: Pick<Ticker, 'latest'>;
  /**
   * Must be the same function from render to render. A new one at each price would make OrderFacts
   * render each time.
   */
  $st: Str;
}

const { formatterDecimalToStr, toNormalPrice } = NumberCommonUtils;

/**
 * Prefers the time of the last trade. Without one, or if it is 0, the time of creation is shown,
 * and without that either, the sign for a missing figure.
 */
function timeLine(
  { state, timestamp, lastTradeTime }: ExchangeOrder,
  dates: DateFormatter,
  $st: Str,
) {
  if (!lastTradeTime) {
    return timestamp
      ? `${dates.year_second(timestamp)} ${$st('order_state_create_time')}`
      : NO_FIGURE;
  }
  // Each state other than canceled is labelled as filled once there is a last trade time.
  const isCanceled = state === ExchangeOrderStatus.canceled;
  const end = $st(isCanceled ? 'order_state_canceled_time' : 'order_state_filled_time');
  return `${dates.year_second(lastTradeTime)} ${end}`;
}

interface ChangeRowProps {
  order: CustomOrder;
  latest?: number;
  $st: Str;
}

const ChangeRow = ({ order, latest, $st }: ChangeRowProps) => {
  const styles = useStyle(createStyles);
  // Without a latest price, changeSince falls back on the change stored with the order. It gives
  // undefined if there is nothing to compute from, and the row then shows the sign for a missing
  // figure.
  const change = changeSince(order, latest);
  // Only a gain needs a sign added, as a negative number brings its own. Bought at 100 and now at
  // 105, the text is "+ 5%".
  const sign = change?.greaterThan(0) ? '+' : '';
  // Only a change below zero gets the colour for a fall; zero and a missing change take the other
  // one.
  return (
    <View style={styles.change}>
      <Text style={styles.changeTitle}>{$st('trade_order_category_change')}</Text>
      <Text style={[styles.changeText, change?.lessThan(0) ? styles.fall : styles.rise]}>
        {change ? `${sign} ${formatterDecimalToStr(change, 2)}%` : NO_FIGURE}
      </Text>
    </View>
  );
};

/**
 * The nested order comes as a prop of its own because the card has already checked that it is
 * there.
 */
interface OrderFactsProps extends Pick<CustomOrderHistoryCardProps, 'exchangeOrder' | '$st'> {
  order: CustomOrder;
}

/** The part of a finished order's card that no price changes: its amounts, prices and fee. */
const OrderFacts = memo(({ exchangeOrder, order, $st }: OrderFactsProps) => {
  const dates = useDateFormatter();
  const styles = useStyle(createStyles);
  const { base, baseDisplay, quote, orderType } = exchangeOrder;
  // A market order shows no ordered amount or price. What was filled, the average price and the
  // fee are shown for it all the same.
  const isMarket = orderType === ExchangeOrderType.market;
  // A fee in the base coin is labelled with the coin's display name, to match the other titles.
  // Another fee coin appears under the name the order gives.
  const feeCoin = order.feeCoin === base ? baseDisplay : order.feeCoin;
  return (
    <>
      <View style={styles.header}>
        <SideBadge side={order.side} />
        <View style={styles.names}>
          <Text numberOfLines={1} style={styles.title}>
            {`${baseDisplay}/${quote}(${getOrderTypeDesc(orderType, $st)})`}
          </Text>
          <Text numberOfLines={1} style={styles.time}>
            {timeLine(exchangeOrder, dates, $st)}
          </Text>
        </View>
      </View>
      <View style={styles.figures}>
        <OrderFigure
          title={`${$st('trade_order_category_amount')} (${baseDisplay})`}
          value={isMarket ? NO_FIGURE : toNormalPrice(order.amount)}
        />
        <OrderFigure
          title={`${$st('trade_order_category_price')} (${quote})`}
          value={isMarket ? NO_FIGURE : toNormalPrice(order.price)}
        />
        <OrderFigure
          atEnd
          title={`${$st('trade_order_category_total')} (${quote})`}
          value={toNormalPrice(order.filled_value)}
        />
      </View>
      <View style={styles.figures}>
        <OrderFigure
          title={`${$st('trade_order_category_vol')} (${baseDisplay})`}
          value={toNormalPrice(order.filled_amount)}
        />
        <OrderFigure
          title={`${$st('trade_order_category_price_avg')} (${quote})`}
          value={toNormalPrice(order.avgDealPrice || 0)}
        />
        <OrderFigure
          atEnd
          title={`${$st('trade_order_category_fee')}(${feeCoin})`}
          value={toNormalPrice(order.fee)}
        />
      </View>
    </>
  );
});

/** A finished order. A new price renders only the price change again. */
export const CustomOrderHistoryCard = memo(function CustomOrderHistoryCard({
  exchangeOrder,
  ticker,
  $st,
}: CustomOrderHistoryCardProps) {
  const styles = useStyle(createStyles);
  const { state, exchangeCustomOrder: order } = exchangeOrder;
  // Returns after the hook, so that the number of hooks stays the same when an order is missing.
  if (!order) return null;
  // A cancelled purchase gets no price change, even if part of it was filled. Each other state of
  // a purchase does.
  const isFilledPurchase =
    order.side === ExchangeOrderSide.buy && state !== ExchangeOrderStatus.canceled;
  return (
    <View style={styles.card}>
      <OrderFacts exchangeOrder={exchangeOrder} order={order} $st={$st} />
      {isFilledPurchase && <ChangeRow order={order} latest={ticker?.latest} $st={$st} />}
    </View>
  );
});

/**
 * Shared by the card and both of its parts. The card has no fixed height, since the row for the
 * price change is not there for each order.
 */
const createStyles = (theme: ThemeData) => {
  const colours = coloursOf(theme);
  return StyleSheet.create({
    card: { paddingHorizontal: 16, paddingBottom: 12, backgroundColor: colours.surface },
    header: {
      height: 56,
      flexDirection: 'row',
      alignItems: 'center',
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderBottomColor: colours.edge,
    },
    names: { flex: 1, marginLeft: 8 },
    title: { fontSize: 14, lineHeight: 20, fontWeight: Constants.bold, color: colours.text },
    time: { fontSize: 11, lineHeight: 16, color: colours.textFaint },
    figures: { marginTop: 10, flexDirection: 'row', gap: 8 },
    change: { marginTop: 10, flexDirection: 'row', justifyContent: 'space-between' },
    changeTitle: { fontSize: 11, lineHeight: 18, color: colours.textFaint },
    changeText: { fontSize: 13, lineHeight: 18, fontWeight: Constants.bold },
    rise: { color: colours.rise },
    fall: { color: colours.fall },
  });
};
