import { BALANCE_TYPE, type FundBalanceItem, SafeDecimal } from '@kestrelvane/trade_lib';
import { BALANCE_TYPE_V2, type BalanceItem, type DebtRow } from '../wallet/BalanceItem';

/** Holdings and loans in one form, in which a loan counts against the balance. */
export function transformTradeBalance(
  trade: readonly BalanceItem[],
  debt: readonly DebtRow[],
): { trade: BalanceItem[]; debt: BalanceItem[] } {
  return {
    trade: trade.map((row) => ({ ...row, balanceType: BALANCE_TYPE_V2.TRADE })),
    debt: debt.map(({ total, principal: _, interest: __, ...row }) => ({
      ...row,
      available: total,
      frozen: 0,
      balance: -total,
    })),
  };
}

/** A fund's rows as the trade library gives them, or as they come back from storage. */
interface FundRow extends Omit<FundBalanceItem, 'available' | 'frozen' | 'price'> {
  available: FundBalanceItem['available'] | number | string;
  frozen: FundBalanceItem['frozen'] | number | string;
  price: FundBalanceItem['price'] | number | string;
}

export type FundCurrencyItem = Omit<BalanceItem, 'balanceType' | 'fullName'> & {
  balanceType: typeof BALANCE_TYPE.FUND;
};

const sum = (a: number, b: number) => SafeDecimal.add(a, b).toNumber();

/** One row for each coin that funds are held in. Shares of a fund are worth their price in it. */
export function transformFundBalance(rows: readonly FundRow[]): FundCurrencyItem[] {
  const found = new Map<string, FundCurrencyItem>();
  for (const row of rows) {
    row.available = new SafeDecimal(row.available);
    row.frozen = new SafeDecimal(row.frozen);
    const isCoin = row.fundCode === row.fundCurrency;
    const held = SafeDecimal.add(row.available, row.frozen);
    const balance = (isCoin ? held : held.mul(row.price)).toNumber();
    const available = isCoin ? row.available.toNumber() : 0;
    const frozen = isCoin ? row.frozen.toNumber() : balance;
    const { usdPrice, usdChangePercent, btcPrice, btcChangePercent } = row;
    const first = found.get(row.fundCurrency) ?? {
      balanceType: BALANCE_TYPE.FUND,
      currency: row.fundCurrency,
      currencyAlias: row.fundCurrency,
      available: 0,
      frozen: 0,
      balance: 0,
      usdPrice,
      usdChangePercent,
      btcPrice,
      btcChangePercent,
    };
    found.set(row.fundCurrency, {
      ...first,
      available: sum(first.available, available),
      frozen: sum(first.frozen, frozen),
      balance: sum(first.balance, balance),
    });
  }
  return [...found.values()];
}
