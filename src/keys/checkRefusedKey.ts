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
  const isListed = (keys: readonly KeyInfo[]) => keys.some(({ key_id }) => key_id === keyId);
  const { userId, keyInfos } = getStore().getState().keyInfoList;
  if (!userId || !isListed(keyInfos) || Date.now() - checkedAt < PAUSE_MS) return;
  checkedAt = Date.now();
  syncKeyInfoListFromServer(userId).subscribe({
    next: (keys) => {
      if (!isListed(keys)) tell(($st) => ({ content: $st('invalid_api_key') })).subscribe();
    },
    error: () => {},
  });
}
