import { isNumber, isRecord, isRecordWith } from '@kestrelvane/trade_lib';
import { defer, map, type Observable } from 'rxjs';
import { LocalCache } from '../device/LocalCache';
import { LocalStorageKey } from '../device/storageKeys';
import type { HistoryBalancePoint } from './portfolioRecords';

const storageKeyOf = (keyId: string) => `${LocalStorageKey.KEY_HISTORY_BALANCE}_${keyId}`;

const isPoint = isRecordWith<HistoryBalancePoint>({ timestamp: isNumber, balance: isNumber });

/** A key's stored value, hour by hour; absent when nothing readable is stored. */
export const readHistory = (keyId: string): Observable<HistoryBalancePoint[] | undefined> =>
  defer(() => LocalCache.get(storageKeyOf(keyId))).pipe(
    map((stored) =>
      isRecord(stored) && Array.isArray(stored.data) ? stored.data.filter(isPoint) : undefined,
    ),
  );

/** On a full device it lasts for this run: building it again takes hundreds of requests. */
export const writeHistory = (keyId: string, data: readonly HistoryBalancePoint[]): void =>
  LocalCache.set(storageKeyOf(keyId), { data });
