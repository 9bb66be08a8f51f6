import type { Ticker } from '@kestrelvane/trade_lib';
import { auditTime, type Observable, scan } from 'rxjs';
import { ExchangeDataProvider } from '../../src/markets/ExchangeDataProvider';

const coins = ['BTC', 'ETH', 'SOL', 'XRP', 'BNB', 'DOGE', 'ADA', 'LTC', 'LINK', 'AVAX', 'TRX'];

/**
 * Live tickers by pair ("BTC/USDT"). Some forms get them from the app that embeds them: the
 * operator's other apps provide tickers, this app doesn't.
 */
export const allTickers = (): Observable<Record<string, Ticker>> =>
  ExchangeDataProvider.getTickerObservableBatch(
    coins.map((base) => ({ market: 'quilmo.v2', base, quote: 'USDT' })),
  ).pipe(
    scan<Ticker[], Record<string, Ticker>>(
      (last, tickers) => ({
        ...last,
        ...Object.fromEntries(tickers.map((ticker) => [`${ticker.base}/${ticker.quote}`, ticker])),
      }),
      {},
    ),
    auditTime(500),
  );
