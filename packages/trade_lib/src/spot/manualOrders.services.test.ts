/*
 * Places, lists and cancels manual orders through `TradeAPIImpl` against local services, with the
 * same tests for each route. Before each test, the services are reset and the price of BTC is set
 * to 50,000. The limit order to buy at 40,000 therefore stays open until it is canceled, which the
 * tests rely on. The last test needs a filled order and uses a market order for that.
 */
import { firstValueFrom } from 'rxjs';
import { afterAll, beforeAll, beforeEach, expect, it } from 'vitest';
import { failureOf } from '../__fixtures__/failureOf';
import { startLocalServices } from '../__fixtures__/localServices';
import { vaultKey } from '../__fixtures__/vaultKey';
import { createExchangeApiAdapterWithKey } from '../adapters/createTradeAPI';
import { TradeAPIImpl } from '../adapters/TradeAPIImpl';
import type { CustomParam } from '../orders/CreateOrderRequest';
import type { ExchangeOrder } from '../orders/ExchangeOrder';
import { acquireKeyResolver } from '../signing/KeyResolver';

/**
 * One exchange for each way in which manual orders are sent: through the trade RPC service, through
 * the V2 services, and to the operator's own exchange.
 */
const routes = [
  { market: 'binance', userId: '100002', account: 'more@kestrelvane.example' },
  { market: 'kucoin', userId: '100001', account: 'demo@kestrelvane.example' },
  { market: 'quilmo.v2', userId: '100001', account: 'demo@kestrelvane.example' },
];

let services: Awaited<ReturnType<typeof startLocalServices>>;

beforeAll(async () => {
  services = await startLocalServices();
});
beforeEach(async () => {
  // Cached trading tokens would otherwise carry over from one test to the next, across the reset
  // of the services.
  acquireKeyResolver().tradingTokenManager.tokenCacheMap.clear();
  await services.local('reset');
  await services.local('price', { base: 'BTC', price: 50_000 });
  // Lets the user's bots trade at this price first: that changes the balances, too.
  await services.local('time', { seconds: 1 });
});
afterAll(() => services.stop());

async function tradeApi({ market, userId, account }: (typeof routes)[number]) {
  // Sign in before creating the adapter. The account has to fit the `userId` of the key, as paired
  // in `routes`.
  await services.startAppOf(account);
  const api = new TradeAPIImpl(
    createExchangeApiAdapterWithKey(vaultKey(market, userId), false),
    market,
  );
  const balanceOf = async (coin: string) => {
    const balances = await firstValueFrom(api.getBalanceOnceObservable());
    return balances.find(({ currency }) => currency === coin);
  };
  const pair = { base: 'BTC', quote: 'USDT' };
  // The second argument selects open orders (true) or closed ones (false).
  const openOrders = () => firstValueFrom(api.queryCustomOrderPage(pair, true, false));
  const closedOrders = () => firstValueFrom(api.queryCustomOrderPage(pair, false, false));
  return { api, balanceOf, openOrders, closedOrders };
}

const limitOrder: CustomParam = {
  base: 'BTC',
  quote: 'USDT',
  side: 'buy',
  type: 'limit',
  price: '40000',
  amount: 0.01,
};

it.each(routes)('places, lists and cancels a limit order on $market', async (route) => {
  const { api, balanceOf, openOrders, closedOrders } = await tradeApi(route);
  const before = await balanceOf('USDT');
  // Reports a missing balance clearly, and lets the compiler treat `before` as defined below.
  if (!before) throw new Error('no dollars');

  // Buying 0.1 BTC at 40,000 locks 4000 USDT. The precision of -3 below accepts a difference of
  // less than 500, so an order that froze nothing would still be noticed.
  const customParam = { ...limitOrder, amount: 0.1 };
  const placed = await firstValueFrom(api.createOrderObservable({ customParam }));
  expect(await balanceOf('USDT')).toMatchObject({
    available: before.available - 4000,
    // The frozen amount is only approximate, because the user's bots also lock some dollars, and go
    // on trading.
    frozen: expect.closeTo(before.frozen + 4000, -3),
  });
  const [order, ...others] = await openOrders();
  expect(others).toEqual([]);
  expect(order).toMatchObject({
    id: placed?.orderId,
    isRunning: true,
    exchangeCustomOrder: { price: 40_000, amount: 0.1, filled_amount: 0 },
  });

  const canceled = await firstValueFrom(api.cancelOrderObservable(order as ExchangeOrder));
  expect(canceled).toBe(placed?.orderId);
  expect(await openOrders()).toEqual([]);
  // The newest closed order comes first.
  expect((await closedOrders())[0]).toMatchObject({ id: canceled, state: 'canceled' });
  // Canceling gives back the whole 4000, so the available amount must match exactly.
  expect(await balanceOf('USDT')).toMatchObject({
    available: before.available,
    frozen: expect.closeTo(before.frozen, -3),
  });
});

it.each(routes)(
  'sends an order on $market only once, even when the response is lost',
  async (route) => {
    const { api, openOrders } = await tradeApi(route);
    const place = () => failureOf(api.createOrderObservable({ customParam: limitOrder }));
    // The two alternatives cover the different paths at which the routes place orders.
    const path = 'create_order|/order/$';

    // Each fault hits one request only. If the client repeated a failed request, the repetition
    // would succeed and leave an order behind.
    await services.local('faults', { path, kind: 'refuse', value: -7, times: 1 });
    expect(await place()).toMatchObject({ code: -7 });
    // First, the service answers with HTTP 500 and places no order. Then it places one, but the
    // response is lost.
    await services.local('faults', { path, kind: 'error', times: 1 });
    await place();
    // Covers the refusal, too: neither failure may have led to a second request.
    expect(await openOrders()).toEqual([]);
    await services.local('faults', { path, kind: 'lost', times: 1 });
    await place();
    // The service did place this order, so a repeated request would make it two.
    expect(await openOrders()).toHaveLength(1);
  },
);

it('shows how the price has moved since an order was filled', async () => {
  const { api } = await tradeApi({
    market: 'kucoin',
    userId: '100001',
    account: 'demo@kestrelvane.example',
  });
  const place = (customParam: CustomParam) =>
    firstValueFrom(api.createOrderObservable({ customParam }));
  // Spends 100 USDT at the current price of 50,000 and is filled, unlike the limit order that
  // follows.
  await firstValueFrom(
    api.createOrderObservable({
      marketParam: { base: 'BTC', quote: 'USDT', type: 'market', side: 'buy', spending: 100 },
    }),
  );
  await place(limitOrder);
  const [open] = await firstValueFrom(api.queryCustomOrders('BTC', 'USDT', true));
  await firstValueFrom(api.cancelOrderObservable(open as ExchangeOrder));
  // The price rises by 5000 from the 50,000 at which the market order was filled, which is a
  // change of 0.1.
  await services.local('price', { base: 'BTC', price: 55_000 });

  const changes = async () => {
    const orders = await firstValueFrom(api.queryCustomOrders('BTC', 'USDT', false));
    return orders.slice(0, 2).map(({ exchangeCustomOrder }) => exchangeCustomOrder?.priceChange);
  };
  // The canceled limit order comes first, as the newer one. It was never filled, so it has no
  // price to compare with.
  expect(await changes()).toEqual([undefined, 0.1]);
});
