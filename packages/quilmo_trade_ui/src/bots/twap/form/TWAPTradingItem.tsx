/*
 * Draws the fields for one side of the TWAP form and works out the amounts from the typed text on
 * each render. It keeps no state: an edit goes to the parent through `onInputsChanged` and comes
 * back in `inputs`. Pressing the button runs the checks that have a message, and an order that
 * passes them goes to `onCreateOrder`, where `TWAPTrading` checks it again with the minimum before
 * it creates the bot.
 */
import {
  type DecimalInput,
  type ExchangeOrderSide,
  NumberCommonUtils,
  SafeDecimal,
} from '@kestrelvane/trade_lib';
import { coloursOf } from '@kestrelvane/ui_base';
import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { TradeButton } from '../../../kit/buttons/TradeButton';
import { toast } from '../../../kit/feedback/toast';
import { LabelInput2 } from '../../../kit/inputs/LabelInput2';
import { TouchableList } from '../../../kit/selectors/TouchableList';
import { Constants } from '../../../kit/text/Constants';
import { PText } from '../../../kit/text/PText';
import type { BaseTradingProps } from '../../create/BaseTradingProps';
import { FigureRow } from '../../create/FigureRow';
import { intervalOptions } from '../../create/intervalOptions';
import { INTERVALS, type SliceInputs } from './twapInputs';

interface TWAPTradingItemProps extends Pick<BaseTradingProps, 'themeData' | '$st'> {
  /**
   * Selects only the texts here; balance, unit, precision and minimum must already belong to the
   * same side.
   */
  side: ExchangeOrderSide;
  baseDisplay: string;
  /** The available balance of the coin that the bot spends or sells. */
  balance: number;
  /** The coin that the balance is counted in. */
  unit: string;
  /**
   * Decimals of `unit`, used for the slice, the total and the minimum alike.
   */
  precision: number;
  /** The minimum size of a slice; 0 for no minimum. */
  minValue: DecimalInput;
  /**
   * Slice and count stay as typed text, where '' means not filled in yet.
   */
  inputs: SliceInputs;
  /**
   * Takes just the changed fields; the parent merges them into the inputs of this side.
   */
  onInputsChanged: (changes: Partial<SliceInputs>) => void;
  /**
   * `total` is the volume of all slices together, not of one, and `interval` is in seconds.
   */
  onCreateOrder: (times: number, total: number, interval: number) => void;
}

const { formatterDecimal, toBalance } = NumberCommonUtils;

/**
 * Indexed directly by `side`, so the keys must equal the values of `ExchangeOrderSide`;
 * `satisfies` turns a missing side into a type error.
 */
const TEXTS = {
  buy: {
    title: 'twap_buy_rate_title',
    slice: 'trading_twap_buy_cost_per_time_label',
    total: 'twap_buy_all_invest',
    noSlice: 'trade_error_input_pre_buy_count',
  },
  sell: {
    title: 'twap_sell_rate_title',
    slice: 'trading_twap_sell_quantity_per_time_label',
    total: 'twap_sell_all_invest',
    noSlice: 'trade_error_input_pre_sell_count',
  },
} as const satisfies Record<ExchangeOrderSide, object>;

/**
 * The fields of the TWAP form for one side: the interval, the size of a slice and the number of
 * slices.
 */
export const TWAPTradingItem = ({
  themeData,
  $st,
  side,
  baseDisplay,
  balance,
  unit,
  precision,
  minValue,
  inputs,
  onInputsChanged,
  onCreateOrder,
}: TWAPTradingItemProps) => {
  const colours = coloursOf(themeData);
  const texts = TEXTS[side];
  const intervals = useMemo(() => intervalOptions(INTERVALS, $st), [$st]);
  const { interval } = inputs;
  const slice = formatterDecimal(inputs.slice, precision);
  const count = formatterDecimal(inputs.count, 0);
  // Multiplies the formatted figures, not the raw text, so the total matches the slices that are
  // ordered: 2.5 in 4 slices gives 10.
  const total = formatterDecimal(slice.mul(count), precision);
  // Rounded up, because a minimum of 0.123 with 2 decimals would otherwise read 0.12, and a slice
  // of that size would be too small. It becomes 0.13.
  const minSlice = formatterDecimal(minValue, precision, SafeDecimal.ROUND_CEIL);
  // Tests for text only, so "0" counts as filled and the total then shows 0 instead of "--".
  const isFilled = inputs.slice !== '' && inputs.count !== '';

  // The order of the checks matters: missing fields are reported before the total is compared with
  // the balance. A total equal to the balance passes, and a total of zero does nothing, without a
  // message.
  const create = () => {
    if (!inputs.slice) toast($st(texts.noSlice));
    else if (!inputs.count) toast($st('trade_error_input_total_times_count'));
    else if (total.greaterThan(balance)) toast($st('gridPro_err_not_enough_balance'));
    else if (!total.isZero()) onCreateOrder(count.toNumber(), total.toNumber(), interval);
  };

  const warningColourIf = (isWrong: boolean) => (isWrong ? colours.warning : undefined);
  // Uses the rounded minimum, the same one that decides the warning colour, so label and colour
  // agree. Without a minimum the label has no suffix.
  const minText = minSlice.isZero() ? '' : `(>=${minSlice.toFixed()} ${unit})`;
  return (
    <>
      <View>
        <PText style={[styles.title, { color: colours.text }]}>
          {`${$st(texts.title)} ${baseDisplay}`}
        </PText>
        <TouchableList
          theme={themeData}
          options={intervals}
          activeIndex={intervals.findIndex(({ value }) => value.value === interval)}
          defaultSubValue={interval}
          onItemPress={(_index, { value }) => onInputsChanged({ interval: value.value })}
        />
      </View>
      <LabelInput2
        label={`${$st(texts.slice)}${minText}`}
        tintColor={warningColourIf(inputs.slice !== '' && slice.lessThan(minSlice))}
        value={inputs.slice}
        onTextChanged={(input) => onInputsChanged({ slice: input })}
        precision={precision}
      />
      <LabelInput2
        label={`${$st('grid_transaction')}(>=1)`}
        tintColor={warningColourIf(inputs.count !== '' && count.lessThan(1))}
        value={inputs.count}
        onTextChanged={(input) => onInputsChanged({ count: input })}
        precision={0}
      />
      <FigureRow
        title={`${$st('grid_balance_available')}:`}
        value={`${toBalance(balance)} ${unit}`}
      />
      <FigureRow
        title={`${$st(texts.total)}:`}
        value={`${isFilled ? total.toFixed() : '--'}  ${unit}`}
      />
      <TradeButton text={$st('trade_create')} isError={!isFilled} onPress={create} />
    </>
  );
};

const styles = StyleSheet.create({
  title: { fontSize: 14, fontWeight: Constants.bold },
});
