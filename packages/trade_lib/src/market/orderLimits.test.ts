/*
 * Checks, through a whole adapter, how the pairs of an exchange are loaded and found, and how new
 * orders are held against their limits. `listing` replaces only the adapter's source of raw
 * records, so filtering, conversion, storage and the limit check are the real ones. It also leaves
 * the adapter in the shared `api`, so each test has to call it before using `api`. The last table
 * calls `_getValidMinAmount` directly, without an adapter.
 */
import { firstValueFrom, lastValueFrom, of, throwError } from 'rxjs';
import { beforeEach, describe, expect, it } from 'vitest';
import { installHostServices } from '../__fixtures__/hostServices';
import { vaultKey } from '../__fixtures__/vaultKey';
import type { BaseTradingApi } from '../adapters/BaseTradingApi';
import { instanceApiAdapterWithKey } from '../adapters/instanceApiAdapterWithKey';
import type { CreateOrderRequest } from '../orders/CreateOrderRequest';
import type { MarketRecord } from '../pairs/marketRecord';
import { _getValidMinAmount } from '../pairs/minOrderAmount';

const record = (fields: Partial<MarketRecord> = {}): MarketRecord => ({
  symbol: 'ETHUSDT',
  base: 'ETH',
  quote: 'USDT',
  ...fields,
});

let api: BaseTradingApi;

/** Creates an adapter whose exchange lists these pairs. */
function listing(records: MarketRecord[], market = 'binance'): BaseTradingApi {
  api = instanceApiAdapterWithKey(vaultKey(market));
  api.getExchangeSymbolsObservable = () => of(records);
  return api;
}

beforeEach(() => installHostServices());

describe('pairs of an exchange', () => {
  it('lists the pairs that can be traded, with their decimals and limits', async () => {
    listing([
      record({ base: 'OLD', active: false }),
      record({
        precision: { price: -2, amount: 5 },
        limits: { amount: { min: 0.001, max: null }, cost: { min: 10 } },
        info: { filters: [{ multiplierUp: '5' }, { multiplierDown: 0.2 }] },
      }),
      record({ base: 'DOT' }),
    ]);
    const [eth, dot, ...others] = await firstValueFrom(api.getExchangeSymbols());
    // Only `active: false` removes a pair: ETH and DOT leave `active` out and stay.
    expect(others).toEqual([]);
    expect(eth).toMatchObject({
      precision: 2,
      amount: 5,
      marketOrderEnable: true,
      multiplierUp: 5,
      multiplierDown: 0.2,
      limit: { amount: { min: 0.001 }, cost: { min: 10 }, spending: { min: null, max: null } },
    });
    expect(dot).toMatchObject({ precision: 8, amount: 8, limit: undefined });
    // `toBe` holds because the list and the adapter's map share the same objects, so a change to
    // one shows in the other.
    expect(api.getSymbol('ETH', 'USDT')).toBe(eth);
  });

  it('finds a pair in upper or lower case, and loads the pairs only once', async () => {
    let loads = 0;
    listing([]).getExchangeSymbolsObservable = () => {
      loads += 1;
      return of([record()]);
    };
    expect(await firstValueFrom(api.getSymbolInfoObservable('eth', 'usdt'))).toMatchObject({
      symbol: 'ETHUSDT',
    });
    // An unknown pair must not cause a second load: the stored list isn't empty, so
    // `loadedSymbols` answers from it, and the count stays at 1.
    expect(await firstValueFrom(api.getSymbolInfoObservable('DOT', 'USDT'))).toBeUndefined();
    expect(loads).toBe(1);
  });

  it('uses the listed pair on Huobi when no local adapter can load the latest limits', async () => {
    // On Huobi the adapter is first asked for the latest limits. An answer without `precision`
    // makes `getSymbolInfoObservable` fall back to the listed pair, whose precision is 2.
    listing([record({ precision: { price: 2 } })], 'huobi.pro');
    expect(await firstValueFrom(api.getSymbolInfoObservable('eth', 'usdt'))).toMatchObject({
      precision: 2,
    });
  });
});

const limits = { amount: { min: 0.001 }, price: { min: 10 }, cost: { min: 5 } };
const order = { base: 'eth', quote: 'usdt', side: 'buy', type: 'limit' } as const;
const manual = (price: string | number, amount: string | number): CreateOrderRequest => ({
  customParam: { ...order, price, amount },
});

