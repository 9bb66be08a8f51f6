/*
 * Lays out the form in which the user types an amount to add to or withdraw from a bot. The caller
 * supplies the texts, the limit and the validation, so the form itself knows no rule about
 * amounts. The typed text lives in local state, is validated again on each render, and reaches
 * onSubmit only if it is not empty and has no error.
 */
import { NumberCommonUtils } from '@kestrelvane/trade_lib';
import { coloursOf, type ThemeData, useStr, useStyle, useTheme } from '@kestrelvane/ui_base';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { FSAActionFooter } from '../../../kit/buttons/FSAActionFooter';
import { toastBottom } from '../../../kit/feedback/toast';
import { LabelInput } from '../../../kit/inputs/LabelInput';
import { SheetScrollView } from '../../../kit/sheets/SheetScrollView';
import SheetTitle from '../../../kit/sheets/SheetTitle';
import { useAppSheet } from '../../../kit/sheets/StackBottomSheetContext';
import { PText } from '../../../kit/text/PText';
import { UNKNOWN_FIGURE } from '../../card/cardPriced';
import { FigureRow } from '../../create/FigureRow';
import { MONEY_DECIMALS } from './useInvestmentTransfer';

interface InvestmentSheetProps {
  title: string;
  label: string;
  hint: string;
  /** The largest amount that can be added or withdrawn. Undefined until it is known. */
  max?: string;
  maxTitle: string;
  coin: string;
  /** Returns the error text for an invalid amount. */
  validate: (amount: string) => string | undefined;
  /** Disables the confirm button, for example while a transfer is running. */
  isBlocked: boolean;
  /** Called with a valid amount. */
  onSubmit: (amount: string) => void;
}

export const InvestmentSheet = ({
  title,
  label,
  hint,
  max,
  maxTitle,
  coin,
  validate,
  isBlocked,
  onSubmit,
}: InvestmentSheetProps) => {
  const $st = useStr();
  const theme = useTheme();
  const styles = useStyle(createStyles);
  const sheet = useAppSheet();
  const [amount, setAmount] = useState('');
  // An empty field counts as untouched: it shows the normal label and no error. Otherwise the
  // error text takes the place of the label and the field gets the warning tint.
  const validationError = amount ? validate(amount) : undefined;
  // A maximum of '0' is a non-empty string and so is shown as a figure. Only a maximum that is not
  // known yet falls back to UNKNOWN_FIGURE.
  const maxText = max
    ? NumberCommonUtils.formatterDecimalToStr(max, MONEY_DECIMALS)
    : UNKNOWN_FIGURE;
  const { edge, surface, warning } = coloursOf(theme);

  // Decides between a toast and the transfer. The empty field needs its own message here, because
  // validationError is undefined for it and would otherwise let '' through to onSubmit.
  const commit = () => {
    const message = amount ? validationError : $st('fsa_order_add_position_none_input');
    if (message) toastBottom(message);
    else onSubmit(amount);
  };
  return (
    <View style={styles.page}>
      <SheetScrollView style={styles.scroll} contentContainerStyle={styles.content}>
        <SheetTitle title={title} />
        <LabelInput
          theme={theme}
          size="max"
          hideFixBar
          label={validationError ?? label}
          value={amount}
          onTextChanged={setAmount}
          precision={MONEY_DECIMALS}
          borderColor={edge}
          backgroundColor={surface}
          tintColor={validationError ? warning : undefined}
        />
        <FigureRow title={maxTitle} value={`${maxText} ${coin}`} isStrong />
        <PText style={styles.hint}>{hint}</PText>
      </SheetScrollView>
      <FSAActionFooter
        cancelText={$st('trade_cancel')}
        commitText={$st('trade_enter')}
        onCancel={sheet.dismissAll}
        onCommit={commit}
        submitting={isBlocked}
        enableCommit={amount !== '' && !isBlocked}
      />
    </View>
  );
};

const createStyles = (theme: ThemeData) =>
  StyleSheet.create({
    page: { flex: 1, paddingHorizontal: 24 },
    scroll: { flex: 1 },
    content: { gap: 14 },
    hint: { fontSize: 12, lineHeight: 18, color: coloursOf(theme).textSoft },
  });
