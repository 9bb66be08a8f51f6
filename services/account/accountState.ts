import type { Reply } from '../core/reply';
import type { ReadBody } from '../core/shapes';
import type { CodeAction, SentCode } from './codes';
import type { Credentials } from './passwordProof';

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

export type TokenUse = 'access' | 'refresh';

/** A token that this service has issued. The other services accept no other access tokens. */
export interface AccountToken {
  readonly userId: string;
  readonly use: TokenUse;
  /** Id of the sign-in. All tokens of one sign-in become invalid together. */
  readonly signIn: string;
  /** The time when the token expires, in seconds since 1970 like `expire_at` in the response. */
  expireAt: number;
  /**
   * The refresh token that this one replaces. It stays valid until the client uses the new one, and
   * so has surely received it.
   */
  readonly replaces?: string;
}

/** What the client has to send before an operation goes on, such as a code. */
export interface Requirement {
  /**
   * The name of the requirement in the response; missing for fields that clients send without being
   * asked.
   */
  readonly kind?: string;
  /** Data that the client needs to meet the requirement, such as a salt. */
  readonly data?: Readonly<Record<string, unknown>>;
  /** Refuses the request when the client has sent a wrong value. */
  check(body: ReadBody): void;
}

/**
 * An account operation as a generator. Each `yield` is a step: it lists all that the client must
 * send before the operation goes on. The returned value is the operation's result.
 */
export type Operation = Generator<readonly Requirement[], object, void>;

export interface OpenOperation {
  readonly path: string;
  readonly steps: Operation;
  /** What the client must send next; `undefined` once the operation has ended. */
  requirements: readonly Requirement[] | undefined;
  wrongAnswers: number;
  /** The time when the operation expires, in milliseconds since 1970. */
  expireAt: number;
  /**
   * The last accepted request with its reply. A client that missed the reply sends the request
   * again, and gets the same reply once.
   */
  accepted: { readonly request: string; readonly reply: Reply } | undefined;
}

/** A permission to have the codes of one step sent again. Clients prove it with its token. */
interface CodeGrant {
  readonly action: CodeAction;
  readonly accounts: readonly BoundAccount[];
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
