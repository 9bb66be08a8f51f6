import { isNumber, isRecord, isRecordWith } from '@kestrelvane/trade_lib';
import { catchError, defer, map, type Observable, of } from 'rxjs';
import { LocalCache } from '../device/LocalCache';
import { LocalStorageKey } from '../device/storageKeys';
import type { HistoryBalancePoint } from './portfolioRecords';

const storageKeyOf = (keyId: string) => `${LocalStorageKey.KEY_HISTORY_BALANCE}_${keyId}`;

const isPoint = isRecordWith<HistoryBalancePoint>({ timestamp: isNumber, balance: isNumber });

/**
 * The balances of today's hours, by key id, while older ones are still being calculated: they tell
 * how the balance has changed today, but would be a wrong start for a curve.
 */
export const hoursOfToday = new Map<string, readonly HistoryBalancePoint[]>();

/** Reads a key's hourly balances; undefined when the device has no valid history. */
export const readHistory = (keyId: string): Observable<HistoryBalancePoint[] | undefined> =>
  defer(() => LocalCache.get(storageKeyOf(keyId))).pipe(
    // A history that can't be read mustn't hide those of the other keys.
    catchError(() => of(undefined)),
    map((stored) =>
      isRecord(stored) && Array.isArray(stored.data) ? stored.data.filter(isPoint) : undefined,
    ),
  );

/**
 * Stores a key's hourly balances. If the device is full, the cache still keeps them until the app
 * closes, because it is expensive to build them again.
 */
export function writeHistory(keyId: string, data: readonly HistoryBalancePoint[]): void {
  LocalCache.set(storageKeyOf(keyId), { data });
  hoursOfToday.delete(keyId);
}
