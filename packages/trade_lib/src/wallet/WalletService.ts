import type { Observable } from 'rxjs';
import type { BalanceItem, FullBalance } from '../balances/FullBalance';
import type { VerifyCodeType } from '../enums/tradeEnums';
import type { SafeDecimal } from '../numbers/SafeDecimal';

export interface WithdrawRequest {
  coin: string;
  address: string;
  tag?: string;
  amount: string;
  sms_code?: string;
  google_code?: string;
  email_code?: string;
  note?: string;
}

export interface DepositWithdrawRecord {
  id: string;
  txId: string;
  currency: string;
  timestamp: number;
  type: 'deposit' | 'withdraw';
  amount: number | string;
  fee?: number | string;
  address: string;
  tag: string;
  /**
   * A `DWRecordStatus`, except in records of `fetchDepositWithdrawHistory`, which have the service's own
   * status.
   */
  status?: string;
  internal?: boolean;
  confirmations?: number | string;
  /** The status of the deposit or withdrawal, as the service sent it. */
  statusInner?: string;
  canCancel?: boolean;
  approvalReason?: string;
}

export interface AmountLimits {
  max?: number | string;
  daily?: number | string;
  min?: number | string;
}

export interface BrokerCoinInfo {
  coinName: string;
  /** The exchange's id for this coin on this chain: a coin has an id for each of its chains. */
  currency: string;
  /** The name of the chain, if the coin exists on several. */
  extra?: string;
  fee: number | string;
  limits?: {
    deposit?: AmountLimits;
    withdraw?: AmountLimits;
    precision?: { deposit: number; withdraw: number };
    kycWithdraw?: AmountLimits;
  };
  protocol?: string;
  withdrawPrecision?: number;
  supportDeposit: boolean;
  supportWithdraw: boolean;
  noReserve: boolean;
  maintain: boolean;
  tradeConfirmation?: number;
}

export interface CoinAddress {
  address: string;
  currency: string;
  tag: string;
}

export interface MoveRecord {
  id: string;
  tag: string;
  subAccountId: string;
  timestamp: number;
  direction: string;
  currency: string;
  amount: SafeDecimal;
}

/** The wallet requests that every trade API offers. */
export interface WalletOperations {
  requestCoinAddress(code: string): Observable<CoinAddress>;
  fetchDepositWithdrawHistory(
    coin: string,
    type: string,
    startTime: number,
  ): Observable<DepositWithdrawRecord[]>;
  fetchDepositWithdrawHistoryV2(
    code: string,
    transactionType: string,
    since: number,
  ): Observable<DepositWithdrawRecord[]>;
  withdraw(request: WithdrawRequest): Observable<true>;
  withdrawV2(request: WithdrawRequest): Observable<true>;
  cancelWithdraw(id: string): Observable<unknown>;
  requestAllBrokerCoins(): Observable<BrokerCoinInfo[]>;
  requestAllBrokerCoinsV2(): Observable<BrokerCoinInfo[]>;
  fetchVerifyCode(type: VerifyCodeType): Observable<true>;
  requestMoveRecords(coin: string): Observable<MoveRecord[]>;
}

/** The wallet of one key of the operator's own exchange. */
export interface WalletService extends WalletOperations {
  fetchMergeBalance(): Observable<BalanceItem[]>;
  fetchFullBalance(balanceType?: string): Observable<FullBalance>;
}
