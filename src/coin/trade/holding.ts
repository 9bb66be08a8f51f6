import { fractionOf, SafeDecimal, State } from '@kestrelvane/trade_lib';
import type { KeyBalance } from '../../keys/balances/keyBalances';

export interface Holding {
  amount: SafeDecimal;
  /** The value of the holding in US dollars. */
  value: SafeDecimal;
  /** The holding's percentage of all the user's assets. */
  percent: SafeDecimal;
}

/**
 * Adds up the coin's balances on all keys of the exchange. Undefined until the balance of each key
 * has loaded or failed.
 */
export function holdingOf(
  keyBalances: readonly KeyBalance[],
  exchange: string,
  base: string,
): Holding | undefined {
  if (keyBalances.some(({ balance, state }) => !balance && state === State.ING)) return undefined;
  let [amount, value, total] = [new SafeDecimal(0), new SafeDecimal(0), new SafeDecimal(0)];
  for (const { keyInfo, balance, total: totalOfKey } of keyBalances) {
    total = total.add(totalOfKey);
    if (keyInfo.exchange !== exchange) continue;
    for (const row of balance?.trade ?? []) {
      if (row.currency !== base) continue;
      amount = amount.add(row.balance);
      value = value.add(SafeDecimal.mul(row.balance, row.usdPrice));
    }
  }
  const percent = total.greaterThan(0) ? value.mul(100).div(total) : new SafeDecimal(0);
  return { amount, value, percent };
}

interface DailyProfit {
  /** The holding's profit since midnight, in US dollars. */
  profit: SafeDecimal;
  percent: SafeDecimal;
}

/** The holding's profit since midnight; undefined while the price at midnight is unknown. */
export function dailyProfitOf(
  { amount, value }: Holding,
  todayInitPrice: number,
): DailyProfit | undefined {
  if (!todayInitPrice) return undefined;
  const startValue = amount.mul(todayInitPrice);
  const profit = value.sub(startValue);
  const percent = fractionOf(profit, startValue).mul(100);
  return { profit, percent };
}
