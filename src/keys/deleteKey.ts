import { ask } from '@kestrelvane/quilmo_trade_ui';
import { acquireKeyResolver, ExchangeID } from '@kestrelvane/trade_lib';
import { firstValueFrom, switchMap, timer } from 'rxjs';
import { Config } from '../device/Config';
import type { KeyInfo } from '../store/AppStoreState';
import {
  fetchVaultKeys,
  operatorAccountFlag,
  removeStoredKey,
  toDisplayName,
  updateKeyInfoListFromLocal,
} from './keyInfoList';
import { withTimeout } from './withTimeout';

/** Time for a sheet or toast to close before the dialog opens that asks for confirmation. */
const DIALOG_DELAY_MS = 500;

/**
 * Whether the key belongs to the operator's own exchange. This exchange manages its keys itself, so
 * the app can only hide them.
 */
export const isOperatorKey = ({ exchange }: KeyInfo): boolean => exchange === ExchangeID.QUILMOV2;

/** Hides the account on the operator's own exchange until the user adds it again. */
export async function hideOperatorAccount(userId: string): Promise<void> {
  await Config.setBoolean(operatorAccountFlag(userId), false);
  await updateKeyInfoListFromLocal(userId);
}

/** Asks for confirmation, since deleting a key stops its bots. */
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
    // The dialog completes without an answer when another dialog replaces it: don't delete the key
    // then.
    { defaultValue: false },
  );

/** Whether the vault has the key no longer, also when its answer to the deletion was lost. */
async function removeFromVault(keyId: string): Promise<boolean> {
  const isConfirmed = await firstValueFrom(
    withTimeout(() => acquireKeyResolver().deleteKeyFromCloud(keyId)),
  ).catch(() => false);
  if (isConfirmed) return true;
  const remaining = await firstValueFrom(withTimeout(fetchVaultKeys));
  return remaining.every(({ key_id }) => key_id !== keyId);
}

/**
 * Deletes an API key from the operator's vault. Returns false when the vault refuses or doesn't
 * answer; never rejects.
 */
export async function deleteKey({ key_id }: KeyInfo, userId: string): Promise<boolean> {
  const isDeleted = await removeFromVault(key_id).catch(() => false);
  if (isDeleted) await removeStoredKey(userId, key_id).catch(() => {});
  return isDeleted;
}
