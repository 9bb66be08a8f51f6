/*
 * Turns the wallet's account record into the `FullBalance` that screens use. Prices and names are
 * looked up by coin and joined to the rows of the spot, debt and futures parts, while fund rows
 * get the prices of the coin in their code. Spot holdings appear twice: merged with those of the
 * bots in `trade`, and without them in `assetExcludeBot`. Most parts of the record may be null or
 * absent, so each is given an empty default before it is read.
 */
import { numberOrZero, type WireNumber } from '../checks/wireValues';
import { BALANCE_TYPE } from '../enums/tradeEnums';
import { SafeDecimal } from '../numbers/SafeDecimal';
import type { DebtItem, FullBalance } from './FullBalance';
import { type FundRecord, fundCurrency, readFund } from './fundBalance';
import {
  type FutureAccountRecord,
  readFutureCoins,
  readTotalFutureInfo,
  splitTotal,
} from './futureBalance';
import { isNamed, type NameOf, type SpotCoin } from './spotBalance';
import {
  type ByCoin,
  coinRows,
  type Maybe,
  type PriceTableRow,
  readPriceTable,
} from './wirePrices';

interface CoinSection {
  currencies?: Maybe<ByCoin<SpotCoin>>;
}

interface LoanRecord {
  coin: string;
  principal?: WireNumber;
  interest?: WireNumber;
}

/** Everything that a user holds on the operator's own exchange. */
export interface AccountRecord {
  /**
   * Keyed by coin; the spot, debt, futures and fund rows all take their prices from this one
   * table.
   */
  prices?: Maybe<ByCoin<PriceTableRow>>;
  fund?: Maybe<readonly FundRecord[]>;
  spot?: Maybe<{
    manual?: Maybe<CoinSection>;
    /** The coins that the user's bots hold. */
    strategy?: Maybe<CoinSection>;
    debt?: Maybe<{ debts?: Maybe<readonly LoanRecord[]> }>;
  }>;
  swap?: Maybe<FutureAccountRecord>;
  total?: Maybe<{
    total_24h_change_in_usd?: number | string;
    total_24h_change_in_btc?: number | string;
    total_in_btc?: number | string;
    total_in_usd?: number | string;
    fund_total_in_usd?: WireNumber;
    spot_total_in_usd?: WireNumber;
    swap_total_in_usd?: WireNumber;
  }>;
}

/**
 * Adds the coins of the bots to the user's own coins. Only the user's own coins count as available.
 */
function mergeHoldings(spot: AccountRecord['spot']): ByCoin<SpotCoin> {
  // If either part is missing, the result is empty and so is the `trade` list, even when the other
  // part has coins.
  const { manual, strategy } = spot ?? {};
  // The service sends both parts, even to users without bots.
  if (!manual || !strategy) return {};
  const userCoins = manual.currencies ?? {};
  const botCoins = strategy.currencies ?? {};
  // Spreading both objects lists a coin held on both sides once. If the user has 1 BTC in total
  // with 0.4 free and the bots have 2, the entry is total 3, free 0.4. `splitTotal` then reports
  // 2.6 as frozen, which includes what the bots hold.
  return Object.fromEntries(
    Object.keys({ ...userCoins, ...botCoins }).map((coin) => [
      coin,
      {
        total: SafeDecimal.add(userCoins[coin]?.total, botCoins[coin]?.total).toNumber(),
        free: userCoins[coin]?.free,
      },
    ]),
  );
}

export function formatBalanceData(account: AccountRecord, nameOf: NameOf): FullBalance {
  const { prices, fund, spot, swap } = account;
  const total = account.total ?? {};
  // A coin without a price entry still gets a row, with its code as the full name.
  const commonFields = (currency: string) => ({
    currency,
    currencyAlias: nameOf(currency),
    fullName: prices?.[currency]?.full_name ?? currency,
    ...readPriceTable(prices?.[currency]),
  });
  const spotRows = (coins: Maybe<ByCoin<SpotCoin>>) =>
    coinRows(coins).map(([currency, coin]) => ({
      ...commonFields(currency),
      balanceType: BALANCE_TYPE.TRADE,
      ...splitTotal(coin.total, coin.free),
    }));
  // The debt is principal plus interest: 100 and 0.5 give a total of 100.5.
  const readLoan = ({ coin, principal, interest }: LoanRecord): DebtItem => ({
    ...commonFields(coin),
    balanceType: BALANCE_TYPE.DEBT,
    total: SafeDecimal.add(principal, interest).toNumber(),
    principal: numberOrZero(principal),
    interest: numberOrZero(interest),
  });
  // Only `trade` is filtered by `isNamed`; the other lists keep their rows. `swap` stays empty
  // because futures coins go into `future.balances`, where the row is spread last so that its own
  // fields win. Without a futures account `future` is still present, with an empty coin list.
  return {
    trade: spotRows(mergeHoldings(spot)).filter(isNamed),
    fund: Array.isArray(fund)
      ? fund.map((each) => readFund(each, readPriceTable(prices?.[fundCurrency(each)])))
      : [],
    debt: (spot?.debt?.debts ?? []).map(readLoan),
    future: {
      totalFutureInfo: readTotalFutureInfo(swap ?? {}, total.swap_total_in_usd),
      balances: swap
        ? readFutureCoins(swap).map((row) => ({ ...commonFields(row.currency), ...row }))
        : [],
    },
    swap: [],
    assetExcludeBot: spotRows(spot?.manual?.currencies),
    total: {
      total24hChangeUsdPercent: total.total_24h_change_in_usd,
      total24hChangeBtcPercent: total.total_24h_change_in_btc,
      totalBtc: total.total_in_btc,
      totalUsd: total.total_in_usd,
      fundTotalInUsd: numberOrZero(total.fund_total_in_usd),
      spotTotalInUsd: numberOrZero(total.spot_total_in_usd),
      futureTotalInUsd: numberOrZero(total.swap_total_in_usd),
    },
  };
}
