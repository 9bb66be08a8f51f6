import { isRecord, ObservableUtils } from '@kestrelvane/trade_lib';
import { type Dispatch, type SetStateAction, useEffect, useState } from 'react';
import type { Observable } from 'rxjs';
import { getHostConfig } from '../../device/HostConfigManager';
import { type CoinCapDetail, queryCoinCap } from '../useCoinCapItem';
import type { CoinBasicInfo } from './CoinBasicInfo';

/** What one service has said so far. */
interface PediaSource<T> {
  isAnswered: boolean;
  /** Absent after a failure. */
  data?: T;
  /** The service knows no such coin. */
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

/** A failure of another kind doesn't make the coin known again; only an answer does. */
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

/** Asks both services each time it is used, and again when the coin's name arrives. */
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
