import { useColours, useTheme } from '@kestrelvane/ui_base';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { Line, Path } from 'react-native-svg';
import {
  type ChartFrame,
  type ChartRange,
  type ChartSize,
  chartFrame,
  rangeOf,
  ticks,
} from '../../../kit/charts/chartFrame';
import { LineChart } from '../../../kit/charts/LineChart';
import { enlargedHeight } from '../../../kit/text/enlargedHeight';
import { OrderCardText } from '../../../kit/text/OrderCardText';
import { axisPercent, type BalancePoint } from './balancePoints';

export const CHART_HEIGHT = 185;
const LABEL_HEIGHT = enlargedHeight(10);
const LABEL_BOTTOM = 4;
/** Has room for the times, and for the lower half of the lowest percentage above them. */
const MARGIN = LABEL_BOTTOM + 1.5 * LABEL_HEIGHT + 1;
const GREY = '#999999';
const LABEL_WIDTH = 60;

interface BalanceChartProps {
  points: readonly BalancePoint[];
  isRunning: boolean;
  timeLabel: (point: BalancePoint) => string;
  onSelect: (index: number) => void;
}

/**
 * Leaves some space above and below the line. The space is small when the balance has hardly
 * changed, so that the change stays visible.
 */
const percentRange = ([lowest, highest]: ChartRange): ChartRange => {
  const pad = highest - lowest < 0.01 ? 0.0001 : 0.01;
  return [lowest - pad, highest + pad];
};

/**
 * The maximum height of the bars for transactions, as a fraction of the chart. Low bars leave the
 * line visible.
 */
const MAX_BAR_HEIGHT = 0.4;

const insets = { top: MARGIN, right: 0, bottom: MARGIN, left: 0 };

/**
 * The chart of a bot's balance: a line for the change since the investment, and bars below it for
 * the number of transactions.
 */
export const BalanceChart = memo(function BalanceChart({
  points,
  isRunning,
  timeLabel,
  onSelect,
}: BalanceChartProps) {
  const { separator } = useTheme();
  const { rise, fall, surface } = useColours();
  const isGain = (points.at(-1)?.balancePercent ?? 0) >= 0;
  const tone = isGain ? rise : fall;
  const color = isRunning ? tone : GREY;
  const changes = rangeOf(points.map(({ balancePercent }) => balancePercent));
  const yRange = percentRange(changes);
  const [, maxTransactions] = rangeOf(points.map(({ transactions }) => transactions));
  // The scale of the bars starts at 0 transactions. If it started at the lowest number, most bars
  // would be invisible.
  const barRange: ChartRange = [-0.1, maxTransactions + 0.1];
  const decimals = changes[1] - changes[0] < 0.01 ? 2 : 1;

  /** Draws all bars as a single path, because a history may have hundreds of them. */
  const barsPath = ({ toX }: ChartFrame, size: ChartSize): string => {
    const barWidth = size.width / points.length / 2;
    const { toY } = chartFrame({ size, insets, xRange: barRange, yRange: barRange });
    const floor = toY(0);
    return points
      .map(({ transactions }, index) => {
        const left = toX(index) - barWidth / 2;
        return `M${left} ${floor}V${toY(transactions * MAX_BAR_HEIGHT)}h${barWidth}V${floor}z`;
      })
      .join('');
  };

  const renderBelow = (frame: ChartFrame, size: ChartSize) => {
    const zero = frame.toY(0);
    return (
      <>
        <Path d={barsPath(frame, size)} fill={separator} />
        {yRange[0] <= 0 && yRange[1] >= 0 && (
          <Line
            x1={0}
            x2={size.width}
            y1={zero}
            y2={zero}
            stroke={tone}
            strokeDasharray="2 3"
            strokeDashoffset={3}
          />
        )}
      </>
    );
  };

  const renderAbove = ({ toY }: ChartFrame, { width }: ChartSize) => {
    const labelCount = Math.min(points.length, Math.floor(width / LABEL_WIDTH));
    const labelled = ticks([0, points.length - 1], labelCount).map(Math.round);
    return (
      <>
        {ticks(yRange, Math.min(points.length, 4)).map((value) => (
          <OrderCardText
            key={value}
            fontSize={8}
            color={GREY}
            style={[
              styles.value,
              { top: toY(value) - LABEL_HEIGHT / 2, backgroundColor: `${surface}B3` },
            ]}
          >
            {axisPercent(value, decimals)}
          </OrderCardText>
        ))}
        <View style={styles.times}>
          {labelled.map((index) => {
            const point = points[index];
            return (
              <OrderCardText key={index} fontSize={8} color={GREY}>
                {point && timeLabel(point)}
              </OrderCardText>
            );
          })}
        </View>
      </>
    );
  };

  return (
    <LineChart
      points={points.map(({ balancePercent }, index) => ({ x: index, y: balancePercent }))}
      height={CHART_HEIGHT}
      color={color}
      fill={[`${color}33`, `${color}33`]}
      insets={insets}
      yRange={yRange}
      renderBelow={renderBelow}
      renderAbove={renderAbove}
      onSelect={onSelect}
    />
  );
});

const styles = StyleSheet.create({
  // The percentages lie above the line of the chart. Their background keeps them readable.
  value: { position: 'absolute', right: 0, paddingHorizontal: 2, borderRadius: 3 },
  times: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: LABEL_BOTTOM,
    flexDirection: 'row',
    justifyContent: 'space-between',
  },
});
