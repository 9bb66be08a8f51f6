import {
  type CloudApiKeyInfo,
  ExchangeID,
  getAsUser,
  getTradeDependencyInstance,
  isBotTradeSupported,
  isRecordWith,
  isText,
  listOf,
  postAsUser,
} from '@kestrelvane/trade_lib';
import { loadWithRetry } from '@kestrelvane/ui_base';
import { concatMap, defer, forkJoin, map, type Observable, of } from 'rxjs';
import { Config } from '../device/Config';
import { LocalCache } from '../device/LocalCache';
import { LocalStorage } from '../device/LocalStorage';
import { ConfigKey } from '../device/storageKeys';
import { ExchangeDisplay } from '../markets/ExchangeDisplay';
import type { KeyInfo } from '../store/AppStoreState';
import { acceptOnlyNewer } from '../store/acceptOnlyNewer';
import { TYPE_KEY_INFO_LIST_UPDATE } from '../store/actionTypes';
import { dispatch, getStore } from '../store/dispatch';
import { signedInUserId } from '../store/signedInUserId';
import { isBalanceRefused, storeBalanceRefused } from './refusedBalance';

const cacheKeyOf = (userId: string) => `key_list_${userId}`;

const isKeyInfo = isRecordWith<KeyInfo>({ exchange: isText, key_id: isText });

async function readStoredList(userId: string): Promise<KeyInfo[]> {
  return listOf(await LocalCache.get(cacheKeyOf(userId)), 'data', isKeyInfo);
}

/** Whether this device has ever received the user's list of keys, even an empty one. */
export const isKeyListStored = async (userId: string): Promise<boolean> =>
  (await LocalCache.get(cacheKeyOf(userId))) !== null;

/**
 * The name of the setting that says whether the user has added their account on the operator's own
 * exchange. Until then, its key is hidden.
 */
export const operatorAccountFlag = (userId: string) =>
  `${ConfigKey.QUILMO_API_KEY_IMPORTED}_${userId}`;

async function readIsQuilmoImported(userId: string): Promise<boolean> {
  const name = operatorAccountFlag(userId);
  const isImported = await Config.getBoolean(name);
  // Copies the setting like `Config` does.
  LocalStorage.set(name, String(isImported));
  return isImported;
}

/** Removes the former user's keys, and with them the selected key, right after a change of user. */
function clearKeysOfFormerUser(): void {
  const { accountInfo, keyInfoList } = getStore().getState();
  const { userId } = keyInfoList;
  if (userId && userId !== accountInfo.userId) {
    dispatch(TYPE_KEY_INFO_LIST_UPDATE, { userId, keyInfos: [] });
  }
}

/** The stored keys that the user sees. */
async function readVisibleKeys(userId: string): Promise<KeyInfo[]> {
  const isQuilmoImported = await readIsQuilmoImported(userId);
  const stored = await readStoredList(userId);
  return stored.filter(({ exchange }) => isQuilmoImported || exchange !== ExchangeID.QUILMOV2);
}

/** Whether the list on this device says that the user has no keys; false without a list. */
export const isStoredListEmpty = async (userId: string): Promise<boolean> =>
  (await isKeyListStored(userId)) && (await readVisibleKeys(userId)).length === 0;

const addBalanceMark = async (userId: string, key: KeyInfo): Promise<KeyInfo> => ({
  ...key,
  isExpired: key.isExpired || (await isBalanceRefused(userId, key.key_id)),
});

export async function updateKeyInfoListFromLocal(userId = ''): Promise<KeyInfo[]> {
  if (!userId) {
    dispatch(TYPE_KEY_INFO_LIST_UPDATE, { userId, keyInfos: [] });
    return [];
  }
  clearKeysOfFormerUser();
  const isNewest = acceptOnlyNewer('shown keys');
  const visibleKeys = await readVisibleKeys(userId);
  const keyInfos = await Promise.all(visibleKeys.map((key) => addBalanceMark(userId, key)));
  // Updates the store only if no other user has signed in meanwhile.
  if (signedInUserId() === userId && isNewest()) {
    dispatch(TYPE_KEY_INFO_LIST_UPDATE, { userId, keyInfos });
  }
  return keyInfos;
}

/**
 * Marks a key as expired while its exchange refuses the key's balance. The list of keys changes
 * only with the mark, because screens fetch all balances again for each new list.
 */
export async function markBalanceRefused(
  userId: string,
  keyId: string,
  isRefused: boolean,
): Promise<void> {
  const hasChanged = await storeBalanceRefused(userId, keyId, isRefused);
  if (hasChanged) await updateKeyInfoListFromLocal(userId);
}

