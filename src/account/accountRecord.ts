import { LocalStorage } from '../device/LocalStorage';
import { LocalStorageKey } from '../device/storageKeys';
import { isMailKind } from './accountInput';
import { AccountCode, type AccountKind } from './accountRules';

/** Saves the account that the user has entered. No screen does this yet, and none reads it. */
export function recordAccount(kind: AccountKind, text: string): void {
  LocalStorage.setObject(LocalStorageKey.KEY_APP_ACCOUNT_RECORD, {
    type: isMailKind(kind, text) ? AccountCode.EMAIL : AccountCode.PHONE_NUMBER,
    code: text.trim(),
  });
}

export function deleteRecordAccount(): void {
  LocalStorage.removeItem(LocalStorageKey.KEY_APP_ACCOUNT_RECORD);
}
