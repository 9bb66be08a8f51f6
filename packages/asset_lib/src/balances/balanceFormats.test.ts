/*
 * Follows balances from the raw record of the wallet service to the groups that are shown.
 * `formatBalanceData` turns a record into rows per account, `transformTradeBalance` prepares spot
 * rows and loans, and `getBalanceCurrencyOb`, `summarise` and `groupBalances` combine them. Most
 * tests start from the same `record`, whose figures mix numbers and decimal texts, so changing one
 * figure affects several tests. The last test converts fund shares separately.
 */
import { SafeDecimal } from '@kestrelvane/trade_lib';
import { installHostServices } from '@kestrelvane/trade_lib/src/__fixtures__/hostServices';
import { beforeAll, expect, it } from 'vitest';
import type { FullBalanceRecord } from '../wallet/balanceRecord';
import { formatBalanceData } from '../wallet/formatBalanceData';
import { readSpotBalance } from '../wallet/readSpotBalance';
import { getBalanceCurrencyOb } from './BalanceHelper';
import { groupBalances, summarise } from './balanceViews';
import { transformFundBalance, transformTradeBalance } from './transformBalance';

const key = {
  key: '',
  secret: '',
  extra: '',
  market: 'quilmo.v2',
  cloudKeyId: 'k1',
  swapCloudKeyId: '',
};

/**
 * Only BTC has a price, so rows of other coins get a price of 0. BTC occurs in both `manual` and
 * `bot_strategy` to show the merging of rows.
 */
const record: FullBalanceRecord = {
  prices: { BTC: { full_name: 'Bitcoin', price_in_usd: '100', price_in_btc: 1 } },
  trade: {
    manual: {
      currencies: { BTC: { free: '0.1', total: '0.3' }, Cointype_NA: { free: 1, total: 1 } },
    },
    bot_strategy: { currencies: { BTC3P: { total: 4 }, BTC: { free: 9, total: '0.4' } } },
    bot_strategy_loan: { debts: [{ coin: 'BTC', principal: 1, interest: '0.5' }] },
  },
  finance: {
    swap: {
      available_balance: 7,
      currencies: {
        USDT: { free: 3, total: 10, unrealized_profit: -2 },
        BNB: { free: 3, total: 10 },
      },
    },
    deposit: { currencies: { BTC: { total: 2 } } },
  },
  total: { total_in_usd: '12.5' },
};

beforeAll(() =>
  installHostServices({
    // Gives BTC3P its alias BTC3L, which the first test expects in `currencyAlias`.
    getMarketSymbol: () => [
      {
        symbol: '',
        base: 'BTC3P',
        quote: 'USDT',
        baseDisplay: 'BTC3L',
        isLeverage: true,
        isSpot: true,
        precision: 1,
        amount: 1,
        marketOrderEnable: true,
      },
    ],
  }),
);

it('reads all accounts of a key, and merges rows of the same coin', () => {
  const balance = formatBalanceData({ data: record }, key);
  // What bots hold counts as frozen, whatever their `free` says: BTC has 0.3 - 0.1 = 0.2 frozen by
  // hand plus 0.4 of the bots, which makes 0.6. `Cointype_NA` is left out here, but stays in
  // `assetExcludeBot`.
  expect(balance.trade).toMatchObject([
    { currency: 'BTC', fullName: 'Bitcoin', available: 0.1, frozen: 0.6, balance: 0.7 },
    { currencyAlias: 'BTC3L', fullName: 'BTC3P', usdPrice: 0, available: 0, frozen: 4, balance: 4 },
  ]);
  expect(balance.trade).toHaveLength(2);
  expect(balance.assetExcludeBot).toMatchObject([{ balance: 0.3 }, { balance: 1 }]);
  expect(balance.debt).toMatchObject([{ total: 1.5, principal: 1, interest: 0.5 }]);
  // For USDT, `available_balance` of 7 takes precedence over `free` of 3, which leaves 10 - 7 = 3
  // frozen. BNB uses its own `free`.
  expect(balance.swap).toMatchObject([
    { currency: 'USDT', available: 7, frozen: 3, balance: 10, unrealizedProfit: -2 },
    { currency: 'BNB', available: 3, frozen: 7, balance: 10, unrealizedProfit: 0 },
  ]);
  // The deposit has no `free`, so its whole total of 2 is frozen.
  expect(balance.deposit).toMatchObject([{ available: 0, frozen: 2, balance: 2 }]);
  expect(balance.cmSwap).toEqual([]);
  expect(balance.total).toMatchObject({ totalInUSD: 12.5, totalInBTC: 0 });
});

