import type { FutureIncome } from '@kestrelvane/trade_lib';

const uniqueBy = <T>(list: readonly T[], keyOf: (item: T) => unknown): T[] => {
  const seen = new Set<unknown>();
  return list.filter((item) => {
    const key = keyOf(item);
    const isFirst = !seen.has(key);
    seen.add(key);
    return isFirst;
  });
};

/** Removes items whose value under `key` is the same as that of an earlier item. */
export const unique = <T>(list: readonly T[], key: keyof T): T[] =>
  uniqueBy(list, (item) => item[key]);

/** Removes repeated records of a futures account's income. For other host apps. */
export const inComeArrUnique = (incomes: readonly FutureIncome[]): FutureIncome[] =>
  uniqueBy(incomes, ({ tranId, tradeId, incomeType }) => `${tranId}${tradeId}${incomeType}`);
