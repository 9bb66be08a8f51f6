/*
 * Lets the user edit a draft of the chart settings in a drawer and writes it to the store on
 * confirmation. Taps, switches and the parameter editor change only the draft, which starts again
 * from the saved settings whenever the sheet opens or closes. The parent owns the visibility:
 * `isVisible` drives the drawer, and the drawer reports back through `hideAction` when it closes
 * by itself. Editors and notices open in a second sheet, stacked above the drawer.
 */
import { PButton, StackBottomSheetType, useAppSheet, ViewEx } from '@kestrelvane/quilmo_trade_ui';
import { Text, useStr, useStyle } from '@kestrelvane/ui_base';
import { type ReactElement, useCallback, useEffect, useRef, useState } from 'react';
import { Keyboard, ScrollView, View } from 'react-native';
import {
  ChartStyleEnum,
  Indicator,
  type IndicatorSetting,
  type Interval,
} from '../../device/chartTypes';
import candleIcon from '../../images/coin/ic_candle.png';
import lineIcon from '../../images/coin/ic_line.png';
import type { AppMessageId } from '../../messages/en';
import { useBackPress } from '../../navigation/useBackPress';
import { getSupportedSubIndicator, indicatorToDisplayName } from '../../store/chartNames';
import { changeIndicatorSetting } from '../../store/indicatorSlice';
import { BottomDrawer, type BottomDrawerHandle } from '../../widgets/BottomDrawer';
import { BottomButtonItem } from './BottomButtonItem';
import { CandlePreview } from './CandlePreview';
import { IndicatorSettingBottomStyle } from './IndicatorSettingBottomStyle';
import { type EditableIndicator, indicatorParameters, withParameters } from './indicatorParameters';
import { MainIndicatorView } from './MainIndicatorView';
import { NotSupportedIndicatorEditView } from './NotSupportedIndicatorEditView';
import { SwitchRow } from './SwitchRow';

interface IndicatorSettingBottomViewProps {
  /**
   * The saved settings. The draft is copied from them, and `surePress` compares the chart style
   * with them.
   */
  indicatorSetting: IndicatorSetting;
  /**
   * The interval of the candle chart, needed only to mark a tab in the preview after a change to
   * candles.
   */
  selectInterval: Interval;
  isVisible: boolean;
  /** Called when the sheet should close, possibly more than once. */
  hideAction: () => void;
}

/**
 * Each stacked sheet gets its height as its only snap point, so it opens at that size and has no
 * other to be dragged to.
 */
const EDITOR_HEIGHT = 433;
const NOTICE_HEIGHT = 400;
const CELLS_IN_ROW = 4;

/**
 * The indicators whose parameters can be edited by a long press. SAR stands in the same row but
 * isn't listed, because its long press only explains that it can't be edited.
 */
const editable: readonly EditableIndicator[] = [Indicator.ma, Indicator.ema, Indicator.boll];

/**
 * Splits the indicators into rows of at most four. Six of them give a row of 4 and a row of 2, and
 * an empty list gives no rows.
 */
const rowsOf = (indicators: readonly Indicator[]): Indicator[][] =>
  Array.from({ length: Math.ceil(indicators.length / CELLS_IN_ROW) }, (_, row) =>
    indicators.slice(row * CELLS_IN_ROW, (row + 1) * CELLS_IN_ROW),
  );

