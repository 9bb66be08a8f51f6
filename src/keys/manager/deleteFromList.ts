import { ProgressHUD, toast } from '@kestrelvane/quilmo_trade_ui';
import i18n from '../../messages/I18nWrapper';
import type { KeyInfo } from '../../store/keyInfoSlice';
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
  ProgressHUD.show();
  try {
    showToast((await deleteKey(keyInfo, userId)) ? 'delete_success' : 'delete_failed');
  } catch {
    showToast('delete_failed');
  } finally {
    ProgressHUD.dismiss();
  }
}
