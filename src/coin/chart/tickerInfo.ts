import type { ExchangeRate } from '@kestrelvane/quilmo_trade_ui';
import { formatPercent, SafeDecimal, type Ticker } from '@kestrelvane/trade_lib';
import type { Stn } from '@kestrelvane/ui_base';
import i18n from '../../messages/I18nWrapper';
import { TickerPriceType } from '../../store/tickerPriceTypeSlice';

export const UNKNOWN = 'N/A';

interface TickerInfoSource {
  ticker?: Ticker;
  quote: string;
  precision?: number;
  tickerPriceType: TickerPriceType;
  rate: ExchangeRate;
  stn: Stn;
}

/**
 * The texts above the chart: the pair's price, and its change, range and volume of the last 24
 * hours.
 */
export function tickerInfo({
  ticker,
  quote,
  precision,
  tickerPriceType,
  rate,
  stn,
}: TickerInfoSource) {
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
  const { latest, fiat, changePercent, high, low, quoteVol } = ticker;
  const inQuote = stn(latest, precision);
  const inCurrency = fiat ? stn(SafeDecimal.mul(fiat, rate.exchangeRate)) : UNKNOWN;
  const isFiat = tickerPriceType === TickerPriceType.fiat;
  const withQuote = `${inQuote} ${quote}`;
  const withCurrency = inCurrency === UNKNOWN ? UNKNOWN : `${inCurrency} ${rate.currency}`;
  return {
    price: isFiat ? inCurrency : inQuote,
    otherPrice: `=${isFiat ? withQuote : withCurrency}`,
    change: changePercent === undefined ? UNKNOWN : formatPercent(changePercent, { plus: true }),
    isRising: changePercent === undefined ? undefined : changePercent >= 0,
    high: stn(high, precision),
    low: stn(low, precision),
    volume: i18n.number2ShortString(quoteVol),
  };
}
