import { useStr } from '@kestrelvane/ui_base';
import { useMemo } from 'react';
import { Constants } from '../../device/Constants';
import { AccountCode, type AccountKind } from '../accountRules';
import type { ChoiceItem } from './SheetSelectView';

/** The screen on which an account is entered. */
export const SignType = { signIn: 'signIn', signUp: 'signUp' } as const;
export type SignType = (typeof SignType)[keyof typeof SignType];

export type AccountTypeItem = ChoiceItem<Exclude<AccountKind, ''>>;

type Kind = AccountTypeItem['id'];

/** The kind of account that most people in this country use. */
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

/** Dialling prefix of the phone's country; empty when the app offers none for it. */
export const useCountryCode = (accountType: string): PhonePrefix | '' =>
  accountType === AccountCode.EMAIL ? '' : (prefixOfCountry.get(Constants.mcc) ?? '');
