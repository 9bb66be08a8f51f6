/** Balances and positions of the user's keys, and the client of the wallet service. */

export { VerifyCodeAction, VerifyCodeType, WhiteListStatus } from './accountEnums';
export { type AccountPush, AccountWebSocket } from './balances/AccountWebSocket';
export {
  type BalanceCurrencyGroup,
  type BalanceCurrencyRow,
  getBalanceCurrencyOb,
} from './balances/BalanceHelper';
export { BalanceProvider } from './balances/BalanceProvider';
export type { BalancePushData } from './balances/balancePushes';
export type { AllBalanceSummary, FlattenTradeBalance } from './balances/balanceViews';
export { apiKey2ExchangeApiKey, isSameKey } from './balances/keys';
export { initLib, type RetrieveApi } from './balances/retrieveApi';
export { BalanceRunningStatus } from './balances/SharedPoll';
export { transformFundBalance, transformTradeBalance } from './balances/transformBalance';
export { PositionProvider } from './positions/PositionProvider';
export { AssetAPILib } from './wallet/AssetAPILib';
export {
  BALANCE_TYPE_V2,
  type BalanceItem,
  type BalanceTotals,
  type DebtRow,
  type FullBalanceV2,
} from './wallet/BalanceItem';
export { FutureTransferDirection, type FutureTransferRequest } from './wallet/futureTransfer';
