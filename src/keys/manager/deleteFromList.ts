import { toast, withProgress } from '@kestrelvane/quilmo_trade_ui';
import { firstValueFrom, from } from 'rxjs';
import i18n from '../../messages/I18nWrapper';
import type { KeyInfo } from '../../store/AppStoreState';
import { askToDeleteKey, deleteKey, hideOperatorAccount, isOperatorKey } from '../deleteKey';

/**
 * Deletes a key from the operator's vault and from the user's list after a confirmation, and shows
 * the result in a toast.
 */
export async function deleteFromList(keyInfo: KeyInfo, userId: string): Promise<void> {
  const showToast = (id: string) => toast(i18n.strings(id));
  if (isOperatorKey(keyInfo)) {
    await hideOperatorAccount(userId);
    return showToast('delete_success');
  }
  if (!(await askToDeleteKey(keyInfo))) return;
  const isDeleted = await firstValueFrom(withProgress(() => from(deleteKey(keyInfo, userId))));
  showToast(isDeleted ? 'delete_success' : 'delete_failed');
}
