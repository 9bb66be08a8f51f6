import { isNumber, isRecord, isRecordWith } from '@kestrelvane/trade_lib';
import { catchError, defer, map, type Observable, of } from 'rxjs';
import { LocalCache } from '../device/LocalCache';
import { LocalStorageKey } from '../device/storageKeys';
import type { HistoryBalancePoint } from './portfolioRecords';

const storageKeyOf = (keyId: string) => `${LocalStorageKey.KEY_HISTORY_BALANCE}_${keyId}`;

const isPoint = isRecordWith<HistoryBalancePoint>({ timestamp: isNumber, balance: isNumber });

interface StoredHistory {
  /** The key's hourly balances, the oldest first. */
  data: HistoryBalancePoint[];
  /**
   * False for a history from an earlier version of the app, which counted only the latest orders of
   * each pair: see `rightHours`.
   */
  hasAllOrders: boolean;
}

/** Reads a key's history; undefined when the device has no valid one. */
export const readStoredHistory = (keyId: string): Observable<StoredHistory | undefined> =>
  defer(() => LocalCache.get(storageKeyOf(keyId))).pipe(
    // A history that can't be read mustn't hide those of the other keys.
    catchError(() => of(undefined)),
    map((stored) =>
      isRecord(stored) && Array.isArray(stored.data)
        ? { data: stored.data.filter(isPoint), hasAllOrders: stored.hasAllOrders === true }
        : undefined,
    ),
  );

/** Reads a key's hourly balances; undefined when the device has no valid history. */
export const readHistory = (keyId: string): Observable<HistoryBalancePoint[] | undefined> =>
  readStoredHistory(keyId).pipe(map((history) => history?.data));

/**
 * Stores a key's hourly balances. If the device is full, the cache still keeps them until the app
 * closes, because it is expensive to build them again.
 */
export const writeHistory = (keyId: string, data: readonly HistoryBalancePoint[]): void =>
  LocalCache.set(storageKeyOf(keyId), { data, hasAllOrders: true });
