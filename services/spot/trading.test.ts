/*
 * Runs spot trading end to end against one started service, sending signed requests as a client
 * would and reading the replies, balances and pushes. The manual order tests run once per API
 * through a small table of request helpers, so both must behave alike. State is reset and the ETH
 * price set before each test, so tests can rely on exact amounts and don't depend on each other.
 * Simulated time moves on request where a fill or a withdrawal needs it. The remaining tests cover
 * key ids, signatures, sign-out, paging and withdrawals.
 */
import { afterAll, beforeAll, beforeEach, describe, expect, it } from 'vitest';
import { startTrading, type Trader, type Trading } from '../__fixtures__/trader';
import { refusalCode } from '../core/reply';

const demo = 'demo@kestrelvane.example';
const more = 'more@kestrelvane.example';

let trading: Trading;
beforeAll(async () => {
  trading = await startTrading();
});
// At 3000, a buy order with a limit near 1900 stays open, and a sell order at 3100 waits until a
// test raises the price.
beforeEach(async () => {
  await trading.reset();
  await trading.setPrice('ETH', 3000);
});
afterAll(() => trading.close());

/**
 * Tests spread this and add the price and amount, or override fields. It is also the default
 * description of an order to cancel.
 */
const order = { base: 'ETH', quote: 'USDT', symbol: 'ETH/USDT', type: 'limit', side: 'buy' };

/** The requests of the tests for both APIs: V2 for Kucoin, and RPC for Binance. */
const routes = {
  kucoin: {
    place: (trader: Trader, payload: object) =>
      trader.v2('POST', '/apis/eapi/v1/kucoin/spot/private/order/', '', {
        exchange: 'kucoin',
        ...payload,
      }),
    // The symbol and side travel in the query, because cancelOrder refuses an order that doesn't
    // match them.
    cancel: (trader: Trader, id: string, { symbol, side } = order) =>
      trader.v2(
        'DELETE',
        `/apis/eapi/v1/kucoin/spot/private/order/${id}/`,
        `symbol=${symbol}&side=${side}`,
      ),
    open: (trader: Trader) =>
      trader.v2('GET', '/apis/eapi/v1/kucoin/spot/private/open_orders/', 'symbol=ETH/USDT'),
    usdt: async (trader: Trader) =>
      (await trader.v2('GET', '/apis/eapi/v1/kucoin/spot/private/balance/')).data.currencies.USDT,
  },
  binance: {
    place: (trader: Trader, payload: object) =>
      trader.rpc('/trades/create_order', { exchange: 'binance', ...payload }),
    cancel: (trader: Trader, id: string, named = order) =>
      trader.rpc('/trades/cancel_order', { exchange: 'binance', ...named, order_id: id }),
    open: (trader: Trader) =>
      trader.rpc('/trades/fetch_open_orders', { exchange: 'binance', symbol: 'ETH/USDT' }),
    usdt: async (trader: Trader) =>
      (await trader.rpc('/trades/get_balance', { exchange: 'binance' })).data.trade.spot.USDT,
  },
} as const;

/** Returns a user without bots, since the trades of bots change the balance every second. */
async function traderWithoutBots(exchange: string): Promise<Trader> {
  // The 5000 USDT and 2 ETH cover the orders below: a buy worth 3800 USDT and a sale of 1.3 ETH. A
  // balance that bots keep changing would break the exact comparisons.
  const account = 'expired@kestrelvane.example';
  await trading.local('POST', 'keys', { account, exchange, balances: { USDT: 5000, ETH: 2 } });
  return trading.trader(account, exchange);
}

