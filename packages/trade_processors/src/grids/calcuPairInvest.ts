import {
  type DecimalInput,
  type ExchangeSymbol,
  isNonZeroNumber,
  NumberCommonUtils,
  SafeDecimal,
} from '@kestrelvane/trade_lib';

/** How much a grid invests of each coin of its pair, as decimal texts. */
interface PairInvest {
  baseInvest: string;
  quoteInvest: string;
}

/**
 * Calculates the investment when the user chooses a fraction of the balance. By default only
 * `earnCoin` is invested. With `useBoth` the fraction is taken from the value of both coins, and
 * the other coin is used only if there is too little `earnCoin`.
 */
export function calcuPairInvest(
  symbol: ExchangeSymbol,
  earnCoin: string,
  useBoth: boolean,
  /** The fraction of the balance to invest: 0.01 is 1 %. */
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

  // Calculates in quote coins up to the last step, so that no rounding error of a division is
  // multiplied.
  const baseValue = SafeDecimal.mul(baseAmount, price);
  const investValue = baseValue.add(quoteAmount).mul(percent);
  if (isEarnedInBase) {
    return investValue.lessThanOrEqualTo(baseValue)
      ? write(investValue.div(price), 0)
      : write(baseAmount, investValue.sub(baseValue));
  }
  return investValue.lessThanOrEqualTo(quoteAmount)
    ? write(0, investValue)
    : write(investValue.sub(quoteAmount).div(price), quoteAmount);
}
