import { showNotice } from '@kestrelvane/quilmo_trade_ui';
import { type FullBalance, isRefusal, type TradeAPIImpl } from '@kestrelvane/trade_lib';
import { type MonoTypeOperatorFunction, type Observable, tap } from 'rxjs';
import { getStore } from '../../store/dispatch';
import { markBalanceRefused, syncKeyInfoListFromServer, toDisplayName } from '../keyInfoList';
import { isKeyRefusal } from '../refusedBalance';
import { storeBalance } from './storedBalance';

/**
 * Minimum time between two checks of the same key. While an exchange refuses a key, each poll of
 * its balance fails, and must not fetch the list of keys every time.
 */
const PAUSE_MS = 600_000;

const checkedAt = new Map<string, number>();

const ignore = () => {};

function findKey(keyId: string) {
  const { userId, keyInfos } = getStore().getState().keyInfoList;
  return { userId, key: keyInfos.find(({ key_id }) => key_id === keyId) };
}

/**
 * Fetches the list of keys after an exchange has refused a key: the key may have been deleted on
 * another device or at its exchange. Otherwise, screens would wait for the key's balance forever.
 */
function checkRefusedKey(keyId: string, failure: unknown): void {
  const { userId, key } = findKey(keyId);
  // Expired keys need no check, because the list already marks them.
  if (!isRefusal(failure) || !userId || !key || key.isExpired) return;
  if (isKeyRefusal(failure)) markBalanceRefused(userId, keyId, true).catch(ignore);
  if (Date.now() - (checkedAt.get(keyId) ?? 0) < PAUSE_MS) return;
  checkedAt.set(keyId, Date.now());
  syncKeyInfoListFromServer(userId).subscribe({
    next: (keys) => {
      if (keys.some(({ key_id }) => key_id === keyId)) return;
      showNotice(($st) => ({
        title: toDisplayName(key),
        content: $st('invalid_api_key'),
      })).subscribe();
    },
    error: ignore,
  });
}

/** Checks the key after each request for its balance: its exchange may refuse or accept it now. */
export const checkKey = <Balance>(keyId: string): MonoTypeOperatorFunction<Balance> =>
  tap({
    next: () => {
      const { userId, key } = findKey(keyId);
      if (key?.isExpired) markBalanceRefused(userId, keyId, false).catch(ignore);
    },
    error: (failure) => checkRefusedKey(keyId, failure),
  });

/** Fetches and stores the balance of a key, and checks the key. */
export const fetchBalance = (api: TradeAPIImpl, keyId: string): Observable<FullBalance> =>
  api.fetchFullBalanceObservable().pipe(
    tap((balance) => storeBalance(keyId, balance)),
    checkKey(keyId),
  );
