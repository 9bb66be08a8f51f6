/*
 * Turns the service's futures account into the app's balances per coin and its account totals.
 * Both readers convert through toNumber, and readFutureCoins adds splitTotal, which derives the
 * frozen part as total minus available. The dollar fields cover the whole account, so they feed
 * readTotalFutureInfo, and one of them also replaces the free amount of USDT.
 */
import type { TotalFutureInfo } from '../api/FullBalance';
import type { ByCoin } from '../api/wirePrices';
import { BALANCE_TYPE } from '../enums/tradeEnums';
import { type DecimalInput, SafeDecimal } from '../numbers/SafeDecimal';
import type { WireNumber } from '../orders/wire/wireValues';

/** The futures account; all but the coins are in US dollars. */
export interface FutureAccountRecord {
  currencies: ByCoin<{ free?: WireNumber; total?: WireNumber }>;
  /**
   * Counts as the available part of USDT in place of the coin's own `free`. With a USDT total of
   * 1000, a `free` of 900 and 400 here, readFutureCoins gives available 400, frozen 600 and
   * balance 1000.
   */
  available_balance?: WireNumber;
  total_initial_margin?: WireNumber;
  total_maint_margin?: WireNumber;
  total_wallet_balance?: WireNumber;
  total_unrealized_profit?: WireNumber;
  total_margin_balance?: WireNumber;
  total_position_initial_margin?: WireNumber;
  total_open_order_initial_margin?: WireNumber;
  total_cross_wallet_balance?: WireNumber;
  total_cross_un_pnl?: WireNumber;
  max_withdraw_amount?: WireNumber;
}

/**
 * Yields a plain number, so digits beyond double precision are lost here. splitTotal subtracts
 * before it converts, which keeps that rounding out of the difference.
 */
const toNumber = (value: DecimalInput) => new SafeDecimal(value).toNumber();

/** What is free and what the rest is. */
export const splitTotal = (total: DecimalInput, available: DecimalInput) => ({
  available: toNumber(available),
  frozen: SafeDecimal.sub(total, available).toNumber(),
  balance: toNumber(total),
});

/** Positions hold back dollars, so only the account as a whole knows what is free of them. */
export const readFutureCoins = (account: FutureAccountRecord) =>
  Object.entries(account.currencies).map(([currency, { free, total }]) => ({
    currency,
    balanceType: BALANCE_TYPE.FUTURE,
    ...splitTotal(total, currency === 'USDT' ? account.available_balance : free),
  }));

/**
 * The record has no field for `total`, so the caller passes it separately.
 */
export const readTotalFutureInfo = (
  account: Partial<FutureAccountRecord>,
  total?: WireNumber,
): TotalFutureInfo => ({
  totalInitialMargin: toNumber(account.total_initial_margin),
  totalMaintMargin: toNumber(account.total_maint_margin),
  totalWalletBalance: toNumber(account.total_wallet_balance),
  totalUnrealizedProfit: toNumber(account.total_unrealized_profit),
  totalMarginBalance: toNumber(account.total_margin_balance),
  totalPositionInitialMargin: toNumber(account.total_position_initial_margin),
  totalOpenOrderInitialMargin: toNumber(account.total_open_order_initial_margin),
  totalCrossWalletBalance: toNumber(account.total_cross_wallet_balance),
  totalCrossInPnl: toNumber(account.total_cross_un_pnl),
  availableBalance: toNumber(account.available_balance),
  maxWithdrawAmount: toNumber(account.max_withdraw_amount),
  total: toNumber(total),
});
