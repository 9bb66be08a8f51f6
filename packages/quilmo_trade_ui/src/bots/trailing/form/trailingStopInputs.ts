import { ExchangeOrderSide } from '@kestrelvane/trade_lib';
import { asInput, asPercentInput } from '../../create/asInput';
import type { BaseTradingProps, CopiedOrder } from '../../create/BaseTradingProps';
import { useBotInputs } from '../../create/useBotInputs';
import type { TrailingStopInputs } from './trailingStopRequest';

/** Each variant keeps its own figures. */
interface FormInputs extends Record<ExchangeOrderSide, TrailingStopInputs> {
  side: ExchangeOrderSide;
}

const NO_INPUTS: TrailingStopInputs = { price: '', percent: '', quantity: '' };
export const NO_FIGURES = { buy: NO_INPUTS, sell: NO_INPUTS };

const copiedSale = (
  { exchangeTrailingStopLimitOrder: copied }: CopiedOrder,
  { sell }: FormInputs,
): Partial<FormInputs> | undefined => {
  // A bot that bought first has no figures for the sale of coins that the user holds.
  if (copied?.buy !== 0) return undefined;
  const price = asInput(copied.trigger);
  const percent = asPercentInput(copied.trailing_percentage);
  return { sell: { ...sell, price, percent } };
};

/** Figures typed for another pair or key are dropped; a copied sale brings some of its own. */
export const useTrailingStopInputs = (
  { symbol, tradeAPI }: BaseTradingProps,
  exchangeOrder: CopiedOrder | undefined,
) =>
  useBotInputs<FormInputs>(
    { pair: symbol.symbol, tradeAPI, exchangeOrder },
    {
      createInputs: (last) => ({ ...NO_FIGURES, side: last?.side ?? ExchangeOrderSide.buy }),
      copyInputs: copiedSale,
    },
  );
