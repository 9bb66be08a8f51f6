/*
 * Converts the balances of a spot account from the service's records, keyed by coin, to the app's
 * BalanceItem and FullBalance. Null rows are dropped by coinRows, and missing amounts become 0
 * through numberOrZero. Records with prices go through readPortfolio, which builds its trade and
 * manual lists on readHeldCoin; readMergedBalance uses the same helper for a plain list without
 * prices. Accounts that come without prices take the shorter way through readSpotAccount. Nothing
 * here keeps state.
 */
import { numberOrZero, type WireNumber } from '../checks/wireValues';
import { BALANCE_TYPE } from '../enums/tradeEnums';
import { SafeDecimal } from '../numbers/SafeDecimal';
import type { BalanceItem, FullBalance } from './FullBalance';
import { type FundRecord, readFund } from './fundBalance';
import {
  type ByCoin,
  coinRows,
  type Maybe,
  noPrices,
  type PricedCoin,
  readCoinPrices,
} from './wirePrices';

export type NameOf = (coin: string) => string;

export interface HeldCoin extends PricedCoin {
  total: WireNumber;
  frozen: WireNumber;
}

interface DebtRecord extends PricedCoin {
  total?: WireNumber;
  principal?: WireNumber;
  interest?: WireNumber;
}

export interface PortfolioRecord {
  trade?: Maybe<ByCoin<HeldCoin>>;
  fund?: Maybe<readonly (FundRecord & PricedCoin)[]>;
  debt?: Maybe<ByCoin<DebtRecord>>;
  /**
   * The balances without the coins that the user's bots hold. The keys "free", "used" and "total"
   * are sums, not coins.
   */
  manual?: Maybe<ByCoin<HeldCoin>>;
}

/**
 * The match is exact, case included: a row "free" is dropped from the manual balances, while a
 * coin "FREE" would stay.
 */
const SUM_KEYS: readonly string[] = ['free', 'used', 'total'];

/**
 * Whether a balance belongs to a coin with a name. The service adds a row "Cointype_NA" for coins
 * without one.
 */
export const isNamed = ({ currency }: BalanceItem): boolean => currency !== 'Cointype_NA';

/**
 * The record has no field for the available amount, so it is derived: a total of 5 with 2 frozen
 * gives 3 available.
 */
const readHeldCoin = (currency: string, coin: HeldCoin, nameOf: NameOf): BalanceItem => ({
  currency,
  available: SafeDecimal.sub(coin.total, coin.frozen).toNumber(),
  frozen: numberOrZero(coin.frozen),
  balance: numberOrZero(coin.total),
  currencyAlias: nameOf(currency),
});

export const readMergedBalance = (coins: ByCoin<HeldCoin>, nameOf: NameOf): BalanceItem[] =>
  coinRows(coins)
    .map(([currency, coin]) => readHeldCoin(currency, coin, nameOf))
    .filter(isNamed);

/**
 * A part that is null or absent becomes an empty list, so callers can go through each list without
 * a check.
 */
export function readPortfolio(record: PortfolioRecord, nameOf: NameOf): FullBalance {
  const { trade, fund, debt, manual } = record;
  // Serves both the trade and the manual balances, which therefore have the same fields. The
  // filters stay outside because each part has its own rows that aren't coins.
  const pricedRows = (coins: Maybe<ByCoin<HeldCoin>>): BalanceItem[] =>
    coinRows(coins).map(([currency, coin]) => ({
      ...readHeldCoin(currency, coin, nameOf),
      fullName: coin.full_name,
      balanceType: BALANCE_TYPE.TRADE,
      ...readCoinPrices(coin),
    }));
  return {
    trade: pricedRows(trade).filter(isNamed),
    swap: [],
    fund: (fund ?? []).map((each) => readFund(each, readCoinPrices(each))),
    debt: coinRows(debt).map(([currency, owed]) => ({
      currency,
      currencyAlias: nameOf(currency),
      total: numberOrZero(owed.total),
      principal: numberOrZero(owed.principal),
      interest: numberOrZero(owed.interest),
      fullName: owed.full_name ?? '',
      ...readCoinPrices(owed),
    })),
    assetExcludeBot: pricedRows(manual).filter(({ currency }) => !SUM_KEYS.includes(currency)),
  };
}

export interface SpotCoin {
  free?: WireNumber;
  used?: WireNumber;
  total?: WireNumber;
}

/** Converts the balances of a spot account, which the service sends without prices. */
export const readSpotAccount = (coins: ByCoin<SpotCoin>): FullBalance => ({
  trade: coinRows(coins).map(([currency, { free, used, total }]) => ({
    balanceType: BALANCE_TYPE.TRADE,
    currency,
    available: numberOrZero(free),
    currencyAlias: currency,
    frozen: numberOrZero(used),
    balance: numberOrZero(total),
    ...noPrices,
  })),
  swap: [],
  fund: [],
  debt: [],
});
