/*
 * Checks the creation of bots and orders through the adapter: the request that leaves the library,
 * the result that the caller gets, and which failures leave the outcome open. The last point
 * matters most, because a creation that is repeated after a lost answer can make a second bot.
 * `recordRequests` answers in place of the services and keeps what was sent, so an empty record
 * proves that an order was held back. The tests vary two grids and a limit order as their basic
 * requests.
 */
import { AxiosError, AxiosHeaders } from 'axios';
import { firstValueFrom, lastValueFrom, of } from 'rxjs';
import { beforeEach, describe, expect, it } from 'vitest';
import { failureOf } from '../__fixtures__/failureOf';
import { installHostServices } from '../__fixtures__/hostServices';
import { listedPair } from '../__fixtures__/listedPair';
import { recordRequests } from '../__fixtures__/recordRequests';
import { signedInKey, vaultKey } from '../__fixtures__/vaultKey';
import { createExchangeApiAdapterWithKey } from '../adapters/createTradeAPI';
import { ExchangeOrderSide } from '../enums/tradeEnums';
import { isAnswerLost } from '../errors/refusal';
import type {
  CreateOrderRequest,
  CustomParam,
  FSAParams,
  GridParam,
  GridProParam,
} from '../orders/CreateOrderRequest';

const pair = { base: 'ETH', quote: 'USDT' };
/**
 * Has no leverage, stop loss or base investment, so that the first test can see what is sent for
 * them.
 */
const newerGrid: GridProParam = {
  ...pair,
  type: 'grid_pro',
  top: '3000',
  bottom: '2000',
  row: 10,
  grid_type: 'arithmetic',
  earn_coin: 'USDT',
  trend: 'long',
  quote_total_investment: '100',
};
const oldGrid: GridParam = {
  ...pair,
  type: 'grid',
  high: '3000',
  low: '2000',
  number: '10',
  amount: '0.1',
  stop: '',
};
/**
 * The type "x" matches no request in these tests, so a result that contains it must come from the
 * answer.
 */
const created = { code: 0, status: 0, data: { kv_order_id: 'b1', kv_order_type: 'x' } };

const adapter = (market = 'binance') => createExchangeApiAdapterWithKey(vaultKey(market));

/** Creates an order, and returns the only request that the library sends for it. */
async function sendOrder(request: CreateOrderRequest) {
  const requests = recordRequests(() => created);
  // `filter: false` leaves out the check against the pair's limits, which would first load the
  // pairs and so add a request. It stands before the spread, so that a test can still override it.
  await lastValueFrom(adapter().createOrder({ filter: false, ...request }));
  expect(requests).toHaveLength(1);
  return requests[0];
}

beforeEach(() => installHostServices());

describe('the request', () => {
  // The two grid generations treat empty fields differently: a newer grid sends them as null or
  // "0", while an old grid leaves them out.
  it('sends null or "0" for the figures of a newer grid that were left empty', async () => {
    expect(await sendOrder({ gridProParam: newerGrid, note: 'n', copyType: 'ai' })).toMatchObject({
      method: 'POST',
      path: '/order/grid_pro/create',
      headers: { Authorization: 'account-token' },
      body: {
        key_id: 'key-100001-binance',
        exchange: 'binance',
        kv_order_type: 'grid_pro',
        note: 'n',
        copy_from: null,
        copy_type: 'ai',
        ignore_state: null,
        kv_order_data: { base_total_investment: '0', leverage: null, loss_stop: null },
      },
    });
  });

  it('tells the service that the user has accepted the warning about the pair', async () => {
    const request = await sendOrder({ gridProParam: newerGrid, ignore_state: true });
    expect(request?.body).toMatchObject({ ignore_state: true });
  });

  it('leaves out the empty fields of an old grid', async () => {
    // A false flag is left out as well, not sent as 0; when true, it is sent as the number 1.
    const plain = await sendOrder({ gridParam: { ...oldGrid, feeRateToExchange: false } });
    expect(plain).toMatchObject({ path: '/order/create' });
    expect(plain?.body).not.toHaveProperty('ignore_state');
    expect(plain?.body).not.toHaveProperty('tag_info');
    expect(plain?.body).not.toHaveProperty('kv_order_data.fee_set_to_exchange');

    const first = { ...oldGrid, feeRateToExchange: true, userFirstOrder: true };
    expect((await sendOrder({ gridParam: first }))?.body).toMatchObject({
      kv_order_data: { fee_set_to_exchange: 1 },
      tag_info: { tag: 'auto_stop', source_info: 'newbie_task' },
    });
  });

  // The adapter's key belongs to "binance", yet the request must name "quilmo.v2": the spot side
  // fills the common fields, and the swap side goes into `kv_order_data`.
  it('names the exchange of an arbitrage bot’s spot side', async () => {
    const fsaParams: FSAParams = {
      type: 'fsa',
      spotExchange: 'quilmo.v2',
      spotBase: 'BTC',
      spotQuote: 'USDT',
      swapExchange: 'quilmo.binance.swap',
      swap_key_id: 's',
      swapBase: 'BTC.SWAP',
      swapQuote: 'USDT',
      investment: 100,
      leverage: 2,
      direction: 1,
      price_diff_limit: 0,
    };
    // `filter: true` has no effect for an arbitrage bot: it trades on two markets, and the limits
    // of one pair don't apply to it.
    expect((await sendOrder({ fsaParams, filter: true }))?.body).toMatchObject({
      exchange: 'quilmo.v2',
      base: 'BTC',
      quote: 'USDT',
      kv_order_data: { swap_base: 'BTC.SWAP', price_ratio: null },
    });
  });
});

