import { signedInUserId } from '../store/signedInUserId';
import { syncKeyInfoListFromServer } from './keyInfoList';

/** Minimum time between two refreshes, because each one tests every key with an order. */
const PAUSE_MS = 60_000;

let refreshedAt = 0;

/**
 * Fetches the list of keys after the user has pulled down a page that shows them: another device
 * may have added or renamed one.
 */
export function refreshKeys(): void {
  const userId = signedInUserId();
  // Compares the absolute difference: a clock that is set back must not make the pause longer.
  if (!userId || Math.abs(Date.now() - refreshedAt) < PAUSE_MS) return;
  refreshedAt = Date.now();
  syncKeyInfoListFromServer(userId).subscribe({
    error: () => {
      refreshedAt = 0;
    },
  });
}
