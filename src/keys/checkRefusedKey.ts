import { showNotice } from '@kestrelvane/quilmo_trade_ui';
import { isRefusal } from '@kestrelvane/trade_lib';
import { getStore } from '../store/dispatch';
import { syncKeyInfoListFromServer, toDisplayName } from './keyInfoList';

/**
 * Minimum time between two checks of the same key. While an exchange refuses a key, each poll of
 * its balance fails, and must not fetch the list of keys every time.
 */
const PAUSE_MS = 600_000;

const checkedAt = new Map<string, number>();

/**
 * Fetches the list of keys after an exchange has refused a key: the key may have been deleted on
 * another device or at its exchange. Otherwise, screens would wait for the key's balance forever.
 */
export function checkRefusedKey(keyId: string, failure: unknown): void {
  const { userId, keyInfos } = getStore().getState().keyInfoList;
  const key = keyInfos.find(({ key_id }) => key_id === keyId);
  // Expired keys need no check, because the list already marks them.
  if (!isRefusal(failure) || !userId || !key || key.isExpired) return;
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
    error: () => {},
  });
}
