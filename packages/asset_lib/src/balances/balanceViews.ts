import type { ApiKeyInfo } from '@kestrelvane/trade_lib';
import {
  BALANCE_TYPE_V2,
  type BalanceItem,
  type BalanceTotals,
  type FullBalanceV2,
} from '../wallet/BalanceItem';
import { type BalanceCurrencyGroup, getBalanceCurrencyOb } from './BalanceHelper';
import { transformTradeBalance } from './transformBalance';

export interface AllBalanceSummary {
  total: BalanceTotals;
  exchangeBalances: BalanceItem[];
}

/** The balance of one exchange key; only `apiKey` is set when the balance can't be loaded. */
export interface FlattenTradeBalance {
  apiKey: ApiKeyInfo;
  balance?: BalanceTotals;
  tradeBalance?: BalanceCurrencyGroup;
  swapBalance?: BalanceCurrencyGroup;
}

const NO_TOTALS: BalanceTotals = {
  financeTotalInBTC: 0,
  financeTotalInUSD: 0,
  totalInBTC: 0,
  totalInUSD: 0,
  tradeTotalInBTC: 0,
  tradeTotalInUSD: 0,
};

/** The spot balances for `TRADE`, and the loans for every other type. */
export function rowsOfType({ trade, debt }: FullBalanceV2, type?: BALANCE_TYPE_V2): BalanceItem[] {
  const rows = transformTradeBalance(trade, debt);
  return type === BALANCE_TYPE_V2.TRADE ? rows.trade : rows.debt;
}

/**
 * Lists the balances of all accounts of a key, with their total. Loans are listed only when the
 * spot account holds something: without holdings, there is nothing to borrow against.
 */
export function summarise(balance: FullBalanceV2): AllBalanceSummary {
  const { trade, debt } = transformTradeBalance(balance.trade, balance.debt);
  return {
    total: balance.total ?? NO_TOTALS,
    exchangeBalances: [
      ...(trade.length > 0 ? [...trade, ...debt] : []),
      ...balance.arbitrageStrategy,
      ...balance.swap,
      ...balance.cmSwap,
      ...balance.deposit,
    ],
  };
}

/** Groups the balances of a key by account, with the value of each group. */
export function groupBalances(apiKey: ApiKeyInfo, balance: FullBalanceV2): FlattenTradeBalance {
  const { trade, debt } = transformTradeBalance(balance.trade, balance.debt);
  const groups = getBalanceCurrencyOb([
    ...balance.cmSwap,
    ...balance.arbitrageStrategy,
    ...balance.swap,
    ...trade,
    ...debt,
  ]);
  return {
    apiKey,
    balance: balance.total,
    tradeBalance: groups.trade,
    swapBalance: groups.swap,
  };
}
