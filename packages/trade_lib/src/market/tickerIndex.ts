import { catchError, map, type Observable, of } from 'rxjs';
import { fetchByPost, hosts } from '../http/serviceCalls';
import type { KeyHolder } from '../keys/ApiKeyInfo';
import type { Pair } from '../pairs/exchangeSymbols';
import type { Ticker } from '../pairs/Ticker';
import type { RawTicker } from './marketRecords';

/** A pair on an exchange, in the form that the ticker services expect. */
export interface PairOfMarket extends Pair {
  market: string;
}

interface IndexRow extends RawTicker {
  BTCValue: number;
  ETHValue: number;
}

/**
 * The price of a pair in the ticker index, the service that knows the latest prices of all
 * exchanges.
 */
export interface TickerRow {
  base: string;
  quote: string;
  latest: number;
  fiat: number;
  /** The price change over 24 hours, as a fraction. */
  priceChange: number;
  fullName: string;
}

export interface MarketTickerRow extends TickerRow {
  market: string;
  exchange: string;
  BTCValue: number;
  ETHValue: number;
  volume: number;
  volume_to: number;
  high: number;
  low: number;
}

/**
 * Requests rows of the ticker index. Gives an empty list if the address of the index isn't
 * configured.
 */
function requestIndex(mbq: readonly PairOfMarket[]): Observable<IndexRow[]> {
  const { tickerHost } = hosts();
  if (!tickerHost) return of([]);
  return fetchByPost<IndexRow[]>(`${tickerHost}/get_tickers_index`, { mbq }).pipe(
    map(({ data }) => data ?? []),
  );
}

const readRow = (row: IndexRow): TickerRow => ({
  base: row.base,
  quote: row.quote,
  latest: row.price,
  fiat: row.fiat,
  priceChange: row.change_percent,
  fullName: row.full_name,
});

const readMarketRow = (row: IndexRow): MarketTickerRow => ({
  ...readRow(row),
  market: row.market,
  exchange: row.market,
  BTCValue: row.BTCValue,
  ETHValue: row.ETHValue,
  volume: row.volume,
  volume_to: row.volume_to,
  high: row.high,
  low: row.low,
});

/** The price of a pair on the key's exchange; null when the index doesn't have the pair. */
export function querySymbolTickerPrice(
  { apiKey }: KeyHolder,
  base: string,
  quote: string,
): Observable<Ticker | null> {
  const pair = { base: base.toUpperCase(), quote: quote.toUpperCase(), market: apiKey.market };
  return requestIndex([pair]).pipe(
    map(([row]) =>
      row
        ? {
            latest: row.price,
            fiat: row.fiat,
            symbol: `${base}/${quote}`,
            base,
            quote,
            latestAmount: 0,
            prev24HPrice: 0,
            high: row.high,
            low: row.low,
            baseVol: row.volume,
            quoteVol: row.volume_to,
            changePercent: row.change_percent,
            fullName: row.full_name,
          }
        : null,
    ),
  );
}

/** Prices of pairs on any exchange. Gives an empty list when the request fails. */
export const queryTickersOfMarkets = (
  pairs: readonly PairOfMarket[],
): Observable<MarketTickerRow[]> =>
  requestIndex(pairs).pipe(
    map((rows) => rows.map(readMarketRow)),
    catchError(() => of([])),
  );

/** Prices for callers without a key. Gives an empty list when the request fails. */
export const queryTickerWithSymbolList = (
  pairs: readonly PairOfMarket[],
): Observable<TickerRow[]> =>
  requestIndex(pairs).pipe(
    map((rows) => rows.map(readRow)),
    catchError(() => of([])),
  );

/** The latest price on the key's exchange; 0 if the price isn't known. */
export function querySymbolTicker(
  { apiKey }: KeyHolder,
  base: string,
  quote: string,
): Observable<number> {
  const pair = {
    market: apiKey.market,
    base: base.toUpperCase(),
    quote: quote.toUpperCase(),
  };
  return queryTickersOfMarkets([pair]).pipe(map(([ticker]) => ticker?.latest ?? 0));
}