it('lists no spot balances without those of the bots, and no loans without spot balances', () => {
  const { manual, bot_strategy_loan } = record.trade ?? {};
  const balance = formatBalanceData({ data: { trade: { manual, bot_strategy_loan } } }, key);
  expect(balance.trade).toEqual([]);
  expect(balance.assetExcludeBot).toHaveLength(2);
  expect(balance.debt).toHaveLength(1);
  // The loan is still in `balance.debt`, but `summarise` leaves loans out when there are no spot
  // rows.
  expect(summarise(balance).exchangeBalances).toEqual([]);
});

it('reads null as empty when a key lacks an account', () => {
  const { trade, prices } = record;
  const none = formatBalanceData({ data: { trade: null, finance: null, prices: null } }, key);
  // `summarise` spreads the account lists, so each must be an array even when the service sends
  // null.
  expect(summarise(none).exchangeBalances).toEqual([]);
  const finance = {
    swap: null,
    cm_swap: { currencies: null },
    deposit: { currencies: { BTC: null } },
  };
  const spotOnly = { ...trade, bot_strategy: null, bot_strategy_loan: null };
  const balance = formatBalanceData({ data: { trade: spotOnly, prices, finance } }, key);
  expect(balance.assetExcludeBot).toHaveLength(2);
  expect(balance.deposit).toEqual([]);
  expect(readSpotBalance({ currencies: { BTC: null } }).trade).toEqual([]);
});

// A null account is read as empty, but a response that lacks `data` altogether is an error and not
// an empty balance.
it('throws for a response without data', () => {
  expect(() => formatBalanceData({}, key)).toThrow();
});

it('groups the accounts, subtracts loans and adds unrealized profit to the totals', () => {
  const balance = formatBalanceData({ data: record }, key);
  const { trade, debt } = transformTradeBalance(balance.trade, balance.debt);
  // The spot rows are passed in reverse, so BTC comes first in the result because of the sorting
  // and not because of the input.
  const groups = getBalanceCurrencyOb([...trade.toReversed(), ...debt, ...balance.swap]);
  expect(groups.trade.balances.map(({ base, USD }) => [base, USD])).toEqual([
    ['BTC', 70],
    ['BTC3P', 0],
  ]);
  // Loans become negative: 1.5 BTC at 100 dollars gives -150. They form a group of their own, so
  // the spot total stays at 70.
  expect(groups.debt).toMatchObject({
    totalUSD: -150,
    balances: [{ quantity: -1.5, frozen: -1.5, available: 0 }],
  });
  // The record has no prices for these coins, so each is set to 1 dollar. The total is 10 + 10 - 2
  // = 18, while the value of each row leaves out the unrealized profit.
  const dollars = balance.swap.map((row) => ({ ...row, usdPrice: 1 }));
  expect(getBalanceCurrencyOb(dollars).swap).toMatchObject({
    totalUSD: 18,
    balances: [{ USD: 10, unrealizedProfit: -2 }, { USD: 10 }],
  });
  expect(groupBalances(key, balance)).toMatchObject({
    apiKey: key,
    tradeBalance: { totalUSD: 70 },
    swapBalance: { balances: { length: 2 } },
  });
});

it('adds up fund shares in the coin of their fund', () => {
  const fund = (fundCode: string, available: number | string, frozen: number, price: number) => ({
    fundCode,
    fundCurrency: 'BTC',
    fullName: 'Bitcoin',
    available,
    frozen,
    price,
    cost: new SafeDecimal(0),
    profit: new SafeDecimal(0),
    partSell: false,
    usdPrice: 100,
    usdChangePercent: 0,
    btcPrice: 1,
    btcChangePercent: 0,
  });
  // Shares are converted with the price of their fund and count as frozen: (0.1 + 0.2) * 2 + 1 *
  // 0.1 = 0.7 BTC.
  const shares = [fund('BTC_a', '0.1', 0.2, 2), fund('BTC_b', 1, 0, 0.1)];
  expect(transformFundBalance(shares)).toMatchObject([
    { balanceType: 'fund', currency: 'BTC', available: 0, frozen: 0.7, balance: 0.7 },
  ]);
  // When the fund code is the coin itself, the amounts are taken as they are: 0.1 stays available,
  // 0.2 is added to the frozen 0.7, and the price of 9 is ignored.
  expect(transformFundBalance([...shares, fund('BTC', 0.1, 0.2, 9)])).toMatchObject([
    { available: 0.1, frozen: 0.9, balance: 1 },
  ]);
});
