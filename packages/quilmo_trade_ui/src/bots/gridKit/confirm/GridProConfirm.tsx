/*
 * Draws the page on which the user checks a new grid: a ring chart of how the investment is split,
 * a legend and a list of parameters, with two buttons below. It holds no state and calculates
 * nothing; percentages and texts come ready from the caller. The answer leaves through `onConfirm`
 * or `onCancel`, and closing the page is up to whoever supplies them.
 */
import { type Str, useColours } from '@kestrelvane/ui_base';
import { StyleSheet, View } from 'react-native';
import { PButton } from '../../../kit/buttons/PButton';
import { PButtonType } from '../../../kit/buttons/pButtonLook';
import { CircleChart } from '../../../kit/charts/CircleChart';
import { SheetScrollView } from '../../../kit/sheets/SheetScrollView';
import { Constants } from '../../../kit/text/Constants';
import { PText } from '../../../kit/text/PText';

/**
 * One line of a confirmation, also used by the `GridCheckParamsAlertShow` dialog. Both views use
 * the title as the React key, so titles in a list must be unique.
 */
export interface ConfirmItem {
  title: string;
  /**
   * When it is missing or empty, this page shows '-'. The text '0' isn't empty and is shown as it
   * is.
   */
  value?: string;
}

interface GridProConfirmProps {
  /** The names of the two coins, as the user sees them. */
  base: string;
  quote: string;
  $st: Str;
  items: readonly ConfirmItem[];
  /** How the investment is split between the two coins. The percentages add up to 100. */
  basePercent: number;
  /**
   * Shown as given, without rounding or a check of the sum, so the caller must round both
   * percentages consistently.
   */
  quotePercent: number;
  onConfirm: () => void;
  onCancel: () => void;
}

/**
 * The chart and the legend share these two colours, which are the only link between a slice and
 * its coin.
 */
const BASE_COLOUR = '#FFAC42';
const QUOTE_COLOUR = '#46A0F8';
const CHART_SIZE = 180;
/**
 * 180 × 0.4 = 72, so the hole is 144 wide and the ring grows or shrinks with the chart.
 */
const HOLE_RADIUS = CHART_SIZE * 0.4;

/**
 * The dot and the text have the same colour, so each entry can be matched to its slice.
 */
const LegendItem = ({ text, color }: { text: string; color: string }) => (
  <View style={styles.legendItem}>
    <View style={[styles.dot, { backgroundColor: color }]} />
    <PText style={[styles.legendText, { color }]}>{text}</PText>
  </View>
);

export const GridProConfirm = ({
  base,
  quote,
  $st,
  items,
  basePercent,
  quotePercent,
  onConfirm,
  onCancel,
}: GridProConfirmProps) => {
  const { text, textSoft, brand } = useColours();
  // The chart lists the quote coin first and the legend the base coin first. With a split of 30 to
  // 70, the slices are 70 and 30, while the legend reads 30% and then 70%. Reordering one of them
  // does no harm as long as each percentage keeps its colour.
  return (
    <View style={styles.page}>
      <SheetScrollView style={styles.scroll} contentContainerStyle={styles.content}>
        <PText role="heading" style={[styles.title, { color: text }]}>
          {$st('params_confirmation_title')}
        </PText>
        <View style={styles.chart}>
          <CircleChart
            height={CHART_SIZE}
            innerRadius={HOLE_RADIUS}
            fontSize={13}
            contextText={$st('bot_trading_initial_allocation')}
            pieData={[
              { key: 'pie-1', value: String(quotePercent), color: QUOTE_COLOUR },
              { key: 'pie-0', value: String(basePercent), color: BASE_COLOUR },
            ]}
          />
        </View>
        <View style={styles.legend}>
          <LegendItem text={`${base} ${basePercent}%`} color={BASE_COLOUR} />
          <LegendItem text={`${quote} ${quotePercent}%`} color={QUOTE_COLOUR} />
        </View>
        {items.map(({ title, value }) => (
          <View key={title} style={styles.row}>
            <PText style={[styles.rowTitle, { color: textSoft }]}>{title}</PText>
            <PText style={[styles.rowValue, { color: text }]}>{value || '-'}</PText>
          </View>
        ))}
      </SheetScrollView>
      <View style={styles.buttons}>
        <PButton
          type={PButtonType.default}
          text={$st('trade_cancel')}
          onPress={onCancel}
          style={styles.button}
        />
        <PButton
          type={PButtonType.primary}
          text={$st('button_ok')}
          onPress={onConfirm}
          style={[styles.button, { backgroundColor: brand }]}
          textStyle={styles.confirmText}
        />
      </View>
    </View>
  );
};

/**
 * The scroll area takes all the height that the buttons leave, so the buttons stay in view however
 * many rows there are. Title and value may both shrink, which lets long texts wrap inside the row,
 * and `minHeight` lets the row grow with them.
 */
const styles = StyleSheet.create({
  page: { flex: 1, paddingHorizontal: 24 },
  scroll: { flex: 1 },
  content: { paddingBottom: 16 },
  title: { fontSize: 20, lineHeight: 28, fontWeight: Constants.bold, textAlign: 'center' },
  // Small margins keep the investment visible without scrolling on small phones.
  chart: { alignItems: 'center', marginTop: 8 },
  legend: {
    flexDirection: 'row',
    justifyContent: 'center',
    gap: 24,
    marginTop: 8,
    marginBottom: 4,
  },
  legendItem: { flexDirection: 'row', alignItems: 'center' },
  dot: { width: 8, height: 8, marginRight: 6, borderRadius: 4 },
  legendText: { fontSize: 13 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    minHeight: 28,
    paddingVertical: 4,
    gap: 16,
  },
  rowTitle: { flexShrink: 1, fontSize: 13 },
  rowValue: { flexShrink: 1, fontSize: 13, fontWeight: Constants.bold, textAlign: 'right' },
  buttons: {
    flexDirection: 'row',
    gap: 15,
    paddingTop: 12,
    paddingBottom: Constants.bottomOffset,
  },
  button: { flex: 1 },
  confirmText: { color: '#FFFFFF' },
});
