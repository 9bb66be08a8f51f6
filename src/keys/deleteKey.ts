import { ask } from '@kestrelvane/quilmo_trade_ui';
import { acquireKeyResolver, ExchangeID } from '@kestrelvane/trade_lib';
import { firstValueFrom, switchMap, timer } from 'rxjs';
import { Config } from '../device/Config';
import { ConfigKey } from '../device/storageKeys';
import type { KeyInfo } from '../store/keyInfoSlice';
import {
  removeStoredKey,
  syncKeyInfoListFromServer,
  toDisplayName,
  updateKeyInfoListFromLocal,
} from './keyInfoList';
import { withTimeout } from './withTimeout';

/** Lets a sheet or a toast go first. */
const DIALOG_DELAY_MS = 500;

/** The operator's own exchange holds its keys itself. */
export const isOperatorKey = ({ exchange }: KeyInfo): boolean => exchange === ExchangeID.QUILMOV2;

/** Its account only leaves the list, until the user adds it anew. */
export async function hideOperatorAccount(userId: string): Promise<void> {
  await Config.setBoolean(`${ConfigKey.QUILMO_API_KEY_IMPORTED}_${userId}`, false);
  await updateKeyInfoListFromLocal(userId);
}

/** Bots stop with their key, so the user has to agree. */
export const askToDeleteKey = (keyInfo: KeyInfo): Promise<boolean> =>
  firstValueFrom(
    timer(DIALOG_DELAY_MS).pipe(
      switchMap(() =>
        ask(($st) => ({
          content: $st('trade_key_delete_content', { market: toDisplayName(keyInfo) }),
          yes: $st('grid_detail_delete'),
        })),
      ),
    ),
    // Another question has taken its place.
    { defaultValue: false },
  );

/** False when the vault keeps the key, and fails when it doesn't answer. */
export async function deleteKey({ key_id }: KeyInfo, userId: string): Promise<boolean> {
  const isGone = await firstValueFrom(
    withTimeout(() => acquireKeyResolver().deleteKeyFromCloud(key_id)),
  );
  if (isGone) {
    // Gone is gone, also when nobody tells which keys are left.
    await firstValueFrom(withTimeout(() => syncKeyInfoListFromServer(userId))).catch(() =>
      removeStoredKey(userId, key_id),
    );
  }
  return isGone;
}
