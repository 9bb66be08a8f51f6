/*
 * Shows the total value of the market, converted with the exchange rate, next to its changes over
 * 24 hours, 7 days and 30 days. The data comes from useCoinCapTotal, which fetches again when
 * refreshId changes. Until it returns a total, the card keeps its layout, with placeholders for
 * the figures and neutral colours. Afterwards the 24-hour change alone decides the background.
 */
import { GradientFill, useExchangeRate } from '@kestrelvane/quilmo_trade_ui';
import { formatPercent, SafeDecimal } from '@kestrelvane/trade_lib';
import { Text, type ThemeData, useStr, useTheme } from '@kestrelvane/ui_base';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { Constants } from '../../device/Constants';
import type { CoinCapTotal } from '../../markets/CoinCapItem';
import I18nWrapper from '../../messages/I18nWrapper';
import { AutoFitText } from '../../widgets/AutoFitText';
import { useCoinCapTotal } from './coinCapData';

/** The height of `CoinCapHeader`, including the margins of its card. */
export const COIN_CAP_HEADER_HEIGHT = 104;

const UNKNOWN = '--';
/** The card's background colours, a pale green, until the change of the market's value is known. */
const NEUTRAL = ['#7FB8AC', '#6FA99D'] as const;

/**
 * Picks the pair of background colours. Only a change below zero takes the decrease pair, so -0.2
 * does and 0 takes the increase pair, which agrees with the +0.00% that the card prints for it.
 */
function gradientOf(theme: ThemeData, total: CoinCapTotal | undefined) {
  if (!total) return NEUTRAL;
  return total.cap_change_percent_24h < 0
    ? ([theme.colorDecreaseGradientStart, theme.colorDecreaseGradientEnd] as const)
    : ([theme.colorIncreaseGradientStart, theme.colorIncreaseGradientEnd] as const);
}

/** A card with the value of the whole market and its change. */
export const CoinCapHeader = memo(({ refreshId }: { refreshId: number }) => {
  const str = useStr();
  const theme = useTheme();
  const { exchangeRate } = useExchangeRate();
  const total = useCoinCapTotal(refreshId);
  // Message ids paired with their figures, in the order of the columns. A figure is undefined
  // while the total is unknown, and the card tests for exactly that, so a change of 0 is printed
  // and not replaced by the placeholder.
  const changes = [
    ['cmc_24h', total?.cap_change_percent_24h],
    ['cmc_7d', total?.cap_change_percent_7d],
    ['cmc_30d', total?.cap_change_percent_30d],
  ] as const;

  return (
    <View style={styles.frame}>
      <View style={styles.card}>
        <GradientFill colors={gradientOf(theme, total)} />
        <View style={styles.wide}>
          <Text style={styles.title} numberOfLines={1} adjustsFontSizeToFit>
            {str('cmc_total_cap')}
          </Text>
          <Text style={styles.figure} numberOfLines={1}>
            {total
              ? I18nWrapper.number2ShortString(SafeDecimal.mul(total.cap_total, exchangeRate))
              : UNKNOWN}
          </Text>
        </View>
        {changes.map(([title, change]) => (
          <View key={title} style={styles.narrow}>
            <Text style={[styles.title, styles.right]}>{str(title)}</Text>
            <AutoFitText style={[styles.figure, styles.right]}>
              {change === undefined ? UNKNOWN : formatPercent(change, { plus: true })}
            </AutoFitText>
          </View>
        ))}
      </View>
    </View>
  );
});

/**
 * The frame's height is fixed and includes its padding, which leaves 104 - 2 × 12 = 80 for the
 * card. CoinCapPage passes the same constant to its list as the height of the top element, so the
 * two must stay equal. With flex 2 against three times 1, the total gets two fifths of the width
 * that is left after padding and gaps.
 */
const styles = StyleSheet.create({
  frame: { height: COIN_CAP_HEADER_HEIGHT, paddingHorizontal: 16, paddingVertical: 12 },
  card: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 16,
    borderRadius: 10,
    overflow: 'hidden',
  },
  wide: { flex: 2 },
  narrow: { flex: 1 },
  right: { textAlign: 'right' },
  title: { fontSize: 12, lineHeight: 16, color: '#FFFFFF' },
  figure: {
    marginTop: 5,
    fontSize: 13,
    lineHeight: 18,
    fontWeight: Constants.bold,
    color: '#FFFFFF',
  },
});