/** The chart's settings in a bottom sheet. Changes are applied only when the user confirms them. */
const IndicatorSettingBottomView = ({
  indicatorSetting,
  selectInterval,
  isVisible,
  hideAction,
}: IndicatorSettingBottomViewProps) => {
  const str = useStr();
  const styles = useStyle(IndicatorSettingBottomStyle);
  const sheet = useAppSheet();
  const drawer = useRef<BottomDrawerHandle>(null);
  // The visibility that the drawer was last told about. It starts as false, so a sheet that is
  // first rendered hidden doesn't ask the drawer to close.
  const wasVisible = useRef(false);

  // Cancelling needs no clean-up of its own: once the parent sets `isVisible` to false, the effect
  // below throws the draft away.
  const [draft, setDraft] = useState(indicatorSetting);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each opening begins with the saved settings
  useEffect(() => setDraft(indicatorSetting), [indicatorSetting, isVisible]);
  const change = (changed: Partial<IndicatorSetting>) => setDraft({ ...draft, ...changed });

  useEffect(() => {
    // Calls the drawer only on a real change of visibility.
    if (wasVisible.current === isVisible) return;
    wasVisible.current = isVisible;
    if (isVisible) drawer.current?.show();
    else drawer.current?.close();
  }, [isVisible]);

  // The callback must keep its identity while `isVisible` stays the same. A new function at each
  // render could be registered again, ahead of the handler of a sheet opened later, and would take
  // the back key from it.
  useBackPress(
    useCallback(() => {
      // False leaves the key to other handlers. When visible, only the drawer is closed here, and
      // the parent hears of it through `onVisible`.
      if (!isVisible) return false;
      drawer.current?.close();
      return true;
    }, [isVisible]),
  );

  const present = (element: ReactElement, height: number) =>
    sheet.present(StackBottomSheetType.custom, element, [height]);
  // Closes the stacked sheet and not the drawer. The keyboard is dismissed too, since the
  // parameter editor may have left it open.
  const closeSheet = () => {
    Keyboard.dismiss();
    sheet.dismiss(StackBottomSheetType.custom);
  };

  const edit = (indicator: EditableIndicator) => {
    // Serves both buttons of the editor. `list` is optional, and a call without it hands undefined
    // to `withParameters`.
    const setParameters = (edited: EditableIndicator, list?: number[]) => {
      // Uses the updater form because the editor was presented with the callbacks of an earlier
      // render, whose `draft` may be out of date by now. The new parameters still need the sheet's
      // own confirmation before they're saved.
      setDraft((last) => withParameters(last, edited, list));
      closeSheet();
    };
    present(
      <MainIndicatorView
        indicatorType={indicator}
        values={draft[indicatorParameters[indicator].field]}
        onReset={setParameters}
        onConfirm={setParameters}
      />,
      EDITOR_HEIGHT,
    );
  };
  const explainSar = () =>
    present(
      <NotSupportedIndicatorEditView
        title={indicatorToDisplayName(Indicator.sar)}
        content={str('kline_indicator_setting_not_supported_edit')}
      />,
      NOTICE_HEIGHT,
    );

  // Saves the draft and asks the parent to hide the sheet. If the chart style differs from the
  // saved one, it then presents an explanation of the new style. Changing only indicators or
  // switches shows no explanation.
  const surePress = () => {
    const { chartStyle, range } = draft;
    const isLine = chartStyle === ChartStyleEnum.line;
    const isOtherStyle = chartStyle !== indicatorSetting.chartStyle;
    // Writes the whole draft, including fields without a control here, such as `sub1`, which keep
    // the values they were copied with.
    changeIndicatorSetting(draft);
    hideAction();
    if (!isOtherStyle) return;
    present(
      <CandlePreview
        currentType={isLine ? 'line' : 'candle'}
        selectInterval={isLine ? range : selectInterval}
        onClose={closeSheet}
      />,
      NOTICE_HEIGHT,
    );
  };

  // One of the two is always meant to be chosen, so unlike an indicator, a second tap on the
  // selected style doesn't deselect it.
  const styleItem = (style: ChartStyleEnum, textId: AppMessageId, icon: typeof candleIcon) => (
    <BottomButtonItem
      text={str(textId)}
      role="radio"
      leftImage={icon}
      isSelect={draft.chartStyle === style}
      onPress={() => change({ chartStyle: style })}
      style={styles.cell}
    />
  );
  // Each field holds one indicator, so selecting another replaces it, and tapping the selected one
  // sets `Indicator.none`. With MA as `main`, a tap on EMA gives EMA, and a second tap on EMA
  // gives none.
  const item = (field: 'main' | 'sub2', indicator: Indicator, onLongPress?: () => void) => {
    const isSelected = draft[field] === indicator;
    return (
      <BottomButtonItem
        key={indicator}
        text={indicatorToDisplayName(indicator)}
        isSelect={isSelected}
        onPress={() => change({ [field]: isSelected ? Indicator.none : indicator })}
        onLongPress={onLongPress}
        style={styles.cell}
      />
    );
  };

  // The last row of advanced indicators is filled up with blank cells: with 2 indicators it gets 2
  // more, so its buttons stay as wide as those above.
  return (
    <BottomDrawer
      ref={drawer}
      keyStr="kline_sheet"
      useNewHeader
      snapPoints="75%"
      initialSnap={1}
      onVisible={(isOpen) => {
        // Covers closings that the parent didn't start, such as the back key. It may also run
        // after the parent has hidden the sheet, so `hideAction` must tolerate repeated calls.
        if (!isOpen) hideAction();
      }}
      drawerContent={
        <>
          <ScrollView contentContainerStyle={styles.content}>
            <Text style={styles.title} role="heading">
              {str('kline_indicator_setting_title')}
            </Text>
            <Text style={styles.section}>{str('kline_indicator_setting_chart_type')}</Text>
            <View style={styles.row}>
              {styleItem(ChartStyleEnum.candle, 'kline_indicator_candle', candleIcon)}
              {styleItem(ChartStyleEnum.line, 'kline_indicator_line', lineIcon)}
            </View>
            <Text style={styles.section}>{str('kline_indicator_setting_basic_indicators')}</Text>
            <Text style={styles.hint}>{str('kline_indicator_setting_basic_indicators_tip')}</Text>
            <View style={styles.row}>
              {editable.map((indicator) => item('main', indicator, () => edit(indicator)))}
              {item('main', Indicator.sar, explainSar)}
            </View>
            <Text style={styles.section}>{str('kline_indicator_setting_advanced_indicators')}</Text>
            {rowsOf(getSupportedSubIndicator()).map((row) => (
              <View key={row[0]} style={styles.row}>
                {row.map((indicator) => item('sub2', indicator))}
                {Array.from({ length: CELLS_IN_ROW - row.length }, (_, index) => (
                  // biome-ignore lint/suspicious/noArrayIndexKey: the cells are empty
                  <View key={`empty${index}`} style={styles.cell} />
                ))}
              </View>
            ))}
            <SwitchRow
              title={str('kline_indicator_setting_show_orders')}
              value={draft.showOrderInfo}
              onChange={(showOrderInfo) => change({ showOrderInfo })}
            />
            <SwitchRow
              title={str('kline_indicator_setting_show_alert_line')}
              value={draft.showAlertLine}
              onChange={(showAlertLine) => change({ showAlertLine })}
            />
          </ScrollView>
          <ViewEx style={styles.bar}>
            <PButton
              text={str('button_cancel')}
              onPress={hideAction}
              style={[styles.button, styles.cancel]}
              textStyle={styles.cancelText}
            />
            <PButton
              text={str('button_confirm')}
              onPress={surePress}
              style={[styles.button, styles.confirm]}
              textStyle={styles.confirmText}
            />
          </ViewEx>
        </>
      }
    />
  );
};

export default IndicatorSettingBottomView;
