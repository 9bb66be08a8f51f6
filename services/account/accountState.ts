import type { CodeGrant, SentCode } from './codes';
import type { OpenOperation } from './operations';
import type { Credentials } from './passwordProof';
import type { AccountToken } from './tokens';

/** An e-mail address, or a phone number with "+" and country code, by which a user signs in. */
export interface BoundAccount {
  readonly account: string;
  readonly type: 'email' | 'phone_number';
}

export interface User {
  readonly id: string;
  account: string;
  /**
   * The user's other account, if one is bound: a phone number beside an e-mail address, or the
   * reverse.
   */
  secondAccount: string | undefined;
  credentials: Credentials;
  nickname: string;
  /** File name of the profile picture; empty until the user has chosen one. */
  headPath: string;
  authenticator: { readonly key: string; confirmed: boolean } | undefined;
  /**
   * The user's last request to remove a lost authenticator. `requestedAt` is in milliseconds since
   * 1970.
   */
  reset: { readonly requestedAt: number; reviewed: boolean } | undefined;
  notificationSettings: { bot_report: boolean; price_change: boolean };
  rewardTokens: number;
}

export interface Picture {
  readonly userId: string;
  /** Form fields that the client must send with the picture. */
  readonly fields: Readonly<Record<string, string>>;
  /** The content of the picture; missing until the client has uploaded it. */
  bytes: Buffer | undefined;
}

export interface AccountState {
  users: User[];
  accountTokens: Map<string, AccountToken>;
  /** Operations that wait for the client's next step, by session id. */
  operations: Map<string, OpenOperation>;
  /**
   * Permissions to have the codes of a step sent again, by their token. Clients that aren't signed
   * in need one.
   */
  codeGrants: Map<string, CodeGrant>;
  /** All codes that a real service would have sent by mail, SMS or phone call. */
  codes: SentCode[];
  profilePictures: Map<string, Picture>;
  /** The country from which all requests seem to come. Tests can change it. */
  callerCountry: string;
}

export const toBoundAccount = (account: string): BoundAccount => ({
  account,
  type: account.startsWith('+') ? 'phone_number' : 'email',
});

export const accountsOf = ({ account, secondAccount }: User): readonly BoundAccount[] =>
  (secondAccount === undefined ? [account] : [account, secondAccount]).map(toBoundAccount);

export const newUser = (
  id: string,
  account: string,
  credentials: Credentials,
  nickname = '',
): User => ({
  id,
  account,
  secondAccount: undefined,
  credentials,
  nickname,
  headPath: '',
  authenticator: undefined,
  reset: undefined,
  notificationSettings: { bot_report: true, price_change: true },
  rewardTokens: 0,
});
