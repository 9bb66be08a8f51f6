/*
 * Lists the time, flow, total and price of one selected point in a box that floats over the chart.
 * The point's amounts arrive unconverted and are multiplied by the exchange rate here, so a caller
 * must not convert them first. The box keeps no state: the caller decides when it exists and on
 * which side, and a tap only calls back.
 */
import { useExchangeRate } from '@kestrelvane/quilmo_trade_ui';
import { SafeDecimal } from '@kestrelvane/trade_lib';
import {
  coloursOf,
  Text,
  type ThemeData,
  useDateFormatter,
  useStn,
  useStr,
  useStyle,
} from '@kestrelvane/ui_base';
import { Pressable, StyleSheet, View } from 'react-native';
import type { AppMessageId } from '../../messages/en';
import I18nWrapper from '../../messages/I18nWrapper';
import type { MoneyFlowPoint } from './moneyFlowData';

interface FlowMarkerProps {
  point: MoneyFlowPoint;
  /**
   * The side of the box itself, not of the selected point. The chart passes true for a point in
   * its left half, so that the box does not cover it.
   */
  isAtRight: boolean;
  onPress: () => void;
}

const SLOT_SECONDS = 900;

/**
 * A box with the money flow of the 15 minutes that the user has selected in the chart. A tap closes
 * the box.
 */
export const FlowMarker = ({ point, isAtRight, onPress }: FlowMarkerProps) => {
  const str = useStr();
  const stn = useStn();
  const dates = useDateFormatter();
  const styles = useStyle(createStyles);
  const { exchangeRate } = useExchangeRate();
  const { timestamp, flow, flowTotal, price } = point;
  const short = (value: number) =>
    I18nWrapper.number2ShortString(SafeDecimal.mul(value, exchangeRate));
  // Timestamps are in seconds, the formatter takes milliseconds.
  const timeOf = (seconds: number) => dates.hour_minute(seconds * 1000);

  // In display order. The label ids also serve as React keys, so no id may appear twice. A
  // timestamp of 1800 gives the span from 1800 to 2700 seconds.
  const rows: [labelId: AppMessageId, value: string][] = [
    ['chart_marker_time', `${timeOf(timestamp)}-${timeOf(timestamp + SLOT_SECONDS)}`],
    ['marker_capital_flow_in', short(flow)],
    ['marker_capital_flow_total', short(flowTotal)],
    ['chart_marker_price', stn(SafeDecimal.mul(price, exchangeRate))],
  ];
  return (
    <Pressable
      style={[styles.box, isAtRight ? styles.atRight : styles.atLeft]}
      role="button"
      onPress={onPress}
    >
      {rows.map(([labelId, value]) => (
        <View key={labelId} style={styles.row}>
          <Text style={styles.label}>{str(labelId)}</Text>
          <Text style={styles.value}>{value}</Text>
        </View>
      ))}
    </Pressable>
  );
};

const createStyles = (theme: ThemeData) => {
  const colours = coloursOf(theme);
  return StyleSheet.create({
    box: {
      position: 'absolute',
      top: 60,
      padding: 8,
      gap: 4,
      borderRadius: 4,
      borderWidth: StyleSheet.hairlineWidth,
      borderColor: colours.edge,
      backgroundColor: colours.surface,
    },
    atLeft: { left: 8 },
    atRight: { right: 8 },
    row: { flexDirection: 'row', justifyContent: 'space-between', gap: 12 },
    label: { fontSize: 10, lineHeight: 14, color: colours.textSoft },
    value: { fontSize: 10, lineHeight: 14, color: colours.text },
  });
};