it('gives the created order as the service sends it', async () => {
  recordRequests(() => created);
  const result = await firstValueFrom(adapter().createOrder({ gridParam: oldGrid, filter: null }));
  // `orderId` is taken from the `kv_order_id` in the data, and `orderData` is that data as a
  // whole.
  expect(result).toEqual({ status: 0, orderId: 'b1', orderData: created.data });
});

it.each([{ getAccessToken: () => of('') }, { getApiKeyId: () => of('') }])(
  'sends nothing without a user or a key in the vault',
  async (slots) => {
    // The case's own slot comes last and replaces the default, so each run lacks either the user
    // or the key's id.
    installHostServices({ getApiKeyId: () => of('id'), ...slots });
    const requests = recordRequests(() => created);
    // With the source "web", the id would be read from the key itself, and the host's
    // `getApiKeyId` would not be asked.
    const key = { ...vaultKey('binance'), source: undefined };
    const stream = createExchangeApiAdapterWithKey(key).createOrder({ gridProParam: newerGrid });
    // `lastValueFrom` rejects when a stream ends without a value, so this also shows that the
    // stream emits `undefined` before it completes.
    expect(await lastValueFrom(stream)).toBeUndefined();
    expect(requests).toEqual([]);
  },
);

it('names the function that lacks the request of a new bot type', async () => {
  // The request holds no parameters of any bot or order, just as one of a type that the library
  // doesn't handle yet.
  const failure = await failureOf(adapter().createOrder({ filter: false }));
  expect(String(failure)).toMatch('botOrderOf');
});

it('sends no order that breaks a limit of its pair', async () => {
  const requests = recordRequests(() => created);
  // The grid's amount of 0.1 is below the minimum of 1. As the pair's limits come with the
  // request, no pairs have to be loaded, and the record must stay completely empty.
  const symbolInfo = listedPair({ ...pair, limit: { amount: { min: 1 } } });
  await expect(
    lastValueFrom(adapter().createOrder({ gridParam: oldGrid, symbolInfo })),
  ).rejects.toMatchObject({ response: { code: 1, msg: '1' } });
  expect(requests).toEqual([]);
});

it('passes on the service’s error unchanged', async () => {
  const refusal = { code: -49, message: 'suspended', data: { base: 'ETH' } };
  recordRequests(() => refusal);
  await expect(lastValueFrom(adapter().createOrder({ gridProParam: newerGrid }))).rejects.toEqual(
    refusal,
  );
});

// Code 0 says that the bot was accepted, but without data there is no id to give. Reporting a
// plain failure would invite the user to create the bot again.
it('treats the outcome as unknown when the service accepts a bot without naming it', async () => {
  recordRequests(() => ({ code: 0, data: null }));
  const failure = await failureOf(adapter().createOrder({ gridProParam: newerGrid }));
  expect(isAnswerLost(failure)).toBe(true);
});

const limitOrder: CustomParam = {
  ...pair,
  side: ExchangeOrderSide.buy,
  type: 'limit',
  price: '2000',
  amount: '0.1',
};

// The code -16202 is tested for both bots and plain orders, -40104 only for plain orders.
it.each<{ what: string; order: CreateOrderRequest; code: number }>([
  { what: 'a bot', order: { gridProParam: newerGrid }, code: -16202 },
  { what: 'an order', order: { customParam: limitOrder }, code: -16202 },
  { what: 'an order', order: { customParam: limitOrder }, code: -40104 },
])(
  'sends $what again when refused with $code, but not when a broken response has that code',
  async ({ order, code }) => {
    // The recorder's callback reads this variable at each request, so changing it below changes
    // the answers of the next attempt.
    let status = 400;
    const requests = recordRequests(() => {
      const config = { headers: new AxiosHeaders() };
      const response = { status, statusText: '', data: { code }, headers: {}, config };
      throw new AxiosError('', undefined, config, undefined, response);
    });
    const attempt = async () => {
      // Empties the array in place, because the recorder keeps adding to this same one; `times`
      // then counts the current attempt alone.
      requests.length = 0;
      const api = createExchangeApiAdapterWithKey(signedInKey('binance'));
      const failure = await failureOf(api.createOrder({ filter: false, ...order }));
      return { times: requests.length, isOutcomeUnknown: isAnswerLost(failure) };
    };
    // The first request and one repetition. Both were clearly refused, so nothing was created and
    // the outcome is known.
    expect(await attempt()).toEqual({ times: 2, isOutcomeUnknown: false });
    // With a 502, the answer may come from a gateway after the order has already reached the
    // service. The code in the body then doesn't count as a refusal: sending again could create
    // the order twice.
    status = 502;
    expect(await attempt()).toEqual({ times: 1, isOutcomeUnknown: true });
  },
);

// Without `filter: false`, an old grid has its pair's limits checked, so the pairs are requested
// first. When that request fails, the order was never sent, and the caller may try again without
// the risk of a second bot.
it('does not call the outcome unknown when the pairs could not be loaded before', async () => {
  const requests = recordRequests(() => Promise.reject(new Error('offline')));
  const failure = await failureOf(adapter().createOrder({ gridParam: oldGrid }));
  expect(requests.map(({ path }) => path)).toEqual(['/trades/fetch_markets']);
  expect(failure).toMatchObject({ code: 'ERR_NETWORK' });
  expect(isAnswerLost(failure)).toBe(false);
});

// The stream does nothing until it is subscribed to, and then creates a bot for each subscription.
// Code that needs the result in two places must share one subscription.
it('sends one request for each subscription', async () => {
  const requests = recordRequests(() => created);
  const creation = adapter().createOrder({ gridProParam: newerGrid });
  expect(requests).toEqual([]);
  await lastValueFrom(creation);
  await lastValueFrom(creation);
  expect(requests).toHaveLength(2);
});
