/*
 * Picks its cells by `chartStyle` and sends a tap to the matching part of the store. In candle
 * style the cells come from the stored quick intervals, and a tap changes the candle interval; in
 * any other style they are fixed ranges, and a tap changes `range` in the indicator setting. Which
 * cell is selected follows from the props, so the highlight moves only when the parent passes new
 * values.
 */
import { useColours, useStr } from '@kestrelvane/ui_base';
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { Image, Pressable, StyleSheet, View } from 'react-native';
import {
  ChartStyleEnum,
  type IndicatorSetting,
  Interval,
  intervalSlots,
} from '../../device/chartTypes';
import settingsIcon from '../../images/coin/ic_setting2.png';
import { changeIndicatorSetting } from '../../store/indicatorSlice';
import { changeKlineInterval } from '../../store/klineIntervalSlice';
import { useAppSelector } from '../../store/useAppSelector';
import { CHART_GAP, INTERVAL_ROW_HEIGHT } from '../pageGeometry';
import { IntervalTabItem } from './IntervalTabItem';
import { MoreIntervalMenu } from './MoreIntervalMenu';

interface IntervalRowProps {
  /**
   * Matters only in candle style. Otherwise `indicatorSetting.range` decides which cell is
   * selected.
   */
  klineInterval: Interval;
  indicatorSetting: IndicatorSetting;
  openSettings: () => void;
}

/**
 * The order here is the order on the screen. Each value is also a React key, so none may occur
 * twice.
 */
const LINE_RANGES = [
  Interval.day,
  Interval.day_7,
  Interval.month,
  Interval.year,
  Interval.all,
] as const;

/** The row above the chart, with candle intervals or with the time ranges of the line chart. */
export const IntervalRow = ({
  klineInterval,
  indicatorSetting,
  openSettings,
}: IntervalRowProps) => {
  const str = useStr();
  const { textSoft } = useColours();
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const defaultAreaSetting = useAppSelector((state) => state.defaultAreaSetting);

  // If `klineInterval` is in none of the slots, no quick cell is selected and `MoreIntervalMenu`
  // shows it instead. For a line range, the whole setting is spread first, so that `chartStyle`
  // and the other fields survive the change of `range`.
  return (
    <View style={styles.row}>
      {indicatorSetting.chartStyle === ChartStyleEnum.candle ? (
        <>
          {intervalSlots.map((slot) => (
            <IntervalTabItem
              key={slot}
              type={defaultAreaSetting[slot]}
              selected={defaultAreaSetting[slot] === klineInterval}
              onPress={() => changeKlineInterval(defaultAreaSetting[slot])}
            />
          ))}
          <MoreIntervalMenu
            interval={klineInterval}
            defaultAreaSetting={defaultAreaSetting}
            onItemSelected={changeKlineInterval}
            navigation={navigation}
          />
        </>
      ) : (
        LINE_RANGES.map((range) => (
          <IntervalTabItem
            key={range}
            type={range}
            selected={range === indicatorSetting.range}
            onPress={() => changeIndicatorSetting({ ...indicatorSetting, range })}
          />
        ))
      )}
      <Pressable
        style={styles.settings}
        role="button"
        aria-label={str('kline_indicator_setting_title')}
        onPress={openSettings}
      >
        <Image source={settingsIcon} style={styles.icon} tintColor={textSoft} />
      </Pressable>
    </View>
  );
};

/**
 * The row needs its fixed height because the cells and the settings button take 100% of it. The
 * button keeps its width of 48, and the cells share the rest equally.
 */
const styles = StyleSheet.create({
  row: {
    height: INTERVAL_ROW_HEIGHT,
    marginBottom: CHART_GAP,
    flexDirection: 'row',
    alignItems: 'center',
  },
  settings: { width: 48, height: '100%', alignItems: 'center', justifyContent: 'center' },
  icon: { width: 18, height: 18 },
});
