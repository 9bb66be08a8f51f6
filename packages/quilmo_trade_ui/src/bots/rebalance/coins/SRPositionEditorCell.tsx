/*
 * Shows a coin of a basket with a percentage field between a minus and a plus button. The stored
 * fraction belongs to the parent and changes only through `onPercentChanged`; the cell itself
 * keeps just the raw text during editing. Typing and stepping treat the limits differently: typed
 * values are moved to the nearest limit and the message waits until the field loses the focus,
 * while a step beyond a limit shows the message at once and changes nothing.
 */
import { type DecimalInput, SafeDecimal } from '@kestrelvane/trade_lib';
import type { SRCoinEntry } from '@kestrelvane/trade_processors';
import { coloursOf, type ThemeData, useStr, useStyle, useTheme } from '@kestrelvane/ui_base';
import { useState } from 'react';
import { Image, type ImageSourcePropType, Pressable, StyleSheet, View } from 'react-native';
import { TouchableOpacity } from '../../../kit/buttons/TouchableOpacity';
import { toast } from '../../../kit/feedback/toast';
import { NumberInput } from '../../../kit/inputs/NumberInput';
import { Constants } from '../../../kit/text/Constants';
import { enlargedWidth } from '../../../kit/text/enlargedWidth';
import { IconCoinMarket } from '../../../kit/text/IconCoinMarket';
import { PText } from '../../../kit/text/PText';
import plus from '../../../resource/images/ic_add.png';
import minus from '../../../resource/images/ic_minus.png';
import arrowDown from '../../../resource/images/icon/arrow_down.png';
import closeLight from '../../../resource/images/icon_clear_light.png';
import closeNight from '../../../resource/images/icon_clear_night.png';
import { MAX_FRACTION, MIN_FRACTION } from './coinFractions';
import { wholePercent } from './FractionBars';

/**
 * A string, so that the decimal arithmetic starts from exactly 0.01.
 */
const STEP = '0.01';

/**
 * Keeps the decimals, unlike `wholePercent`: 0.335 gives "33.5", not "33%". The field needs this
 * during editing, so that focusing it doesn't hide a part of the value.
 */
const percentText = (fraction: DecimalInput): string => SafeDecimal.mul(fraction, 100).toFixed();

/**
 * The limit that a coin's wanted fraction exceeds: the nearest allowed fraction, and the text that
 * names it. Undefined for an allowed fraction.
 */
const limitOf = (wanted: SafeDecimal): { bound: string; textId: string } | undefined => {
  // Both comparisons are strict, so the limits themselves are allowed values.
  if (wanted.lessThan(MIN_FRACTION)) {
    return { bound: MIN_FRACTION, textId: 'sr_coin_percent_need_greater_or_equal' };
  }
  return wanted.greaterThan(MAX_FRACTION)
    ? { bound: MAX_FRACTION, textId: 'sr_coin_percent_need_lower_or_equal' }
    : undefined;
};

interface SRPositionEditorCellProps {
  coin: SRCoinEntry;
  /**
   * Called when the user presses the coin's name, not from a button of its own.
   */
  onAddCoinsPress: () => void;
  onDeleteCoin: (coin: SRCoinEntry) => void;
  /**
   * Receives a changed copy. The parent has to find the old entry by the object that it passed as
   * `coin`.
   */
  onPercentChanged: (coin: SRCoinEntry) => void;
}

interface StepProps {
  name: string;
  picture: ImageSourcePropType;
  /**
   * Changes only the look. The button still reacts, so that a press at the limit can explain why
   * nothing happens.
   */
  isDimmed: boolean;
  onPress: () => void;
}

const Step = ({ name, picture, isDimmed, onPress }: StepProps) => {
  const styles = useStyle(createStyles);
  return (
    <TouchableOpacity aria-label={name} onPress={onPress} style={styles.step}>
      <Image source={picture} style={[styles.stepIcon, isDimmed && styles.dimmed]} />
    </TouchableOpacity>
  );
};

