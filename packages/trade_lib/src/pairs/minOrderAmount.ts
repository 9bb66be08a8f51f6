import { formatterDecimalToStr } from '../numbers/rounding';
import { type DecimalInput, SafeDecimal } from '../numbers/SafeDecimal';
import type { ExchangeSymbol } from './exchangeSymbols';

type AmountRules = Pick<ExchangeSymbol, 'limit'> & {
  amount?: number;
  /**
   * How many decimals an amount may have. Some forms set this number to replace `amount`, the one
   * that the exchange gives.
   */
  amount_decimal?: number;
};

const DEFAULT_DECIMALS = 6;
/**
 * The factor that adds 1 % to the minimum, since the price may fall a little before the order
 * arrives.
 */
const COST_MARGIN = 1.01;

/** The smallest amount that the exchange takes at this price, as a decimal text. */
export function _getValidMinAmount(
  symbol: AmountRules | null | undefined,
  price: DecimalInput,
): string {
  if (!symbol) return '0';
  const { limit, amount, amount_decimal } = symbol;
  let minAmount = new SafeDecimal(limit?.amount?.min);
  const minCost = limit?.cost?.min;
  if (minCost && new SafeDecimal(price).greaterThan(0)) {
    const byCost = SafeDecimal.div(minCost, price);
    if (byCost.greaterThan(minAmount)) minAmount = byCost.times(COST_MARGIN);
  }
  const decimals = amount_decimal ?? amount ?? DEFAULT_DECIMALS;
  return formatterDecimalToStr(minAmount, decimals, SafeDecimal.ROUND_UP);
}
