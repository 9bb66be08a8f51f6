import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native-web';
import { Constants } from '../../../src/device/Constants';
import type { TradingViewProps } from '../../../src/device/TradingView';
import i18n from '../../../src/messages/I18nWrapper';
import { CandleChart } from './CandleChart';
import type { FeedState } from './CandleFeed';

const textOfState: Partial<Record<FeedState, string>> = {
  failing: 'network_error',
  empty: 'no_data',
};

/** The candle chart as a component, which passes only changed properties to the chart library. */
export default function KlineChart({
  param,
  precision,
  price,
  indicatorSetting,
  chartProps,
  placedOrderLines,
}: TradingViewProps) {
  const box = useRef<View & HTMLElement>(null);
  const [chart, setChart] = useState<CandleChart>();
  const [state, setState] = useState<FeedState>('loading');

  useEffect(() => {
    if (!box.current) return undefined;
    const made = new CandleChart(box.current, setState);
    setChart(made);
    return () => made.dispose();
  }, []);

  const select = useEffectEvent(() => {
    // Without a pair, the chart stays empty: a push message may have opened the screen without
    // naming one.
    if (param.exchange && param.base && param.quote) chart?.select(param, precision, price);
    else setState('empty');
  });
  // Compares the selected pair and interval as a text: a new object with the same content must not
  // load the candles again.
  const { exchange, base, quote, interval, range, chartStyle } = param;
  const selectionKey = [exchange, base, quote, interval, range, chartStyle].join();
  // biome-ignore lint/correctness/useExhaustiveDependencies: the text contains the fields of the object
  useEffect(() => select(), [chart, selectionKey]);

  const { precision: priceDigits, amount: amountDigits } = precision;
  useEffect(
    () => chart?.setPrecision({ precision: priceDigits, amount: amountDigits }),
    [chart, priceDigits, amountDigits],
  );
  useEffect(() => chart?.setIndicators(indicatorSetting), [chart, indicatorSetting]);
  useEffect(() => chart?.setColours(chartProps), [chart, chartProps]);
  useEffect(() => chart?.setLines(placedOrderLines), [chart, placedOrderLines]);
  useEffect(() => chart?.setPrice(price), [chart, price]);

  const isVisible = state === 'ready' || state === 'changing';
  const text = textOfState[state];
  return (
    <View style={[styles.fill, Constants.isIos && styles.belowBar]}>
      <View ref={box} role="img" style={[styles.fill, !isVisible && styles.hidden]} />
      {state !== 'ready' && (
        <View style={styles.notice}>
          {state !== 'empty' && <ActivityIndicator color="#858E9E" />}
          {text && <Text style={styles.text}>{i18n.strings(text)}</Text>}
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  // Leaves the top of the box empty: on iOS, the chart has a bar there, and screens place other
  // views over it.
  belowBar: { marginTop: 80 },
  hidden: { opacity: 0 },
  notice: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    pointerEvents: 'none',
  },
  text: { fontSize: 14, color: '#858E9E' },
});
