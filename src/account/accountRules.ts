/** The kinds of account that the account screens offer, and their phone prefixes. */
export const AccountCode = {
  EMAIL: 'email',
  PHONE_NUMBER: 'phone_number',
  CODE_86: '+86',
  CODE_886: '+886',
} as const;

/**
 * What the user enters as their account. When empty, the text decides: an "@" marks an e-mail
 * address, anything else is a phone number.
 */
export type AccountKind = typeof AccountCode.EMAIL | typeof AccountCode.PHONE_NUMBER | '';

export const isPhoneNumber = (text: string) => /^\+\d{3,}$/.test(text);

/** Whether the text contains an e-mail address. Other words may surround the address. */
export const isEmail = (text: string) => /[\w!#$%&'*+/=?^`{|}~-]@\w(?:[\w-]*\w)?\.\w/.test(text);

/** Also checks existing passwords, so a stricter rule would lock out their owners. */
export const isPassword = (text: string) => /^.{8,16}$/.test(text);

export const isVerifyCode = (text: string) => /^\d{6}$/.test(text);

/** Whether a valid account is an e-mail address, not a phone number. */
export const isMailAccount = (account: string) => account.indexOf('@') > 0;
