import { refusalCode, refuse } from '../core/reply';
import { filledText, type Reader } from '../core/shapes';
import { type AccountState, accountsOf, type User } from './accountState';
import { signedInUser } from './tokens';

const UNKNOWN_ACCOUNT = -1203;

/**
 * Reads a mail address or phone number. Lower case, so that "A@b.example" and "a@b.example" are the
 * same account.
 */
export const accountText: Reader<string> = (value, name) => filledText(value, name).toLowerCase();

export const findUser = ({ users }: AccountState, account: string): User | undefined =>
  users.find((user) => user.account === account || user.secondAccount === account);

export const knownUser = (state: AccountState, account: string): User =>
  findUser(state, account) ?? refuse(UNKNOWN_ACCOUNT, 'no such account');

/** Finds the user of an access token that was sent in the body of a request. */
export const userOfToken = (state: AccountState, accessToken: string): User =>
  signedInUser(state, accessToken) ??
  refuse(refusalCode.signInExpired, 'the access token is unknown or has expired');

export function authenticatorState({ authenticator }: User) {
  if (!authenticator) return 'not_bound';
  return authenticator.confirmed ? 'bound' : 'not_confirmed';
}

/** The e-mail address and phone number of a user, with the field names that clients read. */
export const accountList = (user: User) =>
  accountsOf(user).map(({ account, type }) => ({ account, account_type: type }));
