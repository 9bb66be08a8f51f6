import {
  checkedBy,
  isRecord,
  isRecordWith,
  ObservableUtils,
  requestWithRetry,
} from '@kestrelvane/trade_lib';
import { useEffect, useState } from 'react';
import { type Observable, tap } from 'rxjs';
import { getHostConfig } from '../../device/HostConfigManager';
import { usePageActive } from '../../navigation/usePageActive';
import { queryCoinCap } from '../useCoinCapItem';
import type { CoinBasicInfo } from './CoinBasicInfo';

/** State of a request for facts about a coin. */
interface PediaSource<T> {
  isAnswered: boolean;
  /** The service's last data; absent until the first response with data. */
  data?: T;
  isUnknownCoin: boolean;
}

const isServerError = (failure: unknown): boolean =>
  isRecord(failure) && String(failure.message).startsWith('ServerError:');

const queryBasicInfo = (symbol: string, full_name?: string) =>
  ObservableUtils.get<unknown>(`${getHostConfig().tickerHost}/get_coin_basic_info`, {
    symbol,
    full_name,
  }).pipe(checkedBy(isRecordWith<CoinBasicInfo>({})));

/**
 * Asks one service about a coin while the page is visible, until it returns data or doesn't know
 * the coin. A failure keeps the old data. Once the service has answered that it doesn't know the
 * coin, only a response with data resets `isUnknownCoin`.
 */
function usePediaSource<T>(
  query: (symbol: string, name?: string) => Observable<T>,
  symbol: string,
  name?: string,
): PediaSource<T> {
  const active = usePageActive();
  const [source, setSource] = useState<PediaSource<T>>({ isAnswered: false, isUnknownCoin: false });

  useEffect(() => {
    if (!active) return undefined;
    const request = () =>
      query(symbol, name).pipe(
        tap({
          error: (failure) =>
            setSource((last) => ({
              isAnswered: true,
              data: isServerError(failure) ? undefined : last.data,
              isUnknownCoin: last.isUnknownCoin || isServerError(failure),
            })),
        }),
      );
    const subscription = requestWithRetry(request, {
      name: 'useCoinPedia',
      retryIf: (failure) => !isServerError(failure),
    }).subscribe({
      next: (data) => setSource({ isAnswered: true, data, isUnknownCoin: false }),
      error: () => {},
    });
    return () => subscription.unsubscribe();
  }, [active, query, symbol, name]);

  return source;
}

/**
 * Facts about a coin from two services: its description (`info`) and its market data (`cap`). Both
 * are requested again when the coin's full name arrives.
 */
export const useCoinPedia = (symbol: string, name?: string) => ({
  info: usePediaSource(queryBasicInfo, symbol, name),
  cap: usePediaSource(queryCoinCap, symbol, name),
});
