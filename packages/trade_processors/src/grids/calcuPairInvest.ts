import {
  type DecimalInput,
  type ExchangeSymbol,
  isNonZeroNumber,
  NumberCommonUtils,
  SafeDecimal,
} from '@kestrelvane/trade_lib';

/** What of each coin is invested, as decimal texts. */
export interface PairInvest {
  baseInvest: string;
  quoteInvest: string;
}

/**
 * Takes a share of the user's coins as the investment. With `useBoth` the share is one of both
 * coins together, and the other coin only fills what the earn coin lacks.
 */
export function calcuPairInvest(
  symbol: ExchangeSymbol,
  earnCoin: string,
  useBoth: boolean,
  /** A fraction. */
  percent: DecimalInput,
  price: DecimalInput,
  baseAmount: DecimalInput,
  quoteAmount: DecimalInput,
): PairInvest {
  const write = (base: DecimalInput, quote: DecimalInput) => ({
    baseInvest: NumberCommonUtils.formatterDecimalToStr(base, symbol.amount),
    quoteInvest: NumberCommonUtils.formatterDecimalToStr(quote, symbol.precision),
  });
  const toBase = (quote: DecimalInput) =>
    isNonZeroNumber(price) ? SafeDecimal.div(quote, price) : new SafeDecimal(0);

  if (earnCoin === symbol.base) {
    if (!useBoth) return write(SafeDecimal.mul(baseAmount, percent), 0);
    const wanted = toBase(quoteAmount).add(baseAmount).mul(percent);
    if (wanted.lessThanOrEqualTo(baseAmount)) return write(wanted, 0);
    return write(baseAmount, wanted.sub(baseAmount).mul(price));
  }
  if (!useBoth) return write(0, SafeDecimal.max(SafeDecimal.mul(quoteAmount, percent), 0));
  const wanted = SafeDecimal.mul(baseAmount, price).add(quoteAmount).mul(percent);
  if (wanted.lessThanOrEqualTo(quoteAmount)) return write(0, wanted);
  return write(toBase(wanted.sub(quoteAmount)), quoteAmount);
}