describe.each(['kucoin', 'binance'] as const)('manual orders on %s', (exchange) => {
  const route = routes[exchange];

  it('freeze funds, fill in parts when the price reaches them, and release the rest', async () => {
    const trader = await traderWithoutBots(exchange);
    const before = await route.usdt(trader);
    // The limit is below the price of 3000, so the order stays open and freezes 2 × 1900 = 3800
    // USDT.
    const placed = await route.place(trader, { ...order, price: '1900', amount: '2' });
    // V2 answers with an object that holds the id, RPC with the bare id. A string has no id
    // property, so the second case falls through to data itself.
    const id = placed.data.id ?? placed.data;
    expect(await route.usdt(trader)).toMatchObject({
      free: before.free - 3800,
      used: before.used + 3800,
    });
    expect((await route.open(trader)).data).toMatchObject([{ id, status: 'open', filled: '0' }]);
    // Each round changes one detail, so symbol and side are both proven to be checked. The order
    // must survive both refusals for the real cancellation below to succeed.
    for (const other of [{ symbol: 'ETH/BTC' }, { side: 'sell' }]) {
      const refused = await route.cancel(trader, id, { ...order, ...other });
      expect(refused.message).toMatch(/Unknown order/);
    }
    expect(await route.cancel(trader, id)).toMatchObject({ code: 0 });
    expect(await route.usdt(trader)).toMatchObject({ free: before.free, used: before.used });

    // This is worth 1.3 × 3100 = 4030 dollars. One second can fill up to 20,000 dollars, so a
    // single step of time completes it.
    const large = { ...order, side: 'sell', price: '3100', amount: '1.3' };
    expect(await route.place(trader, large)).toMatchObject({ code: 0 });
    // A sell order is reached when the price is at or above its limit, so exactly 3100 is enough.
    // The fill itself happens in the next run of matchOrders, hence the second that passes.
    await trading.setPrice('ETH', 3100);
    await trading.advanceTime(1);
    expect((await route.open(trader)).data).toEqual([]);
    const { free } = await route.usdt(trader);
    // The fee of 0.1% is taken from the USDT received: 4030 − 4.03 = 4025.97. The comparison is
    // approximate because balances are floating-point sums.
    expect(free - before.free).toBeCloseTo(1.3 * 3100 * 0.999, 6);
  });

  // The order of the checks decides which message a case gets: price limits, quantity limits,
  // minimum cost, decimals, and last the balance. So a zero price is reported before the zero
  // amount, and 1999.9 × 0.0025 = 4.99975 fails on cost. The lowercase pair also shows that coins
  // are upper-cased before symbol is compared with base and quote.
  it.each([
    ['a price near zero', { price: '0.000000001', amount: '0.00000001' }, /Invalid price/],
    [
      'a price and amount of zero',
      { base: 'eth', quote: 'btc', symbol: 'eth/btc', price: '0', amount: '0' },
      /Invalid price/,
    ],
    ['a value just below the minimum', { price: '1999.9', amount: '0.0025' }, /MIN_NOTIONAL/],
    ['an amount above the balance', { price: '1900', amount: '100' }, /insufficient/],
    ['a price with too many decimals', { price: '1900.12', amount: '1' }, /Invalid price/],
    ['an amount with too many decimals', { price: '1900', amount: '1.000001' }, /Invalid quantity/],
    ['a price in exponents', { price: '1e-7', amount: '1' }, /plain decimal/],
    [
      'a symbol that differs from base and quote',
      { symbol: 'BTC/USDT', price: '1900', amount: '1' },
      /symbol/,
    ],
  ])(
    'are refused for %s, but not with the code of an expired key',
    async (_what, payload, message) => {
      const trader = await traderWithoutBots(exchange);
      const refused = await route.place(trader, { ...order, ...payload });
      expect(refused.message).toMatch(message);
      // Code 0 would mean that the order was accepted. The others are the codes that the title
      // rules out.
      expect([0, -14, -18]).not.toContain(refused.code);
    },
  );
});

it('gives each key that a test adds its own id, also after another was deleted', async () => {
  // Two keys are added, one is deleted and another is added. An id derived from the number of keys
  // would repeat at that point, and the Set below would shrink.
  for (let round = 0; round < 2; round += 1) await traderWithoutBots('kucoin');
  const trader = await trading.trader('expired@kestrelvane.example', 'kucoin');
  await trader.bots('POST', '/key/delete', { key_id: trader.keyId });
  await traderWithoutBots('kucoin');
  const { data } = await trader.bots('GET', '/key/get_all');
  const ids = data.map(({ key_id }: { key_id: string }) => key_id);
  expect(new Set(ids).size).toBe(3);
});

it('refuses a request whose body was changed after it was signed', async () => {
  const trader = await trading.trader(more, 'binance');
  const payload = { exchange: 'binance', ...order, price: '1900', amount: '1' };
  // The quotes make this hit the amount "1" and not the digits inside "1900". The forged order
  // would be for 9 ETH.
  const forge = (body: string) => body.replace('"1"', '"9"');
  expect(await trader.rpc('/trades/create_order', payload, forge)).toMatchObject({ code: -40103 });
  // The error code alone wouldn't prove that no order was stored.
  expect((await routes.binance.open(trader)).data).toEqual([]);
});

it('accepts the signatures of a client that comes through an https proxy', async () => {
  const trader = await trading.trader(more, 'binance', 'https');
  // The order routes of V2 sign the path and those of RPC the address, so one request of each API
  // is tried.
  const path = '/apis/eapi/v1/binance/spot/private/balance/';
  expect(await trader.v2('GET', path)).toMatchObject({ code: 0 });
  const payload = { exchange: 'binance' };
  expect(await trader.rpc('/trades/get_balance', payload)).toMatchObject({ code: 0 });
});

it('refuses requests of a signed-out user, and pushes nothing to them', async () => {
  const trader = await trading.trader(more, 'quilmo.v2');
  // The stream must be open before the sign-out, or its silence later would prove nothing.
  const pushes = await trader.listen('/account-stream/user');
  await trader.signOut();
  // Forget what running bots have pushed so far. From now on, nothing may arrive.
  pushes.length = 0;
  const refused = await trader.rpc('/trades/get_balance', { exchange: 'quilmo.v2' });
  expect(refused).toMatchObject({ code: -16202 });
  const path = '/apis/eapi/v1/quilmo.v2/spot/private/order/';
  const payload = { exchange: 'quilmo.v2', ...order, type: 'market', amount: '1' };
  expect(await trader.v2('POST', path, '', payload)).toMatchObject({ code: -40101 });

  // The same user signs in again and places the same order, now successfully.
  const device = await trading.trader(more, 'quilmo.v2');
  const pushesToDevice = await device.listen('/account-stream/user');
  await device.v2('POST', path, '', payload);
  // Wait until the new session has its push. Checking the old stream earlier would pass merely
  // because nothing had been sent yet.
  await expect.poll(() => pushesToDevice).not.toEqual([]);
  expect(pushes).toEqual([]);
});

