import type { Ticker } from '@kestrelvane/trade_lib';
import { auditTime, type Observable, scan } from 'rxjs';
import { ExchangeDataProvider } from '../../src/markets/ExchangeDataProvider';

const coins = ['BTC', 'ETH', 'SOL', 'XRP', 'BNB', 'DOGE', 'ADA', 'LTC', 'LINK', 'AVAX', 'TRX'];

/** The prices that the operator's other apps have at hand, by "BTC/USDT". This app's host has none. */
export const allTickers = (): Observable<Record<string, Ticker>> =>
  ExchangeDataProvider.getTickerObservableBatch(
    coins.map((base) => ({ market: 'quilmo.v2', base, quote: 'USDT' })),
  ).pipe(
    scan<Ticker[], Record<string, Ticker>>(
      (known, tickers) => ({
        ...known,
        ...Object.fromEntries(tickers.map((ticker) => [`${ticker.base}/${ticker.quote}`, ticker])),
      }),
      {},
    ),
    auditTime(500),
  );