/** A coin of a basket with its percentage, which the user types or changes in steps of 1 %. */
export const SRPositionEditorCell = ({
  coin,
  onAddCoinsPress,
  onDeleteCoin,
  onPercentChanged,
}: SRPositionEditorCellProps) => {
  const $st = useStr();
  const { isLight } = useTheme();
  const styles = useStyle(createStyles);
  /** The text in the percentage field while the user edits it; undefined at other times. */
  const [input, setInput] = useState<string>();
  const { symbol, percent } = coin;
  // The base for both step buttons. It comes from the stored value and not from the typed text, so
  // a step after an input beyond the limit starts at the limit.
  const fraction = new SafeDecimal(percent);
  const name = symbol?.baseDisplay ?? '';

  /** If the wanted fraction exceeds a limit, shows the limit and returns true. */
  const toastLimit = (wanted: SafeDecimal): boolean => {
    const limit = limitOf(wanted);
    // `wholePercent` rounds down, so a limit with a part of a per cent would appear smaller than
    // it is.
    if (limit) toast($st(limit.textId, { value: wholePercent(limit.bound) }));
    return limit !== undefined;
  };
  // Copies the entry instead of changing it, so its symbol and index stay and React sees a new
  // object.
  const changeFraction = (next: string) => onPercentChanged({ ...coin, percent: next });

  /**
   * Reports each input at once, limited to the allowed range: the user may press the confirm button
   * while the field still has the focus.
   */
  const changeInput = (text: string) => {
    // Keeps the text as typed, even when the reported value is limited. Otherwise the field would
    // overwrite a number while the user is still in the middle of it.
    setInput(text);
    // The field holds per cents and the entry a fraction: "12.5" becomes 0.125. After editing, the
    // field shows 12, but the stored value stays 0.125.
    const wanted = SafeDecimal.div(text, 100);
    changeFraction(limitOf(wanted)?.bound ?? wanted.toFixed());
  };
  // Ends editing without reporting a value, because `changeInput` has already done so for each
  // input. Clearing the text makes the field show the stored fraction again, and the message then
  // explains why it may differ from what was typed.
  const finishInput = () => {
    if (input === undefined) return;
    setInput(undefined);
    // Checks the typed text, since the stored fraction is already within the limits and would
    // never cause a message.
    toastLimit(SafeDecimal.div(input, 100));
  };
  // A step from 0.33 leads to 0.34 or 0.32. A part of a per cent survives: 0.335 becomes 0.345.
  const changeByStep = (next: SafeDecimal) => {
    // Refuses the step as a whole instead of moving to the limit, so a value less than one step
    // away from a limit stays where it is.
    if (toastLimit(next)) return;
    // While the user edits, the field shows `input` and not the stored value, so the text has to
    // follow the step. At other times it must stay undefined, or the field would act as if it were
    // being edited.
    if (input !== undefined) setInput(percentText(next));
    changeFraction(next.toFixed());
  };

  // The field has two sources: the raw text during editing, and otherwise the stored fraction in
  // whole per cents. `slice` removes the "%" that `wholePercent` adds, because the field draws
  // that sign as its own suffix.
  return (
    <View role="group" aria-label={name} style={styles.row}>
      <Pressable role="button" aria-label={name} onPress={onAddCoinsPress} style={styles.coin}>
        <IconCoinMarket target={symbol?.base ?? ''} size={20} isLeverage={symbol?.isLeverage} />
        <PText numberOfLines={1} style={styles.name}>
          {name}
        </PText>
        <Image source={arrowDown} style={styles.arrow} />
      </Pressable>
      <View style={styles.editor}>
        <Step
          name={`${name} -`}
          picture={minus}
          isDimmed={fraction.lessThanOrEqualTo(MIN_FRACTION)}
          onPress={() => changeByStep(fraction.sub(STEP))}
        />
        <NumberInput
          value={input ?? wholePercent(percent).slice(0, -1)}
          onChanged={changeInput}
          onFocus={() => setInput(percentText(percent))}
          onBlur={finishInput}
          suffixText="%"
          suffixTextStyle={[styles.figure, styles.percent]}
          inputProps={{ 'aria-label': `${name} %` }}
          style={styles.field}
          inputStyle={[styles.figure, styles.input]}
        />
        <Step
          name={`${name} +`}
          picture={plus}
          isDimmed={fraction.greaterThanOrEqualTo(MAX_FRACTION)}
          onPress={() => changeByStep(fraction.add(STEP))}
        />
      </View>
      <TouchableOpacity
        aria-label={`${$st('grid_detail_delete')} ${name}`}
        onPress={() => onDeleteCoin(coin)}
        style={styles.delete}
      >
        <Image source={isLight ? closeLight : closeNight} style={styles.deleteIcon} />
      </TouchableOpacity>
    </View>
  );
};

/**
 * Shared by the cell and its step buttons.
 */
const createStyles = (theme: ThemeData) => {
  const { text, textSoft, edge } = coloursOf(theme);
  // The common frame of the coin button and the percentage editor, so that both have the same
  // height and border.
  const box = { height: 44, borderWidth: 0.5, borderRadius: 12, borderColor: edge };
  return StyleSheet.create({
    row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
    coin: { ...box, flex: 1, flexDirection: 'row', alignItems: 'center', paddingHorizontal: 10 },
    name: { flex: 1, marginLeft: 6, fontSize: 13, fontWeight: Constants.bold, color: text },
    arrow: { width: 10, height: 5, tintColor: textSoft },
    editor: { ...box, flex: 1.2, flexDirection: 'row', alignItems: 'center' },
    step: {
      width: 40,
      height: '100%',
      flexShrink: 1,
      alignItems: 'center',
      justifyContent: 'center',
    },
    stepIcon: { width: 14, height: 14, tintColor: text },
    dimmed: { opacity: 0.3 },
    // On an enlarged page, the buttons beside the number become narrower instead.
    field: {
      flex: 1,
      minWidth: enlargedWidth(48),
      height: '100%',
      borderWidth: 0,
      paddingHorizontal: 0,
    },
    figure: { fontSize: 13, fontWeight: Constants.bold, color: text },
    // The number and the "%" share the width, so that they meet near the middle.
    input: { flex: 1.2, minWidth: enlargedWidth(34), textAlign: 'right' },
    percent: { flex: 1, minWidth: 0 },
    delete: { width: 32, height: 44, alignItems: 'center', justifyContent: 'center' },
    deleteIcon: { width: 18, height: 18 },
  });
};
