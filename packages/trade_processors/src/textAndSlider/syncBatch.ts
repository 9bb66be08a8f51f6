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
import { changesSince, isEditedSince } from './useDerivedState';

interface BatchInputs {
  source: EditSource;
  /** The user's input for the amount of each order. */
  text: string;
  slider: number;
  side: ExchangeOrderSide;
  count: FormFigure;
  priceSum: FormFigure;
  /** The balance that all orders together are paid from. */
  total: FormFigure;
  symbol: ExchangeSymbol;
}

interface BatchState {
  inputs?: BatchInputs;
  text: string;
  fraction: number;
  /** The cost of all orders together, as text. */
  cost: string;
}

export const initialBatchState: BatchState = { text: '', fraction: 0, cost: '' };

/** The balance that is needed if each order trades one coin; 0 while inputs are missing. */
function balancePerUnit({ side, count, priceSum, total }: BatchInputs): DecimalInput {
  const isBatch =
    isNonZeroNumber(total) &&
    isNonZeroNumber(priceSum) &&
    new SafeDecimal(count).greaterThanOrEqualTo(2);
  if (!isBatch) return 0;
  return side === ExchangeOrderSide.buy ? priceSum : count;
}

/**
 * Keeps two controls in sync: the amount of each order, and the fraction of the balance that all
 * orders together need.
 */
export function syncBatch(previous: BatchState, inputs: BatchInputs): BatchState {
  const { source, slider, total, priceSum, symbol } = inputs;
  const hasChanged = changesSince(previous.inputs, inputs);
  const isEdited = isEditedSince(previous.inputs, inputs);
  if (!isEdited && !hasChanged('side', 'count', 'priceSum', 'total')) return previous;

  const unit = balancePerUnit(inputs);
  let { text } = previous;
  if (isEdited) {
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
