import {
  catchError,
  connect,
  debounceTime,
  EMPTY,
  filter,
  map,
  merge,
  Observable,
  of,
  switchMap,
  takeUntil,
  throwError,
} from 'rxjs';
import type { AdapterContext, AdapterState } from '../context/AdapterContext';
import { LogLevel } from '../enums/hostEnums';
import { requestWithRetry } from '../http/requestWithRetry';
import { hosts } from '../http/serviceCalls';
import type { Pair } from '../pairs/exchangeSymbols';
import type { Ticker } from '../pairs/Ticker';
import { getTradeDependencyInstance } from '../registry/DataRetriver';
import { connectWebSocket, LOG_TAG, type OpenSocket } from '../sockets/connectWebSocket';
import { type RawTicker, readTicker } from './marketRecords';
import { pushedRows } from './pushedRows';
import { type PairOfMarket, querySymbolTickerPrice } from './tickerIndex';

type RequestedPair = Pair & { market?: string };

const log = (text: string) => getTradeDependencyInstance().log(LogLevel.LEVEL_INFO, LOG_TAG, text);

const CLOSE_NOTICE = JSON.stringify({ code: 4000, msg: 'websocket disappear' });

function readPushedTicker(row: RawTicker): Ticker {
  const { full_name, ...ticker } = readTicker(row);
  return { ...ticker, fullName: full_name };
}

/**
 * The frames of one connection to the ticker service, which expects a notice before the connection
 * is closed.
 */
const tickerFrames = (mbq: readonly PairOfMarket[]) =>
  new Observable<unknown>((subscriber) => {
    let openSocket: OpenSocket | undefined;
    // Send the notice before the socket is closed: when the subscription ends, functions that were
    // added first run first.
    subscriber.add(() => openSocket?.send(CLOSE_NOTICE));
    connectWebSocket(`${hosts().tickerSocket}/ws/ticker`, {
      onOpen: (socket) => {
        log('open ticker websocket success');
        openSocket = socket;
        socket.send(JSON.stringify({ mbq }));
      },
      onClose: () => {
        log('close ticker websocket success');
        openSocket = undefined;
      },
    }).subscribe(subscriber);
  });

/** Live prices of the pairs. A pair without a market is priced on the key's exchange. */
export function getTickerListByKVServerObservable(
  { apiKey }: AdapterState,
  pairs: readonly RequestedPair[],
): Observable<Ticker[]> {
  const mbq = pairs.map(({ base, quote, market }) => ({
    base: base.toUpperCase(),
    quote: quote.toUpperCase(),
    market: market || apiKey.market,
  }));
  return requestWithRetry(() => tickerFrames(mbq), { name: 'getTickerListByKVServer' }).pipe(
    pushedRows<RawTicker>(),
    map((rows) => rows.map(readPushedTicker)),
  );
}

export const getTickerByKVServerObservable = (
  api: AdapterState,
  base: string,
  quote: string,
): Observable<Ticker> =>
  getTickerListByKVServerObservable(api, [{ base, quote }]).pipe(
    switchMap(([ticker]) => (ticker ? of(ticker) : EMPTY)),
  );

function marketTickers(market: string): Observable<Ticker[]> {
  const openMarket = () =>
    connectWebSocket(`${hosts().tickerSocket}/ws/ticker/market`, {
      onOpen: (socket) => {
        log('ExchangeTicker: open()');
        socket.send(JSON.stringify({ market }));
      },
      onClose: ({ code, reason }) =>
        log(`ExchangeTicker: close() ::: code(${code}), reason(${reason})`),
    });
  return requestWithRetry(openMarket, { name: 'getMarketWSTicker' }).pipe(
    pushedRows<RawTicker>(),
    map((rows) => rows.map((row) => ({ ...readPushedTicker(row), exchange: undefined }))),
  );
}

/**
 * Live prices of a whole exchange or, without `market`, of the pairs. Gives `undefined` without
 * both.
 */
export function getMarketWSTickerObservable(
  api: AdapterState,
  market?: string,
  pairs?: readonly PairOfMarket[],
): Observable<Ticker[]> | undefined {
  if (market) return marketTickers(market);
  return pairs && getTickerListByKVServerObservable(api, pairs);
}

const NO_PRICE = 'not support';

/**
 * Prices from the exchange itself. The price in the user's own currency comes from the ticker
 * index.
 */
const exchangeTicker = (api: AdapterContext, base: string, quote: string): Observable<Ticker> =>
  api.getTickerImpl(base, quote).pipe(
    filter((ticker) => ticker !== undefined),
    switchMap((ticker) =>
      querySymbolTickerPrice(api, base, quote).pipe(
        catchError(() => of(null)),
        map((indexed) => ({ ...ticker, fiat: indexed?.fiat ?? ticker.fiat })),
      ),
    ),
    debounceTime(1000),
  );

/** The price of a pair: first from the ticker index, then live. */
export function getTicker(api: AdapterContext, base: string, quote: string): Observable<Ticker> {
  const firstPrice = querySymbolTickerPrice(api, base, quote).pipe(
    catchError(() => EMPTY),
    filter((ticker) => ticker !== null),
  );
  return getTickerByKVServerObservable(api, base, quote).pipe(
    // Drop a first price that arrives after a live one: it would replace a newer price.
    connect((live) => merge(firstPrice.pipe(takeUntil(live)), live)),
    map((ticker) => {
      if (ticker.latest === 0) throw NO_PRICE;
      return ticker;
    }),
    catchError((failure) =>
      failure === NO_PRICE
        ? exchangeTicker(api, base, quote)
        : throwError(() => 'getTicker went wrong!'),
    ),
  );
}
