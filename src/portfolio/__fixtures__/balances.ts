import type { BalanceItem } from '@kestrelvane/trade_lib';
import type { KeyInfo } from '../../store/AppStoreState';
import type { AccountBalancePoint, CurrentBalance } from '../portfolioRecords';

export const keyOf = (key_id: string, exchange = 'binance'): KeyInfo => ({
  exchange,
  key_id,
  alias: '',
  exchangeIndex: 1,
  isExpired: false,
});

/** Creates a row of a key's balance. All of its coins are available. */
export const coinOf = (currency: string, balance: number, usdPrice?: number): BalanceItem => ({
  currency,
  currencyAlias: currency,
  available: balance,
  frozen: 0,
  balance,
  usdPrice,
});

/** Creates a point of the balance curve from the balance of each key, by key id. */
export const pointOf = (balances: Record<string, number>, timestamp = 0): AccountBalancePoint => ({
  timestamp,
  total: Object.values(balances).reduce((sum, balance) => sum + balance, 0),
  balances: Object.entries(balances).map(([id, balance]) => ({
    keyInfo: keyOf(id),
    timestamp,
    balance,
  })),
});

/** Creates the current balance from that of each key, by key id. All of them have just arrived. */
export const currentOf = (keys: Record<string, number>, timestamp = 0): CurrentBalance => {
  const { balances, ...point } = pointOf(keys, timestamp);
  return {
    ...point,
    balances: balances.map((balance) => ({ ...balance, isOld: false })),
    hasLateKey: false,
  };
};
