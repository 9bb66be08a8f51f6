import { Text, type ThemeData, useStr, useStyle } from '@kestrelvane/ui_base';
import { memo, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { useTradeSelectedInfo } from '../../../store/tradeSelectedSlice';
import { PriceLineRange } from './historyPrices';
import { MarkedPriceChart } from './MarkedPriceChart';
import { useHistoryPrices } from './useHistoryPrices';

const ranges = [
  [PriceLineRange._7d, 'price_line_type_7d'],
  [PriceLineRange._30d, 'price_line_type_30d'],
  [PriceLineRange._90d, 'price_line_type_90d'],
  [PriceLineRange._1y, 'price_line_type_1y'],
] as const;

/** What the selected pair has cost over the last week, months or year. */
export const PriceLineView = memo(() => {
  const str = useStr();
  const styles = useStyle(createStyles);
  const selected = useTradeSelectedInfo();
  const exchange = selected?.keyInfo.exchange;
  const { base, quote } = selected?.symbol ?? {};
  const [range, setRange] = useState(PriceLineRange._30d);
  const prices = useHistoryPrices(range, exchange, base, quote);

  return (
    <View>
      {/* What is marked on one line means nothing on another. */}
      <MarkedPriceChart
        key={`${exchange}-${base}/${quote}-${range}`}
        prices={prices}
        showsYear={range === PriceLineRange._1y}
      />
      <View style={styles.ranges}>
        {ranges.map(([value, title]) => {
          const isCurrent = value === range;
          return (
            <Pressable
              key={value}
              style={[styles.range, isCurrent && styles.currentRange]}
              hitSlop={{ top: 10, bottom: 10 }}
              role="button"
              aria-pressed={isCurrent}
              onPress={() => setRange(value)}
            >
              <Text style={[styles.rangeText, isCurrent && styles.currentRangeText]}>
                {str(title)}
              </Text>
            </Pressable>
          );
        })}
      </View>
    </View>
  );
});

const createStyles = (theme: ThemeData) =>
  StyleSheet.create({
    ranges: { flexDirection: 'row', justifyContent: 'space-between', marginTop: 8 },
    range: {
      minWidth: 54,
      height: 24,
      borderRadius: 12,
      alignItems: 'center',
      justifyContent: 'center',
    },
    currentRange: { backgroundColor: theme.c_FFF1EA_2F1C13 },
    rangeText: { fontSize: 12, color: theme.colorText },
    currentRangeText: { color: theme.colorAccent },
  });
