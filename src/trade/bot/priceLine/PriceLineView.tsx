/*
 * Shows the price history of the selected pair above a bar for choosing the range. The chosen
 * range is local state: it decides what `useHistoryPrices` loads, and the result goes to the
 * chart.
 */
import { memo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTradeSelectedInfo } from '../../../store/tradeSelectedSlice';
import { RangeBar } from '../../../widgets/RangeBar';
import { PriceLineRange } from './historyPrices';
import { MarkedPriceChart } from './MarkedPriceChart';
import { useHistoryPrices } from './useHistoryPrices';

const ranges = [
  [PriceLineRange._7d, 'price_line_type_7d'],
  [PriceLineRange._30d, 'price_line_type_30d'],
  [PriceLineRange._90d, 'price_line_type_90d'],
  [PriceLineRange._1y, 'price_line_type_1y'],
] as const;

export const PriceLineView = memo(() => {
  // Without a selection, exchange, base and quote are undefined. The hook then requests nothing
  // and the chart stays in its loading state.
  const selected = useTradeSelectedInfo();
  const exchange = selected?.keyInfo.exchange;
  const { base, quote } = selected?.symbol ?? {};
  const [range, setRange] = useState(PriceLineRange._30d);
  const prices = useHistoryPrices(range, exchange, base, quote);

  return (
    <View>
      {/* The key removes the marker when the pair or the range changes. */}
      <MarkedPriceChart
        key={`${exchange}-${base}/${quote}-${range}`}
        prices={prices}
        showsYear={range === PriceLineRange._1y}
      />
      <RangeBar ranges={ranges} chosen={range} onChoose={setRange} style={styles.ranges} />
    </View>
  );
});

const styles = StyleSheet.create({ ranges: { marginTop: 8 } });
