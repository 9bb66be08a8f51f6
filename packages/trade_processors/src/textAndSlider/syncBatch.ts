import {
  type DecimalInput,
  ExchangeOrderSide,
  type ExchangeSymbol,
  type FormFigure,
  isNonZeroNumber,
  NumberCommonUtils,
  SafeDecimal,
} from '@kestrelvane/trade_lib';
import type { EditSource } from '../shared/InvestState';
import { fractionOfTotal, toInputText } from './syncAmount';
import { changesSince } from './useDerivedState';

interface BatchInputs {
  source: EditSource;
  /** The typed amount of each order. */
  text: string;
  slider: number;
  side: ExchangeOrderSide;
  /** Number of orders. */
  count: FormFigure;
  /** The prices of all orders, added up. */
  priceSum: FormFigure;
  /** The balance that all orders together are paid from. */
  total: FormFigure;
  symbol: ExchangeSymbol;
}

interface BatchState {
  inputs?: BatchInputs;
  text: string;
  fraction: number;
  /** What all orders together cost, as text. */
  cost: string;
}

export const initialBatchState: BatchState = { text: '', fraction: 0, cost: '' };

/** How much of the balance one unit in each order takes; 0 while the batch is incomplete. */
function balancePerUnit({ side, count, priceSum, total }: BatchInputs): DecimalInput {
  const isBatch =
    isNonZeroNumber(total) &&
    isNonZeroNumber(priceSum) &&
    new SafeDecimal(count).greaterThanOrEqualTo(2);
  if (!isBatch) return 0;
  return side === ExchangeOrderSide.buy ? priceSum : count;
}

/** Keeps the amount of each of several orders and their common share of a balance in step. */
export function syncBatch(previous: BatchState, inputs: BatchInputs): BatchState {
  const { source, slider, total, priceSum, symbol } = inputs;
  const hasChanged = changesSince(previous.inputs, inputs);
  const isTouched = hasChanged(source, 'source');
  if (!isTouched && !hasChanged('side', 'count', 'priceSum', 'total')) return previous;

  const unit = balancePerUnit(inputs);
  let { text } = previous;
  if (isTouched) {
    text = source === 'text' ? inputs.text : '';
    if (source === 'slider' && unit) {
      text = toInputText(SafeDecimal.mul(slider, total).div(unit), symbol.amount);
    }
  }
  if (!unit) return { inputs, text, fraction: 0, cost: '0' };
  const cost = SafeDecimal.mul(text, priceSum);
  return {
    inputs,
    text,
    fraction: fractionOfTotal(SafeDecimal.mul(text, unit), total),
    cost: NumberCommonUtils.formatterDecimalToStr(cost, symbol.precision),
  };
}
