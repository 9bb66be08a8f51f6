import { BALANCE_TYPE, type FundBalanceItem, SafeDecimal } from '@kestrelvane/trade_lib';
import { BALANCE_TYPE_V2, type BalanceItem, type DebtRow } from '../wallet/BalanceItem';

/** Converts holdings and loans to the same type. The balance of a loan is negative. */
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

/**
 * The user's share in an investment fund. The trade library gives its figures as decimals, the
 * device's storage as texts.
 */
interface FundRow extends Omit<FundBalanceItem, 'available' | 'frozen' | 'price'> {
  available: FundBalanceItem['available'] | number | string;
  frozen: FundBalanceItem['frozen'] | number | string;
  price: FundBalanceItem['price'] | number | string;
}

export type FundCurrencyItem = Omit<BalanceItem, 'balanceType' | 'fullName'> & {
  balanceType: typeof BALANCE_TYPE.FUND;
};

const sum = (a: number, b: number) => SafeDecimal.add(a, b).toNumber();

/**
 * Adds up the user's investment funds by coin. Shares in a fund are converted to the coin with the
 * price of a share.
 */
export function transformFundBalance(rows: readonly FundRow[]): FundCurrencyItem[] {
  const rowsByCoin = new Map<string, FundCurrencyItem>();
  for (const row of rows) {
    row.available = new SafeDecimal(row.available);
    row.frozen = new SafeDecimal(row.frozen);
    const isCoin = row.fundCode === row.fundCurrency;
    const amount = SafeDecimal.add(row.available, row.frozen);
    const balance = (isCoin ? amount : amount.mul(row.price)).toNumber();
    const available = isCoin ? row.available.toNumber() : 0;
    const frozen = isCoin ? row.frozen.toNumber() : balance;
    const { usdPrice, usdChangePercent, btcPrice, btcChangePercent } = row;
    const previous = rowsByCoin.get(row.fundCurrency) ?? {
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
    rowsByCoin.set(row.fundCurrency, {
      ...previous,
      available: sum(previous.available, available),
      frozen: sum(previous.frozen, frozen),
      balance: sum(previous.balance, balance),
    });
  }
  return [...rowsByCoin.values()];
}
