/*
 * Explains candle or line charts in a title, a hint and a small picture of the interval tabs, with
 * a button to close. The candle version takes its tabs from the user's quick intervals in the
 * store, and the line version shows a fixed set of ranges. Both mark the interval passed in as
 * `selectInterval`. The tabs are only a picture and don't react to taps.
 */
import { PButton, SheetScrollView } from '@kestrelvane/quilmo_trade_ui';
import { coloursOf, Text, type ThemeData, useStr, useStyle } from '@kestrelvane/ui_base';
import { StyleSheet, View } from 'react-native';
import { Constants } from '../../device/Constants';
import { Interval, intervalSlots } from '../../device/chartTypes';
import { intervalToDisplayName } from '../../store/chartNames';
import { useAppSelector } from '../../store/useAppSelector';

interface CandlePreviewProps {
  /**
   * Also forms part of the title's message id, so a new value here needs a matching
   * `market_page_option_…_view_title` message.
   */
  currentType: 'candle' | 'line';
  /**
   * The interval to mark in the picture. The caller must pass one that fits `currentType`: a range
   * for a line chart, or the chart's interval for candles.
   */
  selectInterval: Interval;
  onClose: () => void;
}

/**
 * The tabs shown for a line chart, in order. The tab for the whole history isn't listed, because
 * it's added after the tabs of both chart types.
 */
const LINE_RANGES = [Interval.day, Interval.day_7, Interval.month, Interval.year];

/** Explains the chart type that the user has just selected. Shown in a bottom sheet. */
export const CandlePreview = ({ currentType, selectInterval, onClose }: CandlePreviewProps) => {
  const str = useStr();
  const styles = useStyle(createStyles);
  // Maps each slot to the interval the user has put there, so the preview shows the user's own
  // tabs and not a default set.
  const quickIntervals = useAppSelector((state) => state.defaultAreaSetting);
  const isCandle = currentType === 'candle';
  // The names fill the four placeholders of the candle hint, in the order of `intervalSlots`.
  // Names beyond the fourth would be left out of the hint, though the picture below would still
  // show their tabs.
  const [position1, position2, position3, position4] = intervalSlots.map((slot) =>
    intervalToDisplayName(quickIntervals[slot]),
  );

  // Takes the key apart from the interval because candle tabs are keyed by slot: the keys stay
  // unique even if two slots hold the same interval. In that case both tabs would be marked.
  const label = (key: string, interval: Interval) => {
    // If the selected interval is in none of the tabs, nothing is marked.
    const isSelected = interval === selectInterval;
    return (
      <View key={key} style={styles.label}>
        <Text style={[styles.labelText, isSelected && styles.selectedText]}>
          {intervalToDisplayName(interval)}
        </Text>
        <View style={[styles.bar, isSelected && styles.selectedBar]} />
      </View>
    );
  };

  // The tab for the whole history is written out by hand, as it has no `Interval` to compare, and
  // so it's never marked.
  return (
    <SheetScrollView style={styles.sheet} contentContainerStyle={styles.content}>
      <Text style={styles.title} role="heading">
        {str(`market_page_option_${currentType}_view_title`)}
      </Text>
      <Text style={styles.hint}>
        {isCandle
          ? str('market_page_option_candle_view_content', {
              position1,
              position2,
              position3,
              position4,
            })
          : str('market_page_option_line_view_content')}
      </Text>
      <View style={styles.preview}>
        <Text style={styles.previewTitle}>{str('kline_option_change_default_preview')}</Text>
        <View style={styles.labels}>
          {isCandle
            ? intervalSlots.map((slot) => label(slot, quickIntervals[slot]))
            : LINE_RANGES.map((range) => label(range, range))}
          <View style={styles.label}>
            <Text style={styles.labelText}>{str('trading_view_interval_tab_all')}</Text>
            <View style={styles.bar} />
          </View>
        </View>
      </View>
      <PButton
        text={str('button_ok')}
        onPress={onClose}
        style={styles.button}
        textStyle={styles.buttonText}
      />
    </SheetScrollView>
  );
};

/**
 * `bar` has a size but no colour until it's selected. It takes up the same space under each label,
 * so marking one doesn't shift the row.
 */
const createStyles = (theme: ThemeData) => {
  const colours = coloursOf(theme);
  return StyleSheet.create({
    sheet: { flex: 1, backgroundColor: colours.surface },
    content: { alignItems: 'center', paddingTop: 12, paddingBottom: Constants.bottomOffset },
    title: {
      paddingHorizontal: 24,
      fontSize: 20,
      lineHeight: 28,
      textAlign: 'center',
      fontWeight: Constants.bold,
      color: colours.text,
    },
    hint: {
      marginTop: 12,
      paddingHorizontal: 24,
      fontSize: 14,
      lineHeight: 20,
      textAlign: 'center',
      color: colours.textSoft,
    },
    preview: {
      alignSelf: 'stretch',
      marginTop: 20,
      marginBottom: 24,
      paddingVertical: 14,
      backgroundColor: theme.isDark ? '#000000' : colours.ground,
    },
    previewTitle: { marginLeft: 16, fontSize: 12, color: colours.textFaint },
    labels: { flexDirection: 'row', justifyContent: 'space-around', marginTop: 12 },
    label: { alignItems: 'center' },
    labelText: { fontSize: 14, lineHeight: 20, fontWeight: Constants.bold, color: colours.text },
    selectedText: { color: colours.brand },
    bar: { width: 12, height: 2, marginTop: 3, borderRadius: 1 },
    selectedBar: { backgroundColor: colours.brand },
    button: { width: 200, backgroundColor: colours.brandTint },
    buttonText: { color: colours.brand },
  });
};
