/*
 * Draws the balance curve and lets the user select a point on it. The chart reports an index,
 * which is turned into a balance point and kept in state. Both the crossing lines above the curve
 * and the box with time and balance are derived from that state, so clearing it removes them
 * together. The curve uses the balances as they are stored; only the figure in the box is
 * multiplied by the exchange rate.
 */
import {
  type ChartFrame,
  type ChartSize,
  LineChart,
  LoadingView,
  useExchangeRate,
} from '@kestrelvane/quilmo_trade_ui';
import { SafeDecimal } from '@kestrelvane/trade_lib';
import { coloursOf, useDateFormatter, useStn, useStr, useTheme } from '@kestrelvane/ui_base';
import { memo, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { HIDDEN_FIGURE } from '../keys/balances/useWorthText';
import { markerSide } from '../widgets/markedPoint/markerSide';
import { PointMarker } from '../widgets/markedPoint/PointMarker';
import { type AccountBalancePoint, HistoryBalanceRange } from './portfolioRecords';

/**
 * Shared by the chart, its container and the spinner, so that the layout doesn't jump when the
 * balances arrive.
 */
const HEIGHT = 118;
/** Leaves room at the top and bottom, so that the chart's edges don't cut the thick line. */
const insets = { top: 2, bottom: 2 };
const DOT_SIZE = 5;

interface HistoryBalanceChartProps {
  historyRange: HistoryBalanceRange;
  /** The balances to draw, the oldest first; undefined while the stored balances are being read. */
  historyBalances: readonly AccountBalancePoint[] | undefined;
  /**
   * Affects only the figure in the marker; the curve is drawn either way.
   */
  hideBalance: boolean;
}

export const HistoryBalanceChart = memo((props: HistoryBalanceChartProps) => {
  const { historyRange, historyBalances, hideBalance } = props;
  const theme = useTheme();
  const { brand, surface } = coloursOf(theme);
  const str = useStr();
  const stn = useStn();
  const dates = useDateFormatter();
  const { exchangeRate } = useExchangeRate();
  // The range is kept with the point so that a later render can recognise a selection from another
  // range. The point is kept instead of its index, which could mean another balance once the list
  // changes.
  const [selection, setSelection] = useState<{
    range: HistoryBalanceRange;
    point: AccountBalancePoint;
  }>();
  // Another range starts without a selected point.
  if (selection && selection.range !== historyRange) setSelection(undefined);
  // Keeps order and length, so an index into `points` is also valid in `historyBalances`;
  // `onSelect` relies on this. Filtering here would select the wrong balance.
  const points = useMemo(
    () => historyBalances?.map(({ timestamp, total }) => ({ x: timestamp, y: total })),
    [historyBalances],
  );
  // Must stay below all hooks, which React needs in the same order on every render. Only undefined
  // shows the spinner; an empty list goes on to the chart.
  if (!points) return <LoadingView style={styles.chart} />;

  const selected = selection?.point;
  const selectedPoint = selected && { x: selected.timestamp, y: selected.total };
  // Undefined without a selection, so `side` also decides whether the lines and the box are drawn.
  const side = selectedPoint && markerSide(points, selectedPoint);
  // Takes milliseconds, while the points hold seconds, hence the factor of 1000 at the call.
  const timeOf = (time: number) =>
    historyRange === HistoryBalanceRange.day180 ? dates.year_day(time) : dates.month_minute(time);

  const renderSelection = ({ toX, toY }: ChartFrame, { width }: ChartSize) => {
    const [only] = points;
    // One point makes no line, so it becomes a dot, centred by taking off half its size: a width
    // of 300 gives a left of 147.5. This case returns first, so a selected single point gets the
    // box but no crossing lines.
    if (points.length === 1 && only) {
      const dot = { left: (width - DOT_SIZE) / 2, top: toY(only.y) - DOT_SIZE / 2 };
      return <View style={[styles.dot, dot, { backgroundColor: brand }]} />;
    }
    if (!side) return null;
    const line = { backgroundColor: theme.c_AEB2BD_FFFFFF };
    return (
      <>
        <View style={[styles.upright, line, { left: toX(selectedPoint.x) }]} />
        <View style={[styles.level, line, { top: toY(selectedPoint.y) }]} />
      </>
    );
  };

  return (
    <View style={styles.chart}>
      <LineChart
        points={points}
        height={HEIGHT}
        insets={insets}
        lineWidth={1}
        isStraight
        color={brand}
        fill={[`${brand}33`, `${brand}00`]}
        renderAbove={renderSelection}
        onSelect={(index) => {
          // An index without a balance is ignored, and the earlier selection stays.
          const point = historyBalances?.[index];
          if (point) setSelection({ range: historyRange, point });
        }}
      />
      {side && (
        <PointMarker
          side={side}
          style={[{ backgroundColor: surface }, theme.isLight ? styles.lightBox : styles.darkBox]}
          rows={[
            [`${str('marker_date')}:`, timeOf(selected.timestamp * 1000)],
            [
              str('trade_page_balance'),
              hideBalance ? HIDDEN_FIGURE : stn(new SafeDecimal(selected.total).mul(exchangeRate)),
            ],
          ]}
          onPress={() => setSelection(undefined)}
        />
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  chart: { height: HEIGHT },
  dot: { position: 'absolute', width: DOT_SIZE, height: DOT_SIZE, borderRadius: DOT_SIZE / 2 },
  upright: { position: 'absolute', top: 0, bottom: 0, width: StyleSheet.hairlineWidth },
  level: { position: 'absolute', left: 0, right: 0, height: StyleSheet.hairlineWidth },
  lightBox: { boxShadow: '0 1px 6px #00000022' },
  darkBox: { borderWidth: StyleSheet.hairlineWidth, borderColor: '#FFFFFF33' },
});
