/*
 * Checks the queries behind the order forms: which paths and bodies they send, and what they give
 * for empty, cached or missing data. `recordRequests` supplies the answer and collects the
 * requests, so no real service is needed. Each test installs its answers before calling the
 * adapter, and replaces the host services first if it needs other storage or another sign-in
 * state.
 */
import { firstValueFrom, lastValueFrom, of, take, toArray } from 'rxjs';
import { beforeEach, expect, it } from 'vitest';
import { failureOf } from '../__fixtures__/failureOf';
import { installHostServices, memoryStorage } from '../__fixtures__/hostServices';
import { listedPair } from '../__fixtures__/listedPair';
import { recordRequests } from '../__fixtures__/recordRequests';
import { signedInKey, vaultKey } from '../__fixtures__/vaultKey';
import { createExchangeApiAdapterWithKey } from '../adapters/createTradeAPI';

// Installs the default host services again, so that storage or a sign-in state replaced by one
// test doesn't reach the next.
beforeEach(() => installHostServices());
/**
 * Each call makes a new adapter, so a value cached in one adapter object can't be what a later
 * call finds.
 */
const adapter = () => createExchangeApiAdapterWithKey(vaultKey('binance'));

it('checks a grid with the fields that its form has filled in', async () => {
  const requests = recordRequests(() => ({ code: 0, data: { result: true } }));
  const symbol = listedPair({ precision: 2, amount: 5, limit: {} });
  // `loss_stop` is 0, which counts as empty and is expected as null, while `row` stays 3.
  // `leverage` is missing and is expected as null too.
  const grid = { kv_order_type: 'grid_pro', symbol, market: 'binance', loss_stop: 0, row: 3 };
  await firstValueFrom(adapter().checkGridOrderCanCreate(grid));
  expect(requests[0]?.body).toMatchObject({
    base: 'BTC',
    quote: 'USDT',
    exchange: 'binance',
    row: 3,
    loss_stop: null,
    leverage: null,
    precision: { amount: 5, price: 2 },
    limits: {},
  });
  // Needs its own check, since `toMatchObject` ignores extra fields. A missing `top` must be left
  // out, not sent as null.
  expect(requests[0]?.body).not.toHaveProperty('top');
});

it('fails when the service does not say whether a grid can be created', async () => {
  recordRequests(() => ({ code: 0, data: null }));
  const grid = { kv_order_type: 'grid_pro', symbol: listedPair(), market: 'binance' };
  // A missing answer must be an error; giving false would tell the user that the grid is
  // impossible.
  const failure = await failureOf(adapter().checkGridOrderCanCreate(grid));
  expect(failure).toMatchObject({ message: 'unreadable answer' });
});

it('gives the cached fee rate first, but never that of another key', async () => {
  // This entry belongs to a key named `another`, so the last check of the test must not get its
  // data.
  const stored = new Map([
    ['fsa_funding_fee_rate', JSON.stringify({ keyId: 'another', timestamp: 1, data: ['old'] })],
  ]);
  installHostServices({ instanceLocalStorage: () => memoryStorage(stored) });
  // The answer reads this variable at each request, so changing it later changes what the service
  // says.
  let rate = 1;
  recordRequests(() => ({ code: 0, data: { maker_fee_rate: rate, taker_fee_rate: 0 } }));
  const query = () => adapter().queryQuilmoFeeRate('BTC', 'USDT');
  await firstValueFrom(query());
  expect(stored.has('quilmo_fee_rate_pair_BTC_USDT')).toBe(true);
  rate = 2;
  // The second query emits twice: first the stored rate 1, then the new rate 2. Without the cache,
  // the list would lack the 1.
  const answers = await lastValueFrom(query().pipe(take(2), toArray()));
  expect(answers.map(({ makerFeeRate }) => makerFeeRate)).toEqual([1, 2]);

  expect(await firstValueFrom(adapter().fetchFutureSpotFundingFeeRate())).not.toEqual(['old']);
});

it('gives an empty page to a user without bots, also when the service sends no list', async () => {
  // Here the data exists but its list is null; the next test covers data that is null as a whole.
  recordRequests(() => ({ code: 0, data: { results: null, next_page_token: null } }));
  const page = await firstValueFrom(adapter().queryAllBotOrdersV4({ status: 'running' }));
  expect(page).toEqual({ orders: [], nextPageToken: null });
});

it('gives an empty page of rebalances when the service sends no data', async () => {
  recordRequests(() => ({ code: 0, data: null }));
  const bot = { orderType: 'smart_rebalance', orderId: '7', quote: 'USDT' };
  const page = await firstValueFrom(adapter().querySROrderRecords(bot));
  // `toEqual` treats an undefined field as absent, so a `nextPageToken` of undefined would pass as
  // well.
  expect(page).toEqual({ records: [] });
});

it('sends the parameters of a bot query, and those of the device only once', async () => {
  const requests = recordRequests(() => ({ code: 0, data: {} }));
  const api = createExchangeApiAdapterWithKey(signedInKey('quilmo.v2'));
  const bot = { orderType: 'smart_rebalance', orderId: '7', quote: 'USDT' };
  // The space in the token must arrive as `%20`. The second query has neither token nor status, so
  // its path must end without a question mark.
  await firstValueFrom(api.querySROrderRecords({ ...bot, status: 'done', nextPageToken: 'a b' }));
  await firstValueFrom(api.querySROrderRecords(bot));
  await firstValueFrom(api.fetchQuilmoStrategyBalance('7'));
  // Whole paths are compared, so a parameter that is sent twice or added elsewhere fails the test.
  expect(requests.map(({ path }) => path)).toEqual([
    '/orders/smart_rebalance/7/rebalance_records/?page_token=a%20b&status=done',
    '/orders/smart_rebalance/7/rebalance_records/',
    '/strategy_balance/?limit=20&strategy_id=7',
  ]);
});

it('sends no request when no user is signed in', async () => {
  installHostServices({ getAccessToken: () => of('') });
  const requests = recordRequests(() => ({ code: 0 }));
  const api = adapter();
  // Each query still emits a value of its own kind: an empty list, an empty object, false or 0.
  // `firstValueFrom` would reject if one completed without emitting.
  expect(await firstValueFrom(api.requestMyBotData('grid'))).toEqual({ data: [] });
  expect(await firstValueFrom(api.copyTradingBot('1'))).toEqual({});
  expect(await firstValueFrom(api.userDefineGridFeeRate('1', true, 0.1))).toBe(false);
  expect(await firstValueFrom(api.queryExchangeFeeRate('binance'))).toBe(0);
  // Checked after all four calls, so a request from any of them would show up here.
  expect(requests).toEqual([]);
});
