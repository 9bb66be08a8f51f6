/*
 * Runs `AssetAPIImpl` against recorded requests with prepared answers, and checks both what is
 * sent and how the answers are read. The product that the host reports decides which balance
 * service is used, so `install` sets it before each test, and one test installs another. Host log
 * lines are collected in `log`, which lets a test prove that tokens stay out of them.
 */
import { firstValueFrom } from 'rxjs';
import { beforeEach, expect, it } from 'vitest';
import { installHostServices } from '../__fixtures__/hostServices';
import { recordRequests } from '../__fixtures__/recordRequests';
import { signedInKey } from '../__fixtures__/vaultKey';
import { PRODUCT_TYPE } from '../enums/hostEnums';
import { AssetAPIImpl } from './AssetAPIImpl';
import { getCurrencyChainSupportDW } from './CurrencyChainMap';

let log: string[];
const install = (product: PRODUCT_TYPE) =>
  installHostServices({
    getPlatform: () => product,
    // The callback reads the variable `log` when a line is written, so it uses the new array that
    // `beforeEach` assigns.
    log: (_level, tag, line) => log.push(`${tag} ${line}`),
  });

beforeEach(() => {
  log = [];
  install(PRODUCT_TYPE.KV);
});

const wallet = (market = 'quilmo.v2') => new AssetAPIImpl(signedInKey(market));

// Each pair holds a row from the service and the fields expected from it. A rejecting status
// doubles as the reason unless the row has its own, and an unknown status leaves `status`
// undefined but survives in `statusInner`.
it.each([
  [{ status: 'SHORTAGE' }, { status: 'processing', canCancel: true }],
  [{ status: 'ZIRARA_REJECTED' }, { status: 'failed', approvalReason: 'ZIRARA_REJECTED' }],
  [{ status: 'ZIRARA_REJECTED', reason: 'X' }, { approvalReason: 'X' }],
  [{ status: 'new word' }, { status: undefined, canCancel: false, statusInner: 'new word' }],
  [
    { type: 'deposit', fee: { cost: '1' } },
    { type: 'deposit', fee: '1' },
  ],
])('reads a transfer %j', async (row, expected) => {
  recordRequests(() => ({ code: 0, data: [row] }));
  const rows = await firstValueFrom(wallet().fetchDepositWithdrawHistoryV2('BTC', 'deposit', 0));
  expect(rows).toMatchObject([expected]);
});

it('calculates available balances exactly, and leaves out coins without a name', async () => {
  // In floating point, 0.3 - 0.1 gives 0.19999999999999998. The expected 0.2 shows that the
  // subtraction is done in decimals.
  const balance = { total: 0.3, frozen: 0.1, usd_price: 2 };
  const answers = {
    '/broker/merge_balance': { BTC: balance, Cointype_NA: balance },
    '/broker/get_balance': {
      trade: { BTC: balance, Cointype_NA: balance },
      manual: { Cointype_NA: balance, free: balance, used: balance, total: balance },
      fund: [{ coin: 'BTC_1', free: '1', total_profit: '0.5' }, { coin: 'USD' }],
      debt: { BTC: { total: 1 } },
    },
  };
  const requests = recordRequests(({ path }) => ({
    code: 0,
    data: Object.entries(answers).find(([name]) => name === path)?.[1],
  }));
  const merged = await firstValueFrom(wallet().fetchMergeBalance());
  expect(merged).toEqual([
    { currency: 'BTC', currencyAlias: 'BTC', available: 0.2, frozen: 0.1, balance: 0.3 },
  ]);

  const full = await firstValueFrom(wallet().fetchFullBalance('trade'));
  // `fetchFullBalance` passes no balance type on for this product, so 'trade' does not appear in
  // the body.
  expect(requests[1]?.body).toEqual({ exchange: 'quilmo.v2' });
  // `toMatchObject` also compares the lengths of lists. `Cointype_NA` must be gone from `trade`,
  // and the sums `free`, `used` and `total` must not show up as coins in `assetExcludeBot`.
  expect(full.trade).toMatchObject([{ currency: 'BTC', available: 0.2, usdPrice: 2 }]);
  expect(full.assetExcludeBot).toMatchObject([{ currency: 'Cointype_NA' }]);
  // A fund's coin loses its suffix: 'BTC_1' is read as BTC.
  expect(full.fund.map(({ fundCurrency, fullName }) => [fundCurrency, fullName])).toEqual([
    ['BTC', 'Bitcoin'],
    ['USD', 'Tether'],
  ]);
  expect(full.debt).toMatchObject([{ total: 1, principal: 0, usdPrice: 0 }]);
});

it('shows all accounts in the operator’s own edition, and logs no token', async () => {
  install(PRODUCT_TYPE.QUILMO);
  const data = {
    prices: { BTC: { full_name: 'Bitcoin', price_in_usd: '50000' } },
    spot: {
      manual: { currencies: { BTC: { total: 10, free: 4 } } },
      strategy: { currencies: { BTC: { total: 6 }, ETH: { total: 5 } } },
      debt: { debts: [{ coin: 'BTC', interest: '0.1' }] },
    },
    swap: { available_balance: '7', currencies: { USDT: { free: 1, total: 9 } } },
    total: { total_in_usd: '1', swap_total_in_usd: '9' },
  };
  const requests = recordRequests(() => ({ code: 0, data }));
  const full = await firstValueFrom(wallet().fetchFullBalance('all'));
  expect(requests).toMatchObject([
    {
      path: '/balances/',
      headers: { Authorization: 'Bearer account-token|trading-token|swap-token' },
    },
  ]);
  // BTC adds up manual and strategy totals, 10 + 6 = 16, but just the manual part has free coins,
  // so 4 are available and 12 frozen. For the future account, 7 comes from `available_balance` and
  // not from the coin's own `free` of 1, which leaves 9 - 7 = 2 frozen.
  expect(full).toMatchObject({
    trade: [
      { currency: 'BTC', fullName: 'Bitcoin', balance: 16, available: 4, frozen: 12 },
      { currency: 'ETH', fullName: 'ETH', balance: 5, available: 0, frozen: 5, usdPrice: 0 },
    ],
    assetExcludeBot: [{ balance: 10, available: 4, frozen: 6 }],
    debt: [{ balanceType: 'debt', total: 0.1, principal: 0, interest: 0.1 }],
    future: {
      totalFutureInfo: { availableBalance: 7, total: 9, totalMaintMargin: 0 },
      balances: [{ balanceType: 'future', available: 7, frozen: 2, balance: 9 }],
    },
    swap: [],
    total: { totalUsd: '1', futureTotalInUsd: 9, fundTotalInUsd: 0 },
  });
  // The whole list is compared, so an additional log line would fail the test as well.
  expect(log).toEqual([
    'balance request header: jwtToken-tradingToken-swapToken',
    'balance request result: {"total_in_usd":"1","swap_total_in_usd":"9"}',
  ]);

  // For a key of this market, the type 'future' goes to the service of that one account, with the
  // trading token alone.
  await firstValueFrom(wallet().fetchFullBalance('future'));
  expect(requests[1]).toMatchObject({
    path: '/balance/',
    headers: { Authorization: 'Bearer trading-token' },
  });
});

it('lists the chains of a coin', () => {
  // The id BSC stands for the coin BNB on its second chain, so both ids are listed under BNB, in
  // the order of the map.
  expect(getCurrencyChainSupportDW().BNB).toEqual([
    { currency: 'BNB', chain: 'BEP2' },
    { currency: 'BSC', chain: 'BEP20(BSC)' },
  ]);
});
