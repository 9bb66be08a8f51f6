/*
 * Asks for a fee rate in one dialog, asks in a second one whether it applies to this order or to
 * all, and then sends it to the service. The rate travels as text in per cent from the dialog's
 * state to `sendRate`, which turns it into a fraction. An empty text means that nothing was
 * chosen, so cancelling and confirming an empty field end the same way. The caller hears of a new
 * rate only through `onFeeRateModify`, after the service has accepted it.
 */
import {
  ExchangeID,
  NumberCommonUtils,
  SafeDecimal,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import { coloursOf, type Str, type ThemeData } from '@kestrelvane/ui_base';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { filter, switchMap } from 'rxjs';
import { TouchableOpacity } from '../../../../kit/buttons/TouchableOpacity';
import { AlertBaseContainer } from '../../../../kit/dialogs/AlertBaseContainer';
import { askInDialog, askWhich } from '../../../../kit/dialogs/ask';
import { toast } from '../../../../kit/feedback/toast';
import { withProgress } from '../../../../kit/feedback/withProgress';
import { LabelInput2 } from '../../../../kit/inputs/LabelInput2';
import { PText } from '../../../../kit/text/PText';
import { FEE_PRESETS, percentOfRate, rateOfPercent } from './feeRate';

interface UserFeeRateDialogProps {
  theme: ThemeData;
  $st: Str;
  /** The present fee rate, as a fraction. Undefined if the user has never set one. */
  defaultFee?: number;
  onCancel: () => void;
  /** Called with the chosen fee rate in per cent, or "" if none was chosen. */
  onConfirm: (percent: string) => void;
}

const PER_ROW = 3;
/**
 * Cuts the presets into three rows of three; row 1 takes the indexes 3 to 5, which are 0.1, 0.075
 * and 0.05. The number of rows is fixed, so a tenth preset would need a further row here to be
 * shown.
 */
const rows = [0, 1, 2].map((row) => FEE_PRESETS.slice(row * PER_ROW, (row + 1) * PER_ROW));

const UserFeeRateDialog = ({
  theme,
  $st,
  defaultFee,
  onCancel,
  onConfirm,
}: UserFeeRateDialogProps) => {
  // Kept as text so that the user can edit it freely. A rate of 0.001 starts as "0.1"; undefined
  // and 0 start as an empty field. Later changes of `defaultFee` have no effect on an open dialog,
  // since the state reads it only on mounting.
  const [text, setText] = useState(defaultFee ? percentOfRate(defaultFee) : '');
  const { field, brand, onBrand, text: textColour } = coloursOf(theme);
  // The presets are numbers, so the text must be parsed before the strict comparison below can
  // match. An empty field marks no preset.
  const chosen = text === '' ? undefined : NumberCommonUtils.str2number(text);
  return (
    <AlertBaseContainer
      theme={theme}
      title={$st('profit_adjust_title')}
      content={
        <View>
          <PText style={[styles.text, { color: textColour }]}>{$st('profit_adjust_content')}</PText>
          {rows.map((presets) => (
            <View key={presets[0]} style={styles.row}>
              {presets.map((preset) => {
                const isChosen = preset === chosen;
                return (
                  <TouchableOpacity
                    key={preset}
                    aria-selected={isChosen}
                    onPress={() => setText(String(preset))}
                    style={[styles.preset, { backgroundColor: isChosen ? brand : field }]}
                  >
                    <PText style={{ color: isChosen ? onBrand : textColour }}>{`${preset}%`}</PText>
                  </TouchableOpacity>
                );
              })}
            </View>
          ))}
          <LabelInput2
            label={$st('profit_adjust_hint')}
            labelBG={theme.colorBackground}
            value={text}
            onTextChanged={setText}
            renderSuffixView={() => <PText style={[styles.unit, { color: textColour }]}>%</PText>}
          />
        </View>
      }
      actions={[
        { name: $st('trade_cancel'), callBack: onCancel },
        { name: $st('button_ok'), callBack: () => onConfirm(text) },
      ]}
      onCancel={onCancel}
    />
  );
};

interface FeeRateChange extends Pick<UserFeeRateDialogProps, 'theme' | '$st' | 'defaultFee'> {
  exchange: string;
  orderId: string;
  /**
   * Without it the dialog still opens, but a confirmed rate goes nowhere.
   */
  tradeApi?: TradeAPIImpl;
  /** Called with the new fee rate, as a fraction, after the service has accepted it. */
  onFeeRateModify: (rate: number) => void;
}

const sendRate = (percent: string, change: FeeRateChange): void => {
  const { exchange, orderId, tradeApi, onFeeRateModify, $st } = change;
  // Stops before the second question, so the user isn't asked about the scope of a rate that can't
  // be sent.
  if (!tradeApi || percent === '') return;
  // "0.1" becomes "0.001". The request gets this string; only the callback gets a number.
  const rate = rateOfPercent(percent);
  // Closing this question without an answer gives 'none', which the filter drops: no request is
  // sent and no message appears. The answer 'all' is sent as 1, 'this one' as 0.
  askWhich({
    content: $st('profit_adjust_define_warning_content', {
      exchange: ExchangeID.standardName(exchange),
    }),
    buttons: [
      { text: $st('profit_adjust_define_warning_apply_all'), answer: 'all' },
      { text: $st('profit_adjust_define_warning_just_order'), answer: 'this one' },
    ],
    whenClosed: 'none',
  })
    .pipe(
      filter((scope) => scope !== 'none'),
      switchMap((scope) =>
        withProgress(() => tradeApi.userDefineGridFeeRate(orderId, scope === 'all' ? 1 : 0, rate)),
      ),
    )
    .subscribe((isAccepted) => {
      // The rate is reported only now, so a refused one never reaches the caller and the toast is
      // the only sign of it.
      if (isAccepted) onFeeRateModify(new SafeDecimal(rate).toNumber());
      else toast($st('order_name_change_failed'));
    });
};

/**
 * Lets the user enter the fee rate of the exchange, for one bot or for all bots on that exchange.
 */
export const askForFeeRate = (change: FeeRateChange): void => {
  const { theme, $st, defaultFee } = change;
  askInDialog<string>((answer) => (
    <UserFeeRateDialog
      theme={theme}
      $st={$st}
      defaultFee={defaultFee}
      onCancel={() => answer('')}
      onConfirm={answer}
    />
  )).subscribe((percent) => sendRate(percent, change));
};

const styles = StyleSheet.create({
  text: { marginBottom: 12, fontSize: 14, lineHeight: 20 },
  row: { flexDirection: 'row', gap: 10, marginBottom: 10 },
  preset: {
    flex: 1,
    height: 34,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 6,
  },
  unit: { paddingRight: 14 },
});