/**
 * Whether the app can trade with the key. The operator's former exchange still counts as one that
 * supports bots, but can't be traded on.
 */
const isUsable = ({ exchange }: CloudApiKeyInfo) =>
  isBotTradeSupported(exchange) && exchange !== ExchangeID.QUILMO;

/** Numbers the keys of each exchange from 1, in the order of the list. */
function numberKeys(keys: readonly Omit<KeyInfo, 'exchangeIndex'>[]): KeyInfo[] {
  const counts = new Map<string, number>();
  return keys.map((key) => {
    const exchangeIndex = (counts.get(key.exchange) ?? 0) + 1;
    counts.set(key.exchange, exchangeIndex);
    return { ...key, exchangeIndex };
  });
}

/** Leaves out keys that the app can't trade with, and sorts the others by exchange and id. */
const toKeyInfos = (records: readonly CloudApiKeyInfo[]): KeyInfo[] =>
  numberKeys(
    records
      .filter(isUsable)
      .sort((a, b) => a.exchange.localeCompare(b.exchange) || a.key_id.localeCompare(b.key_id))
      .map(({ exchange, key_id, alias }) => ({ exchange, key_id, alias, isExpired: false })),
  );

/**
 * Loads the module that checks keys only when needed: users without a key don't need the code of
 * the exchanges.
 */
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
 * All keys of the user in the operator's vault, including those of exchanges without bots. The
 * vault may answer without a list when the user has no keys.
 */
export function fetchVaultKeys(): Observable<CloudApiKeyInfo[]> {
  const { TRADE_HOST } = getTradeDependencyInstance().getRunTimeHost();
  return getAsUser<CloudApiKeyInfo[] | null | undefined>(`${TRADE_HOST}/key/get_all`).pipe(
    map((records) => records ?? []),
  );
}

/**
 * Fetches the user's keys from the operator's vault, and asks each exchange whether it still
 * accepts them.
 */
export function syncKeyInfoListFromServer(userId: string): Observable<KeyInfo[]> {
  return defer(() => {
    const cacheKey = cacheKeyOf(userId);
    const isNewest = acceptOnlyNewer(cacheKey);
    return fetchVaultKeys().pipe(
      concatMap((records) => markExpired(toKeyInfos(records))),
      concatMap(async (data) => {
        // On a full device the write fails, but the cache still holds the list in memory.
        if (isNewest()) await LocalCache.setWithResult(cacheKey, { data }).catch(() => {});
        return updateKeyInfoListFromLocal(userId);
      }),
    );
  });
}

/**
 * Applies a change that the vault has accepted to the list on this device. The user sees it at once:
 * fetching the vault's list takes longer, because it also checks every key.
 */
async function changeStoredList(
  userId: string,
  change: (keys: readonly KeyInfo[]) => KeyInfo[],
): Promise<void> {
  const cacheKey = cacheKeyOf(userId);
  // Makes the app ignore lists that were requested before the change. A new one replaces them, since
  // they may contain keys from other devices.
  acceptOnlyNewer(cacheKey)();
  const data = numberKeys(change(await readStoredList(userId)));
  await LocalCache.setWithResult(cacheKey, { data }).catch(() => {});
  await updateKeyInfoListFromLocal(userId);
  syncKeyInfoListFromServer(userId).subscribe({ error: () => {} });
}

export const removeStoredKey = (userId: string, keyId: string): Promise<void> =>
  changeStoredList(userId, (keys) => keys.filter(({ key_id }) => key_id !== keyId));

export function renameKey(userId: string, key_id: string, alias: string): Observable<unknown> {
  const { TRADE_HOST } = getTradeDependencyInstance().getRunTimeHost();
  const rename = (key: KeyInfo) => (key.key_id === key_id ? { ...key, alias } : key);
  return postAsUser(
    `${TRADE_HOST}/key/set_alias`,
    { key_id, alias },
    { mayBeSentTwice: true },
  ).pipe(concatMap(() => changeStoredList(userId, (keys) => keys.map(rename)).catch(() => {})));
}

/** The name that the user gave the key, or else its exchange: "Kucoin", "Kucoin2", "Kucoin3" … */
export function toDisplayName({ alias, exchange, exchangeIndex }: KeyInfo): string {
  if (alias) return alias;
  return ExchangeDisplay.display(exchange) + (exchangeIndex > 1 ? exchangeIndex : '');
}
