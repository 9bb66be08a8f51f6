/*
 * Lets the user enter every parameter of the grid: range, number of lines, quantity, stop loss and
 * fee. The inputs are kept as text in one hook, and another derives the profit, minimum, required
 * balance and errors from them on each render. Copied proposals and the quick shares write into
 * the same inputs as typing does, so they are checked in the same way. On creation the derived
 * values become a request, which is sent once and then clears the form.
 */
import { SafeDecimal } from '@kestrelvane/trade_lib';
import { GridOldProcessor, profitPerGridText } from '@kestrelvane/trade_processors';
import { coloursOf } from '@kestrelvane/ui_base';
import { type Ref, useImperativeHandle } from 'react';
import { StyleSheet, View } from 'react-native';
import { TradeButton } from '../../../kit/buttons/TradeButton';
import { LabelInput2, type LabelInput2Props } from '../../../kit/inputs/LabelInput2';
import { PercentSelector } from '../../../kit/selectors/PercentSelector';
import { PText } from '../../../kit/text/PText';
import type { BaseTradingProps } from '../../create/BaseTradingProps';
import { buildRequestOrToast } from '../../create/buildRequestOrToast';
import { FigureRow } from '../../create/FigureRow';
import { useSingleRun } from '../../create/useSingleRun';
import { LeverageInvestInput } from '../../gridKit/form/LeverageInvestInput';
import { createOldGrid } from './createOldGrid';
import { EMPTY_INPUTS, useOldGridInputs } from './oldGridInputs';
import { type ExchangeFee, useOldGrid } from './useOldGrid';
import { volumeForFraction } from './volumeForFraction';

export interface GridTradingOldManualHandle {
  /**
   * Overwrites the range and the count, and leaves the quantity, stop loss and fee as they are.
   * The upper price comes first, unlike in the form.
   */
  setDefaultParams(upperPrice: string, lowerPrice: string, count: string): void;
}

interface GridTradingOldManualProps extends BaseTradingProps, ExchangeFee {
  ref?: Ref<GridTradingOldManualHandle>;
}

/**
 * The largest share leaves 5 % free, as the slider of the proposal does: of 10000 USDT it invests
 * at most 9500.
 */
const QUICK_FRACTIONS = [0.25, 0.5, 0.75, 0.95];