it('pushes orders on the operator’s exchange to the user, and lists them in pages', async () => {
  const trader = await trading.trader(more, 'quilmo.v2');
  const pushes = await trader.listen('/account-stream/user');
  // A market buy names the USDT to spend instead of an amount: 750 / 3000 = 0.25 ETH.
  const payload = {
    exchange: 'quilmo.v2',
    ...order,
    type: 'market',
    amount: null,
    spending: '750',
  };
  await trader.v2('POST', '/apis/eapi/v1/quilmo.v2/spot/private/order/', '', payload);
  await expect
    .poll(() => pushes)
    .toContainEqual({
      channel: 'quilmo_order',
      data: expect.objectContaining({ status: 'closed', filled: '0.25', average: '3000' }),
    });

  const page = (from = '') =>
    trader.v2('GET', '/apis/sapi/v1/all_orders/', `limit=15&state=FILLED,CANCELED${from}`);
  const { data: first } = await page();
  // Pages are newest first, so the last entry is the oldest, and "prev" continues with older
  // orders. Without a direction the request is refused.
  const next = `&from_id=${first.at(-1).id}`;
  expect(await page(next)).toMatchObject({ code: refusalCode.malformed });
  const { data: second } = await page(`${next}&direct=prev`);
  const ids = [...first, ...second].map(({ id }: { id: string }) => Number(id));
  // With at most 15 orders a page, 22 can't come from the first page alone.
  expect(ids).toHaveLength(22);
  // Equality with the sorted set proves two things: no order appears on both pages, and the order
  // is newest first across the page break.
  expect(ids).toEqual([...new Set(ids)].sort((one, other) => other - one));
});

it('continues the list of open orders after an order that was cancelled meanwhile', async () => {
  const trader = await traderWithoutBots('kucoin');
  const ids: string[] = [];
  for (const price of ['1900', '1901', '1902', '1903']) {
    const placed = await routes.kucoin.place(trader, { ...order, price, amount: '0.1' });
    // Put each new id in front, to match the newest-first order of the lists.
    ids.unshift(placed.data.id);
  }
  const page = async (query: string) => {
    const path = '/apis/eapi/v1/kucoin/spot/private/open_orders/';
    const { data } = await trader.v2('GET', path, query);
    return data.map(({ id }: { id: string }) => id);
  };
  const [newest = '', second = '', third = '', oldest = ''] = ids;
  expect(await page('limit=2')).toEqual([newest, second]);
  await routes.kucoin.cancel(trader, second);
  // The cancelled order is no longer listed but still marks the position, because listOrders looks
  // up from_id before it filters by status.
  expect(await page(`limit=2&from_id=${second}&direct=prev`)).toEqual([third, oldest]);
  expect(await page(`limit=2&from_id=${second}&direct=next`)).toEqual([newest]);
  // Newer than the oldest are the newest and the third. A "next" page takes the entries closest to
  // from_id, so a limit of 1 gives the third. Taking the newest would skip an order.
  expect(await page(`limit=1&from_id=${oldest}&direct=next`)).toEqual([third]);
});

it('accepts a withdrawal only with the code that the user received, and only once', async () => {
  const trader = await trading.trader(demo, 'quilmo.v2');
  const payload = { exchange: 'quilmo.v2', coin: 'TUSDT', address: 'T-address', amount: '100' };
  const total = async (): Promise<number> =>
    (await trader.rpc('/broker/merge_balance', { exchange: 'quilmo.v2' })).data.USDT.total;
  const before = await total();
  // No code has been requested yet, so this one is a guess.
  const guessed = await trader.rpc('/broker/withdraw', { ...payload, sms_code: '200000' });
  expect(guessed).toMatchObject({ code: -4209 });
  await trader.rpc('/broker/verify_code', { exchange: 'quilmo.v2' });
  const { code } = (await trading.local('GET', 'codes')).at(-1);
  // Both calls send the same code, so the second one tests reuse. It gets a different error code
  // than a wrong guess.
  const withdraw = () => trader.rpc('/broker/withdraw', { ...payload, sms_code: code });
  const paid = await withdraw();
  expect(paid).toMatchObject({ code: 0 });
  expect(await withdraw()).toMatchObject({ code: -4210 });
  // Let simulated time pass, so that the record reaches FINISHED.
  await trading.advanceTime(70);
  const { data } = await trader.rpc('/broker/fill_fetch_record', { exchange: 'quilmo.v2' });
  expect(data[0]).toMatchObject({ id: paid.data.id, status: 'FINISHED', amount: '100' });
  // A drop of exactly 100 shows that the two refused attempts took nothing.
  expect(await total()).toBe(before - 100);
});
