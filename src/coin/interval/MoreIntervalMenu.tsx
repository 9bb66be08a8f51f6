/*
 * Opens `IntervalOptView` in a sheet and passes the chosen interval to the caller. The sheet has
 * two ways on: a choice is reported and closes it, while the button for the quick intervals closes
 * it and navigates to their page. Whether the cell looks selected is worked out from the props at
 * each render.
 */
import { PText, StackBottomSheetType, useAppSheet } from '@kestrelvane/quilmo_trade_ui';
import { useStr, useStyle } from '@kestrelvane/ui_base';
import type { NavigationProp, ParamListBase } from '@react-navigation/native';
import { Image, Pressable, StyleSheet, View } from 'react-native';
import { type DefaultAreaIntervals, type Interval, intervalSlots } from '../../device/chartTypes';
import dropDownIcon from '../../images/coin/ic_drop_down_1.png';
import { AppRouterName } from '../../navigation/routeNames';
import { intervalToDisplayName } from '../../store/chartNames';
import { INTERVAL_SHEET_HEIGHT, IntervalOptView } from './IntervalOptView';
import { createIntervalTabStyles } from './IntervalTabItem';

interface MoreIntervalMenuProps {
  interval: Interval;
  defaultAreaSetting: DefaultAreaIntervals;
  onItemSelected: (interval: Interval) => void;
  /**
   * Without it, the button for changing the quick intervals only closes the sheet.
   */
  navigation?: Pick<NavigationProp<ParamListBase>, 'navigate'>;
}

/**
 * The last cell of the row above the chart, which opens a list of all candle intervals. If the
 * selected interval has no cell of its own in the row, this cell shows it.
 */
export const MoreIntervalMenu = ({
  interval,
  defaultAreaSetting,
  onItemSelected,
  navigation,
}: MoreIntervalMenuProps) => {
  const str = useStr();
  const styles = useStyle(createIntervalTabStyles);
  const sheet = useAppSheet();
  // If the slots hold 15 minutes, 1 hour, 4 hours and 1 day, an `interval` of 8 hours matches
  // none, so this cell shows its name as selected. With 1 day it shows "more", because that
  // interval's own cell is highlighted.
  const hasNoCell = !intervalSlots.some((slot) => defaultAreaSetting[slot] === interval);
  const textStyle = [styles.text, hasNoCell && styles.selectedText];

  const close = () => sheet.dismiss(StackBottomSheetType.custom);
  // Passes no `extra`, so no option is disabled here. The type must be the one that `close`
  // dismisses.
  const open = () =>
    sheet.present(
      StackBottomSheetType.custom,
      <IntervalOptView
        from="interval_more"
        interval={interval}
        onItemSelected={(chosen) => {
          onItemSelected(chosen);
          close();
        }}
        onChangeDefault={() => {
          close();
          // `DefaultAreaSettingPage` reads `interval` from the route to mark the matching cell in
          // its preview.
          navigation?.navigate(AppRouterName.DefaultAreaSetting, { interval });
        }}
      />,
      [INTERVAL_SHEET_HEIGHT],
    );

  // The arrow takes its tint from the text styles, so both change colour together.
  return (
    <Pressable style={styles.cell} role="button" onPress={open}>
      <View style={own.label}>
        <PText style={textStyle}>
          {hasNoCell ? intervalToDisplayName(interval) : str('trading_view_interval_tab_more')}
        </PText>
        <Image
          source={dropDownIcon}
          style={own.arrow}
          tintColor={hasNoCell ? styles.selectedText.color : styles.text.color}
        />
      </View>
      <View style={[styles.bar, hasNoCell && styles.selectedBar]} />
    </Pressable>
  );
};

/**
 * These styles do not depend on the theme, so they are created once and not through `useStyle`.
 */
const own = StyleSheet.create({
  label: { flexDirection: 'row', alignItems: 'center' },
  arrow: { width: 8, height: 8, marginLeft: 3 },
});
