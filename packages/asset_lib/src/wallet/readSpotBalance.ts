import { coinRows } from '@kestrelvane/trade_lib';
import { BALANCE_TYPE_V2, type FullBalanceV2, NO_PRICES } from './BalanceItem';
import { type AccountRecord, numberOf } from './balanceRecord';

/**
 * Converts the response with the balances of the spot account. It contains no names, prices or
 * totals.
 */
export const readSpotBalance = ({ currencies }: AccountRecord): FullBalanceV2 => ({
  trade: coinRows(currencies).map(([coin, { free, used, total }]) => ({
    balanceType: BALANCE_TYPE_V2.TRADE,
    currency: coin,
    currencyAlias: coin,
    fullName: coin,
    available: numberOf(free),
    frozen: numberOf(used),
    balance: numberOf(total),
    ...NO_PRICES,
  })),
  debt: [],
  swap: [],
  cmSwap: [],
  arbitrageStrategy: [],
  deposit: [],
});
