/** The account client: sign-in, sign-up, two-factor codes and the tokens of the signed-in user. */

export type {
  AccountError,
  AccountStep,
  SessionHandler,
  StepAnswer,
  StepData,
} from './AccountStep';
export { AccountInfoTag, AccountStatus, AccountType } from './accountEnums';
export { isSignInExpired } from './failures';
export {
  type AccountFields,
  KVAccount,
  KVAccount as default,
  type RegisterFields,
  type ResetOtpFields,
} from './KVAccount';
export { KVAccountConfig } from './KVAccountConfig';
export type { OtpBinding, OtpSecret, TokenResult, UserInfo } from './serviceRecords';
export {
  type AccountToken,
  type KVAccountTokenStorage,
  KVAccountTokenUsage,
  type TokenPair,
} from './tokens/AccountToken';
export { NOT_LOGGED_IN } from './tokens/KVAccountTokenManager';
