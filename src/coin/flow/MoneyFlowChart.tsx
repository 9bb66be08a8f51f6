/*
 * Draws two lines over a common time axis, the running total of the flow on the left scale and the
 * price on the right one. The points are converted to the user's currency once, and paths, labels
 * and touches all use the converted series. A touch stores the time of the nearest point; from it,
 * each render finds the selected point again, and with it the cross lines and the marker.
 */
import {
  ChartBox,
  type ChartPoint,
  type ChartSize,
  chartFrame,
  LoadingView,
  linePath,
  nearestPoint,
  rangeOf,
  ticks,
  useExchangeRate,
} from '@kestrelvane/quilmo_trade_ui';
import { SafeDecimal } from '@kestrelvane/trade_lib';
import { Text, useColours, useDateFormatter, useStn, useStr, useStyle } from '@kestrelvane/ui_base';
import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Line, Path, Svg } from 'react-native-svg';
import I18nWrapper from '../../messages/I18nWrapper';
import { AutoFitText } from '../../widgets/AutoFitText';
import { FlowMarker } from './FlowMarker';
import { createFlowStyles } from './flowStyles';
import type { MoneyFlowPoint } from './moneyFlowData';

const HEIGHT = 225;
/**
 * Margins around the plot, which hold the amounts at both sides and the times below. They leave a
 * plot height of 225 - 12 - 20 = 193.
 */
const insets = { left: 40, right: 48, top: 12, bottom: 20 };
const LABELS = 5;
const FLOW_COLOUR = '#F5A623';
const PRICE_COLOUR = '#8FC4FF';

const { number2ShortString } = I18nWrapper;

// Formats an amount. Long texts lose their decimals: if they were truncated instead, they would
// look like smaller amounts.
const flowText = (value: number) => {
  // A text of 9 characters stays as it is, one of 10 is formatted again without decimals.
  const text = number2ShortString(value);
  return text.length > 9 ? number2ShortString(value, { decimalLength: 0 }) : text;
};

/**
 * The coin's net inflow (purchases minus sales) and price of the last day as two lines, each with
 * its own axis.
 */
