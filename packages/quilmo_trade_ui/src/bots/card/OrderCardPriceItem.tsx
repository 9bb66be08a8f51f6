/*
 * Shows the latest price of a bot's pair below a title, and opens the pair's chart on a tap if the
 * caller passes `onGotoKline`. The price text is settled first, because its font size is then
 * worked out from that text and the room in the column. A stopped bot shows a faint placeholder
 * instead of a price.
 */
import { useColours, useTheme } from '@kestrelvane/ui_base';
import { memo } from 'react';
import { type FlexAlignType, Image, StyleSheet, View } from 'react-native';
import { Constants } from '../../kit/text/Constants';
import { OrderCardText } from '../../kit/text/OrderCardText';
import { CoverablePressable } from '../../kit/widgets/Coverable';
import klineOnDark from '../../resource/images/icon/order_Kline3_black_kv.png';
import klineOnLight from '../../resource/images/icon/order_Kline3_white_kv.png';
import { COLUMN } from './cardColumns';
import { figureSize } from './figureSize';
import { FIGURE_LINE, OrderItemWithBadge } from './OrderItemWithBadge';

/**
 * The width that the price must fit into. The icon beside the price may extend into the gap to the
 * next column.
 */
const PRICE_ROOM = COLUMN - 14;

interface OrderCardPriceItemProps {
  title: string;
  badgeTitle?: string;
  isRunning: boolean;
  tickerLatest?: string;
  alignItemsValue?: FlexAlignType;
  /**
   * Stays active for a stopped bot, although the chart icon is then hidden.
   */
  onGotoKline?: () => void;
}

export const OrderCardPriceItem = memo(function OrderCardPriceItem({
  title,
  badgeTitle,
  isRunning,
  tickerLatest,
  alignItemsValue = 'center',
  onGotoKline,
}: OrderCardPriceItemProps) {
  // Picks the chart icon that is made for a light or a dark background.
  const { isLight } = useTheme();
  const { text, textFaint } = useColours();
  // A running bot with the price "1.25" shows "1.25". A stopped bot, or a price that is missing or
  // empty, gives "--".
  const price = (isRunning && tickerLatest) || '--';
  // `figureSize` may change the font size with the price, but the line height is fixed at
  // `FIGURE_LINE`, so the row keeps its height as prices change.
  return (
    <CoverablePressable
      onPress={onGotoKline}
      hitSlop={{ top: 7, bottom: 7 }}
      style={{ alignItems: alignItemsValue }}
    >
      <OrderItemWithBadge
        title={title}
        badgeTitle={badgeTitle}
        titleColor={textFaint}
        badgeColor={textFaint}
        isAtEnd={alignItemsValue === 'flex-end'}
      />
      <View style={styles.row}>
        <OrderCardText
          fontSize={figureSize(price, PRICE_ROOM, 14)}
          lineHeight={FIGURE_LINE}
          color={isRunning ? text : textFaint}
          style={{ fontWeight: Constants.bold }}
        >
          {price}
        </OrderCardText>
        {isRunning && onGotoKline && (
          <Image source={isLight ? klineOnLight : klineOnDark} style={styles.kline} />
        )}
      </View>
    </CoverablePressable>
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', marginTop: 2 },
  kline: { width: 16, height: 16, marginLeft: 2 },
});
