import { SafeDecimal } from '@kestrelvane/trade_lib';
import { useColours } from '@kestrelvane/ui_base';
import { StyleSheet, View } from 'react-native';
import { PText } from '../../kit/text/PText';

interface BidAskRatioBarProps {
  bidTotal: number;
  askTotal: number;
}

/** Whole percent, rounded down. */
export const bidShareOf = ({ bidTotal, askTotal }: BidAskRatioBarProps): number => {
  const total = new SafeDecimal(bidTotal).add(askTotal);
  if (total.isZero()) return 50;
  const share = new SafeDecimal(bidTotal).mul(100).div(total);
  return share.toDecimalPlaces(0, SafeDecimal.ROUND_DOWN).toNumber();
};

/** Who wants more: buyers or sellers. */
export const BidAskRatioBar = (totals: BidAskRatioBarProps) => {
  const { rise, fall, onBrand } = useColours();
  const bidShare = bidShareOf(totals);
  const text = [styles.text, { color: onBrand }];
  return (
    <View style={styles.bar}>
      <View style={{ width: `${bidShare}%`, backgroundColor: rise }} />
      <View style={{ width: `${100 - bidShare}%`, backgroundColor: fall }} />
      <View style={styles.shares}>
        <PText style={text}>{`${bidShare}%`}</PText>
        <PText style={text}>{`${100 - bidShare}%`}</PText>
      </View>
    </View>
  );
};

const styles = StyleSheet.create({
  bar: { height: 21, marginBottom: 8, flexDirection: 'row' },
  shares: {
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
