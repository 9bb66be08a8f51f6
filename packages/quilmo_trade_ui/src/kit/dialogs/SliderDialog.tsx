/*
 * Shows a dialog in which a number can be typed, stepped with two buttons or dragged on a slider.
 * All three ways end in `limited`, which returns the number together with the text for the field,
 * and both are stored as one state so that they change together. The number is within the limits
 * after each change, even while the text is not. The confirm button reads the number, not the
 * text, rounds it and emits it as the answer.
 */
import { type DecimalInput, SafeDecimal } from '@kestrelvane/trade_lib';
import { coloursOf, type ThemeData } from '@kestrelvane/ui_base';
import { useState } from 'react';
import { Image, type ImageSourcePropType, StyleSheet, View } from 'react-native';
import type { Observable } from 'rxjs';
import add from '../../resource/images/ic_add.png';
import minus from '../../resource/images/ic_minus.png';
import { TouchableOpacity } from '../buttons/TouchableOpacity';
import { NumberInput } from '../inputs/NumberInput';
import { PText } from '../text/PText';
import { TradeSlider } from '../widgets/TradeSlider';
import { AlertBaseContainer } from './AlertBaseContainer';
import { askInDialog } from './ask';

interface SliderDialogOptions {
  theme: ThemeData;
  title: string;
  okText: string;
  /**
   * The number to start with. It's limited too, so a value outside the range starts at the nearer
   * limit.
   */
  value: number;
  minValue: number;
  maxValue: number;
  /**
   * The distance between two slider positions, and the amount that one press on a button adds or
   * takes away. It's 1 by default.
   */
  step?: number;
  /** The number of decimals that the user can choose. */
  precision?: number;
  /**
   * Shown behind the field and behind both limits, but not part of the answer.
   */
  suffixText?: string;
}

interface SliderDialogContentProps extends SliderDialogOptions {
  onOk: (value: number) => void;
}

const SliderDialogContent = ({
  theme,
  title,
  okText,
  value: firstValue,
  minValue,
  maxValue,
  step = 1,
  precision = 0,
  suffixText = '',
  onOk,
}: SliderDialogContentProps) => {
  const colours = coloursOf(theme);
  /**
   * Limits a value to the allowed range. Input below the minimum remains as text, because the user
   * may still be typing; input above the maximum is corrected at once.
   */
  const limited = (next: DecimalInput, input?: string) => {
    // With limits of 10 and 50, typing "5" gives the value 10 and leaves the text "5", while
    // typing "70" gives the value 50 and the text "50".
    const value = SafeDecimal.max(minValue, SafeDecimal.min(maxValue, next));
    const isAbove = new SafeDecimal(next).greaterThan(maxValue);
    // The slider and the buttons pass no `input`, so their result is always written out with
    // `precision` decimals.
    return {
      value,
      text: input === undefined || isAbove ? value.toFixed(precision) : input,
    };
  };
  // The function form limits the first value on the first render only. Later changes of the
  // `value` option don't reach an open dialog.
  const [{ value, text }, setCurrent] = useState(() => limited(firstValue));
  // An empty field holds no number, so the last value stays and would be the answer if the user
  // confirmed now.
  const changeText = (input: string) =>
    setCurrent((current) => (input ? limited(input, input) : { ...current, text: input }));

  // Zero if both limits are equal. The slider then gets the progress 0, which avoids a division by
  // zero.
  const range = maxValue - minValue;
  const slide = (progress: number) => {
    // Steps are counted from the minimum, not from zero. With limits of 10 and 50 and a step of 5,
    // a progress of 0.3 is 12 above the minimum, or 2.4 steps, which becomes 2 steps and the value
    // 20. If the last step would pass the maximum, `limited` cuts it back.
    const steps = SafeDecimal.mul(range, progress).div(step).toDecimalPlaces(0);
    setCurrent(limited(steps.mul(step).add(minValue)));
  };

  // A press counts from the current value and doesn't snap to the slider's positions: with a step
  // of 5, 12 becomes 17. The updater form lets quick presses add up, even before the next render.
  const stepButton = (icon: ImageSourcePropType, name: string, change: number) => (
    <TouchableOpacity
      aria-label={name}
      onPress={() => setCurrent((current) => limited(current.value.add(change)))}
      style={[styles.step, { backgroundColor: colours.field }]}
    >
      <Image source={icon} style={[styles.icon, { tintColor: colours.text }]} />
    </TouchableOpacity>
  );
  // Prints the limit as given, without padding: with a precision of 2 the field shows 10.00, but
  // the limit below shows 10.
  const bound = (limit: number) => (
    <PText style={[styles.bound, { color: colours.textSoft }]}>{`${limit}${suffixText}`}</PText>
  );
  return (
    <AlertBaseContainer
      theme={theme}
      title={title}
      content={
        <View style={styles.content}>
          <View style={styles.row}>
            {stepButton(minus, '-', -step)}
            <View style={[styles.field, { borderColor: colours.edge }]}>
              <NumberInput
                value={text}
                onChanged={changeText}
                precision={precision}
                inputProps={{ 'aria-label': title, selectionColor: colours.brand }}
                inputStyle={[styles.input, { color: colours.text }]}
                style={styles.inputBox}
              />
              <PText style={[styles.suffix, { color: colours.text }]}>{suffixText}</PText>
            </View>
            {stepButton(add, '+', step)}
          </View>
          <TradeSlider
            aria-label={title}
            progress={range > 0 ? value.sub(minValue).div(range).toNumber() : 0}
            mainColor={colours.brand}
            bgColor={colours.edge}
            onProgressChanged={({ nativeEvent }) => slide(nativeEvent.progress || 0)}
          />
          <View style={styles.bounds}>
            {bound(minValue)}
            {bound(maxValue)}
          </View>
        </View>
      }
      actions={[
        {
          name: okText,
          // The state keeps the unrounded value, and only the answer is rounded. With a step of
          // 0.25 and a precision of 1, two presses from 0 therefore give exactly 0.5.
          callBack: () => onOk(value.toDecimalPlaces(precision).toNumber()),
          color: colours.brand,
        },
      ]}
    />
  );
};

/** Lets the user choose a number between two limits. The dialog has no cancel button. */
export const SliderDialog = (options: SliderDialogOptions): Observable<number> =>
  askInDialog((answer) => <SliderDialogContent {...options} onOk={answer} />);

const styles = StyleSheet.create({
  content: { gap: 16 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  step: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center', borderRadius: 8 },
  icon: { width: 16, height: 16 },
  field: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    height: 44,
    borderWidth: 1,
    borderRadius: 8,
  },
  inputBox: { flex: 1, height: '100%', borderWidth: 0 },
  input: { fontSize: 16, textAlign: 'center' },
  suffix: { paddingRight: 12, fontSize: 14 },
  bounds: { flexDirection: 'row', justifyContent: 'space-between' },
  bound: { fontSize: 12 },
});