export const MoneyFlowChart = ({
  moneyFlows,
}: {
  /**
   * Undefined means that the data is still loading and shows the loading view. An empty list shows
   * neither that view nor any labels.
   */
  moneyFlows: readonly MoneyFlowPoint[] | undefined;
}) => {
  const str = useStr();
  const stn = useStn();
  const dates = useDateFormatter();
  const styles = useStyle(createFlowStyles);
  const { textFaint } = useColours();
  const { exchangeRate } = useExchangeRate();
  // Holds a time instead of a point or an index, so that after new data arrives the marker shows
  // the current values of the same time.
  const [selectedTime, selectTime] = useState<number>();

  const { flows, prices } = useMemo(() => {
    const inCurrency = (value: number) => SafeDecimal.mul(value, exchangeRate).toNumber();
    const points = moneyFlows ?? [];
    // `data` keeps the unconverted point for the marker, which applies the exchange rate itself.
    // Passing it converted amounts would apply the rate twice.
    return {
      flows: points.map((data) => ({ x: data.timestamp, y: inCurrency(data.flowTotal), data })),
      prices: points.map(({ timestamp, price }) => ({ x: timestamp, y: inCurrency(price) })),
    };
  }, [moneyFlows, exchangeRate]);
  const times = rangeOf(flows.map(({ x }) => x));
  // The time range is the same for both series, which keeps their points above each other. The
  // vertical range is that of the given series, so each line fills the plot on its own scale.
  const frameOf = (size: ChartSize, points: readonly ChartPoint[]) =>
    chartFrame({ size, insets, xRange: times, yRange: rangeOf(points.map(({ y }) => y)) });
  // A single point cannot be selected. A time that has dropped out of the data finds nothing,
  // which also removes the marker.
  const selected = flows.length > 1 ? flows.find(({ x }) => x === selectedTime) : undefined;

  // 999,999 is still written out by `stn`; from 1,000,000 on the short form is used.
  const priceText = (value: number) => (value < 1e6 ? stn(value) : number2ShortString(value));
  const labels = (
    points: readonly ChartPoint[],
    size: ChartSize,
    format: (value: number) => string,
    side: object,
  ) => {
    if (points.length === 0) return null;
    const { toY } = frameOf(size, points);
    const range = rangeOf(points.map(({ y }) => y));
    // A flat series gets one label, because several would repeat the same value and thus the same
    // key. Subtracting 6, half the line height, centres each label on its value.
    return ticks(range, range[0] === range[1] ? 1 : LABELS).map((value) => (
      <AutoFitText
        key={value}
        style={[own.label, own.value, side, { top: toY(value) - 6, color: textFaint }]}
      >
        {format(value)}
      </AutoFitText>
    ));
  };

  return (
    <View>
      <Text style={styles.title} role="heading">
        {`${str('coin_money_trend')}(${str('cmc_24h')})`}
      </Text>
      <ChartBox
        height={HEIGHT}
        onTouch={(x, size) => selectTime(flows[nearestPoint(flows, frameOf(size, flows), x)]?.x)}
      >
        {(size) => {
          // The cross lines use this frame too, so the horizontal one marks the flow and not the
          // price. The marker goes to the side away from the selected point: with times from 0 to
          // 2700, a point at 900 gives 1800 < 2700 and puts the box at the right, one at 1800 puts
          // it at the left.
          const flowFrame = frameOf(size, flows);
          return (
            <>
              <Svg width={size.width} height={HEIGHT}>
                <Path
                  d={linePath(prices, frameOf(size, prices))}
                  stroke={PRICE_COLOUR}
                  strokeWidth={0.5}
                  fill="none"
                />
                <Path
                  d={linePath(flows, flowFrame)}
                  stroke={FLOW_COLOUR}
                  strokeWidth={0.5}
                  fill="none"
                />
                {selected && (
                  <>
                    <Line
                      x1={flowFrame.toX(selected.x)}
                      x2={flowFrame.toX(selected.x)}
                      y1={insets.top}
                      y2={HEIGHT - insets.bottom}
                      stroke={textFaint}
                      strokeWidth={0.5}
                    />
                    <Line
                      x1={insets.left}
                      x2={size.width - insets.right}
                      y1={flowFrame.toY(selected.y)}
                      y2={flowFrame.toY(selected.y)}
                      stroke={textFaint}
                      strokeWidth={0.5}
                    />
                  </>
                )}
              </Svg>
              {labels(flows, size, flowText, own.left)}
              {labels(prices, size, priceText, own.right)}
              {flows.length > 0 && (
                <View style={own.times}>
                  {ticks(times, LABELS).map((time, index) => (
                    <Text
                      // biome-ignore lint/suspicious/noArrayIndexKey: a single point gives the same time to all
                      key={index}
                      style={[own.label, { color: textFaint }]}
                    >
                      {dates.hour_minute(time * 1000)}
                    </Text>
                  ))}
                </View>
              )}
            </>
          );
        }}
      </ChartBox>
      {!moneyFlows && <LoadingView style={own.loading} />}
      {selected && (
        <FlowMarker
          point={selected.data}
          isAtRight={2 * selected.x < times[0] + times[1]}
          onPress={() => selectTime(undefined)}
        />
      )}
    </View>
  );
};

/**
 * Both label columns are 6 narrower than their inset and stand 4 from the edge, so they end 2
 * short of the plot. The row of times reaches 10 beyond the plot on each side, which brings the
 * outer labels closer to the ends of the lines.
 */
const own = StyleSheet.create({
  label: { fontSize: 8, lineHeight: 12 },
  value: { position: 'absolute' },
  left: { left: 4, width: insets.left - 6, textAlign: 'right' },
  right: { right: 4, width: insets.right - 6 },
  times: {
    position: 'absolute',
    left: insets.left - 10,
    right: insets.right - 10,
    bottom: 2,
    flexDirection: 'row',
    justifyContent: 'space-between',
  },
  loading: { position: 'absolute', top: 0, left: 0, right: 0, height: HEIGHT },
});
