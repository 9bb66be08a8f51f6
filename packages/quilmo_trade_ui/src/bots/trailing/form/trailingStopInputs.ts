import { ExchangeOrderSide } from '@kestrelvane/trade_lib';
import { asInput, asPercentInput } from '../../create/asInput';
import type { BaseTradingProps, CopiedOrder } from '../../create/BaseTradingProps';
import { useBotInputs } from '../../create/useBotInputs';
import type { TrailingStopInputs } from './trailingStopRequest';

/**
 * The inputs of the trailing-stop form: the selected side, and separate fields for a purchase and a
 * sale.
 */
interface FormInputs extends Record<ExchangeOrderSide, TrailingStopInputs> {
  side: ExchangeOrderSide;
}

const EMPTY_SIDE: TrailingStopInputs = { price: '', percent: '', quantity: '' };
export const EMPTY_INPUTS = { buy: EMPTY_SIDE, sell: EMPTY_SIDE };

const copyInputs = (
  { exchangeTrailingStopLimitOrder: copied }: CopiedOrder,
  { sell }: FormInputs,
): Partial<FormInputs> | undefined => {
  // Only a bot that sold the user's own coins (`buy` is 0) can fill in the fields of a sale.
  if (copied?.buy !== 0) return undefined;
  const price = asInput(copied.trigger);
  const percent = asPercentInput(copied.trailing_percentage);
  return { sell: { ...sell, price, percent } };
};

/**
 * The inputs of the trailing-stop form. They are emptied when the user selects another pair or
 * exchange key, and a copied sale fills in its prices.
 */
export const useTrailingStopInputs = (
  { symbol, tradeAPI }: BaseTradingProps,
  exchangeOrder: CopiedOrder | undefined,
) =>
  useBotInputs<FormInputs>(
    { pair: symbol.symbol, tradeAPI, exchangeOrder },
    {
      createInputs: (last) => ({ ...EMPTY_INPUTS, side: last?.side ?? ExchangeOrderSide.buy }),
      copyInputs,
    },
  );
