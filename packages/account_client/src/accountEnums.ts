/**
 * Each object lists the strings allowed for one property, and the type of the same name is their
 * union, so a new entry widens both.
 */
export const AccountType = {
  phoneNumber: 'phone_number',
  email: 'email',
} as const;
export type AccountType = (typeof AccountType)[keyof typeof AccountType];

export const AccountStatus = {
  confirmed: 'confirmed',
} as const;
export type AccountStatus = (typeof AccountStatus)[keyof typeof AccountStatus];

export const AccountInfoTag = {
  master: 'master',
  bind: 'bind',
} as const;
export type AccountInfoTag = (typeof AccountInfoTag)[keyof typeof AccountInfoTag];
