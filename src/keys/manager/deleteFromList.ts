import { toast, toastAnswerLost, withProgress } from '@kestrelvane/quilmo_trade_ui';
import { firstValueFrom, from } from 'rxjs';
import i18n from '../../messages/I18nWrapper';
import type { KeyInfo } from '../../store/AppStoreState';
import {
  askToDeleteKey,
  deleteKey,
  deletionTexts,
  hideOperatorAccount,
  isOperatorKey,
} from '../deleteKey';

/**
 * Deletes a key from the operator's vault and from the user's list after a confirmation, and shows
 * the result in a toast.
 */
export async function deleteFromList(keyInfo: KeyInfo, userId: string): Promise<void> {
  if (isOperatorKey(keyInfo)) {
    await hideOperatorAccount(userId);
    return toast(i18n.strings('delete_success'));
  }
  if (!(await askToDeleteKey(keyInfo))) return;
  const result = await firstValueFrom(withProgress(() => from(deleteKey(keyInfo, userId))));
  const message = i18n.strings(deletionTexts[result]);
  if (result === 'unknown') toastAnswerLost(message);
  else toast(message);
}
