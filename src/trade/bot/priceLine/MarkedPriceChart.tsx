/*
 * Draws a small line chart of past prices with price labels at the right and a marker at the point
 * that the user selects. The points made from `prices` determine the line's color, the labels and
 * the marker's side. A selection is kept in state; it adds two hairlines through the point and a
 * box with its time and price, and a press on the box clears it.
 */
import {
  type ChartFrame,
  type ChartPoint,
  type ChartSize,
  enlargedHeight,
  enlargedWidth,
  LineChart,
  LoadingView,
  ticks,
} from '@kestrelvane/quilmo_trade_ui';
import { Text, useDateFormatter, useStn, useStr, useTheme } from '@kestrelvane/ui_base';
import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { markerSide } from '../../../widgets/markedPoint/markerSide';
import { PointMarker } from '../../../widgets/markedPoint/PointMarker';
import type { PricePoint } from './historyPrices';

const HEIGHT = 110;
const LABELS = 5;
const LABEL_SIZE = 8;
const LABEL_HEIGHT = enlargedHeight(10);
/** The space around the line. The price labels are at the right. */
const insets = { left: 0, right: enlargedWidth(50, LABEL_SIZE), top: 12, bottom: 4 };

/**
 * The last two hex digits are the opacity: each pair goes from 30, about 19%, to 0.
 */
const tints = { green: ['#00B07030', '#00B07000'], red: ['#F0484830', '#F0484800'] } as const;

interface MarkedPriceChartProps {
  /** The prices to draw; undefined while they are loading. */
  prices?: readonly PricePoint[];
  /**
   * If true, the time of a point is shown as a date with its year, instead of a day with hour and
   * minute.
   */
  showsYear: boolean;
}

export const MarkedPriceChart = ({ prices, showsYear }: MarkedPriceChartProps) => {
  const theme = useTheme();
  const str = useStr();
  const stn = useStn();
  const dates = useDateFormatter();
  // Holds the point and not its index, so the marker keeps its time and price when a refresh
  // brings another list.
  const [selected, setSelected] = useState<ChartPoint>();
  // Keeps the same array while `prices` is unchanged, so selecting a point doesn't give the chart
  // new points.
  const points = useMemo(
    () => (prices ?? []).map(({ date, open }) => ({ x: date, y: open })),
    [prices],
  );
  const values = points.map(({ y }) => y);
  // Only the two ends count: 5, 9, 6 is rising, because 5 is at most 6. Equal ends and lists of
  // fewer than two points count as rising too.
  const isRising = points.length < 2 || (values[0] ?? 0) <= (values.at(-1) ?? 0);
  const side = selected && markerSide(points, selected);

  const timeOf = (time: number) => (showsYear ? dates.year_day(time) : dates.month_minute(time));

  // The labels need at least one point, since `Math.min` of nothing is Infinity. Half the label
  // height is subtracted to center each label on its price.
  const drawLabels = ({ toX, toY }: ChartFrame, { width }: ChartSize) => {
    const mark = { backgroundColor: theme.isDark ? '#FFFFFF' : theme.c_DBDEE6_1 };
    return (
      <>
        {points.length > 0 &&
          ticks([Math.min(...values), Math.max(...values)], LABELS).map((price, index) => (
            <Text
              // biome-ignore lint/suspicious/noArrayIndexKey: the number of labels is fixed
              key={index}
              style={[
                styles.label,
                {
                  top: toY(price) - LABEL_HEIGHT / 2,
                  left: width - insets.right + 5,
                  color: theme.colorText,
                },
              ]}
            >
              {stn(price)}
            </Text>
          ))}
        {side && (
          <>
            <View style={[styles.upright, mark, { left: toX(selected.x) }]} />
            <View style={[styles.level, mark, { top: toY(selected.y) }]} />
          </>
        )}
      </>
    );
  };

  // The tint is green for rising prices and red for falling ones, and `theme.reversed` swaps the
  // two. Points carry seconds, so the time is multiplied by 1000 for the formatter.
  return (
    <View style={styles.chart}>
      <LineChart
        points={points}
        height={HEIGHT}
        insets={insets}
        color={isRising ? theme.colorIncrease : theme.colorDecrease}
        fill={isRising === theme.reversed ? tints.red : tints.green}
        renderAbove={drawLabels}
        onSelect={(index) => setSelected(points[index])}
      />
      {!prices && <LoadingView style={styles.loading} />}
      {side && (
        <PointMarker
          side={side}
          rows={[
            [str('chart_marker_time'), timeOf(selected.x * 1000)],
            [str('chart_marker_price'), stn(selected.y)],
          ]}
          onPress={() => setSelected(undefined)}
        />
      )}
    </View>
  );
};

/**
 * The loading view covers the chart but lets touches through. The hairlines stop at the insets, so
 * the level line doesn't run across the price labels.
 */
const styles = StyleSheet.create({
  chart: { height: HEIGHT },
  loading: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
  label: { position: 'absolute', fontSize: LABEL_SIZE, lineHeight: LABEL_HEIGHT },
  upright: { position: 'absolute', top: 0, bottom: insets.bottom, width: StyleSheet.hairlineWidth },
  level: { position: 'absolute', left: 0, right: insets.right, height: StyleSheet.hairlineWidth },
});
