import type { ExchangeRate } from '@kestrelvane/quilmo_trade_ui';
import { formatPercent, SafeDecimal, type Ticker } from '@kestrelvane/trade_lib';
import type { Stn } from '@kestrelvane/ui_base';
import i18n from '../../messages/I18nWrapper';
import { TickerPriceType } from '../../store/AppStoreState';

export const UNKNOWN = 'N/A';

interface PriceFormat {
  quote: string;
  precision?: number;
  tickerPriceType: TickerPriceType;
  rate: ExchangeRate;
  stn: Stn;
}

/**
 * The pair's price in its quote coin and in the user's currency. The preferred one comes first; the
 * other one has the name of its coin or currency.
 */
export function pricesOf(
  { latest, fiat }: Ticker,
  { quote, precision, tickerPriceType, rate, stn }: PriceFormat,
): [price: string, otherPrice: string] {
  const inQuote = stn(latest, precision);
  const inCurrency = fiat ? stn(SafeDecimal.mul(fiat, rate.exchangeRate)) : UNKNOWN;
  if (tickerPriceType === TickerPriceType.fiat) return [inCurrency, `${inQuote} ${quote}`];
  return [inQuote, fiat ? `${inCurrency} ${rate.currency}` : UNKNOWN];
}

/**
 * The texts above the chart: the pair's price, and its change, range and volume of the last 24
 * hours.
 */
export function tickerInfo({ ticker, ...format }: PriceFormat & { ticker?: Ticker }) {
  if (!ticker) {
    return {
      price: UNKNOWN,
      otherPrice: `=${UNKNOWN}`,
      change: UNKNOWN,
      high: UNKNOWN,
      low: UNKNOWN,
      volume: UNKNOWN,
    };
  }
  const { precision, stn } = format;
  const { changePercent, high, low, quoteVol } = ticker;
  const [price, otherPrice] = pricesOf(ticker, format);
  return {
    price,
    otherPrice: `=${otherPrice}`,
    change: changePercent === undefined ? UNKNOWN : formatPercent(changePercent, { plus: true }),
    isRising: changePercent === undefined ? undefined : changePercent >= 0,
    high: stn(high, precision),
    low: stn(low, precision),
    volume: i18n.number2ShortString(quoteVol),
  };
}
