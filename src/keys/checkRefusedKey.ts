import { tell } from '@kestrelvane/quilmo_trade_ui';
import { isRefusal } from '@kestrelvane/trade_lib';
import { getStore } from '../store/dispatch';
import { syncKeyInfoListFromServer, toDisplayName } from './keyInfoList';

/** A key whose balance is refused for another reason stays on the list, and is asked for often. */
const PAUSE_MS = 600_000;

const checkedAt = new Map<string, number>();

/**
 * A key that is refused may have been deleted on another device, or ended at its exchange. Only the
 * list of keys tells, and screens would wait for such a key for ever.
 */
export function checkRefusedKey(keyId: string, failure: unknown): void {
  const { userId, keyInfos } = getStore().getState().keyInfoList;
  const key = keyInfos.find(({ key_id }) => key_id === keyId);
  // Of an expired key the list has told already.
  if (!isRefusal(failure) || !userId || !key || key.isExpired) return;
  if (Date.now() - (checkedAt.get(keyId) ?? 0) < PAUSE_MS) return;
  checkedAt.set(keyId, Date.now());
  syncKeyInfoListFromServer(userId).subscribe({
    next: (keys) => {
      if (keys.some(({ key_id }) => key_id === keyId)) return;
      tell(($st) => ({ title: toDisplayName(key), content: $st('invalid_api_key') })).subscribe();
    },
    error: () => {},
  });
}
