import { useStr } from '@kestrelvane/ui_base';
import { useMemo } from 'react';
import { Constants } from '../../device/Constants';
import { AccountCode, type AccountKind } from '../accountRules';
import type { ChoiceItem } from './SheetSelectView';

/** The screen on which the user enters their account. */
export const SignType = { signIn: 'signIn', signUp: 'signUp' } as const;
export type SignType = (typeof SignType)[keyof typeof SignType];

export type AccountTypeItem = ChoiceItem<Exclude<AccountKind, ''>>;

type Kind = AccountTypeItem['id'];

/**
 * The kind of account that most people in the phone's country use: phone numbers in mainland China
 * and Taiwan, otherwise e-mail addresses.
 */
export const usualAccountKind = (): Kind =>
  Constants.isChineseMcc ? AccountCode.PHONE_NUMBER : AccountCode.EMAIL;

/** Kinds of account for signing in, the country's usual one first. */
export function useAccountTypeList(): AccountTypeItem[] {
  const str = useStr();
  return useMemo(() => {
    const items: AccountTypeItem[] = [
      { id: AccountCode.EMAIL, title: str('account_sign_in_with_email') },
      { id: AccountCode.PHONE_NUMBER, title: str('account_sign_in_with_phone_number') },
    ];
    return Constants.isChineseMcc ? items.reverse() : items;
  }, [str]);
}

export const phonePrefixes = [AccountCode.CODE_86, AccountCode.CODE_886] as const;
export type PhonePrefix = (typeof phonePrefixes)[number];

const prefixOfCountry = new Map<string, PhonePrefix>([
  ['460', AccountCode.CODE_86],
  ['461', AccountCode.CODE_86],
  ['466', AccountCode.CODE_886],
]);

/**
 * Dialling prefix of the phone's country; empty for e-mail accounts, and when the app doesn't offer
 * this country's prefix.
 */
export const useCountryCode = (accountType: string): PhonePrefix | '' =>
  accountType === AccountCode.EMAIL ? '' : (prefixOfCountry.get(Constants.mcc) ?? '');
