/** Balances and positions of the user's keys, and the wallet service's words. */

export { VerifyCodeAction, VerifyCodeType, WhiteListStatus } from './accountEnums';
