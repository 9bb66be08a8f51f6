/*
 * Shows a contract's average funding returns over 7, 30 and 180 days side by side, with a
 * placeholder for each until the history arrives. The colour of a value tells its sign, and in the
 * light theme the title takes the same colour.
 */
import { formatPercent, SafeDecimal } from '@kestrelvane/trade_lib';
import type { FundingFeeRateHistory } from '@kestrelvane/trade_processors';
import { useColours, useStr, useTheme } from '@kestrelvane/ui_base';
import { StyleSheet, View } from 'react-native';
import { Constants } from '../../../kit/text/Constants';
import { PText } from '../../../kit/text/PText';
import { UNKNOWN_FIGURE } from '../../card/cardPriced';

/**
 * `as const` keeps each `average` as a literal type, so that it can index the history. A new
 * period needs a matching field there and a translated title.
 */
const periods = [
  { title: 'year_back_7', average: 'average_7days' },
  { title: 'year_back_30', average: 'average_30days' },
  { title: 'year_back_180', average: 'average_180days' },
] as const;

export const FundingReturns = ({ history }: { history: FundingFeeRateHistory | undefined }) => {
  const $st = useStr();
  const { isLight } = useTheme();
  const { field, text, textSoft, rise, fall } = useColours();
  return (
    <View style={[styles.panel, { backgroundColor: field }]}>
      {periods.map(({ title, average }) => {
        const rate = history && new SafeDecimal(history[average]);
        // Zero counts as a rise. Without a history this also gives `rise`, but the styles below
        // test `rate` first and use neutral colours.
        const colour = rate?.lessThan(0) ? fall : rise;
        return (
          <View key={title} style={styles.column}>
            <PText style={[styles.title, { color: rate && isLight ? colour : textSoft }]}>
              {$st(title)}
            </PText>
            <PText style={[styles.value, { color: rate ? colour : text }]}>
              {rate ? formatPercent(rate, { plus: true }) : UNKNOWN_FIGURE}
            </PText>
          </View>
        );
      })}
    </View>
  );
};

const styles = StyleSheet.create({
  panel: { flexDirection: 'row', padding: 14, borderRadius: 12 },
  column: { flex: 1, alignItems: 'center', gap: 4 },
  title: { fontSize: 12 },
  value: { fontSize: 16, fontWeight: Constants.bold },
});
