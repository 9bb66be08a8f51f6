/*
 * Shows the balance history for a stored range, with a bar below it to choose another. The
 * histories become one curve for that range, and the current balance is appended before the chart
 * draws it. A choice in the bar is stored through `setRange` and comes back as the range of the
 * next render.
 */
import { memo, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { LocalStorageKey } from '../device/storageKeys';
import { oneOf } from '../device/storedValue';
import { RangeBar } from '../widgets/RangeBar';
import { useNumberValue } from '../widgets/storageHooks';
import { appendCurrentBalance } from './appendCurrentBalance';
import { HistoryBalanceChart } from './HistoryBalanceChart';
import { type CurrentBalance, HistoryBalanceRange } from './portfolioRecords';
import { useAccountHistoryBalances } from './useAccountHistoryBalances';
import type { KeyHistoryBalanceMap } from './useKeyHistoryBalanceMap';

/**
 * Without `as const`, each pair would be typed as an array that mixes ranges and text ids, and so
 * would the list derived from it.
 */
const ranges = [
  [HistoryBalanceRange.day7, 'time_line_chart_7d'],
  [HistoryBalanceRange.day30, 'time_line_chart_30d'],
  [HistoryBalanceRange.day90, 'time_line_chart_90d'],
  [HistoryBalanceRange.day180, 'time_line_chart_180d'],
] as const;
const selectableRanges = ranges.map(([range]) => range);

interface BalanceCurveProps {
  histories: KeyHistoryBalanceMap | undefined;
  /**
   * Compared by identity in both `memo` and `useMemo`: a parent that builds a new object on each
   * render defeats both.
   */
  currentBalance: CurrentBalance;
  hideBalance: boolean;
}

/**
 * A chart of the balance of all keys over time. Changing the range renders only this chart, not the
 * page.
 */
export const BalanceCurve = memo(
  ({ histories, currentBalance, hideBalance }: BalanceCurveProps) => {
    const [storedRange, setRange] = useNumberValue(LocalStorageKey.KEY_HISTORY_BALANCE_RANGE);
    // Seven days is the fallback for a stored number that isn't selectable.
    const range = oneOf(selectableRanges, storedRange, HistoryBalanceRange.day7);
    const curve = useAccountHistoryBalances(histories, range);
    const historyBalances = useMemo(
      () => appendCurrentBalance(curve, currentBalance),
      [curve, currentBalance],
    );
    return (
      <>
        <View style={styles.chart}>
          <HistoryBalanceChart
            historyRange={range}
            historyBalances={historyBalances}
            hideBalance={hideBalance}
          />
        </View>
        <RangeBar ranges={ranges} chosen={range} onChoose={setRange} style={styles.ranges} />
      </>
    );
  },
);

const styles = StyleSheet.create({
  chart: { marginTop: 16 },
  ranges: { marginTop: 12, paddingHorizontal: 12 },
});
