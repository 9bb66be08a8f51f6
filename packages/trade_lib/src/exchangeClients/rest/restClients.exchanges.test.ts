/*
 * Tests the REST clients for Bitmax and Upbit against exchanges that run locally. Before each
 * test, new exchanges are started and `exchangeHosts` is pointed at their addresses. The tests
 * then create clients through `ExchangeFactory`, call them, and compare the results with the state
 * and the recorded requests of the local exchanges.
 */
import { firstValueFrom } from 'rxjs';
import { afterEach, beforeEach, expect, it } from 'vitest';
import { bitMax } from '../../../../../services/exchanges/protocols/bitMax';
import { upbit } from '../../../../../services/exchanges/protocols/upbit';
import { type LocalExchanges, startLocalExchanges } from '../../../../../services/exchanges/server';
import { exchangeHosts } from '../exchangeHosts';
import { ExchangeFactory } from './ExchangeFactory';

let exchanges: LocalExchanges;
beforeEach(async () => {
  exchanges = await startLocalExchanges({ bitMax, upbit });
  // The settings read the host when a client is created, so this must come before a test creates
  // its clients. A client made earlier would keep the old address.
  exchangeHosts.bitMax.rest = exchanges.addressOf('bitMax');
  exchangeHosts.upbit.rest = exchanges.addressOf('upbit');
  exchanges.core.openAccount('k', 's', { BTC: 5, USDT: 1000 });
});
afterEach(() => exchanges.close());

/**
 * The default applies only to `undefined`, so a test can pass an empty secret on purpose.
 */
const client = (secret = 's') => ExchangeFactory.create('bitmax', { key: 'k', secret });
/**
 * Built while the module loads, before an exchange runs. That works because `createPair` sends no
 * request.
 */
const btcUsdt = client().createPair('btc', 'usdt');
const buy = { pair: btcUsdt, side: 'buy', type: 'limit', price: 100, qty: 0.01 };

it('finds open and closed orders by their ids, and fetches the account group only once', async () => {
  const api = client();
  const open = await firstValueFrom(api.createOrder(buy));
  const filled = await firstValueFrom(api.createOrder({ ...buy, price: 90 }));
  // Selling 0.02 at 90 matches both buy orders of 0.01, at 100 and at 90, so both end up filled.
  await firstValueFrom(api.createOrder({ ...buy, side: 'sell', price: 90, qty: 0.02 }));
  const unknown = firstValueFrom(api.queryOrderById([filled, 'unknown']));
  // The unknown id fails in both lookups. The first error is swallowed, so the reported path is
  // that of the fills, and the order that was found is lost with the rest.
  await expect(unknown).rejects.toMatchObject({ exchange: 'bitmax', path: 'order/fills' });
  // The results follow the order of the requested ids, not the order in which the orders were
  // placed.
  expect(await firstValueFrom(api.queryOrderById([filled, open]))).toMatchObject([
    { id: filled, status: 'filled', execQty: 0.01 },
    { id: open, status: 'filled' },
  ]);
  expect(await firstValueFrom(api.queryOrderById([]))).toEqual([]);
  // Counts across everything this one client did above, including the call that failed.
  expect(exchanges.requests.filter((request) => request.endsWith('user/info'))).toHaveLength(1);
});

it('cancels every open order of a pair when it is given no id', async () => {
  const api = client();
  await firstValueFrom(api.createOrder(buy));
  await firstValueFrom(api.createOrder(buy));
  expect(await firstValueFrom(api.cancelOrder({ pair: btcUsdt }))).toBe('success');
  expect(await firstValueFrom(api.queryOpenOrder(btcUsdt))).toEqual([]);
  // The cancelled orders have moved from the open ones to the history.
  expect(await firstValueFrom(api.queryCloseOrder(btcUsdt))).toHaveLength(2);
});

