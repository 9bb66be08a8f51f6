/*
 * Declares the data and the call signatures for investing coins, redeeming them and reading the
 * interest. Every function exported here is the same imported `notWritten`, so this module holds
 * types but no logic of its own.
 */
import type { Observable } from 'rxjs';
import { notWritten } from '../api/notWritten';
import type { BotAdapterContext } from './BotAdapterContext';

export interface FMCoin {
  canInvest: boolean;
  canRedeem: boolean;
  coin: string;
  dailyInterest: number | string;
  /**
   * Spelled with a capital, unlike the fields around it; reading `investQuota` wouldn't compile.
   */
  InvestQuota: number | string;
  leftInvestQuota: number | string;
  leftRedeemQuota: number | string;
  /**
   * Amounts may arrive as text, so convert them before adding: "5" + 1 gives "51".
   */
  minInvest: number | string;
  minRedeem: number | string;
  redeemQuota: number | string;
}

export interface FMTransaction {
  amount: number | string;
  clientDepositId: string;
  coin: string;
  confirmTime: number;
  createTime: number;
  depositType: string;
  status: string;
}

export interface FMPosition {
  coin: string;
  hold: number | string;
  total: number | string;
}

/**
 * Without a `coin`, the query names no coin at all.
 */
export interface FMRecordQuery {
  coin?: string;
}

/**
 * Shared by investing, redeeming and releasing interest. `request` is a plain `object`, so the
 * compiler doesn't check its fields.
 */
type Deposit = (api: BotAdapterContext, request: object) => Observable<string>;
type DepositQuery = (
  api: BotAdapterContext,
  client_deposit_id: string,
) => Observable<FMTransaction>;

export const queryFMCoins: (api: BotAdapterContext, coin?: string) => Observable<FMCoin[]> =
  notWritten;
export const investFMCoin: Deposit = notWritten;
export const queryFMCoinInvest: DepositQuery = notWritten;
export const redeemFMCoin: Deposit = notWritten;
export const queryFMCoinRedeem: DepositQuery = notWritten;
export const queryFMTransactions: (
  api: BotAdapterContext,
  query: FMRecordQuery,
) => Observable<FMTransaction[]> = notWritten;
export const queryFMPositions: (api: BotAdapterContext) => Observable<FMPosition[]> = notWritten;
export const releaseFMInterest: Deposit = notWritten;
export const queryFMInterestRecord: (
  api: BotAdapterContext,
  query: FMRecordQuery,
) => Observable<unknown[]> = notWritten;
export const queryFMInterestAggregate: (api: BotAdapterContext) => Observable<unknown[]> =
  notWritten;
