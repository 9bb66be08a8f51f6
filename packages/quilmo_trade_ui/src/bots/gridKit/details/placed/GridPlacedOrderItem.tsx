/*
 * Draws one row of the order list: a buy on the left, a sell on the right and a divider between
 * them. Each half shows the order's rank, its price and how far the latest price is from it. The
 * right half is the mirror image of the left, so both distances end up beside the divider. The
 * distance reads the price from context by itself, while the rest of the row depends on its props.
 */
import { formatPercent, SafeDecimal } from '@kestrelvane/trade_lib';
import { coloursOf, type Str, Text, type ThemeData } from '@kestrelvane/ui_base';
import { useContext } from 'react';
import { StyleSheet, View } from 'react-native';
import { enlargedWidth } from '../../../../kit/text/enlargedWidth';
import { PText } from '../../../../kit/text/PText';
import { ScreenReaderText } from '../../../../kit/text/ScreenReaderText';
import { UNKNOWN_FIGURE } from '../../../card/cardPriced';
import { LatestPrice } from '../LiveList';
import type { PlacedOrder, PlacedRow } from './placedOrders';

interface GridPlacedOrderItemProps {
  theme: ThemeData;
  /** 0 for the row with the orders that are nearest to the price. */
  index: number;
  /**
   * Either order may be missing when one side has fewer orders than the other.
   */
  item: PlacedRow;
  $st: Str;
  /** Whether none of the rows has a buy order. */
  noBuy: boolean;
  /**
   * Concerns the whole list, not this row. With three buys and one sell it is false, and the
   * second and third rows just leave their right half blank.
   */
  noSell: boolean;
}

/**
 * How far the price must move to fill an order, in per cent. Only this part of a row is rendered
 * again for a new price.
 */
const Distance = ({ price }: { price: string }) => {
  // The result is relative to the latest price: at 100, an order at 95 gives -0.05, a fall of 5
  // per cent, and one at 105 gives a rise of 5 per cent with a plus sign. The check also keeps a
  // price of 0 out of the division.
  const latest = useContext(LatestPrice);
  const distance = latest
    ? formatPercent(SafeDecimal.sub(price, latest).div(latest), { plus: true })
    : UNKNOWN_FIGURE;
  return <Text>{distance}</Text>;
};

interface HalfProps {
  order?: PlacedOrder;
  side: string;
  number: number;
  colour: string;
  textColour: string;
  isMirrored?: boolean;
}

/**
 * Without an order, the view stays but is empty, so that it still takes up its half and the
 * divider keeps its place. It is then no stop for screen readers either.
 */
const Half = ({ order, side, number, colour, textColour, isMirrored }: HalfProps) => (
  <View accessible={Boolean(order)} style={[styles.half, isMirrored && styles.mirrored]}>
    {order && (
      <>
        <ScreenReaderText>{side}</ScreenReaderText>
        <PText style={[styles.badge, { backgroundColor: colour }]}>{number}</PText>
        <PText
          style={[
            styles.figure,
            isMirrored ? styles.mirroredPrice : styles.price,
            { color: textColour },
          ]}
        >
          {order.price}
        </PText>
        <PText style={[styles.figure, { color: textColour }]}>
          <Distance price={order.price} />
        </PText>
      </>
    )}
  </View>
);

export const GridPlacedOrderItem = ({
  theme,
  index,
  item: { buyInfo, sellInfo },
  $st,
  noBuy,
  noSell,
}: GridPlacedOrderItemProps) => {
  const { rise, fall, textSoft, line } = coloursOf(theme);
  // The nearest orders stand out by the colour of their side; the figures of later rows are soft.
  // The badges are coloured in all rows.
  const isFirst = index === 0;
  // Fills the half of a side that has no orders at all. The text appears in the first row, and
  // later rows get a blank half of the same width.
  const note = (id: string) => (
    <View style={[styles.half, styles.centred]}>
      <PText style={[styles.figure, { color: textSoft }]}>{isFirst ? $st(id) : ''}</PText>
    </View>
  );
  return (
    <View style={styles.row}>
      {noBuy ? (
        note('grid_detail_place_no_buy_order')
      ) : (
        <Half
          order={buyInfo}
          side={$st('trading_buy')}
          number={index + 1}
          colour={rise}
          textColour={isFirst ? rise : textSoft}
        />
      )}
      <View style={[styles.divider, { backgroundColor: line }]} />
      {noSell ? (
        note('grid_detail_place_no_sell_order')
      ) : (
        <Half
          order={sellInfo}
          side={$st('trading_sell')}
          number={index + 1}
          colour={fall}
          textColour={isFirst ? fall : textSoft}
          isMirrored
        />
      )}
    </View>
  );
};

/**
 * Used for the row's style and passed to `LiveRows` as its row height, so the two can't drift
 * apart.
 */
export const ROW_HEIGHT = 25;

/**
 * Digits of equal width keep the figures aligned from row to row. The badge has a minimum width
 * rather than a fixed one, so that it can grow with longer numbers.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', height: ROW_HEIGHT, paddingHorizontal: 12 },
  half: { flex: 1, flexDirection: 'row', alignItems: 'center' },
  mirrored: { flexDirection: 'row-reverse' },
  centred: { justifyContent: 'center' },
  divider: { width: 1, height: ROW_HEIGHT, marginHorizontal: 8 },
  badge: {
    minWidth: enlargedWidth(18),
    paddingHorizontal: 3,
    borderRadius: 3,
    fontSize: 10,
    lineHeight: 14,
    textAlign: 'center',
    color: 'white',
    overflow: 'hidden',
  },
  figure: { marginHorizontal: 4, fontSize: 12, lineHeight: 16, fontVariant: ['tabular-nums'] },
  price: { flexGrow: 1 },
  mirroredPrice: { flexGrow: 1, textAlign: 'right' },
});
