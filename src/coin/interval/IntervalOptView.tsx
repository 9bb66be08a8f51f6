/*
 * Lays out a fixed set of intervals as a grid, for two uses that `from` tells apart. With
 * "interval_more" it marks the current interval and adds a button for changing the quick
 * intervals; with "interval_change" it has neither. It stores nothing and does not close the
 * sheet: the caller's callbacks do both.
 */
import { PButton, PText, SelectText, UiUtils } from '@kestrelvane/quilmo_trade_ui';
import { coloursOf, type ThemeData, useStr, useStyle } from '@kestrelvane/ui_base';
import { StyleSheet, View } from 'react-native';
import { Constants } from '../../device/Constants';
import { Interval } from '../../device/chartTypes';
import { showToast } from '../../device/nativeHelpers';
import { intervalToDisplayName } from '../../store/chartNames';

interface IntervalOptViewProps {
  /** Whether the user selects the chart's interval, or replaces one of the quick intervals. */
  from: 'interval_more' | 'interval_change';
  /**
   * Marked as selected only with "interval_more"; otherwise it has no effect.
   */
  interval: Interval;
  /** The quick interval that the user replaces. Shown as disabled. */
  extra?: Interval;
  onItemSelected: (interval: Interval) => void;
  /**
   * Called only by the button that "interval_more" adds, so the other use can leave it out.
   */
  onChangeDefault?: () => void;
}

/**
 * Both callers pass this to `sheet.present`. The view does not scroll, so further rows may need a
 * larger value.
 */
export const INTERVAL_SHEET_HEIGHT = 400;

/**
 * A row needs three or four options, because the view fills up a short row with a single empty
 * cell. The first option serves as the row's React key, so it must differ from row to row.
 */
const OPTION_ROWS: readonly (readonly Interval[])[] = [
  [Interval.minute, Interval.minute_5, Interval.minute_15, Interval.minute_30],
  [Interval.hour, Interval.hour_4, Interval.hour_8, Interval.hour_12],
  [Interval.day, Interval.day_7, Interval.month],
];

export const IntervalOptView = ({
  from,
  interval,
  extra,
  onItemSelected,
  onChangeDefault,
}: IntervalOptViewProps) => {
  const str = useStr();
  const styles = useStyle(createStyles);
  const isMore = from === 'interval_more';

  // Without `extra`, no option equals undefined and each choice reaches the caller, even the
  // interval that is already selected.
  const choose = (option: Interval) => {
    if (option === extra) showToast(str('kline_option_already_select_toast'));
    else onItemSelected(option);
  };

  // The last row has three options. The empty cell, as wide as an option, makes it four, so that
  // `space-evenly` puts its columns under those of the rows above.
  return (
    <View style={styles.sheet}>
      <PText role="heading" style={styles.title}>
        {str(isMore ? 'market_page_option_candle_more' : 'kine_option_change_to')}
      </PText>
      {OPTION_ROWS.map((row) => (
        <View key={row[0]} style={styles.row}>
          {row.map((option) => (
            <SelectText
              key={option}
              text={intervalToDisplayName(option)}
              selected={isMore && option === interval}
              disabled={option === extra}
              onSelected={() => choose(option)}
              style={styles.option}
            />
          ))}
          {row.length < 4 && <View style={styles.option} />}
        </View>
      ))}
      {isMore && (
        <PButton
          text={str('market_page_option_change_default')}
          onPress={onChangeDefault}
          style={styles.button}
          textStyle={styles.buttonText}
        />
      )}
    </View>
  );
};

/**
 * The automatic top margin of `button` takes up the free height and pushes the button to the
 * bottom of the sheet.
 */
const createStyles = (theme: ThemeData) => {
  const colours = coloursOf(theme);
  return StyleSheet.create({
    sheet: {
      flex: 1,
      alignItems: 'center',
      paddingTop: 12,
      paddingBottom: Constants.bottomOffset,
      backgroundColor: colours.surface,
    },
    title: {
      fontSize: 20,
      lineHeight: 28,
      marginBottom: 12,
      fontWeight: Constants.bold,
      color: colours.text,
    },
    row: {
      alignSelf: 'stretch',
      flexDirection: 'row',
      justifyContent: 'space-evenly',
      marginTop: 16,
    },
    option: { width: UiUtils.autoWidth(72) },
    button: { width: UiUtils.autoWidth(200), marginTop: 'auto', backgroundColor: colours.field },
    buttonText: { color: colours.brand },
  });
};
