import {
  type CloudApiKeyInfo,
  ExchangeID,
  getAsUser,
  getTradeDependencyInstance,
  isBotTradeSupported,
  isRecord,
  isRecordWith,
  isText,
  postAsUser,
} from '@kestrelvane/trade_lib';
import { loadWithRetry } from '@kestrelvane/ui_base';
import { concatMap, defer, forkJoin, map, type Observable, of } from 'rxjs';
import { Config } from '../device/Config';
import { LocalCache } from '../device/LocalCache';
import { LocalStorage } from '../device/LocalStorage';
import { ConfigKey } from '../device/storageKeys';
import { ExchangeDisplay } from '../markets/ExchangeDisplay';
import { acceptOnlyNewer } from '../store/acceptOnlyNewer';
import { TYPE_KEY_INFO_LIST_UPDATE } from '../store/actionTypes';
import { dispatch, getStore } from '../store/dispatch';
import type { KeyInfo } from '../store/keyInfoSlice';

const cacheKeyOf = (userId: string) => `key_list_${userId}`;

const isKeyInfo = isRecordWith<KeyInfo>({ exchange: isText, key_id: isText });

async function readStoredList(userId: string): Promise<KeyInfo[]> {
  const stored = await LocalCache.get(cacheKeyOf(userId));
  return isRecord(stored) && Array.isArray(stored.data) ? stored.data.filter(isKeyInfo) : [];
}

/** Whether this device has ever been told which keys the user has, even if there are none. */
export const isKeyListStored = async (userId: string): Promise<boolean> =>
  (await LocalCache.get(cacheKeyOf(userId))) !== null;

/** The key of the operator's own exchange shows only once the user has added that exchange. */
async function readIsQuilmoImported(userId: string): Promise<boolean> {
  const name = `${ConfigKey.QUILMO_API_KEY_IMPORTED}_${userId}`;
  const isImported = await Config.getBoolean(name);
  LocalStorage.set(name, String(isImported));
  return isImported;
}

/** The keys of a user who has left go at once, and the selected one with them. */
function clearKeysOfFormerUser(): void {
  const { accountInfo, keyInfoList } = getStore().getState();
  const { userId } = keyInfoList;
  if (userId && userId !== accountInfo.userId) {
    dispatch(TYPE_KEY_INFO_LIST_UPDATE, { userId, keyInfos: [] });
  }
}

/** Puts the user's keys, as the device remembers them, into the store. */
export async function updateKeyInfoListFromLocal(userId = ''): Promise<KeyInfo[]> {
  if (!userId) {
    dispatch(TYPE_KEY_INFO_LIST_UPDATE, { userId, keyInfos: [] });
    return [];
  }
  clearKeysOfFormerUser();
  const isQuilmoImported = await readIsQuilmoImported(userId);
  const stored = await readStoredList(userId);
  const keyInfos = stored.filter(
    ({ exchange }) => isQuilmoImported || exchange !== ExchangeID.QUILMOV2,
  );
  // Another user may have signed in since.
  if (getStore().getState().accountInfo.userId === userId) {
    dispatch(TYPE_KEY_INFO_LIST_UPDATE, { userId, keyInfos });
  }
  return keyInfos;
}

/** The operator's former exchange is listed with those that run bots, but nobody can trade there. */
const isUsable = ({ exchange }: CloudApiKeyInfo) =>
  isBotTradeSupported(exchange) && exchange !== ExchangeID.QUILMO;

/** In a fixed order, and counted for each exchange. */
function toKeyInfos(records: readonly CloudApiKeyInfo[]): KeyInfo[] {
  const counts = new Map<string, number>();
  return records
    .filter(isUsable)
    .sort((a, b) => a.exchange.localeCompare(b.exchange) || a.key_id.localeCompare(b.key_id))
    .map(({ exchange, key_id, alias }) => {
      const exchangeIndex = (counts.get(exchange) ?? 0) + 1;
      counts.set(exchange, exchangeIndex);
      return { exchange, key_id, alias, exchangeIndex, isExpired: false };
    });
}

/** Only users who have keys load what it takes to trade with them. */
const loadProbe = () => loadWithRetry(() => import('./probeKey'));

function markExpired(keys: readonly KeyInfo[]): Observable<KeyInfo[]> {
  if (keys.length === 0) return of([]);
  return defer(loadProbe).pipe(
    concatMap(({ isKeyExpired }) =>
      forkJoin(
        keys.map((key) => isKeyExpired(key).pipe(map((isExpired) => ({ ...key, isExpired })))),
      ),
    ),
  );
}

/**
 * Every key of the user that the vault holds, also for exchanges without bots. For a user without
 * keys the answer may hold no list at all.
 */
export function fetchVaultKeys(): Observable<CloudApiKeyInfo[]> {
  const { TRADE_HOST } = getTradeDependencyInstance().getRunTimeHost();
  return getAsUser<CloudApiKeyInfo[] | null | undefined>(`${TRADE_HOST}/key/get_all`).pipe(
    map((records) => records ?? []),
  );
}

/** Fetches the user's keys from the vault and asks each exchange whether it still accepts them. */
export function syncKeyInfoListFromServer(userId: string): Observable<KeyInfo[]> {
  return defer(() => {
    const cacheKey = cacheKeyOf(userId);
    const isNewest = acceptOnlyNewer(cacheKey);
    return fetchVaultKeys().pipe(
      concatMap((records) => markExpired(toKeyInfos(records))),
      concatMap(async (data) => {
        // A device without room for the list still has it in memory, and its user has keys to see.
        if (isNewest()) await LocalCache.setWithResult(cacheKey, { data }).catch(() => {});
        return updateKeyInfoListFromLocal(userId);
      }),
    );
  });
}

/** Takes a deleted key out of what the device remembers. */
export async function removeStoredKey(userId: string, keyId: string): Promise<void> {
  const data = (await readStoredList(userId)).filter(({ key_id }) => key_id !== keyId);
  await LocalCache.setWithResult(cacheKeyOf(userId), { data }).catch(() => {});
  await updateKeyInfoListFromLocal(userId);
}

export function renameKey(key_id: string, alias: string): Observable<unknown> {
  const { TRADE_HOST } = getTradeDependencyInstance().getRunTimeHost();
  return postAsUser(`${TRADE_HOST}/key/set_alias`, { key_id, alias });
}

/** The user's own name for a key, or its exchange and, from the second on, its number. */
export function toDisplayName({ alias, exchange, exchangeIndex }: KeyInfo): string {
  if (alias) return alias;
  return ExchangeDisplay.display(exchange) + (exchangeIndex > 1 ? exchangeIndex : '');
}
