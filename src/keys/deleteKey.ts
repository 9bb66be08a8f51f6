import { ask } from '@kestrelvane/quilmo_trade_ui';
import { acquireKeyResolver, ExchangeID, isAnswerLost } from '@kestrelvane/trade_lib';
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
import { keysOutdated } from './keysOutdated';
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

const askWith =
  (messageId: string) =>
  (keyInfo: KeyInfo): Promise<boolean> =>
    firstValueFrom(
      timer(DIALOG_DELAY_MS).pipe(
        switchMap(() =>
          ask(($st) => ({
            content: $st(messageId, { market: toDisplayName(keyInfo) }),
            yes: $st('grid_detail_delete'),
          })),
        ),
      ),
      // The dialog completes without an answer when another dialog replaces it: don't delete the key
      // then.
      { defaultValue: false },
    );

/** Asks for confirmation, since deleting a key stops its bots. */
export const askToDeleteKey = askWith('trade_key_delete_content');

/** Asks the same about a key that the user has just replaced by a new one. */
export const askToDeleteOldKey = askWith('delete_old_key_content');

/** "unknown" if the vault can't be reached after a deletion that it hasn't confirmed. */
type KeyDeletion = 'deleted' | 'failed' | 'unknown';

/** The ids of the messages that tell the user the result. */
export const deletionTexts: Record<KeyDeletion, string> = {
  deleted: 'delete_success',
  failed: 'delete_failed',
  unknown: 'delete_key_answer_lost',
};

/** Deletes a key. If the vault doesn't confirm this, checks whether it still has the key. */
async function removeFromVault(keyId: string): Promise<KeyDeletion> {
  const isConfirmed = await firstValueFrom(
    withTimeout(() => acquireKeyResolver().deleteKeyFromCloud(keyId)),
  ).catch(() => false);
  if (isConfirmed) return 'deleted';
  return firstValueFrom(withTimeout(fetchVaultKeys)).then(
    (remaining) => (remaining.some(({ key_id }) => key_id === keyId) ? 'failed' : 'deleted'),
    (failure) => (isAnswerLost(failure) ? 'unknown' : 'failed'),
  );
}

/** Deletes an API key from the operator's vault and from the user's list. Never rejects. */
export async function deleteKey({ key_id }: KeyInfo, userId: string): Promise<KeyDeletion> {
  const result = await removeFromVault(key_id);
  if (result === 'deleted') await removeStoredKey(userId, key_id).catch(() => {});
  if (result === 'unknown') keysOutdated.next();
  return result;
}