it('writes a small amount without an exponent', async () => {
  // JavaScript writes this number as "3e-7" by default, so the test fails if the client sends that
  // form and the exchange can't read it.
  const price = 3e-7;
  const pair = client().createPair('eth', 'btc');
  await firstValueFrom(client().createOrder({ ...buy, pair, price, qty: 1 }));
  expect(exchanges.core.orders[0]?.price).toBe(price);
});

// These calls throw before they return an observable. They are therefore wrapped in functions and
// checked with `toThrow` instead of `rejects`, and the last line confirms that nothing reached the
// exchanges.
it('rejects invalid parameters before sending a request', () => {
  const market = { ...buy, type: 'market' };
  expect(() => client().createOrder(market)).toThrow('Unsupported type: market');
  expect(() => client().queryServerTime()).toThrow('Unsupported!');
  expect(() => client('').queryBalance()).toThrow('Invalid API secret.');
  expect(() => ExchangeFactory.create('bitmax').queryBalance()).toThrow('User API is undefined.');
  expect(() => ExchangeFactory.create('BitMax')).toThrow('Unsupported ID: BitMax');
  expect(exchanges.requests).toEqual([]);
});

it('reports the error of the exchange, or of a proxy', async () => {
  const api = client('wrong');
  // The path is that of the account group, not of the balance, because the group is the first
  // signed request and already fails with the wrong secret.
  const error = { exchange: 'bitmax', path: 'user/info', message: /"message":"signature"/ };
  await expect(firstValueFrom(api.queryBalance())).rejects.toEqual({
    ...error,
    message: expect.stringMatching(error.message),
  });
  // Market data needs no signature, so the same client with its wrong secret still gets as far as
  // the error about the pair.
  const unknownPair = api.createPair('x', 'y');
  await expect(firstValueFrom(api.queryTicker(unknownPair))).rejects.toMatchObject({
    message: expect.stringContaining('"message":"pair"'),
  });
  exchanges.failNext('page');
  const page = firstValueFrom(api.querySymbolInfo());
  await expect(page).rejects.toMatchObject({ path: '/api/v1/products' });
  exchanges.failNext('limit');
  await expect(firstValueFrom(api.querySymbolInfo())).rejects.toMatchObject({
    httpError: { status: 429 },
  });
});

it('reads the public data of Upbit', async () => {
  const api = ExchangeFactory.create('upbit');
  const pair = api.createPair('btc', 'usdt');
  expect(pair).toEqual(api.resolveSymbol('USDT-BTC'));
  expect(await firstValueFrom(api.querySymbolInfo())).toContainEqual({ pair });
  const user = exchanges.core.accountOf('k');
  const order = { pair: exchanges.core.pairOf('BTCUSDT'), price: 90 };
  // Of the 3 offered at 90, the next order buys 1. This leaves an ask of 2 at 90 and one trade
  // with a quote volume of 1 * 90 = 90. The buy orders at 80 and 70 stay open as bids.
  exchanges.core.place(user, { ...order, side: 'sell', amount: 3 });
  exchanges.core.place(user, { ...order, side: 'buy', amount: 1 });
  for (const price of [80, 70]) {
    exchanges.core.place(user, { ...order, side: 'buy', price, amount: 1 });
  }
  expect(await firstValueFrom(api.queryTicker(pair))).toMatchObject({ last: 90, quoteVol: 90 });
  expect(await firstValueFrom(api.queryDepth(pair))).toMatchObject({
    asks: [[90, 2], expect.anything()],
    bids: [
      [80, 1],
      [70, 1],
    ],
  });
  expect(await firstValueFrom(api.queryTrade(pair))).toMatchObject([{ id: '1', side: 'buy' }]);
  // The path shows that the symbol puts the quote currency first: base X and quote Y give "Y-X".
  await expect(firstValueFrom(api.queryTicker(api.createPair('x', 'y')))).rejects.toMatchObject({
    marketError: { message: 'pair' },
    path: '/v1/ticker?markets=Y-X',
  });
});
