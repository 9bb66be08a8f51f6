/** The kinds of account that the account screens offer, and their phone prefixes. */
export const AccountCode = {
  EMAIL: 'email',
  PHONE_NUMBER: 'phone_number',
  CODE_86: '+86',
  CODE_886: '+886',
} as const;

/** Empty when the text itself has to tell what it is. */
export type AccountKind = typeof AccountCode.EMAIL | typeof AccountCode.PHONE_NUMBER | '';

export const isPhoneNumber = (text: string) => /^\+\d{3,}$/.test(text);

/** An address may stand among other words, so what comes before and after it doesn't matter. */
export const isEmail = (text: string) => /[\w!#$%&'*+/=?^`{|}~-]@\w(?:[\w-]*\w)?\.\w/.test(text);

export const isPassword = (text: string) => /^.{8,16}$/.test(text);

export const isVerifyCode = (text: string) => /^\d{6}$/.test(text);

/** Tells the kind of an account that has passed its check. */
export const isMailAccount = (account: string) => account.indexOf('@') > 0;
