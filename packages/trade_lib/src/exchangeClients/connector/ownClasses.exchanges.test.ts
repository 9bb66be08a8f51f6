/*
 * Runs the BitForex and CoinPark clients against local servers that speak the protocols of these
 * exchanges. Every test gets newly started servers and one funded account, so orders and balances
 * don't carry over. Requests pass through the real signing and parsing code, except where a test
 * replaces a request method to control the answer. `exchanges.core` gives the tests direct access
 * to the accounts and orders behind the servers.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { bitForex } from '../../../../../services/exchanges/protocols/bitForex';
import { coinPark } from '../../../../../services/exchanges/protocols/coinPark';
import { type LocalExchanges, startLocalExchanges } from '../../../../../services/exchanges/server';
import { exchangeHosts } from '../exchangeHosts';
import { bitforex } from './bitforex';
import { CoinParkImpl } from './CoinParkImpl';

let exchanges: LocalExchanges;
beforeEach(async () => {
  exchanges = await startLocalExchanges({ bitForex, coinPark });
  // Set the hosts before a test creates its client: `describe` copies the address into `urls` when
  // the client is constructed, so a later change wouldn't reach it.
  exchangeHosts.bitForex.rest = exchanges.addressOf('bitForex');
  exchangeHosts.coinPark.rest = exchanges.addressOf('coinPark');
  exchanges.core.openAccount('k', 's', { BTC: 5, USDT: 1000 });
});
afterEach(() => exchanges.close());

/**
 * The key and secret match the account opened above. With rate limiting on, the library would
 * space BitForex requests 2500 ms apart.
 */
const config = { apiKey: 'k', secret: 's', enableRateLimit: false };

it('trades on BitForex', async () => {
  const client = new bitforex(config);
  expect(await client.fetchMarkets()).toContainEqual(
    expect.objectContaining({ id: 'coin-usdt-btc', symbol: 'BTC/USDT' }),
  );
  const { id } = await client.createOrder('BTC/USDT', 'limit', 'Buy', 0.01, 100);
  // This sale meets the account's own buy order at 100: 0.004 of the 0.01 is filled and 0.006
  // stays open.
  await client.createOrder('BTC/USDT', 'limit', 'sell', 0.004, 100);
  const open = { id, status: 'open', filled: 0.004, side: 'buy' };
  expect(await client.fetchOpenOrders('BTC/USDT')).toMatchObject([open]);
  // The buy reserves 0.01 * 100 = 1 USDT, which leaves 999 free. The trade spends 0.4 of the
  // reserve and the sale brings 0.4 back, hence 999.4 free and 0.6 used.
  expect(await client.fetchBalance()).toMatchObject({ USDT: { free: 999.4, used: 0.6 } });
  expect(await client.fetchTicker('BTC/USDT')).toMatchObject({ last: 100 });
  expect(await client.fetchOrderBook('BTC/USDT')).toMatchObject({ bids: [[100, 0.006]] });
  expect(await client.fetchTrades('BTC/USDT')).toMatchObject([{ price: 100, side: 'sell' }]);
  await client.cancelOrder(id, 'BTC/USDT');
  // Both orders are listed: the filled sale and the buy that was just canceled, since this state
  // covers canceled orders too.
  expect(await client.fetchClosedOrders('BTC/USDT')).toHaveLength(2);
});

it('lists the balances of BitForex under the names that its pairs have', async () => {
  // The account holds XBT, which `fetchBalance` must list as BTC to agree with the symbol
  // BTC/USDT.
  exchanges.core.openAccount('other', 's', { XBT: 3 });
  const client = new bitforex({ ...config, apiKey: 'other' });
  expect(await client.fetchBalance()).toMatchObject({ BTC: { free: 3 } });
});

it('fails when BitForex rejects a request', async () => {
  const client = new bitforex(config);
  // The client itself rejects this side, before it sends anything.
  await expect(client.createOrder('BTC/USDT', 'limit', 'bye', 1, 1)).rejects.toThrow('side bye');
  // The order would cost 90 * 100 = 9000 USDT, but the account has 1000, so here the exchange
  // refuses.
  await expect(client.createOrder('BTC/USDT', 'limit', 'buy', 90, 100)).rejects.toThrow(
    'failed to create order',
  );
  await expect(client.cancelOrder('7', 'BTC/USDT')).rejects.toThrow('"success":false');
  await expect(client.fetchOpenOrders('X/Y')).rejects.toThrow('bitforex has no symbol X/Y');
  // Neither of the failed calls to `createOrder` may leave an order behind.
  expect(exchanges.core.orders).toEqual([]);
});

it('rejects CoinPark orders with an unknown type or side', async () => {
  const client = new CoinParkImpl(config);
  // Each pair has one wrong value and one valid value, so the checks of type and side are tested
  // separately.
  for (const [type, side] of [
    ['stop-limit', 'buy'],
    ['limit', 'sel'],
  ] as const) {
    await expect(client.createOrder('BTC/USDT', type, side, 1, 1)).rejects.toThrow('has no order');
  }
  await expect(client.fetchOrder('7')).rejects.toMatchObject({
    name: 'OrderNotFound',
    message: 'coinpark {"error":{"code":"2033","msg":"order"}}',
  });
  await expect(client.fetchClosedOrders()).rejects.toThrow('requires a symbol argument');
});

it('reaches the commands of CoinPark only at their own path', async () => {
  const client = new CoinParkImpl(config);
  const command = { cmd: 'orderpending/orderPendingList', body: { pair: 'BTC_USDT' } };
  await expect(client.privatePostOrderpending(command)).resolves.toBeDefined();
  // The same command is sent to another path, which must refuse it.
  await expect(client.privatePostTransfer(command)).rejects.toThrow('"code":"2068"');
});

it("sends CoinPark's own name of a coin that other exchanges call differently", async () => {
  const client = new CoinParkImpl(config);
  const pair = { coin_symbol: 'KEY', currency_symbol: 'BTC' };
  // This one function answers every `publicGetMdata` call, including any that loads the pairs, so
  // the check below looks only at the last call.
  const request = vi.fn(async () => ({ result: [pair] as never }));
  client.publicGetMdata = request;
  await client.fetchTrades('Bihu/BTC');
  expect(request).toHaveBeenLastCalledWith({ cmd: 'deals', pair: 'KEY_BTC', size: 200 });
});

it('reads the records of CoinPark in the form that the older clients use', async () => {
  const client = new CoinParkImpl(config);
  const row = { price: '10', deal_price: '9', amount: '3', deal_amount: '2', status: 4 };
  // `deal_price` takes precedence over `price`, and without `deal_money` the cost is 9 * 2 = 18.
  expect(client.parseOrder(row)).toMatchObject({ price: 9, status: 'traded-part', cost: 18 });
  await client.loadMarkets();
  // The answer has only a total, so the whole 1.5 counts as free and nothing as used.
  client.privatePostTransfer = async () => ({ result: { total_btc: '1.5' } as never });
  expect(await client.fetchBalance()).toMatchObject({ BTC: { free: 1.5, used: 0, total: 1.5 } });
});
