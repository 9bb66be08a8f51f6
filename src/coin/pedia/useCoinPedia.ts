import { isRecord, ObservableUtils } from '@kestrelvane/trade_lib';
import { type Dispatch, type SetStateAction, useEffect, useState } from 'react';
import type { Observable } from 'rxjs';
import { getHostConfig } from '../../device/HostConfigManager';
import { type CoinCapDetail, queryCoinCap } from '../useCoinCapItem';
import type { CoinBasicInfo } from './CoinBasicInfo';

/** State of a request for facts about a coin. */
interface PediaSource<T> {
  isAnswered: boolean;
  /** The service's data; absent after a failure. */
  data?: T;
  isUnknownCoin: boolean;
}

const waiting = { isAnswered: false, isUnknownCoin: false };

const isServerError = (failure: unknown): boolean =>
  isRecord(failure) && String(failure.message).startsWith('ServerError:');

const queryBasicInfo = (symbol: string, full_name?: string) =>
  ObservableUtils.get<CoinBasicInfo>(`${getHostConfig().tickerHost}/get_coin_basic_info`, {
    symbol,
    full_name,
  });

/**
 * Stores each response of a service with facts about a coin. Once the service has answered that it
 * doesn't know the coin, only a response with data resets `isUnknownCoin`.
 */
const subscribeToSource = <T>(
  request: Observable<T | null | undefined>,
  setSource: Dispatch<SetStateAction<PediaSource<T>>>,
) =>
  request.subscribe({
    next: (data) =>
      setSource((last) => ({
        isAnswered: true,
        data: data ?? undefined,
        isUnknownCoin: !data && last.isUnknownCoin,
      })),
    error: (failure) =>
      setSource((last) => ({
        isAnswered: true,
        isUnknownCoin: last.isUnknownCoin || isServerError(failure),
      })),
  });

/**
 * Facts about a coin from two services: its description (`info`) and its market data (`cap`). Both
 * are requested when the tab opens, and again when the coin's full name arrives.
 */
export function useCoinPedia(symbol: string, name?: string) {
  const [info, setInfo] = useState<PediaSource<CoinBasicInfo>>(waiting);
  const [cap, setCap] = useState<PediaSource<CoinCapDetail>>(waiting);

  useEffect(() => {
    const subscriptions = [
      subscribeToSource(queryBasicInfo(symbol, name), setInfo),
      subscribeToSource(queryCoinCap(symbol, name), setCap),
    ];
    return () => {
      for (const subscription of subscriptions) subscription.unsubscribe();
    };
  }, [symbol, name]);

  return { info, cap };
}
