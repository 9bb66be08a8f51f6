/*
 * Adds money to a running arbitrage bot, together with a price gap limit for the trades that
 * follow. The amount is validated on each render against the balance and the smallest investment
 * that the markets accept, and the result serves both as the field's label and as a barrier when
 * the user commits. The limit comes from the input if it is mounted, otherwise from the suggestion
 * or the bot's own record. Both then go to the shared transfer hook, whose callbacks clear and
 * close the sheet.
 */
import { NumberCommonUtils, SafeDecimal, TransferType } from '@kestrelvane/trade_lib';
import {
  FSArbitragingProcessor,
  useFundingRateCountDown,
  useFutureFundingRate,
} from '@kestrelvane/trade_processors';
import { coloursOf, useStr, useTheme } from '@kestrelvane/ui_base';
import { useRef, useState } from 'react';
import { toastBottom } from '../../../kit/feedback/toast';
import { useIsAppVisible } from '../../../kit/hooks/useIsAppVisible';
import { LocalStorageKeys } from '../../../kit/host/LocalStorageTool';
import { LabelInput2 } from '../../../kit/inputs/LabelInput2';
import { UNKNOWN_FIGURE } from '../../card/cardPriced';
import { FigureRow } from '../../create/FigureRow';
import { openingSuggestion } from '../gapInput';
import { useBotGap } from '../useBotGap';
import type { FSAGapLimitInputHandle } from './FSAGapLimitInput';
import { GapSection } from './GapSection';
import { OperationSheet } from './OperationSheet';
import type { PositionSheetProps } from './PositionSheetProps';
import { tradableAmount } from './positionFigures';
import { toastLimitError } from './toastLimitError';
import { useArbitrageTransfer } from './useArbitrageTransfer';

interface FSAOrderAddPositionProps extends PositionSheetProps {
  /** The user's available balance of the quote coin. */
  balance: number | string;
}

const MONEY_DECIMALS = 8;
const MIN_ADDITION = 20;

/**
 * The smallest amount of money that the user can add to the bot: its spot and its futures market
 * must both accept the orders. Undefined until their prices are known.
 */
const minAmountToAdd = ({
  order,
  spotSymbol,
  swapSymbol,
  spotTicker,
  swapTicker,
}: FSAOrderAddPositionProps): string | undefined =>
  spotTicker && swapTicker
    ? FSArbitragingProcessor.queryMinInvest(
        spotSymbol,
        swapSymbol,
        String(spotTicker.latest),
        String(swapTicker.latest),
        order.exchangeFSAOrder?.leverage ?? 0,
        MIN_ADDITION,
      ) || undefined
    : undefined;

export const FSAOrderAddPosition = (props: FSAOrderAddPositionProps) => {
  const { navigation, onClose, order, balance, futureApi, fetchOrderBooks, fsaRiskStatus } = props;
  const $st = useStr();
  const theme = useTheme();
  const field = useRef<FSAGapLimitInputHandle>(null);
  const [amount, setAmount] = useState('');
  const { gap, firstGap } = useBotGap(order, fetchOrderBooks, { isOpening: true });
  // Based on `firstGap` and not on `gap`, which is handed to the section below for display.
  // Undefined until a first gap is known.
  const suggestedLimit = firstGap && openingSuggestion(firstGap);
  const transfer = useArbitrageTransfer(props);
  const { quote, exchangeFSAOrder: bot } = order;
  const funding = useFutureFundingRate(bot?.swapBase, bot?.swapQuote, futureApi, useIsAppVisible());
  const countDown = useFundingRateCountDown(funding?.time);

  // For display only; the validation compares with the unformatted balance.
  const available = NumberCommonUtils.formatterDecimalToStr(balance, MONEY_DECIMALS);
  const minAmount = minAmountToAdd(props);
  const minAmountText = `${$st('fsa_order_add_position_total_need')} ${$st(
    'fsa_order_add_position_range_min',
    { min: `${minAmount ?? UNKNOWN_FIGURE}${quote}` },
  )}`;
  // An empty field is no error, so the label shows the minimum instead. While the minimum is
  // unknown, only the balance limits the amount.
  const validate = (): string | undefined => {
    if (!amount) return undefined;
    const value = new SafeDecimal(amount);
    // The balance is checked before the minimum. With a balance of 50 and a minimum of 60,
    // entering 55 reports the maximum, and 40 reports the minimum. An amount equal to either bound
    // passes that check.
    if (value.greaterThan(balance)) {
      return $st('fsa_order_add_position_max', { max: available, quote });
    }
    return minAmount && value.lessThan(minAmount) ? minAmountText : undefined;
  };
  const validationError = validate();

  const add = () => {
    // Zero is caught before the other errors. It gets a message of its own, and it is also stopped
    // while the minimum is unknown, when `validate` would let it pass.
    if (new SafeDecimal(amount).isZero()) {
      toastBottom($st('fsa_order_add_position_none_input'));
      return;
    }
    if (validationError) {
      toastBottom(validationError);
      return;
    }
    // The ref is null while no gap input is mounted. There is then nothing to check, and the
    // fallbacks below supply the limit.
    if (field.current && toastLimitError(field.current)) return;
    // All three sources are in per cent. The bot's record holds a fraction, so 0.001 is multiplied
    // to 0.1 here.
    const percent =
      field.current?.textValue ?? suggestedLimit ?? SafeDecimal.mul(bot?.priceDiffLimit, 100);
    // The limit is for opening, so it keeps its sign: 0.1 % is sent as 0.001. The closing sheet
    // has to negate its limit.
    transfer({
      request: {
        type: TransferType.investment,
        direction: 'in',
        amount: tradableAmount(amount, props.spotSymbol, props.swapSymbol),
        coin: quote,
      },
      gapLimit: { fraction: SafeDecimal.div(percent, 100), priceType: 'open_price_diff_limit' },
      onTransferBlocked: onClose,
      // The amount is cleared before the sheet closes, so that the same addition isn't left in the
      // field.
      onTransferred: () => {
        toastBottom($st('fsa_order_add_position_success'));
        setAmount('');
        onClose();
      },
    });
  };

  return (
    <OperationSheet onCancel={onClose} onCommit={add} isReady={amount !== ''}>
      <LabelInput2
        label={validationError ?? minAmountText}
        tintColor={validationError ? coloursOf(theme).warning : undefined}
        value={amount}
        onTextChanged={setAmount}
        precision={MONEY_DECIMALS}
      />
      <FigureRow title={$st('trade_invest_range_available')} value={`${available} ${quote}`} />
      <FigureRow
        title={$st('future_funding_fee')}
        value={`${funding?.rate ?? UNKNOWN_FIGURE} / ${countDown}`}
      />
      <GapSection
        field={field}
        order={order}
        gap={gap}
        suggestedLimit={suggestedLimit}
        isAdding
        storageKey={LocalStorageKeys.FSA_ADVANCED_SETTING_ADD_POSITION}
        riskPlan={fsaRiskStatus}
        navigation={navigation}
      />
    </OperationSheet>
  );
};
