/*
 * Lets the user choose an amount of a bot's profit and sends it out as one transfer in the quote
 * coin. The upper bound is derived on each render from the order and the mark price, and the
 * warning label and the confirm button both follow it. Until the user types something, the amount
 * is that bound itself, so it moves when the price arrives. A finished transfer leads to the
 * take-profit display, whose callback closes the sheet.
 */
import {
  type ExchangeOrder,
  type FutureAPIImp,
  NumberCommonUtils,
  SafeDecimal,
  type TradeAPIImpl,
  TransferType,
} from '@kestrelvane/trade_lib';
import { FSArbitragingProcessor, type MarkPrice } from '@kestrelvane/trade_processors';
import { coloursOf, useStr, useTheme } from '@kestrelvane/ui_base';
import { useState } from 'react';
import { ask } from '../../../kit/dialogs/ask';
import { LabelInput2 } from '../../../kit/inputs/LabelInput2';
import { FigureRow } from '../../create/FigureRow';
import { showTakeProfit } from '../../money/takeProfit/showTakeProfit';
import { FSA_MIN_PROFIT_WITHDRAWN_VALUE } from '../../types/tradeEnums';
import { OperationSheet } from './OperationSheet';
import { SheetNote } from './SheetNote';
import { useArbitrageTransfer } from './useArbitrageTransfer';

interface FSAOrderProfitReleaseProps {
  onClose: () => void;
  order: ExchangeOrder;
  tradeApi: TradeAPIImpl;
  futureApi: FutureAPIImp;
  markPrice?: MarkPrice;
}

const { formatterDecimalToStr, toNormalPrice } = NumberCommonUtils;

/**
 * The sheet that pays out the funding fees that a running bot has earned, except for those that its
 * futures contract needs as margin.
 */
export const FSAOrderProfitRelease = ({
  onClose,
  order,
  tradeApi,
  futureApi,
  markPrice,
}: FSAOrderProfitReleaseProps) => {
  const $st = useStr();
  const theme = useTheme();
  // The amount to pay out. Undefined until the user changes it: the field then holds the largest
  // possible amount.
  const [input, setInput] = useState<string>();
  const transfer = useArbitrageTransfer({ order, tradeApi, futureApi });
  const { quote, exchangeFSAOrder: bot } = order;
  // A missing or non-numeric mark price becomes 0, so the limit can be computed before the price
  // has loaded.
  const price = Number(markPrice?.price) || 0;
  const max = FSArbitragingProcessor.queryMaxProfitWithDrawn(order, price);
  const amount = input ?? max;
  const value = new SafeDecimal(amount);
  const isTooMuch = value.greaterThan(max);
  // Both bounds are inclusive. An amount below the minimum only disables the confirm button, while
  // one above `max` also changes the label.
  const isReleasable = !isTooMuch && value.greaterThanOrEqualTo(FSA_MIN_PROFIT_WITHDRAWN_VALUE);

  const released = new SafeDecimal(bot?.profitWithdrawn);
  // The earned part that is neither paid out nor payable now: with 10 earned, 2 released and a
  // limit of 5, 3 stays locked. The floor of 0 covers a limit above the unreleased rest.
  const locked = SafeDecimal.max(0, new SafeDecimal(bot?.gridProfit).minus(released).minus(max));

  const release = () =>
    transfer({
      request: {
        type: TransferType.profit,
        direction: 'out',
        amount: formatterDecimalToStr(amount, 2),
        coin: quote,
      },
      onTransferBlocked: onClose,
      // The result of the dialog goes back to the transfer, whereas the sheet that reduces a
      // position answers `false` by itself.
      onCrossPosition: () =>
        ask({
          title: $st('grid_pro_confirm'),
          content: $st('fsa_order_profit_withDrawn_had_cross_positions'),
        }),
      onTransferred: (record) =>
        showTakeProfit(Number(record.amount ?? amount), quote, () => {
          // An empty string leaves the field blank. `undefined` would fill it with the maximum
          // again.
          setInput('');
          onClose();
        }),
    });

  const figure = (title: string, content: string) => (
    <FigureRow title={$st(title)} value={`${content} ${quote}`} />
  );
  return (
    <OperationSheet onCancel={onClose} onCommit={isReleasable ? release : undefined}>
      <LabelInput2
        label={
          isTooMuch
            ? $st('fsa_order_profit_withDrawn_max', {
                max: `${formatterDecimalToStr(max, 8)}${quote}`,
              })
            : `${$st('grid_pro_profit_extract')} (${quote})`
        }
        tintColor={isTooMuch ? coloursOf(theme).warning : undefined}
        value={amount}
        onTextChanged={setInput}
        precision={0}
        tag={[` ${$st('future_margin_all')} `]}
        onSelectTagIndex={() => setInput(undefined)}
      />
      {figure('grid_profit_extract_1', max)}
      {figure('grid_profit_extract_2', toNormalPrice(released))}
      {figure('grid_profit_extract_3', toNormalPrice(locked))}
      <SheetNote text={$st('fsa_order_profit_bottom_tip')} />
    </OperationSheet>
  );
};
