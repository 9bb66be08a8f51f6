import { SafeDecimal, State } from '@kestrelvane/trade_lib';
import type { KeyBalance } from '../../keys/keyBalances';

/** What the user holds of a coin on one exchange, in dollars but for the amount. */
export interface Holding {
  amount: SafeDecimal;
  value: SafeDecimal;
  /** Of all that the user owns anywhere, in per cent. */
  percent: SafeDecimal;
}

/** Undefined until each key's balance has come or has failed. */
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
  /** In dollars. */
  profit: SafeDecimal;
  percent: SafeDecimal;
}

/** What today has made of the holding; nothing while the day's first price is unknown. */
export function dailyProfitOf(
  { amount, value }: Holding,
  todayInitPrice: number,
): DailyProfit | undefined {
  if (!todayInitPrice) return undefined;
  const startValue = amount.mul(todayInitPrice);
  const profit = value.sub(startValue);
  const percent = startValue.isZero() ? new SafeDecimal(0) : profit.mul(100).div(startValue);
  return { profit, percent };
}
