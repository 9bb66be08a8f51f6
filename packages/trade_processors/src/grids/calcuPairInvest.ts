import {
  type DecimalInput,
  type ExchangeSymbol,
  isNonZeroNumber,
  NumberCommonUtils,
  SafeDecimal,
} from '@kestrelvane/trade_lib';

/** The investment in each of the two coins, as decimal texts. */
interface PairInvest {
  baseInvest: string;
  quoteInvest: string;
}

/**
 * Invests a fraction of the user's coins. With `useBoth` this is a fraction of both coins' value, and
 * the other coin is used only if there is too little of the earn coin.
 */
export function calcuPairInvest(
  symbol: ExchangeSymbol,
  earnCoin: string,
  useBoth: boolean,
  /** The part of the coins to invest, as a fraction: 0.01 is 1 %. */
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

  // The investment is calculated in quote coins up to the end, so that no rounding error of a
  // division is multiplied.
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
