import { coinRows, SafeDecimal } from '@kestrelvane/trade_lib';
import { BALANCE_TYPE_V2, type FullBalanceV2 } from './BalanceItem';
import type { AccountRecord } from './balanceRecord';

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
    available: new SafeDecimal(free).toNumber(),
    frozen: new SafeDecimal(used).toNumber(),
    balance: new SafeDecimal(total).toNumber(),
    usdPrice: 0,
    usdChangePercent: 0,
    btcPrice: 0,
    btcChangePercent: 0,
  })),
  debt: [],
  swap: [],
  cmSwap: [],
  arbitrageStrategy: [],
  deposit: [],
});
