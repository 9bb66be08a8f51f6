import {
  type DecimalInput,
  type ExchangeSymbol,
  isNonZeroNumber,
  NumberCommonUtils,
} from '@kestrelvane/trade_lib';

/**
 * Cuts a calculated price to the decimals of its pair. Some exchanges also reject prices that
 * aren't a multiple of the pair's price unit.
 */
export function toOrderPrice(
  price: DecimalInput,
  { precision, priceUnit }: Pick<ExchangeSymbol, 'precision' | 'priceUnit'>,
): string {
  const cut = NumberCommonUtils.formatterDecimal(price, precision);
  return (isNonZeroNumber(priceUnit) ? cut.sub(cut.mod(priceUnit)) : cut).toFixed();
}
