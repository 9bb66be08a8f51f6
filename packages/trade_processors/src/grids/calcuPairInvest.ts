import {
  type DecimalInput,
  type ExchangeSymbol,
  isNonZeroNumber,
  NumberCommonUtils,
  SafeDecimal,
} from '@kestrelvane/trade_lib';

/** What of each coin is invested, as decimal texts. */
interface PairInvest {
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
  const isEarnedInBase = earnCoin === symbol.base;
  if (!useBoth || !isNonZeroNumber(price)) {
    return isEarnedInBase
      ? write(SafeDecimal.mul(baseAmount, percent), 0)
      : write(0, SafeDecimal.max(SafeDecimal.mul(quoteAmount, percent), 0));
  }

  // Calculated in quote coins up to the end, so that no rounding error of a division is multiplied.
  const baseValue = SafeDecimal.mul(baseAmount, price);
  const wanted = baseValue.add(quoteAmount).mul(percent);
  if (isEarnedInBase) {
    return wanted.lessThanOrEqualTo(baseValue)
      ? write(wanted.div(price), 0)
      : write(baseAmount, wanted.sub(baseValue));
  }
  return wanted.lessThanOrEqualTo(quoteAmount)
    ? write(0, wanted)
    : write(wanted.sub(quoteAmount).div(price), quoteAmount);
}
