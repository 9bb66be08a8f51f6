/*
 * Turns two volume totals into one whole percentage and draws it as two adjoining coloured
 * segments with the figures on top. The asks get the remainder instead of a calculation of their
 * own, so the segments always fill the bar.
 */
import { SafeDecimal } from '@kestrelvane/trade_lib';
import { useColours } from '@kestrelvane/ui_base';
import { StyleSheet, View } from 'react-native';
import { PText } from '../../kit/text/PText';

interface BidAskRatioBarProps {
  bidTotal: number;
  askTotal: number;
}

/** The bids' part of the total volume, in whole percent, rounded down. */
export const bidPercentOf = ({ bidTotal, askTotal }: BidAskRatioBarProps): number => {
  const total = new SafeDecimal(bidTotal).add(askTotal);
  // An empty book shows an even split and avoids a division by zero.
  if (total.isZero()) return 50;
  // Bids of 2 and asks of 1 give 66.67, cut to 66, which leaves 34 for the asks.
  const percent = new SafeDecimal(bidTotal).mul(100).div(total);
  return percent.toDecimalPlaces(0, SafeDecimal.ROUND_DOWN).toNumber();
};

/** Compares the volume of all bids with that of all asks. */
export const BidAskRatioBar = (totals: BidAskRatioBarProps) => {
  const { rise, fall, onBrand } = useColours();
  const bidPercent = bidPercentOf(totals);
  const text = [styles.text, { color: onBrand }];
  return (
    <View style={styles.bar}>
      <View style={{ width: `${bidPercent}%`, backgroundColor: rise }} />
      <View style={{ width: `${100 - bidPercent}%`, backgroundColor: fall }} />
      <View style={styles.percents}>
        <PText style={text}>{`${bidPercent}%`}</PText>
        <PText style={text}>{`${100 - bidPercent}%`}</PText>
      </View>
    </View>
  );
};

/**
 * `percents` is positioned absolutely, so the figures take no width from the segments.
 */
const styles = StyleSheet.create({
  bar: { height: 21, marginBottom: 8, flexDirection: 'row' },
  percents: {
    position: 'absolute',
    width: '100%',
    height: '100%',
    paddingHorizontal: 12,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
  },
  text: { fontSize: 11 },
});
