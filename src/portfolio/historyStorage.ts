import { map, type Observable } from 'rxjs';
import { LocalStorage } from '../device/LocalStorage';
import { LocalStorageKey } from '../device/storageKeys';
import { isRecord, parseJson } from '../device/storedValue';
import type { HistoryBalancePoint } from './portfolioRecords';

const storageKeyOf = (keyId: string) => `${LocalStorageKey.KEY_HISTORY_BALANCE}_${keyId}`;

const isPoint = (value: unknown): value is HistoryBalancePoint =>
  isRecord(value) && typeof value.timestamp === 'number' && typeof value.balance === 'number';

/** A key's stored value, hour by hour; absent when nothing readable is stored. */
export const readHistory = (keyId: string): Observable<HistoryBalancePoint[] | undefined> =>
  LocalStorage.getItem(storageKeyOf(keyId)).pipe(
    map((text) => {
      const stored = text === null ? undefined : parseJson(text);
      return isRecord(stored) && Array.isArray(stored.data)
        ? stored.data.filter(isPoint)
        : undefined;
    }),
  );

export const writeHistory = (keyId: string, data: readonly HistoryBalancePoint[]): void =>
  LocalStorage.setObject(storageKeyOf(keyId), { data });
