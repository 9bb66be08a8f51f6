/*
 * Reads the futures account in two forms: a row for each coin, and one set of totals for the whole
 * account. Both go through `numberOrZero`, so the results hold plain numbers. `splitTotal` also
 * serves the spot rows, which keeps available, frozen and balance consistent between the accounts.
 */
import { numberOrZero, type WireNumber } from '../checks/wireValues';
import { BALANCE_TYPE } from '../enums/tradeEnums';
import { SafeDecimal } from '../numbers/SafeDecimal';
import type { TotalFutureInfo } from './FullBalance';
import { type ByCoin, coinRows, type Maybe } from './wirePrices';

/**
 * The balances of the futures account, as the service sends them. All amounts except those in
 * `currencies` are in US dollars.
 */
export interface FutureAccountRecord {
  /**
   * Amounts here are counted in the coin itself. The `free` of the USDT entry is not used.
   */
  currencies?: Maybe<ByCoin<{ free?: WireNumber; total?: WireNumber }>>;
  /**
   * Serves twice: as a total of the account and as the available amount of the USDT row. With 1000
   * USDT in total, 900 free and 700 here, the row shows 700 available and 300 frozen.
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
 * The frozen part is derived, not read: total 5 with 3 available gives frozen 2 and balance 5.
 * Mind the argument order, total first, since both have the same type.
 */
export const splitTotal = (total?: WireNumber, available?: WireNumber) => ({
  available: numberOrZero(available),
  frozen: SafeDecimal.sub(total, available).toNumber(),
  balance: numberOrZero(total),
});

/** Open positions lock USDT as margin, so the available USDT is read from the account's totals. */
export const readFutureCoins = (account: FutureAccountRecord) =>
  coinRows(account.currencies).map(([currency, { free, total }]) => ({
    currency,
    balanceType: BALANCE_TYPE.FUTURE,
    ...splitTotal(total, currency === 'USDT' ? account.available_balance : free),
  }));

/**
 * `total` is a separate argument because it comes from the totals of all accounts, not from the
 * futures record. An empty record is accepted, which lets the caller pass `{}` for a user without
 * a futures account.
 */
export const readTotalFutureInfo = (
  account: Partial<FutureAccountRecord>,
  total?: WireNumber,
): TotalFutureInfo => ({
  totalInitialMargin: numberOrZero(account.total_initial_margin),
  totalMaintMargin: numberOrZero(account.total_maint_margin),
  totalWalletBalance: numberOrZero(account.total_wallet_balance),
  totalUnrealizedProfit: numberOrZero(account.total_unrealized_profit),
  totalMarginBalance: numberOrZero(account.total_margin_balance),
  totalPositionInitialMargin: numberOrZero(account.total_position_initial_margin),
  totalOpenOrderInitialMargin: numberOrZero(account.total_open_order_initial_margin),
  totalCrossWalletBalance: numberOrZero(account.total_cross_wallet_balance),
  totalCrossInPnl: numberOrZero(account.total_cross_un_pnl),
  availableBalance: numberOrZero(account.available_balance),
  maxWithdrawAmount: numberOrZero(account.max_withdraw_amount),
  total: numberOrZero(total),
});
