/*
 * Draws one row of the distribution list: icon, label, bar and percentage on the first line, the
 * worth below. Hiding balances removes the amount and the worth but keeps the bar and percentage,
 * which show only proportions.
 */
import { formatPercent } from '@kestrelvane/trade_lib';
import { Text, useStn, useStr, useStyle } from '@kestrelvane/ui_base';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { Constants } from '../device/Constants';
import { HIDDEN_FIGURE } from '../keys/balances/useWorthText';
import { AutoFitText } from '../widgets/AutoFitText';
import { IconCoinMarket } from '../widgets/IconCoinMarket';
import { ProgressBar } from './ProgressBar';
import { ASSET_FUTURE, type AssetBalance } from './portfolioRecords';
import { createPortfolioStyles } from './portfolioStyles';
import { useDollarText } from './useDollarText';

interface DistributionItemViewProps {
  item: AssetBalance;
  isLast: boolean;
  hideBalance: boolean;
}

/**
 * A row with unchanged props isn't rendered again for its parent, so a changed balance must arrive
 * as a new `item` object.
 */
export const DistributionItemView = memo((props: DistributionItemViewProps) => {
  const { item, isLast, hideBalance } = props;
  // `percent` is a fraction, as the bar takes it unscaled: 0.25 fills a quarter.
  const { currency, amount, usdValue, percent } = item;
  const str = useStr();
  const stn = useStn();
  const text = useDollarText();
  const shared = useStyle(createPortfolioStyles);
  const coin = currency === ASSET_FUTURE ? str('asset_future') : currency;
  // The futures entry is no single coin, so it shows only its translated name. Other items show a
  // label such as "2 BTC", or just "BTC" while balances are hidden.
  const showsAmount = currency !== ASSET_FUTURE && !hideBalance;
  return (
    <View style={[shared.card, styles.item, isLast && [styles.last, shared.cardEnd]]}>
      <View style={styles.row}>
        <IconCoinMarket target={currency} size={20} />
        <AutoFitText style={[shared.note, shared.plain, styles.label]}>
          {showsAmount ? `${stn(amount)} ${coin}` : coin}
        </AutoFitText>
        <ProgressBar width={0.4 * Constants.screenWidth} progress={percent} />
        <Text style={[shared.note, shared.plain, styles.percent]}>{formatPercent(percent)}</Text>
      </View>
      <Text style={[shared.note, styles.value]} numberOfLines={1}>
        {hideBalance ? HIDDEN_FIGURE : `=${text.amount(usdValue)} ${text.currency}`}
      </Text>
    </View>
  );
});

/**
 * The left margin of `value` is the icon's 20 plus the label's margin of 6, so both texts start at
 * the same position. Change the three together.
 */
const styles = StyleSheet.create({
  item: { height: 50, justifyContent: 'center' },
  last: { height: 55, paddingBottom: 5 },
  row: { flexDirection: 'row', alignItems: 'center' },
  label: { flex: 1, marginHorizontal: 6 },
  percent: { width: 55, textAlign: 'right', fontWeight: Constants.bold },
  value: { marginLeft: 26, fontSize: 11, lineHeight: 16 },
});
