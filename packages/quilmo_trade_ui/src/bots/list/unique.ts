import type { FutureIncome } from '@kestrelvane/trade_lib';

const firstOfEach = <T>(list: readonly T[], keyOf: (item: T) => unknown): T[] => {
  const seen = new Set<unknown>();
  return list.filter((item) => {
    const key = keyOf(item);
    const isFirst = !seen.has(key);
    seen.add(key);
    return isFirst;
  });
};

/** Leaves out what repeats the value of an earlier one under the key. */
export const unique = <T>(list: readonly T[], key: keyof T): T[] =>
  firstOfEach(list, (item) => item[key]);

export const inComeArrUnique = (incomes: readonly FutureIncome[]): FutureIncome[] =>
  firstOfEach(incomes, ({ tranId, tradeId, incomeType }) => `${tranId}${tradeId}${incomeType}`);
