import { showToast } from '../device/nativeHelpers';
import type { AppMessageId } from '../messages/en';
import { AccountCode, type AccountKind, isEmail, isPassword, isPhoneNumber } from './accountRules';

type Str = (id: AppMessageId) => string;

/** Whether the user enters an e-mail address. If `kind` is empty, an "@" in the text decides. */
export const isMailKind = (kind: AccountKind, text: string): boolean =>
  kind === AccountCode.EMAIL || (!kind && text.includes('@'));

/**
 * Whether the account is a complete phone number. `isPhoneNumber` alone would accept the bare
 * prefix "+886", which is long enough.
 */
const isWholeNumber = (account: string): boolean =>
  isPhoneNumber(account) && account !== AccountCode.CODE_886;

const isAccount = (kind: AccountKind, account: string): boolean =>
  isMailKind(kind, account) ? isEmail(account) : isWholeNumber(account);

/**
 * Removes what is often copied along with an address: blanks, invisible marks and the end of a
 * sentence.
 */
const withoutEdges = (text: string): string => text.replace(/^[\s\p{Cf}]+|[\s\p{Cf}.,;]+$/gu, '');

export const checkAccountIsCanPress = (kind: AccountKind, text: string): boolean =>
  isAccount(kind, withoutEdges(text));

/**
 * The account in the text: an e-mail address or a phone number. Shows a toast and returns undefined
 * when the text is neither.
 */
export function checkAndGetAccount(kind: AccountKind, text: string, str: Str): string | undefined {
  const account = withoutEdges(text);
  if (isAccount(kind, account)) return account;
  showToast(
    str(
      isMailKind(kind, account) ? 'invalid_username_toast_email' : 'invalid_username_toast_phone',
    ),
  );
  return undefined;
}

/** The trimmed password. Shows a toast and returns undefined when the password is invalid. */
export function checkAndGetPassword(text: string, str: Str): string | undefined {
  const password = text.trim();
  if (isPassword(password)) return password;
  showToast(str('invalid_password_toast_1'));
  return undefined;
}
