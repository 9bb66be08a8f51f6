/*
 * Reduces an exchange's balance rows to the figures that matter for one pair. A request names the
 * key, the pair and the market, and its string key lets callers hold the results of several
 * requests side by side. Callers choose spot or futures rows before they pass them in, because the
 * reading itself ignores `isFuture`.
 */
import type { TradeAvailableBalance } from '@kestrelvane/quilmo_trade_ui';
import type { BalanceItem } from '@kestrelvane/trade_lib';
import type { TradeSelectedInfo } from '../../store/AppStoreState';

export type BalanceRequest = Pick<TradeSelectedInfo, 'isFuture'> & {
  keyInfo: Pick<TradeSelectedInfo['keyInfo'], 'exchange' | 'key_id'>;
  symbol: Pick<TradeSelectedInfo['symbol'], 'symbol' | 'base' | 'quote'>;
};

type BalanceRow = Pick<BalanceItem, 'currency' | 'available' | 'balance'>;

export const balanceKeyOf = ({ keyInfo, symbol, isFuture }: BalanceRequest) =>
  `${keyInfo.key_id}${symbol.base}${symbol.quote}${isFuture}`;

export function readAvailableBalance(
  rows: readonly BalanceRow[],
  { symbol: { base, quote } }: BalanceRequest,
): TradeAvailableBalance {
  // A currency without a row keeps its 0.
  const found = { baseTotalBalance: 0, baseAvailable: 0, quoteAvailable: 0, usdtAvailable: 0 };
  for (const { currency, available, balance } of rows) {
    if (currency === base) {
      found.baseAvailable = available;
      found.baseTotalBalance = balance;
    } else if (currency === quote) {
      found.quoteAvailable = available;
    }
    // Not part of the chain above: for BTC/USDT, the same row must also fill `quoteAvailable`.
    if (currency === 'USDT') found.usdtAvailable = available;
  }
  return found;
}

/**
 * Whether a poll has returned the same balance again, as most polls do: then no render is needed.
 */
export const isSameBalance = (
  a: TradeAvailableBalance | undefined,
  b: TradeAvailableBalance,
): boolean =>
  !!a &&
  a.baseTotalBalance === b.baseTotalBalance &&
  a.baseAvailable === b.baseAvailable &&
  a.quoteAvailable === b.quoteAvailable &&
  a.usdtAvailable === b.usdtAvailable;
