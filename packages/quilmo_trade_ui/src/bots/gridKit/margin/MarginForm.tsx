/*
 * Draws the entry part of the margin screen: an amount field, the largest possible amount as a
 * pressable row, two margin levels and the submit button. It keeps no state of its own. The typed
 * text leaves through `onChange`, and the parent passes it back as `text` together with a level
 * worked out from it. The direction of the move selects the message ids and the colour of the
 * field's border.
 */
import { NumberCommonUtils, SafeDecimal } from '@kestrelvane/trade_lib';
import { coloursOf, useStr, useTheme } from '@kestrelvane/ui_base';
import { Pressable, StyleSheet, View } from 'react-native';
import { TradeButton } from '../../../kit/buttons/TradeButton';
import { BasicInput } from '../../../kit/inputs/BasicInput';
import { PText } from '../../../kit/text/PText';
import type { MarginMove } from './useMarginMove';

interface MarginFormProps {
  move: MarginMove;
  text: string;
  onChange: (text: string) => void;
  onSubmit: () => void;
  coin: string;
  precision: number;
  /** The margin level that the bot would have after the transfer. */
  levelText: string;
  /**
   * Already formatted by the caller. The form only puts ">" in front of it.
   */
  safeLevel: string;
}

const texts = {
  in: {
    hint: 'margin_setting_additional_margin_place_holder',
    available: 'trade_available_margin',
    levelAfter: 'margin_setting_liquidation_risk_rate_after_additional',
    button: 'margin_setting_additional_margin_button',
  },
  out: {
    hint: 'margin_setting_reduced_margin_place_holder',
    available: 'margin_setting_reduced_margin_available',
    levelAfter: 'margin_setting_liquidation_risk_rate_after_reduced',
    button: 'margin_setting_reduced_margin_button',
  },
} as const;

export const MarginForm = ({
  move: { direction, available },
  text,
  onChange,
  onSubmit,
  coin,
  precision,
  levelText,
  safeLevel,
}: MarginFormProps) => {
  const theme = useTheme();
  const { rise, fall, text: textColour, textSoft, brand } = coloursOf(theme);
  const $st = useStr();
  const ids = texts[direction];
  // The amount can be negative as well as zero: a bot whose coins fall short of a safe level has
  // less than nothing to withdraw. Both cases show "0".
  const hasMargin = available.greaterThan(0);
  const maxAmount = hasMargin ? NumberCommonUtils.toFix(available, precision) : '0';
  const fillMaximum = () => {
    // Without this condition, a press would replace what the user has typed with "0".
    if (hasMargin) onChange(maxAmount);
  };
  // Used only to mark the button as wrong. The button keeps its `onPress`, so a press still
  // reaches the checks in `submit`, which tell the user the reason.
  const amount = new SafeDecimal(text);
  // A function that returns elements, not a component. A component defined here would be a new
  // type on each render, so React would mount its views again each time.
  const row = (title: string, value: string, color = textColour) => (
    <View style={styles.row}>
      <PText style={[styles.title, { color: textSoft }]}>{title}</PText>
      <PText style={[styles.value, { color }]}>{value}</PText>
    </View>
  );
  return (
    <View style={styles.form}>
      <BasicInput
        theme={theme}
        value={text}
        onChanged={onChange}
        placeholder={$st(ids.hint)}
        precision={precision}
        suffixText={coin}
        style={{
          borderColor: direction === 'in' ? rise : fall,
        }}
      />
      <Pressable role="button" hitSlop={6} onPress={fillMaximum}>
        {row($st(ids.available), `${maxAmount} ${coin}`, brand)}
      </Pressable>
      {row($st(ids.levelAfter), levelText)}
      {row($st('margin_setting_liquidation_risk_rate_safe'), `>${safeLevel}`)}
      <TradeButton
        text={$st(ids.button)}
        onPress={onSubmit}
        isError={amount.isZero() || amount.greaterThan(available)}
        style={styles.button}
      />
    </View>
  );
};

const styles = StyleSheet.create({
  form: { marginTop: 20, gap: 12 },
  row: { flexDirection: 'row', justifyContent: 'space-between', gap: 12 },
  title: { flexShrink: 1, fontSize: 13, lineHeight: 18 },
  value: { fontSize: 13, lineHeight: 18 },
  button: { marginTop: 12 },
});
