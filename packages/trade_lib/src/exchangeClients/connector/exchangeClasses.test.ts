/*
 * Checks how the client classes turn exchange records into markets and orders, without any
 * network. Tests either replace a request method on one client with a function that returns fixed
 * rows, or pass a row straight to `parseOrder`. The client's own reading code then runs on those
 * rows. Most expectations use `toMatchObject`, so fields that aren't listed in them may have any
 * value.
 */
import { expect, it, vi } from 'vitest';
import { BiboxEx } from './BiboxEx';
import { BitfinexEx } from './BitfinexEx';
import { BittrexEx } from './BittrexEx';
import { CryptopiaEx } from './CryptopiaEx';
import { HitbtcEx } from './HitbtcEx';
import { HuobiProEx } from './HuobiProEx';
import { KuCoinEx } from './KuCoinEx';
import { UexEx } from './UexEx';
import { ZbEx } from './ZbEx';

const key = { key: 'k', secret: 's' };

// Each entry holds a name, a function that creates a prepared client, and the fields expected of
// its market. The shared assertions require every entry to yield exactly one market, BTC/USDT.
it.each([
  [
    'Bittrex',
    () => {
      const client = new BittrexEx();
      // `BaseCurrency` is the quote here. The row says nothing about activity or precision, so the
      // expected `false` and 8 are what the client fills in.
      const row = { MarketName: 'USDT-BTC', MarketCurrency: 'BTC', BaseCurrency: 'USDT' };
      client.publicGetMarkets = async () => ({ result: [row] });
      return client;
    },
    { id: 'USDT-BTC', active: false, precision: { amount: 8, price: 8 } },
  ],
  [
    'HitBTC',
    () => {
      const client = new HitbtcEx(key);
      // The trailing zero of '0.010' must not count: the price precision is 2, not 3. The minimum
      // cost is the product of both steps, 0.01 * 0.0001 = 0.000001.
      const row = { quote_currency: 'USDT', quantity_increment: '0.0001', tick_size: '0.010' };
      // The second pair has the same coins but is a future. The client must leave it out, or the
      // check for a single market fails.
      client.publicGetPublicSymbol = async () => ({
        BTCUSDT: { ...row, base_currency: 'BTC' },
        BTCUSDT_PERP: { ...row, base_currency: 'BTC', type: 'futures' },
      });
      return client;
    },
    {
      precision: { price: 2, amount: 4 },
      limits: { price: { min: 0.01 }, cost: { min: 0.000001 } },
    },
  ],
  [
    'KuCoin',
    () => {
      const client = new KuCoinEx();
      const [name, quoteCurrency] = ['BTC-USDT', 'USDT'];
      const sizes = {
        quoteMinSize: '1',
        quoteMaxSize: '100',
        baseMinSize: '0.5',
        baseMaxSize: '1000',
      };
      const steps = { quoteIncrement: '0.00001', priceIncrement: '0.001' };
      const row = { symbol: name, name, baseCurrency: 'BTC', quoteCurrency, enableTrading: true };
      client.publicGetSymbols = async () => ({ data: [{ ...row, ...sizes, ...steps }] });
      return client;
    },
    {
      precision: { price: 3, amount: 5 },
      limits: { price: { min: 0.005, max: 1000 }, amount: { min: 1, max: 100 } },
    },
  ],
  [
    'UEX',
    () => {
      const client = new UexEx();
      // The exchange's codes are in lower case; the market keeps that form in `id` but has
      // upper-case `base` and `quote`.
      const row = { symbol: 'btcusdt', base_coin: 'btc', count_coin: 'usdt' };
      const data = [{ ...row, amount_precision: 4, price_precision: 2 }];
      client.publicGetCommonSymbols = async () => ({ data });
      return client;
    },
    { id: 'btcusdt', precision: { amount: 4, price: 2 } },
  ],
])('reads the pairs of %s', async (_name, create, market) => {
  const markets = await create().fetchMarkets();
  expect(markets).toHaveLength(1);
  expect(markets[0]).toMatchObject({ symbol: 'BTC/USDT', base: 'BTC', quote: 'USDT', ...market });
});

it('reads the pairs of Huobi, with the coin that is free of fees', async () => {
  const client = new HuobiProEx(key);
  const row = { 'quote-currency': 'btc', 'amount-precision': 4, 'price-precision': 6 };
  const answers = { data: [{ ...row, 'base-currency': 'omg' }] };
  // The function returns the same `answers` object on each call, so replacing `answers.data` below
  // changes what the next request receives.
  Object.assign(client, { spotPublicGetV1CommonSymbols: async () => answers });
  expect(await client.fetchMarkets()).toMatchObject([
    { id: 'omgbtc', taker: 0, maker: 0, limits: { amount: { min: 0.0001 }, cost: { min: 0 } } },
  ]);
  answers.data = [];
  await expect(client.fetchMarkets()).rejects.toThrow('returned empty response: []');
});

it('reads the order format of each exchange', () => {
  // The reported `deal_money` is zero although 2 of 3 are filled, so the cost must be calculated:
  // 10 * 2 = 20.
  const bibox = new BiboxEx(key).parseOrder({
    id: 7,
    order_type: 1,
    order_side: 2,
    price: '10',
    amount: '3',
    deal_amount: '2',
    deal_money: '0',
    status: 2,
  });
  expect(bibox).toMatchObject({ id: '7', type: 'market', side: 'sell', cost: 20, remaining: 1 });

  // The time has seven decimals and no zone. It must be read as UTC, and the fraction of a second
  // is dropped.
  const TimeStamp = '2018-01-05T10:20:30.1234567';
  const cryptopia = new CryptopiaEx().parseOrder({ TimeStamp, OrderId: 1, Type: 'Buy', Amount: 2 });
  expect(cryptopia).toMatchObject({ datetime: '2018-01-05T10:20:30.000Z', side: 'buy' });

  // No markets are loaded, so the symbol has to come from the text 'XYZ-USDT' itself.
  const kucoin = { id: 'a', symbol: 'XYZ-USDT', size: '2', dealSize: '0.5', isActive: false };
  expect(new KuCoinEx().parseOrder(kucoin)).toMatchObject({
    symbol: 'XYZ/USDT',
    remaining: 1.5,
    status: 'closed',
  });
});

it("keeps the exchange's own names of coins", () => {
  expect(new BitfinexEx(key).commonCurrencyCode('USD')).toBe('USD');
  // The library's base class would rename XBT to BTC by default, so this fails if the client loses
  // its own version of the method.
  expect(new HitbtcEx(key).commonCurrencyCode('XBT')).toBe('XBT');
});

it('returns only the closed orders when the exchange lists orders of all states', async () => {
  const zb = new ZbEx();
  const order = { type: 'limit', side: 'buy' } as const;
  // Each id equals its status, so the result shows which orders passed the filter.
  const all = ['open', 'closed', 'canceled'].map((status) => ({ ...order, id: status, status }));
  zb.fetchOrders = vi.fn(async () => all);
  expect(await zb.fetchClosedOrders('BTC/USDT', 1, 10)).toMatchObject([{ id: 'closed' }]);
  // The caller's limit of 10 isn't passed on. The filter runs after the request, so a page of 10
  // mixed orders could hold fewer than 10 closed ones.
  expect(zb.fetchOrders).toHaveBeenCalledWith('BTC/USDT', 1, 200, {});
});
