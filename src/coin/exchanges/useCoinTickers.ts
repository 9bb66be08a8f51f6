import {
  getWebSocketObservable,
  isRecord,
  isRecordWith,
  isText,
  requestWithRetry,
} from '@kestrelvane/trade_lib';
import { useEffect, useMemo, useState } from 'react';
import { map, type Observable, take } from 'rxjs';
import { buildSettings } from '../../device/buildSettings';
import { withTimeout } from '../../keys/withTimeout';
import { usePageActive } from '../../navigation/usePageActive';
import { type Coin, isSameCoin } from '../useCoinCapItem';
import { type CoinTicker, type CoinTickerSort, coinTickerKey } from './CoinTicker';
import { sortCoinTickers } from './sortCoinTickers';

/** Ids of pseudo exchanges that list average prices. */
const AVERAGES = ['yahoo', 'kvavg', 'average'];

const isCoinTicker = isRecordWith<CoinTicker>({ market: isText, base: isText, quote: isText });

/**
 * Reads the markets from a message of the ticker socket. If a market is listed twice, keeps its
 * first position and its last data.
 */
function readMarkets(frame: unknown): CoinTicker[] {
  if (!isRecord(frame) || frame.code !== 0 || !Array.isArray(frame.data)) return [];
  const markets = frame.data
    .filter(isCoinTicker)
    .filter(({ market }) => !AVERAGES.includes(market));
  return [...new Map(markets.map((ticker) => [coinTickerKey(ticker), ticker])).values()];
}

/**
 * Fetches a coin's markets. Takes only the first list, although the socket would keep sending
 * updates.
 */
const fetchTickerList = (base: string, full_name: string | undefined): Observable<CoinTicker[]> =>
  getWebSocketObservable(`${buildSettings.tickerSocket}/ws/ticker/list`, { base, full_name }).pipe(
    take(1),
    map(readMarkets),
  );

/**
 * All markets of a coin, fetched each time the screen becomes visible, so that a user who returns
 * after hours sees no old prices. Undefined until the first response for this coin.
 */
export function useCoinTickers(
  sort: CoinTickerSort,
  base: string,
  fullName?: string,
): CoinTicker[] | undefined {
  const active = usePageActive();
  const [loaded, setLoaded] = useState<Coin & { tickers: CoinTicker[] }>();

  useEffect(() => {
    const coin = { symbol: base, fullName };
    if (!base) {
      setLoaded({ ...coin, tickers: [] });
      return undefined;
    }
    if (!active) return undefined;
    const request = () => withTimeout(() => fetchTickerList(base, fullName));
    const subscription = requestWithRetry(request, { name: 'useCoinTickers' }).subscribe(
      (tickers) => setLoaded({ ...coin, tickers }),
    );
    return () => subscription.unsubscribe();
  }, [active, base, fullName]);

  const tickers =
    loaded && isSameCoin(loaded, { symbol: base, fullName }) ? loaded.tickers : undefined;
  return useMemo(() => tickers && sortCoinTickers(tickers, sort), [tickers, sort]);
}
