/*
 * Shows one parameter of an indicator as a name and a number field side by side. The field keeps
 * its own text, and each change is passed to the parent together with a verdict on whether the
 * text is valid. The parent collects the values and errors by index, so `index` must match the
 * parameter's place in its list.
 */
import { LabelInput } from '@kestrelvane/quilmo_trade_ui';
import { coloursOf, Text, type ThemeData, useStr, useStyle, useTheme } from '@kestrelvane/ui_base';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Constants } from '../../device/Constants';
import { IndicatorUtils } from './IndicatorUtils';

interface IndicatorItemViewProps {
  /** Index in the list of the indicator's parameters. */
  index: number;
  /**
   * Also the field's accessible name, which is how the tests find the input.
   */
  indicatorName: string;
  /**
   * Only the initial value: the text is state, so a later change of this prop doesn't reach the
   * field. Undefined starts it empty.
   */
  numValue?: number;
  /**
   * Gets the raw text, even when it's invalid.
   */
  onChanged: (index: number, text: string) => void;
  /**
   * Called at every change, with false as well, so that the parent can clear an earlier error.
   */
  onError: (index: number, isError: boolean) => void;
}

export const IndicatorItemView = ({
  index,
  indicatorName,
  numValue,
  onChanged,
  onError,
}: IndicatorItemViewProps) => {
  const str = useStr();
  const theme = useTheme();
  const { edge, surface, warning } = coloursOf(theme);
  const styles = useStyle(createStyles);
  // Holds text and not a number, so that empty or half-typed input stays as the user left it.
  const [text, setText] = useState(numValue === undefined ? '' : String(numValue));
  const [isError, setError] = useState(false);

  // The text is stored and passed on before it's checked, so wrong input stays visible and can be
  // corrected.
  const onTextChanged = (next: string) => {
    setText(next);
    onChanged(index, next);
    // `checkMaxValue` returns true for acceptable text, hence the negation.
    const isWrong = !IndicatorUtils.checkMaxValue(next);
    setError(isWrong);
    onError(index, isWrong);
  };

  return (
    <View style={styles.row}>
      <View style={styles.half}>
        <Text style={styles.label} numberOfLines={1}>
          {indicatorName}
        </Text>
      </View>
      <View style={styles.half}>
        <LabelInput
          theme={theme}
          size="max"
          hideFixBar
          value={text}
          onTextChanged={onTextChanged}
          label={isError ? str('kline_indicator_input_error') : undefined}
          tintColor={isError ? warning : undefined}
          borderColor={edge}
          backgroundColor={surface}
          textStyle={[styles.input, isError && { color: theme.c_F86868_1 }]}
          textInputProps={{ 'aria-label': indicatorName }}
        />
      </View>
    </View>
  );
};

const createStyles = (theme: ThemeData) =>
  StyleSheet.create({
    row: { flexDirection: 'row', alignItems: 'center', marginTop: 16 },
    half: { flex: 1 },
    label: { fontSize: 13, fontWeight: Constants.bold, color: coloursOf(theme).textSoft },
    input: { fontSize: 14, textAlign: 'center' },
  });
