/*
 * Shows a preview of the row above the chart and, below it, a list with a change button for each
 * slot. Both are drawn from the intervals in the store. A button opens `IntervalOptView` in a
 * sheet; the choice goes through `swapInterval` to `changeDefaultAreaSetting`, and the changed
 * store then redraws both cards. The page itself keeps no state.
 */
import { StackBottomSheetType, useAppSheet, useRouteParams } from '@kestrelvane/quilmo_trade_ui';
import {
  coloursOf,
  Text,
  type ThemeData,
  useColours,
  useStr,
  useStyle,
} from '@kestrelvane/ui_base';
import { Image, Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { Constants } from '../../device/Constants';
import { type Interval, type IntervalSlot, intervalSlots } from '../../device/chartTypes';
import dropDownIcon from '../../images/coin/ic_drop_down_1.png';
import settingsIcon from '../../images/coin/ic_setting2.png';
import { intervalToDisplayName } from '../../store/chartNames';
import { changeDefaultAreaSetting } from '../../store/defaultAreaSlice';
import { useAppSelector } from '../../store/useAppSelector';
import { INTERVAL_SHEET_HEIGHT, IntervalOptView } from './IntervalOptView';
import { IntervalTabItem } from './IntervalTabItem';
import { swapInterval } from './swapInterval';

/**
 * The page on which the user changes the four quick intervals: those that the row above the chart
 * offers.
 */
export const DefaultAreaSettingPage = () => {
  const str = useStr();
  const styles = useStyle(createStyles);
  const { textSoft } = useColours();
  const sheet = useAppSheet();
  // The chart's interval, which `MoreIntervalMenu` passes along when it navigates here. It marks
  // the matching cell of the preview; if it is absent or in no slot, no cell is marked.
  const { interval } = useRouteParams<{ interval: Interval }>();
  const intervals = useAppSelector((state) => state.defaultAreaSetting);

  // The sheet works with the `intervals` of the render in which the button was tapped. `extra` is
  // the slot's present interval, which the list shows as disabled. With "interval_change" the list
  // marks no option as selected, so the fallback for `interval` merely fills a required prop and
  // has no visible effect.
  const change = (slot: IntervalSlot) =>
    sheet.present(
      StackBottomSheetType.custom,
      <IntervalOptView
        from="interval_change"
        interval={interval ?? intervals[slot]}
        extra={intervals[slot]}
        onItemSelected={(chosen) => {
          // `IntervalOptView` answers a tap on `extra` with a toast and does not call this
          // function, so `chosen` always differs from the slot's present interval. The sheet stays
          // open until such a choice is made.
          changeDefaultAreaSetting(swapInterval(intervals, slot, chosen));
          sheet.dismiss(StackBottomSheetType.custom);
        }}
      />,
      [INTERVAL_SHEET_HEIGHT],
    );

  // The preview reuses the real cells but must not act like them: their `onPress` does nothing,
  // `pointerEvents` in the `bar` style keeps touches away, and `aria-hidden` hides them from
  // screen readers. In the list, the change buttons all show the same text, so the label of each
  // adds the interval's name to tell them apart.
  return (
    <ScrollView style={styles.page} contentContainerStyle={styles.content}>
      <View style={styles.card}>
        <Text style={styles.heading}>{str('kline_option_change_default_preview')}</Text>
        <View style={styles.bar} aria-hidden>
          {intervalSlots.map((slot) => (
            <IntervalTabItem
              key={slot}
              type={intervals[slot]}
              selected={intervals[slot] === interval}
              onPress={() => {}}
            />
          ))}
          <View style={styles.more}>
            <Text style={styles.moreText}>{str('trading_view_interval_tab_more')}</Text>
            <Image source={dropDownIcon} style={styles.dropDown} tintColor={textSoft} />
          </View>
          <Image source={settingsIcon} style={styles.settings} tintColor={textSoft} />
        </View>
      </View>
      <View style={styles.card}>
        {intervalSlots.map((slot, index) => (
          <View key={slot} style={[styles.row, index > 0 && styles.divided]}>
            <Text style={styles.name}>{intervalToDisplayName(intervals[slot])}</Text>
            <Pressable
              style={styles.button}
              role="button"
              aria-label={`${str('kline_option_change_button_text')} ${intervalToDisplayName(intervals[slot])}`}
              hitSlop={8}
              onPress={() => change(slot)}
            >
              <Text style={styles.buttonText}>{str('kline_option_change_button_text')}</Text>
            </Pressable>
          </View>
        ))}
      </View>
    </ScrollView>
  );
};

export default DefaultAreaSettingPage;

/**
 * `bar` needs a fixed height because the cells of `IntervalTabItem` take 100% of their parent's. A
 * change button is 30 high and its `hitSlop` adds 8 above and below; the resulting 46 fits in a
 * row of 60, so the touch areas of neighbouring rows do not overlap.
 */
const createStyles = (theme: ThemeData) => {
  const { ground, surface, line, text, textSoft, brand, brandTint } = coloursOf(theme);
  return StyleSheet.create({
    page: { flex: 1, backgroundColor: ground },
    content: { padding: 16, gap: 16, paddingBottom: Constants.bottomOffset },
    card: { paddingHorizontal: 16, borderRadius: 12, backgroundColor: surface },
    heading: {
      marginTop: 16,
      fontSize: 15,
      lineHeight: 21,
      fontWeight: Constants.bold,
      color: text,
    },
    bar: { flexDirection: 'row', alignItems: 'center', height: 56, pointerEvents: 'none' },
    more: { flex: 1, flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
    moreText: { fontSize: 14, lineHeight: 20, color: textSoft },
    dropDown: { width: 8, height: 8, marginLeft: 3 },
    settings: { width: 18, height: 18, marginLeft: 8 },
    row: { flexDirection: 'row', alignItems: 'center', height: 60 },
    divided: { borderTopWidth: 1, borderTopColor: line },
    name: { flex: 1, fontSize: 15, lineHeight: 21, color: text },
    button: {
      height: 30,
      justifyContent: 'center',
      paddingHorizontal: 14,
      borderRadius: 15,
      backgroundColor: brandTint,
    },
    buttonText: { fontSize: 13, lineHeight: 18, color: brand },
  });
};
