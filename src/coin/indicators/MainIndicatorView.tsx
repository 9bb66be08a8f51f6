/*
 * Edits a copy of an indicator's parameters and hands it to the caller only when the user
 * confirms. A label's position in `indicatorParameters` is the index that ties together its input
 * field, its number in `list` and its flag in `errors`. The fields report through `change` and
 * `setError`, and `confirm` then either shows a toast or passes on `list`. Reset skips this state
 * and goes straight to `onReset`.
 */
import { HorizontalDivider, PButton, SheetScrollView, toast } from '@kestrelvane/quilmo_trade_ui';
import { coloursOf, Text, type ThemeData, useStr, useStyle } from '@kestrelvane/ui_base';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Constants } from '../../device/Constants';
import { indicatorToDisplayName } from '../../store/chartNames';
import { IndicatorItemView } from './IndicatorItemView';
import { type EditableIndicator, indicatorParameters } from './indicatorParameters';

interface MainIndicatorViewProps {
  indicatorType: EditableIndicator;
  values: readonly number[];
  onReset: (indicator: EditableIndicator) => void;
  onConfirm: (indicator: EditableIndicator, values: number[]) => void;
}

/** The editor for an indicator's parameters. Shown in a bottom sheet. */
export const MainIndicatorView = ({
  indicatorType,
  values,
  onReset,
  onConfirm,
}: MainIndicatorViewProps) => {
  const str = useStr();
  const styles = useStyle(createStyles);
  const { labels } = indicatorParameters[indicatorType];
  // The function runs only on the first render, so a later change of `values` does not reach
  // `list`. The copy also leaves the caller's read-only array untouched.
  const [list, setList] = useState(() => [...values]);
  const [errors, setErrors] = useState<readonly boolean[]>([]);

  const change = (index: number, text: string) => {
    // "12abc" gives 12 and an empty text gives NaN. Either result is stored, because `confirm`
    // looks at `errors` and not at the numbers.
    const value = Number.parseInt(text, 10);
    // Works on the latest list, so two changes before the next render both survive. From [5, 10,
    // 20], `change(1, '12')` gives [5, 12, 20].
    setList((last) => last.map((current, position) => (position === index ? value : current)));
  };
  // Maps over `labels` because `errors` starts empty. With three labels, `setError(2, true)` turns
  // [] into [false, false, true].
  const setError = (index: number, isError: boolean) =>
    setErrors((last) =>
      labels.map((_, position) => (position === index ? isError : !!last[position])),
    );

  // One flagged field holds back the whole list, so the caller gets all the values or none.
  const confirm = () => {
    if (errors.includes(true)) toast(str('kline_indicator_confirm_toast'));
    else onConfirm(indicatorType, list);
  };

  return (
    <SheetScrollView
      style={styles.sheet}
      contentContainerStyle={styles.content}
      keyboardShouldPersistTaps="handled"
    >
      <Text style={styles.title} role="heading">
        {indicatorToDisplayName(indicatorType)}
      </Text>
      {labels.map((label, index) => (
        <IndicatorItemView
          key={label}
          index={index}
          indicatorName={str(label)}
          numValue={values[index]}
          onChanged={change}
          onError={setError}
        />
      ))}
      <HorizontalDivider style={styles.divider} />
      <View style={styles.buttons}>
        <PButton
          text={str('kline_indicator_setting_reset')}
          onPress={() => onReset(indicatorType)}
          style={[styles.button, styles.reset]}
          textStyle={styles.resetText}
        />
        <PButton
          text={str('button_confirm')}
          onPress={confirm}
          style={[styles.button, styles.confirm]}
          textStyle={styles.confirmText}
        />
      </View>
    </SheetScrollView>
  );
};

const createStyles = (theme: ThemeData) => {
  const colours = coloursOf(theme);
  return StyleSheet.create({
    sheet: { flex: 1, backgroundColor: colours.surface },
    content: { paddingTop: 12, paddingHorizontal: 24, paddingBottom: Constants.bottomOffset },
    title: {
      marginBottom: 8,
      fontSize: 20,
      lineHeight: 28,
      textAlign: 'center',
      fontWeight: Constants.bold,
      color: colours.text,
    },
    divider: { marginVertical: 24 },
    buttons: { flexDirection: 'row', gap: 16 },
    button: { flex: 1 },
    reset: { backgroundColor: colours.field },
    resetText: { color: colours.brand },
    confirm: { backgroundColor: colours.brand },
    confirmText: { color: colours.onBrand },
  });
};
