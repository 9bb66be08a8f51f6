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
import { usePageActive } from '../../navigation/usePageActive';
import { type Coin, isSameCoin } from '../useCoinCapItem';
import { type CoinTicker, type CoinTickerSort, coinTickerKey } from './CoinTicker';
import { sortCoinTickers } from './sortCoinTickers';

/** Not exchanges, but averages over them. */
const AVERAGES = ['yahoo', 'kvavg', 'average'];

const isCoinTicker = isRecordWith<CoinTicker>({ market: isText, base: isText, quote: isText });

/** A market that is named twice keeps its first place and its last figures. */
function readMarkets(frame: unknown): CoinTicker[] {
  if (!isRecord(frame) || frame.code !== 0 || !Array.isArray(frame.data)) return [];
  const markets = frame.data
    .filter(isCoinTicker)
    .filter(({ market }) => !AVERAGES.includes(market));
  return [...new Map(markets.map((ticker) => [coinTickerKey(ticker), ticker])).values()];
}

/** The service would go on telling: its first frame is all that is wanted. */
const fetchTickerList = (base: string, full_name: string | undefined): Observable<CoinTicker[]> =>
  getWebSocketObservable(`${buildSettings.tickerSocket}/ws/ticker/list`, { base, full_name }).pipe(
    take(1),
    map(readMarkets),
  );

/**
 * Every market of a coin, read each time the screen comes into sight: prices would be hours old to
 * who comes back. Undefined until the service has answered for this coin.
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
    const subscription = requestWithRetry(() => fetchTickerList(base, fullName), {
      name: 'useCoinTickers',
    }).subscribe((tickers) => setLoaded({ ...coin, tickers }));
    return () => subscription.unsubscribe();
  }, [active, base, fullName]);

  const tickers =
    loaded && isSameCoin(loaded, { symbol: base, fullName }) ? loaded.tickers : undefined;
  return useMemo(() => tickers && sortCoinTickers(tickers, sort), [tickers, sort]);
}
