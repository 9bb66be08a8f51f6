import type { AccountType } from './accountEnums';
import type { ServiceToken } from './tokens/AccountToken';

// Responses of the account service, with its own field names.

/**
 * The result of a sign-in or sign-up, and of resetting the authenticator, which may lack tokens.
 */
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
  key: string;
}

export interface OtpBinding {
  type: 'bound' | 'not_bound' | 'not_confirmed';
}
