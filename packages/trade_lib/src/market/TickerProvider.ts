/*
 * Answers price queries from a cache that the app's ticker stream fills, and asks the index
 * service only while that cache does not exist. The constructor subscribes to the stream, and each
 * emission replaces the cache as a whole. The `WithCache` and list getters decide between cache
 * and request when they are called and deliver one answer, whereas `getTickerObservable` and
 * `getTickerListObservable` follow the stream and never send a request.
 */
import { map, type Observable, of } from 'rxjs';
import { ExchangeID } from '../exchanges/ExchangeID';
import { buildUrlWithCommonParams } from '../http/queryText';
import type { ResponseEnvelope } from '../http/responseEnvelope';
import { createPostRequestObservable } from '../http/transport';
import { type Pair, toSymbol } from '../pairs/exchangeSymbols';
import type { Ticker } from '../pairs/Ticker';
import { getTradeDependencyInstance } from '../registry/DataRetriver';
import type { RawTicker } from './marketRecords';
import type { PairOfMarket } from './tickerIndex';

/**
 * A ticker from the app's stream or from the index service. The latter has its price change in
 * `priceChange`, not in `changePercent`.
 */
interface IndexTicker extends Ticker {
  priceChange?: number;
}

type TickerMap = Readonly<Record<string, IndexTicker>>;

/**
 * The symbol is joined from the names as received, without `toSymbol`. `prev24HPrice` and
 * `latestAmount` are set to a fixed 0, so no price change can be worked out from them.
 */
const readIndexTicker = (raw: RawTicker): IndexTicker => ({
  base: raw.base,
  quote: raw.quote,
  symbol: `${raw.base}/${raw.quote}`,
  latest: raw.price,
  fiat: raw.fiat,
  priceChange: raw.change_percent,
  fullName: raw.full_name,
  exchange: raw.market,
  baseVol: raw.volume,
  quoteVol: raw.volume_to,
  high: raw.high,
  low: raw.low,
  prev24HPrice: 0,
  latestAmount: 0,
});

const tickerOf = (tickers: TickerMap, { base, quote }: Pair): IndexTicker | undefined =>
  tickers[toSymbol(base, quote)];

/**
 * Pairs without a ticker are left out, so the result can be shorter than `pairs` and must not be
 * matched to it by position.
 */
const tickersOf = (tickers: TickerMap, pairs: readonly Pair[]): IndexTicker[] =>
  pairs.flatMap((pair) => tickerOf(tickers, pair) ?? []);

/**
 * Prices on the operator's own exchange: from the app's ticker stream or, until the stream has
 * delivered prices, from the index service. Only other host apps use this class: this app has no such
 * stream.
 */
export class TickerProvider {
  /**
   * Static, so all instances share one cache; it is unset until the stream's first emission.
   */
  static fullTickerCache?: TickerMap;

  constructor() {
    this.tickerStream().subscribe({
      next: (tickers) => {
        TickerProvider.fullTickerCache = tickers;
      },
      // rxjs throws an error that has no handler. With this one, the stream just ends and the last
      // prices stay in use.
      error: () => {},
    });
  }

  getTicker(base: string, quote: string): IndexTicker | undefined {
    return (
      TickerProvider.fullTickerCache && tickerOf(TickerProvider.fullTickerCache, { base, quote })
    );
  }

  /**
   * Once the cache exists, a pair that is missing from it gives `undefined`; the index service is
   * not asked for it.
   */
  getTickerObservableWithCache(base: string, quote: string): Observable<IndexTicker | undefined> {
    return TickerProvider.fullTickerCache
      ? of(this.getTicker(base, quote))
      : this.getPriceWithTickerIndex([{ market: ExchangeID.QUILMOV2, base, quote }]).pipe(
          map(([ticker]) => ticker),
        );
  }

  getTickerObservable(base: string, quote: string): Observable<IndexTicker | undefined> {
    return this.tickerStream().pipe(map((tickers) => tickerOf(tickers, { base, quote })));
  }

  getTickerListObservable(pairs: readonly Pair[]): Observable<IndexTicker[]> {
    return this.tickerStream().pipe(map((tickers) => tickersOf(tickers, pairs)));
  }

  getTickerList(pairs: readonly PairOfMarket[]): Observable<IndexTicker[]> {
    const { fullTickerCache } = TickerProvider;
    return fullTickerCache
      ? of(tickersOf(fullTickerCache, pairs))
      : this.getPriceWithTickerIndex(pairs);
  }

  /**
   * The request only reads prices, so sending it a second time changes nothing.
   */
  getPriceWithTickerIndex(mbq: readonly PairOfMarket[]): Observable<IndexTicker[]> {
    const { tickerHost, commonParam } = getTradeDependencyInstance().getRunTimeHost();
    return createPostRequestObservable(
      buildUrlWithCommonParams(`${tickerHost}/get_tickers_index`, commonParam),
      null,
      { mbq },
      ({ data }: ResponseEnvelope<RawTicker[]>) => data.map(readIndexTicker),
      { mayBeSentTwice: true },
    );
  }

  private tickerStream(): Observable<TickerMap> {
    return getTradeDependencyInstance().getTickerWsStream();
  }
}

let provider: TickerProvider | undefined;

/**
 * Created on first use because the constructor needs the host services, which must be installed by
 * then.
 */
export function getTickerProvider(): TickerProvider {
  provider ??= new TickerProvider();
  return provider;
}
