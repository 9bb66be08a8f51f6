import { tell } from '@kestrelvane/quilmo_trade_ui';
import { getStore } from '../store/dispatch';
import type { KeyInfo } from '../store/keyInfoSlice';
import { syncKeyInfoListFromServer } from './keyInfoList';

/** A service in trouble refuses every few seconds. */
const PAUSE_MS = 60_000;

let checkedAt = Number.NEGATIVE_INFINITY;

/**
 * A key that is refused may have been deleted on another device, or ended at its exchange. Only the
 * list of keys tells, and screens would wait for such a key for ever.
 */
export function checkRefusedKey(keyId: string): void {
  const find = (keys: readonly KeyInfo[]) => keys.find(({ key_id }) => key_id === keyId);
  const { userId, keyInfos } = getStore().getState().keyInfoList;
  const key = find(keyInfos);
  // Of an expired key the list has told already.
  if (!userId || !key || key.isExpired || Date.now() - checkedAt < PAUSE_MS) return;
  checkedAt = Date.now();
  syncKeyInfoListFromServer(userId).subscribe({
    next: (keys) => {
      if (!find(keys)) tell(($st) => ({ content: $st('invalid_api_key') })).subscribe();
    },
    error: () => {},
  });
}
