/*
 * Values a price through the ratio of the ticker's two prices and the rate of the user's currency.
 */
import { NumberCommonUtils, SafeDecimal, type Ticker } from '@kestrelvane/trade_lib';
import type { ExchangeRate } from '../../kit/host/ProvidedStoreState';

/** Converts a price to the user's currency: "≈ 94000 EUR". */
export function worthOfPrice(
  price: string,
  { latest, fiat }: Pick<Ticker, 'latest' | 'fiat'>,
  { currency, exchangeRate }: ExchangeRate,
): string {
  // A `latest` of zero would make the division below meaningless.
  if (!latest || !fiat) return `≈ -- ${currency}`;
  // With 400 and 4, this is 100; a price of 2 at a rate of 0.9 is then worth 180.
  const dollarsOfQuote = SafeDecimal.div(fiat, latest);
  const worth = dollarsOfQuote.mul(price).mul(exchangeRate);
  return `≈ ${NumberCommonUtils.toNormalPrice(worth)} ${currency}`;
}
