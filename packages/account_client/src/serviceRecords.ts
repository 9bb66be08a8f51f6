import type { AccountType } from './accountEnums';
import type { ServiceToken } from './tokens/AccountToken';

/** What the account service answers, in its own words. */

/** Of a sign-in or a sign-up; also of a reset authenticator, which may bring no tokens. */
export interface TokenResult {
  access_token?: ServiceToken;
  refresh_token?: ServiceToken;
}

export interface UserInfo {
  user_id: string;
  accounts: { account: string; account_type: AccountType }[];
  nickname?: string;
  /** Path of the picture on the avatar host; empty when the user has set none. */
  head_path?: string;
}

export interface OtpSecret {
  /** For the user's authenticator app. */
  key: string;
}

export interface OtpBinding {
  type: 'bound' | 'not_bound' | 'not_confirmed';
}
