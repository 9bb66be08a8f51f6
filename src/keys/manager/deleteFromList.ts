import { ProgressHUD, toast } from '@kestrelvane/quilmo_trade_ui';
import i18n from '../../messages/I18nWrapper';
import type { KeyInfo } from '../../store/keyInfoSlice';
import { askToDeleteKey, deleteKey, hideOperatorAccount, isOperatorKey } from '../deleteKey';

/** Takes a key out of the list and out of the vault, and tells how it went. */
export async function deleteFromList(keyInfo: KeyInfo, userId: string): Promise<void> {
  const tell = (id: string) => toast(i18n.strings(id));
  if (isOperatorKey(keyInfo)) {
    await hideOperatorAccount(userId);
    return tell('delete_success');
  }
  if (!(await askToDeleteKey(keyInfo))) return;
  ProgressHUD.show();
  try {
    tell((await deleteKey(keyInfo, userId)) ? 'delete_success' : 'delete_failed');
  } catch {
    tell('delete_failed');
  } finally {
    ProgressHUD.dismiss();
  }
}
