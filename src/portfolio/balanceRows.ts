import { type BalanceItem, SafeDecimal } from '@kestrelvane/trade_lib';
import { hasSeparateFutures, isBalanceOld, type KeyBalance } from '../keys/balances/keyBalances';
import type { KeyInfo } from '../store/AppStoreState';

export interface PortfolioBalanceRow {
  keyInfo: KeyInfo;
  currency: string;
  fullName: string;
  balance: number;
  available: number;
  /** The price of the coin in US dollars; 0 when unknown. */
  price: number;
  isFuture: boolean;
  /** Whether balance and price may be of another day: see `isBalanceOld`. */
  isOld: boolean;
}

/** "Hide small balances" hides coins worth less than this, in US dollars. */
const SMALL_BALANCE_USD = 1;

/** The value of a row in US dollars. */
export const rowValue = ({ balance, price }: PortfolioBalanceRow) =>
  new SafeDecimal(balance).mul(price);

export const balanceRowKey = ({ keyInfo, currency, fullName, isFuture }: PortfolioBalanceRow) =>
  `${keyInfo.key_id}_${currency}_${fullName}_${isFuture}`;

/** Returns the coins of a key, the most valuable first. */
export function balanceRows(
  keyBalance: KeyBalance,
  { hideSmall }: { hideSmall: boolean },
): PortfolioBalanceRow[] {
  const { keyInfo, balance } = keyBalance;
  if (!balance) return [];
  const rowOf = (isFuture: boolean) => (item: BalanceItem) => ({
    keyInfo,
    currency: item.currency,
    fullName: item.fullName || item.currency,
    balance: item.balance,
    available: item.available,
    price: item.usdPrice || 0,
    isFuture,
    isOld: isBalanceOld(keyBalance),
  });
  return [
    ...balance.trade.map(rowOf(false)),
    ...(hasSeparateFutures(keyInfo) ? balance.swap.map(rowOf(true)) : []),
  ]
    .filter(
      (row) =>
        row.balance !== 0 && (!hideSmall || rowValue(row).greaterThanOrEqualTo(SMALL_BALANCE_USD)),
    )
    .sort((one, other) => rowValue(other).cmp(rowValue(one)));
}
