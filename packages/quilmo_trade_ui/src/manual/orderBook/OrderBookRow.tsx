import { type NumberFormat, useColours } from '@kestrelvane/ui_base';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { Constants } from '../../kit/text/Constants';
import { PText } from '../../kit/text/PText';
import { TouchableOpacity } from '../../kit/text/TouchableOpacity';
import { formatNumber } from '../formatNumber';
import type { OrderbookEntry } from './mergeOrderbook';
import { PoppleView } from './PoppleView';

interface OrderBookRowProps extends OrderbookEntry {
  side: 'bids' | 'asks';
  /** Its place in the book, counted from 1; absent where none is shown. */
  level: number | undefined;
  onPress: ((row: OrderbookEntry) => void) | undefined;
  sideColor: string;
  textColor: string;
  barOpacity: number;
  format: NumberFormat;
  basePrecision: number;
  quotePrecision: number;
}

/** One level: the price on the inner edge, and behind it how much lies up to here. */
export const OrderBookRow = memo(function OrderBookRow({
  side,
  level,
  onPress,
  sideColor,
  textColor,
  barOpacity,
  format,
  basePrecision,
  quotePrecision,
  ...row
}: OrderBookRowProps) {
  const colours = useColours();
  const isBid = side === 'bids';
  const price = formatNumber(format, row.price, {
    minimumFractionDigits: quotePrecision,
    maximumFractionDigits: quotePrecision,
  });
  const volume = formatNumber(format, row.volume, { maximumFractionDigits: basePrecision });
  const content = (
    <>
      <PoppleView
        scale={row.scale}
        style={[
          styles.bar,
          isBid ? styles.atRight : styles.atLeft,
          { backgroundColor: sideColor, opacity: barOpacity },
        ]}
      />
      {level !== undefined && (
        <PText
          style={[styles.text, styles.level, { color: colours.textFaint }, !isBid && styles.right]}
        >
          {level}
        </PText>
      )}
      <PText numberOfLines={1} style={[styles.text, { color: textColor }, !isBid && styles.right]}>
        {volume}
      </PText>
      <View style={styles.gap} />
      <PText numberOfLines={1} style={[styles.text, { color: sideColor }, isBid && styles.right]}>
        {price}
      </PText>
    </>
  );
  const line = <View style={[styles.row, !isBid && styles.mirrored]}>{content}</View>;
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
  gap: { flex: 1, minWidth: 4 },
  right: { textAlign: 'right' },
});
