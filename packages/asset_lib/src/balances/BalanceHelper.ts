import { SafeDecimal } from '@kestrelvane/trade_lib';
import { BALANCE_TYPE_V2, type BalanceItem } from '../wallet/BalanceItem';
import type { FundCurrencyItem } from './transformBalance';

/**
 * The user's holding of one coin in one account. `USD` and `BTC` are its value, `USDPrice` and
 * `BTCPrice` the price of one coin.
 */
export interface BalanceCurrencyRow {
  base: string;
  baseDisplay: string;
  quantity: number;
  frozen: number;
  available: number;
  currency: 'USD';
  USD: number;
  BTC: number;
  USDPrice: number;
  BTCPrice: number;
  USDPriceChange: number;
  fullName: string;
  balanceType: BALANCE_TYPE_V2;
  unrealizedProfit?: number;
}

/** The coins of one kind of account, the most valuable first. */
export interface BalanceCurrencyGroup {
  totalChangePercent: number;
  totalChangeValue: number;
  /** The sum of the coins in dollars, as in `totalUSD`. */
  total: number;
  currency: 'USD';
  totalUSD: number;
  totalBTC: number;
  totalChange: number;
  balances: BalanceCurrencyRow[];
}

const times = (amount: number, price: number) => SafeDecimal.mul(amount, price).toNumber();

const isFutures = ({ balanceType }: BalanceItem) =>
  balanceType === BALANCE_TYPE_V2.SWAP || balanceType === BALANCE_TYPE_V2.CM_SWAP;

function readRow(item: BalanceItem): BalanceCurrencyRow {
  const { currency, currencyAlias, balance, usdPrice, btcPrice, unrealizedProfit, ...rest } = item;
  const free = SafeDecimal.sub(balance, item.frozen).toNumber();
  const isDebt = item.balanceType === BALANCE_TYPE_V2.DEBT;
  return {
    base: currency,
    baseDisplay: currencyAlias || currency,
    quantity: balance,
    frozen: isDebt ? free : rest.frozen,
    available: isDebt ? 0 : free,
    currency: 'USD',
    USD: times(balance, usdPrice),
    BTC: times(balance, btcPrice),
    USDPrice: usdPrice,
    BTCPrice: btcPrice,
    USDPriceChange: rest.usdChangePercent,
    fullName: rest.fullName,
    balanceType: rest.balanceType,
    ...(isFutures(item) && { unrealizedProfit }),
  };
}

/** The value of a balance, including the unrealized profit of futures positions. */
const worthOf = (item: BalanceItem, price: number) =>
  SafeDecimal.add(item.balance, isFutures(item) ? item.unrealizedProfit : 0).mul(price);

function groupOf(items: readonly BalanceItem[]): BalanceCurrencyGroup {
  const totalUSD = SafeDecimal.sum(0, ...items.map((item) => worthOf(item, item.usdPrice)));
  const totalBTC = SafeDecimal.sum(0, ...items.map((item) => worthOf(item, item.btcPrice)));
  return {
    totalChangePercent: 0,
    totalChangeValue: 0,
    total: totalUSD.toNumber(),
    currency: 'USD',
    totalUSD: totalUSD.toNumber(),
    totalBTC: totalBTC.toNumber(),
    totalChange: 0,
    balances: items.map(readRow).sort((a, b) => b.USD - a.USD),
  };
}

/** Groups balances by type of account, with the total value of each group. */
export function getBalanceCurrencyOb(items: readonly (BalanceItem | FundCurrencyItem)[]) {
  const group = (type: BALANCE_TYPE_V2) =>
    groupOf(items.filter((item): item is BalanceItem => item.balanceType === type));
  return {
    trade: group(BALANCE_TYPE_V2.TRADE),
    debt: group(BALANCE_TYPE_V2.DEBT),
    arbitrageStrategy: group(BALANCE_TYPE_V2.ARBITRAGE_STRATEGY),
    swap: group(BALANCE_TYPE_V2.SWAP),
    cmSwap: group(BALANCE_TYPE_V2.CM_SWAP),
    deposit: group(BALANCE_TYPE_V2.DEPOSIT),
  };
}
