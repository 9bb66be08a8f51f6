/*
 * Draws one open order as a card of fixed height, with its side, title and time above and three
 * figures below. The price and the filled part come as ready texts from manualOrderFigures. The
 * card cancels nothing itself: it hands the order to onOrderCancel, and the button gives way to a
 * note once the order arrives again in the canceling state.
 */
import {
  type ExchangeOrder,
  ExchangeOrderSide,
  ExchangeOrderStatus,
  ExchangeOrderType,
  NumberCommonUtils,
} from '@kestrelvane/trade_lib';
import {
  coloursOf,
  Text,
  type ThemeData,
  useDateFormatter,
  useStr,
  useStyle,
} from '@kestrelvane/ui_base';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { getOrderTypeDesc } from '../../bots/types/orderTexts';
import { TouchableOpacity } from '../../kit/buttons/TouchableOpacity';
import { Constants } from '../../kit/text/Constants';
import { TextFit } from '../../kit/text/TextFit';
import { filledText, NO_FIGURE, openPriceText } from './manualOrderFigures';
import { OrderFigure } from './OrderFigure';
import { SideBadge } from './SideBadge';

interface CustomOrderCardViewProps {
  exchangeOrder: ExchangeOrder;
  /**
   * Receives the whole exchange order, not the nested one. It should stay the same function
   * between renders, or the memo on the card has no effect.
   */
  onOrderCancel: (order: ExchangeOrder) => void;
}

/** An open order: its price, its amount, how much is filled, and a button to cancel the order. */
export const CustomOrderCardView = memo(function CustomOrderCardView({
  exchangeOrder,
  onOrderCancel,
}: CustomOrderCardViewProps) {
  const str = useStr();
  const dates = useDateFormatter();
  const styles = useStyle(createStyles);
  const { baseDisplay, quote, orderType, state, timestamp } = exchangeOrder;
  // The custom order wins if both are present.
  const order = exchangeOrder.exchangeCustomOrder ?? exchangeOrder.exchangeSLProOrder;
  // The hooks stand above this return, so a card calls the same ones whether or not it has an
  // order to show.
  if (!order) return null;

  // A side other than buy, even a missing one, reads as a sale. SideBadge follows the same rule,
  // so badge and title agree.
  const side = str(order.side === ExchangeOrderSide.buy ? 'trading_buy' : 'trading_sell');
  const title = `${getOrderTypeDesc(orderType, str)} (${side} ${baseDisplay}/${quote})`;
  // Market orders show no amount, so the label of their cancel button falls back on the title. For
  // other orders it names the figures: a purchase of 0.5 ETH at 100 USDT gives the side, then "0.5
  // ETH, 100 USDT".
  const isMarket = orderType === ExchangeOrderType.market;
  const price = openPriceText(order);
  const amount = isMarket ? NO_FIGURE : NumberCommonUtils.toNormalPrice(order.amount);
  // Screen readers read the button before the order's own figures, right after those of the order
  // above.
  const cancelLabel = `${str('button_cancel')}: ${
    isMarket ? title : `${side} ${amount} ${baseDisplay}, ${price} ${quote}`
  }`;
  // While the order is being cancelled there is a text in place of the button, so it cannot be
  // pressed a second time. The price gets 1.5 shares of the figures' row and the other two get one
  // each, since prices tend to be the longest.
  return (
    <View style={styles.card}>
      <View style={styles.header}>
        <SideBadge side={order.side} />
        <View style={styles.names}>
          <TextFit style={styles.title} frameAndroid={styles.titleFrame}>
            {title}
          </TextFit>
          <Text numberOfLines={1} style={styles.time}>
            {dates.year_second(timestamp)}
          </Text>
        </View>
        {state === ExchangeOrderStatus.canceling ? (
          <Text style={styles.ending}>{str('trade_canceling')}</Text>
        ) : (
          <TouchableOpacity
            aria-label={cancelLabel}
            style={styles.button}
            hitSlop={8}
            onPress={() => onOrderCancel(exchangeOrder)}
          >
            <Text style={styles.buttonText}>{str('button_cancel')}</Text>
          </TouchableOpacity>
        )}
      </View>
      <View style={styles.rule} />
      <View style={styles.figures}>
        <OrderFigure
          flexGrow={1.5}
          title={`${str('trade_page_price_placeholder')}(${quote})`}
          value={price}
        />
        <OrderFigure
          title={`${str('trade_page_quantity_placeholder')}(${baseDisplay})`}
          value={amount}
        />
        <OrderFigure
          atEnd
          title={`${str('trading_filled')}(${baseDisplay})`}
          value={filledText(order)}
        />
      </View>
    </View>
  );
});

/**
 * The header takes what the figures and the hairline leave of the card: 124 - 56, so just under
 * 68. Another row has to fit into that or raise the card's height. The frame of the title repeats
 * its line height of 20, so change both together.
 */
const createStyles = (theme: ThemeData) => {
  const colours = coloursOf(theme);
  return StyleSheet.create({
    card: { height: 124, paddingHorizontal: 16, backgroundColor: colours.surface },
    header: { flex: 1, flexDirection: 'row', alignItems: 'center' },
    names: { flex: 1, marginHorizontal: 8 },
    title: { fontSize: 14, lineHeight: 20, fontWeight: Constants.bold, color: colours.text },
    titleFrame: { height: 20 },
    time: { fontSize: 11, lineHeight: 16, color: colours.textFaint },
    ending: { fontSize: 13, color: colours.textSoft },
    button: {
      minWidth: 64,
      height: 32,
      paddingHorizontal: 12,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: 16,
      backgroundColor: colours.field,
    },
    buttonText: { fontSize: 13, color: colours.text },
    rule: { height: StyleSheet.hairlineWidth, backgroundColor: colours.edge },
    figures: { height: 56, flexDirection: 'row', alignItems: 'center', gap: 8 },
  });
};
