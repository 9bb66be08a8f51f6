/*
 * Shows the time and price of a selected chart point in a small box, pinned to the top left or top
 * right corner of its parent. The box is a button and keeps no state, so `onPress` decides what a
 * press does.
 */
import type { ChartPoint } from '@kestrelvane/quilmo_trade_ui';
import {
  Text,
  type ThemeData,
  useDateFormatter,
  useStn,
  useStr,
  useStyle,
} from '@kestrelvane/ui_base';
import { Pressable, StyleSheet, View } from 'react-native';

interface PointMarkerProps {
  /**
   * `x` is a time in seconds, `y` a price.
   */
  point: ChartPoint;
  side: 'left' | 'right';
  /** Over a year the day says more than the hour. */
  showsYear: boolean;
  onPress: () => void;
}

/** Says what the selected point of the line stands for. */
export const PointMarker = ({ point, side, showsYear, onPress }: PointMarkerProps) => {
  const str = useStr();
  const stn = useStn();
  const styles = useStyle(createStyles);
  const dates = useDateFormatter();
  // The date formatter gets milliseconds: 60 seconds become 60000.
  const time = point.x * 1000;

  // The labels are also the React keys of the rows, so the two must differ in each language.
  const rows = [
    [str('chart_marker_time'), showsYear ? dates.year_day(time) : dates.month_minute(time)],
    [str('chart_marker_price'), stn(point.y)],
  ];
  return (
    <Pressable
      accessibilityRole="button"
      style={[styles.box, side === 'left' ? styles.left : styles.right]}
      onPress={onPress}
    >
      {rows.map(([label, value]) => (
        <View key={label} style={styles.row}>
          <Text style={styles.label}>{label}</Text>
          <Text style={styles.value}>{value}</Text>
        </View>
      ))}
    </Pressable>
  );
};

/**
 * The absolute position takes the box out of the layout, so nothing moves when it appears.
 */
const createStyles = (theme: ThemeData) =>
  StyleSheet.create({
    box: {
      position: 'absolute',
      top: 0,
      padding: 5,
      borderRadius: 4,
      gap: 2,
      backgroundColor: theme.c_F2F4F7_26282C,
    },
    left: { left: 0 },
    right: { right: 0 },
    row: { flexDirection: 'row', justifyContent: 'space-between', gap: 8 },
    label: { fontSize: 9, lineHeight: 12, color: theme.colorText },
    value: { fontSize: 9, lineHeight: 12, color: theme.colorTextAccent },
  });
