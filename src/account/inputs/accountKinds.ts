import { useStr } from '@kestrelvane/ui_base';
import { useMemo } from 'react';
import { Constants } from '../../device/Constants';
import { AccountCode, type AccountKind } from '../accountRules';
import type { ChoiceItem } from './SheetSelectView';

/** With which screen an account is typed. */
export const SignType = { signIn: 'signIn', signUp: 'signUp' } as const;
export type SignType = (typeof SignType)[keyof typeof SignType];

export type AccountTypeItem = ChoiceItem<Exclude<AccountKind, ''>>;

type Kind = AccountTypeItem['id'];

/** What most people of the country have. */
export const usualAccountKind = (): Kind =>
  Constants.isChineseMcc ? AccountCode.PHONE_NUMBER : AccountCode.EMAIL;

/** With which kinds of account one can sign in, the usual one of the country first. */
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

/** The dialling prefix where the phone is; empty where there is none to offer. */
export const useCountryCode = (accountType: string): PhonePrefix | '' =>
  accountType === AccountCode.EMAIL ? '' : (prefixOfCountry.get(Constants.mcc) ?? '');