describe('the check before an order', () => {
  // Amount, price and value are checked in this order, and the first broken limit decides the
  // code. The trailing sale has a peak of max(8, 11) = 11, and 11 × (1 − 0.1) = 9.9 is below 10.
  // The grid is worth 20 × 0.2 = 4 at its lowest price, below 5, though 40 × 0.2 = 8 would pass. A
  // market purchase has its spending of 5 compared with the price minimum of 10. In floating
  // point, 0.7 × 0.1 falls just under 0.07, so that case needs decimal arithmetic. A price of 0
  // skips the value check.
  it.each<[string, CreateOrderRequest, Partial<MarketRecord>, object | true]>([
    ['a good order', manual('20', '1'), { limits }, true],
    ['too small an amount', manual(20, '0.0009'), { limits }, { code: 1, msg: '0.001' }],
    ['too low a price', manual('9.99', 1), { limits }, { code: 2, msg: '10' }],
    ['too small a value', manual('20', '0.2'), { limits }, { code: 3, msg: '5' }],
    [
      'too low a price of a cheap coin',
      manual('0.000000001', '1'),
      { limits: { price: { min: 1e-8 } } },
      { code: 2, msg: '0.00000001' },
    ],
    [
      'a value that floating point would miss',
      manual('0.7', '0.1'),
      { limits: { cost: { min: 0.07 } } },
      true,
    ],
    ['no price', manual(0, 1), { limits: { cost: { min: 5 } } }, true],
    ['a pair without bounds', manual(0, 0), {}, true],
    ['a bound that is a text', manual(1, 1), JSON.parse('{"limits":{"amount":{"min":"7"}}}'), true],
    [
      'a market purchase',
      { marketParam: { ...order, type: 'market', spending: '5' } },
      { limits },
      { code: 2, msg: '10' },
    ],
    [
      'a market sale of nothing',
      { marketParam: { ...order, type: 'market', side: 'sell' } },
      { limits: { price: { min: 10 } } },
      true,
    ],
    [
      'a trailing sale, at the price where it would sell',
      {
        trailingStopLimitParam: {
          ...order,
          type: 'trailing_sell',
          buy: '0',
          trigger: '8',
          tickerPrice: 11,
          trailing_percentage: '0.1',
          amount: '1',
          loss_stop: '',
        },
      },
      { limits },
      { code: 2, msg: '10' },
    ],
    [
      'a grid, at its lowest price',
      {
        gridParam: { ...order, type: 'grid', high: 40, low: 20, number: 5, amount: 0.2, stop: '' },
      },
      { limits },
      { code: 3, msg: '5' },
    ],
    [
      'a DCA bot, which is not checked',
      { aipParam: { ...order, type: 'aip', per_volume: 1, interval: 1 } },
      { limits },
      true,
    ],
  ])('gives the right result for %s', async (_name, request, pair, outcome) => {
    const check = lastValueFrom(listing([record(pair)]).createFilterObservable(request));
    if (outcome === true) expect(await check).toBe(true);
    else await expect(check).rejects.toMatchObject({ response: outcome });
  });

  it.each([
    ['1.25', { response: { code: 4, msg: '0.5' } }],
    ['1.5', undefined],
  ])('accepts only multiples of the price unit: %s', async (price, failure) => {
    // The empty `limits` matters: a pair without limits passes before its price unit is looked at.
    // With the unit 0.5, 1.25 leaves a remainder of 0.25 and fails, while 1.5 leaves none.
    listing([record({ limits: {}, info: { price_increment: '0.5' } })], 'probit');
    const check = lastValueFrom(api.createFilterObservable(manual(price, 1)));
    if (failure) await expect(check).rejects.toMatchObject(failure);
    else expect(await check).toBe(true);
  });

  it('fails when the pairs cannot be loaded', async () => {
    // `loadSymbol` swaps a failure for a network error only when the answer was lost. This one has
    // to reach the caller unchanged.
    listing([]).getExchangeSymbolsObservable = () => throwError(() => ({ code: -1 }));
    await expect(lastValueFrom(api.createFilterObservable(manual(1, 1)))).rejects.toEqual({
      code: -1,
    });
  });
});

// In the first row the value minimum needs 10 / 5000 = 0.002, and the result lies one step of 4
// decimals above it. In the second, the amount minimum of 0.1 is the larger one and wins. A price
// of 0 or a missing pair gives "0". In the fifth row `amount_decimal` takes precedence over
// `amount`, and 0.12 goes up to 0.2, since 0.1 would be below the minimum.
it.each([
  [{ limit: { amount: { min: 0.001 }, cost: { min: 10 } }, amount: 4 }, 5000, '0.0021'],
  [{ limit: { amount: { min: 0.1 }, cost: { min: 10 } }, amount: 4 }, 5000, '0.1'],
  [{ limit: { cost: { min: 10 } }, amount: 4 }, 0, '0'],
  [{ limit: { amount: { min: 0.0000001 } } }, 1, '0.000001'],
  [{ limit: { amount: { min: 0.12 } }, amount: 4, amount_decimal: 1 }, 1, '0.2'],
  [undefined, 1, '0'],
])('the smallest amount of %j at %s is %s', (symbol, price, amount) => {
  expect(_getValidMinAmount(symbol, price)).toBe(amount);
});
