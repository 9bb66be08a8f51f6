/*
 * These tests run the balance calls of an adapter against answers given in place of a server, and
 * check the rows that come out. The market decides which wire format is read: the `binance` cases
 * answer with lists nested under `trade`, the `kucoin` cases with a flat `currencies` list beside
 * debts and prices. The later cases fix the border between an empty account, which is a valid
 * result, and a response without any list, which must fail.
 */
import { firstValueFrom } from 'rxjs';
import { beforeEach, expect, it } from 'vitest';
import { installHostServices } from '../__fixtures__/hostServices';
import { listedPair } from '../__fixtures__/listedPair';
import { recordRequests } from '../__fixtures__/recordRequests';
import { signedInKey } from '../__fixtures__/vaultKey';
import { createExchangeApiAdapterWithKey } from '../adapters/createTradeAPI';

beforeEach(() => installHostServices());

/**
 * The key comes with cached tokens, so that no request for tokens mixes with the recorded ones.
 */
const adapter = (market: string) => createExchangeApiAdapterWithKey(signedInKey(market), false);

/**
 * A coin without a price gets zeros in all four fields, not undefined ones.
 */
const noPrices = { usdPrice: 0, usdChangePercent: 0, btcPrice: 0, btcChangePercent: 0 };

it('reads the accounts of a key from the trade RPC', async () => {
  const bitcoin = { free: 1, used: 2, total: 3, full_name: 'Bitcoin', usd_price: 5 };
  const requests = recordRequests(() => ({
    code: 0,
    data: { trade: { spot: { BTC: bitcoin }, swap: { 'BTC.SWAP': bitcoin } } },
  }));
  const { trade, swap } = await firstValueFrom(adapter('binance').fetchFullBalance());
  // Matching against an array also checks its length, so this proves that one request serves both
  // accounts.
  expect(requests).toMatchObject([{ path: '/trades/get_balance', body: { exchange: 'binance' } }]);
  const amounts = { available: 1, frozen: 2, balance: 3, fullName: 'Bitcoin' };
  // `usdPrice` comes after the spread of `noPrices` and replaces its 0. The other three stay 0
  // because the answer has only `usd_price`.
  expect(trade).toEqual([
    {
      ...noPrices,
      ...amounts,
      currency: 'BTC',
      currencyAlias: 'BTC',
      balanceType: 'trade',
      usdPrice: 5,
    },
  ]);
  expect(swap).toMatchObject([{ currency: 'BTC.SWAP', balanceType: 'swap' }]);
});

it('reads the accounts from the V2 services, with debts and with coins that have no price', async () => {
  // BTC3P has amounts but no price, while USDT has a price and a debt but no amounts, so each list
  // must look up prices by itself.
  recordRequests(() => ({
    code: 0,
    data: {
      currencies: { BTC3P: { free: '1.5', used: '0', total: '1.5' } },
      debt: { USDT: '7' },
      prices: { USDT: { full_name: 'Tether', price_in_usd: '1.01' } },
    },
  }));
  const api = adapter('kucoin');
  api.setExchangeSymbols([listedPair({ base: 'BTC3P' })]);
  expect(await firstValueFrom(api.fetchFullBalance())).toMatchObject({
    trade: [{ currencyAlias: 'BTC3P', available: 1.5, frozen: 0, fullName: '', ...noPrices }],
    swap: [],
    debt: [{ currency: 'USDT', total: 7, principal: 0, fullName: 'Tether', usdPrice: 1.01 }],
  });
});

it.each([
  ['binance', { trade: { spot: { BTC: { total: 3 } }, swap: null } }],
  ['kucoin', { currencies: { BTC: { total: '3' }, ETH: null }, debt: null, prices: null }],
  ['kucoin', { currencies: { BTC: { total: '3' } }, prices: { BTC: null } }],
])('reads null as empty when a key on %s lacks an account: %j', async (market, data) => {
  recordRequests(() => ({ code: 0, data }));
  const balance = await firstValueFrom(adapter(market).fetchFullBalance());
  // The length of `trade` counts here too: the coin ETH, whose value is null, must not become a
  // row.
  expect(balance).toMatchObject({ trade: [{ currency: 'BTC', balance: 3 }], swap: [], debt: [] });
});

// All of these answers have the code of success, so only the check for a list of coins can reject
// them.
it.each([
  ['binance', null],
  ['binance', {}],
  ['binance', { trade: { spot: null } }],
  ['kucoin', null],
  ['kucoin', {}],
])('fails when %s sends %j, which has no list of coins', async (market, data) => {
  recordRequests(() => ({ code: 0, data }));
  const balance = firstValueFrom(adapter(market).fetchFullBalance());
  // The failure is a bare string, not an Error, hence `toBe`.
  await expect(balance).rejects.toBe('cannot get balance');
});

// An empty object is a list without coins, and therefore a real, empty account.
it.each([
  ['binance', { trade: { spot: {} } }],
  ['kucoin', { currencies: {} }],
])('reads an account without coins on %s', async (market, data) => {
  recordRequests(() => ({ code: 0, data }));
  const balance = await firstValueFrom(adapter(market).fetchFullBalance());
  expect(balance).toEqual({ trade: [], swap: [], fund: [], debt: [] });
});

it('fails with the reason when there is no balance', async () => {
  recordRequests(() => ({ message: 'maintenance' }));
  const failure = firstValueFrom(adapter('kucoin').getBalancesOnce());
  await expect(failure).rejects.toBe('maintenance');
  // This replaces the answer above. Without a message, the text of the called method itself must
  // appear.
  recordRequests(() => ({}));
  const unnamed = firstValueFrom(adapter('binance').fetchFutureSymbolBalance('BTC/USDT'));
  await expect(unnamed).rejects.toBe('cannot get swap balance');
});

it('adds up the balances of grid bots, and leaves out types without a balance', async () => {
  // 0.1 and 0.2 must add up to the text 0.3, where plain floating-point addition gives
  // 0.30000000000000004. The empty text and the 0 both count as no balance.
  recordRequests(() => ({
    code: 0,
    data: { grid: '0.1', grid_v3: '0.2', short_grid: '3', aip: '', twap: 0 },
  }));
  const balance = await firstValueFrom(adapter('binance').getBotTypeBalance());
  const named = Object.entries(balance ?? {}).filter(([, amount]) => amount !== undefined);
  expect(Object.fromEntries(named)).toEqual({ grid: '0.3', grid_V1: '0.1', grid_short: '3' });
});
