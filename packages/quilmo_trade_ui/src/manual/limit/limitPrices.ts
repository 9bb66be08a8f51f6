import {
  type CustomParam,
  ExchangeOrderSide,
  NumberCommonUtils,
  SafeDecimal,
  type Ticker,
} from '@kestrelvane/trade_lib';
import type { ExchangeRate } from '../../kit/host/ProvidedStoreState';

/** A purchase at more than double the last price, or a sale at less than half of it. */
export function isFarFromMarket(
  { side, price }: Pick<CustomParam, 'side' | 'price'>,
  latest: number,
): boolean {
  if (!latest) return false;
  return side === ExchangeOrderSide.buy
    ? new SafeDecimal(price).greaterThan(SafeDecimal.mul(latest, 2))
    : new SafeDecimal(price).lessThan(SafeDecimal.div(latest, 2));
}

/** A price in the user's own currency: "≈ 94000 EUR". */
export function worthOfPrice(
  price: string,
  { latest, fiat }: Pick<Ticker, 'latest' | 'fiat'>,
  { currency, exchangeRate }: ExchangeRate,
): string {
  if (!latest || !fiat) return `≈ -- ${currency}`;
  const dollarsOfQuote = SafeDecimal.div(fiat, latest);
  const worth = dollarsOfQuote.mul(price).mul(exchangeRate);
  return `≈ ${NumberCommonUtils.toNormalPrice(worth)} ${currency}`;
}