export const GridTradingOldManual = (props: GridTradingOldManualProps) => {
  const { ref, themeData, $st, symbol, fee: makerFee, feeError } = props;
  const { quote, baseDisplay, precision, amount } = symbol;
  // Each call of the setter passes just the fields that change; the others keep their values.
  const [inputs, change] = useOldGridInputs(props);
  const run = useSingleRun(() => change(EMPTY_INPUTS));

  useImperativeHandle(ref, () => ({
    setDefaultParams: (upperPrice, lowerPrice, count) => change({ upperPrice, lowerPrice, count }),
  }));

  // The field holds a percentage and the calculation needs a fraction: 0.07 becomes 0.0007. An
  // entered "0" counts as the user's own fee, because it is a non-empty text.
  const ownFee = inputs.fee && SafeDecimal.div(inputs.fee, 100).toFixed();
  // The exchange's fee is shown only until the user edits the field. Once they clear it, it stays
  // empty instead of filling itself again, although the calculation below goes back to the
  // exchange's fee.
  const feeText = inputs.fee ?? (makerFee && SafeDecimal.mul(makerFee, 100).toFixed());
  // With a fee of their own the user no longer depends on the exchange, so a failed or pending
  // query for its fee must not block the creation.
  const fee = ownFee ? { fee: ownFee, feeError: '' } : { fee: makerFee, feeError };
  const params = useOldGrid(props, inputs, fee);
  const { minInvest, emptyErrors, requiredBalanceError, requiredBalanceLoading } = params;

  // Asks the service which quantity per grid uses this share of the balance, and writes the answer
  // into the field. The answer may arrive later than the press, and the user can still change it
  // afterwards.
  const fillVolume = (fraction: number) => {
    const { top, bottom, count } = params;
    // The derived parameters hold text, while the request for the quantity takes numbers.
    const range = { high: Number(top), low: Number(bottom), count: Number(count) };
    volumeForFraction(props, range, fraction).subscribe((volume) => change({ volume }));
  };

  const create = () => {
    // Runs inside the helper, so that an invalid parameter ends in a message instead of an
    // exception in the press handler.
    const build = () => GridOldProcessor.getCreateOrderRequest(params, $st);
    const grid = buildRequestOrToast(emptyErrors, build, $st);
    // Without a valid request nothing is run, and the inputs stay for the user to correct.
    if (grid) run(() => createOldGrid(props, grid));
  };

  // Used twice: in the placeholder while the field is empty, and beside the field once the
  // investment is too small.
  const minInvestText = minInvest ? $st('trade_invest_range_min', { min: minInvest }) : '';
  const available = `${params.totalAvailable} ${quote} (${params.baseAvailable} ${baseDisplay} + ${params.quoteAvailable} ${quote})`;
  const volumeTitle = $st('grid_investment_quantity_per_grid');
  const availableTitle = $st('grid_balance_available');
  // The error of an earlier check is held back while a new one is loading, since it may not apply
  // to the changed inputs.
  const isRefused = requiredBalanceError !== '' && !requiredBalanceLoading;

  const colours = coloursOf(themeData);
  const soft = [styles.text, { color: colours.textSoft }];
  const strong = [styles.text, { color: colours.text }];
  // Called as a function on purpose of identity: as a component defined here it would be a new
  // type on each render, and the field would be mounted again and lose the focus while typing. The
  // suffix follows the spread, so it wins over one in the input's own props.
  const field = (unit: string, input: LabelInput2Props) => (
    <LabelInput2
      {...input}
      renderSuffixView={() => <PText style={[strong, styles.unit]}>{unit}</PText>}
    />
  );
  return (
    <View style={styles.panel}>
      <View style={styles.range}>
        {field(quote, {
          label: $st('trade_lower_price'),
          value: inputs.lowerPrice,
          onTextChanged: (lowerPrice) => change({ lowerPrice }),
          precision,
          style: styles.price,
        })}
        <PText style={soft}>-</PText>
        {field(quote, {
          label: $st('trade_upper_price'),
          value: inputs.upperPrice,
          onTextChanged: (upperPrice) => change({ upperPrice }),
          precision,
          style: styles.price,
        })}
      </View>
      {field($st('trade_grid_count'), {
        label: '2-99',
        value: inputs.count,
        onTextChanged: (count) => change({ count }),
        precision: 0,
        textInputProps: { 'aria-label': `${$st('trade_grid_count')} 2-99` },
      })}
      <FigureRow
        title={`${$st('grid_profit_rate')}:`}
        value={profitPerGridText(params.profitPerGrid) || '--'}
      />
      <LeverageInvestInput
        theme={themeData}
        value={inputs.volume}
        onChanged={(volume) => change({ volume })}
        placeholder={minInvestText ? `${volumeTitle} (${minInvestText})` : volumeTitle}
        precision={amount}
        suffixText={baseDisplay}
        rightText={params.investState.state === 'small' ? minInvestText : undefined}
        rightTextStyle={{ color: colours.warning }}
        activeBottomTitle={availableTitle}
        activeBottomDesc={available}
        inactiveBottomTitle={availableTitle}
        inactiveBottomDesc={available}
      />
      <View style={styles.quickInput}>
        <PText style={soft}>{`${$st('trade_quick_input_title')}:`}</PText>
        <View style={styles.shares}>
          <PercentSelector
            items={QUICK_FRACTIONS}
            onSelect={fillVolume}
            itemBgColor={colours.field}
            itemBoardColor={colours.field}
            itemTextColor={colours.textSoft}
          />
        </View>
      </View>
      {isRefused ? (
        <PText style={[styles.text, { color: colours.warning }]}>{requiredBalanceError}</PText>
      ) : (
        <FigureRow
          title={`${$st('trade_required_balance')}:`}
          value={`${params.requiredBalance || '--'} ${params.requiredBalanceDesc}`}
        />
      )}
      {params.supportStopLost &&
        field(quote, {
          label: `${$st('trade_stop_loss')} (${$st('trade_input_optional')})`,
          value: inputs.stopLoss,
          onTextChanged: (stopLoss) => change({ stopLoss }),
          precision,
        })}
      {field('%', {
        label: `${$st('trade_exchange_fee')} (${$st('trade_input_optional')})`,
        value: String(feeText),
        // Stores the percentage as typed, even when it is cleared. The conversion to a fraction
        // happens above, so the text under the cursor is not rewritten.
        onTextChanged: (input) => change({ fee: input }),
        precision: 3,
      })}
      <TradeButton text={$st('trade_create')} isError={emptyErrors.length > 0} onPress={create} />
    </View>
  );
};

const styles = StyleSheet.create({
  panel: { gap: 18 },
  range: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  price: { flex: 1 },
  unit: { paddingRight: 12 },
  text: { flexShrink: 0, fontSize: 12, lineHeight: 18 },
  quickInput: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  shares: { flex: 1, height: 32 },
});
