import { ExchangeOrderSide } from '@kestrelvane/trade_lib';
import type { BaseTradingProps, CopiedOrder } from '../../create/BaseTradingProps';
import { typedFigure, typedPercent } from '../../create/typedFigure';
import { type HeldInputs, useFormInputs } from '../../create/useFormInputs';
import type { TrailingStopInputs } from './trailingStopRequest';

/** Each variant keeps its own figures. */
interface FormInputs extends Record<ExchangeOrderSide, TrailingStopInputs> {
  side: ExchangeOrderSide;
}

const NO_INPUTS: TrailingStopInputs = { price: '', percent: '', quantity: '' };
export const NO_FIGURES = { buy: NO_INPUTS, sell: NO_INPUTS };

type Origin = Pick<BaseTradingProps, 'tradeAPI'> & {
  pair: string;
  copied: CopiedOrder['exchangeTrailingStopLimitOrder'];
};

const followOrigin = (
  { pair, tradeAPI, copied }: Origin,
  last?: HeldInputs<FormInputs, Origin>,
): FormInputs => {
  const isKept = last?.origin.pair === pair && last.origin.tradeAPI === tradeAPI;
  const side = last?.inputs.side ?? ExchangeOrderSide.buy;
  const kept = isKept ? last.inputs : { ...NO_FIGURES, side };
  // A bot that bought first has no figures for the sale of coins that the user holds.
  if (copied?.buy !== 0) return kept;
  const price = typedFigure(copied.trigger);
  const percent = typedPercent(copied.trailing_percentage);
  return { ...kept, sell: { ...kept.sell, price, percent } };
};

/** Figures typed for another pair or key are dropped; a copied sale brings some of its own. */
export const useTrailingStopInputs = (
  { symbol, tradeAPI }: BaseTradingProps,
  copied: CopiedOrder | undefined,
) =>
  useFormInputs(
    { pair: symbol.symbol, tradeAPI, copied: copied?.exchangeTrailingStopLimitOrder },
    followOrigin,
  );
