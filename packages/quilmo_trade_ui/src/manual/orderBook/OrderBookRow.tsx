import type { NumberFormat } from '@kestrelvane/ui_base';
import { memo } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { TouchableOpacity } from '../../kit/buttons/TouchableOpacity';
import { Constants } from '../../kit/text/Constants';
import { PText } from '../../kit/text/PText';
import { ScreenReaderText } from '../../kit/text/ScreenReaderText';
import { formatNumber } from '../formatNumber';
import type { OrderbookEntry } from './mergeOrderbook';
import { PoppleView } from './PoppleView';

export type OrderBookSide = 'bids' | 'asks';

/**
 * The styles that all rows of a side (bids or asks) share. Memoized parts of a row re-render only
 * for new styles.
 */
interface OrderBookRowLook {
  row: StyleProp<ViewStyle>;
  bar: StyleProp<ViewStyle>;
  level: StyleProp<TextStyle>;
  volume: StyleProp<TextStyle>;
  price: StyleProp<TextStyle>;
}

interface OrderBookRowColours {
  /** The colour of the price and the bar: that of rising or falling prices. */
  price: string;
  text: string;
  faint: string;
  barOpacity: number;
}

interface OrderBookRowProps extends OrderbookEntry {
  /** The name of the row's side for screen readers: "Bids" or "Asks". */
  sideName: string;
  /** The row's number, counted from 1. Undefined hides the numbers. */
  level: number | undefined;
  onPress: ((row: OrderbookEntry) => void) | undefined;
  look: OrderBookRowLook;
  format: NumberFormat;
  basePrecision: number;
  quotePrecision: number;
}

/** Bids and asks mirror each other: prices at the inner edge, volumes at the outer edge. */
export const createRowLook = (
  side: OrderBookSide,
  { price, text, faint, barOpacity }: OrderBookRowColours,
): OrderBookRowLook => {
  const isBid = side === 'bids';
  return {
    row: [styles.row, !isBid && styles.mirrored],
    bar: [
      styles.bar,
      isBid ? styles.atRight : styles.atLeft,
      { backgroundColor: price, opacity: barOpacity },
    ],
    level: [styles.text, styles.level, !isBid && styles.right, { color: faint }],
    volume: [styles.text, isBid ? styles.bidVolume : styles.askVolume, { color: text }],
    price: [styles.text, isBid && styles.right, { color: price }],
  };
};

/** The number of characters that fit into a row on the narrowest phone. */
const MAX_ROW_LENGTH = 20;

const Bar = memo(PoppleView);
const Figure = memo(PText);
const SideName = memo(ScreenReaderText);

/** One price level. The bar behind the text shows the total volume up to this level. */
export const OrderBookRow = memo(function OrderBookRow({
  sideName,
  level,
  onPress,
  look,
  format,
  basePrecision,
  quotePrecision,
  ...row
}: OrderBookRowProps) {
  const volume = formatNumber(format, row.volume, { maximumFractionDigits: basePrecision });
  const price = formatNumber(format, row.price, {
    minimumFractionDigits: quotePrecision,
    maximumFractionDigits: quotePrecision,
    // Prices up to 1 keep their last zeros only without a limit of significant digits.
    maximumSignificantDigits: undefined,
  });
  const line = (
    <View style={look.row} accessible={!onPress}>
      <SideName>{sideName}</SideName>
      <Bar scale={row.scale} style={look.bar} />
      {level !== undefined && <Figure style={look.level}>{level}</Figure>}
      <Figure
        numberOfLines={1}
        // Fits the font size only for long texts, since this is slow and the texts of most pairs
        // are short enough.
        adjustsFontSizeToFit={volume.length + price.length > MAX_ROW_LENGTH}
        style={look.volume}
      >
        {volume}
      </Figure>
      <Figure numberOfLines={1} style={look.price}>
        {price}
      </Figure>
    </View>
  );
  return onPress ? (
    <TouchableOpacity onPress={() => onPress(row)} touchViewStyle={styles.touched}>
      {line}
    </TouchableOpacity>
  ) : (
    line
  );
});

const styles = StyleSheet.create({
  row: { height: 22, flexDirection: 'row', alignItems: 'center' },
  touched: { flexDirection: 'column', alignItems: 'stretch' },
  mirrored: { flexDirection: 'row-reverse' },
  bar: { position: 'absolute', top: 0, bottom: 0 },
  atLeft: { left: 0 },
  atRight: { right: 0 },
  text: { fontSize: 11, lineHeight: 15.4, fontFamily: Constants.FontFamilyNumber },
  level: { width: 16 },
  bidVolume: { flex: 1, marginRight: 4 },
  askVolume: { flex: 1, marginLeft: 4, textAlign: 'right' },
  right: { textAlign: 'right' },
});
