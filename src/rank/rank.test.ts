/*
 * Checks three steps between a rank list and a copied bot: choosing the user's key and pair,
 * turning the ranked grid into an order, and picking the circle for a user without a picture. The
 * exchanges are replaced by a spy on `ExchangeDataProvider.getFakeProvider` that answers from a
 * small table. That spy is shared by the tests of the first group, so their order matters. The
 * later tests call pure conversions with records built by `symbolOf` and `ranked`.
 */
import type { ExchangeSymbol, SymbolLimit } from '@kestrelvane/trade_lib';
import { renderHook } from '@testing-library/react';
import { EMPTY, NEVER, of, throwError } from 'rxjs';
import { describe, expect, it, test, vi } from 'vitest';
import { ExchangeDataProvider } from '../markets/ExchangeDataProvider';
import { convertToCopyOrder } from './convertToCopyOrder';
import { getTradeSelectedInfoForCopyTrade } from './copyTarget';
import type { RankedOrder } from './rankRecords';
import { useCircleTitle } from './useCircleTitle';

/**
 * Splits the pair for its coins, so 'ETH/BTC' gives the base ETH and the quote BTC. `decimals` is
 * spread last and can therefore override the precision of 4 and the amount of 2.
 */
const symbolOf = (pair: string, limit?: SymbolLimit, decimals?: object): ExchangeSymbol => {
  const [base = '', quote = ''] = pair.split('/');
  return {
    symbol: pair,
    base,
    quote,
    baseDisplay: base,
    isLeverage: false,
    isSpot: true,
    precision: 4,
    amount: 2,
    marketOrderEnable: true,
    limit,
    ...decimals,
  };
};

/**
 * The id defaults to the exchange's name, which lets the expected texts name a key by its
 * exchange. A second key of one exchange needs an id of its own.
 */
const keyOf = (exchange: string, key_id = exchange, isExpired = false) => ({
  exchange,
  key_id,
  alias: '',
  exchangeIndex: 1,
  isExpired,
});

describe('the key and the pair for a copy', () => {
  // The order within a row matters. BTC/USDT stands neither first in its row nor first by the
  // alphabet, so only a preference for known quotes finds it. XRP/EUR stands before XRP/DAI, so
  // taking the first listed pair would fail.
  const listed: Record<string, string[]> = {
    kucoin: ['ETH/BTC', 'ETH/USDT'],
    okex: ['BTC/EUR', 'BTC/USDT', 'BTC/DAI'],
    bittrex: ['XRP/EUR', 'XRP/DAI'],
  };
  vi.spyOn(ExchangeDataProvider, 'getFakeProvider').mockImplementation(
    (exchange) =>
      ({
        // An exchange without a row, such as 'lost', fails like one that can't be reached.
        getExchangeSymbols: () => {
          const pairs = listed[exchange];
          return pairs ? of(pairs.map((pair) => symbolOf(pair))) : throwError(() => 'no list');
        },
        // Only 'lost' has saved pairs; the others emit undefined, as if nothing had been stored.
        getExchangeSymbolsFromLocal: () =>
          of(exchange === 'lost' ? [symbolOf('DOT/USDT')] : undefined),
      }) as unknown as ExchangeDataProvider,
  );
  // The expired key comes first, so a result that names 'kucoin' instead of 'old' proves that it
  // was passed over.
  const keys = [keyOf('kucoin', 'old', true), keyOf('kucoin'), keyOf('lost'), keyOf('okex')];
  // Passes null and undefined on unchanged, because they differ: null means that no key trades the
  // pair, undefined that the pairs are unknown.
  const find = async (base: string, quote?: string, own = [...keys, keyOf('bittrex')]) => {
    const found = await getTradeSelectedInfoForCopyTrade(own, base, quote, undefined);
    return found && `${found.keyInfo.key_id} ${found.symbol.symbol}`;
  };

  test.each([
    ['the best known quote', 'BTC', undefined, 'okex BTC/USDT'],
    ['the first quote by the alphabet, of unknown ones', 'XRP', undefined, 'bittrex XRP/DAI'],
    ['the very quote that is asked for', 'ETH', 'BTC', 'kucoin ETH/BTC'],
    ['a saved pair of an exchange that does not answer', 'DOT', undefined, 'lost DOT/USDT'],
    ['none where no key trades the pair', 'ETH', 'EUR', null],
  ])('%s', async (_, base, quote, expected) => {
    expect(await find(base, quote)).toBe(expected);
  });

  it('is the current selection itself when it fits, even with an expired key', async () => {
    const current = {
      keyInfo: keyOf('kucoin', 'old', true),
      symbol: symbolOf('ETH/BTC'),
      isFuture: false,
    };
    expect(await getTradeSelectedInfoForCopyTrade(keys, 'ETH', undefined, current)).toBe(current);
    // The selected pair is ETH/BTC, so asking for USDT rules it out, yet the selected key is kept.
    // `toBe` compares identity: the equal 'old' key in `keys` would not pass.
    const other = await getTradeSelectedInfoForCopyTrade(keys, 'ETH', 'USDT', current);
    expect(other?.keyInfo).toBe(current.keyInfo);
  });

  it('is found without asking the exchanges after the first one that fits', async () => {
    const getProvider = vi.mocked(ExchangeDataProvider.getFakeProvider);
    // Forgets the calls of earlier tests but keeps the table's answers.
    getProvider.mockClear();
    expect(await find('ETH', 'BTC')).toBe('kucoin ETH/BTC');
    expect(getProvider.mock.calls).toEqual([['kucoin']]);
  });

  it('is unknown after ten seconds at most when no exchange answers', async () => {
    vi.useFakeTimers();
    // `NEVER` neither emits nor completes, and `EMPTY` completes without a value, so only a time
    // limit can end the search.
    const provider = { getExchangeSymbols: () => NEVER, getExchangeSymbolsFromLocal: () => EMPTY };
    // Replaces the table for whatever runs later in this group, so tests that need the table
    // belong above this one.
    vi.spyOn(ExchangeDataProvider, 'getFakeProvider').mockReturnValue(
      provider as unknown as ExchangeDataProvider,
    );
    const onResult = vi.fn();
    // Not awaited, because the promise settles only once the fake clock moves on.
    getTradeSelectedInfoForCopyTrade(keys, 'BTC', 'USDT', undefined).then(onResult);
    await vi.advanceTimersByTimeAsync(10_000);
    // A promise that is still pending would leave the list of calls empty; one call with undefined
    // shows that it has settled.
    expect(onResult.mock.calls).toEqual([[undefined]]);
  });
});

/**
 * One price is text and the other a number, since the service may send both forms. At four
 * decimals they become 1.2346 and 1.2345.
 */
const ranked = (changes: Partial<RankedOrder> = {}): RankedOrder => ({
  id: 'ranked',
  exchange: 'binance',
  base: 'ETH',
  quote: 'USDT',
  high: '1.23456',
  low: 1.23454,
  number: 200,
  grid_type: 'geometric',
  ...changes,
});

describe('a ranked grid', () => {
  const limit = { amount: { min: 1 } };
  const convert = (limits: SymbolLimit, changes?: Partial<RankedOrder>, exchange = 'binance') =>
    convertToCopyOrder(symbolOf('ETH/USDT', limits), ranked(changes), exchange);

  // The ranked bot has 200 grids, so 150 and 99 show that the number is cut to what the narrow
  // price range or the kind of grid allows.
  test.each([
    ['kucoin', 'exchangeGridV3Order', { number: 150, initBaseAmount: 0, gridType: 'geometric' }],
    ['bitfinex', 'exchangeGridProOrder', { number: 150, initBaseAmount: 0, gridType: 'geometric' }],
    ['binance', 'exchangeGridOrder', { number: 99, amount: 1 }],
  ])('becomes the kind of grid that %s supports', (exchange, name, figures) => {
    const order = convert(limit, {}, exchange);
    expect(order).toMatchObject({ id: 'ranked', exchange, base: 'ETH', quote: 'USDT' });
    expect(order).toHaveProperty(name, { high: 1.2346, low: 1.2345, ...figures });
  });

  it('has no type on an exchange that runs no grid', () => {
    expect(convert(limit, {}, 'unknown')).not.toHaveProperty('orderType');
  });

  // The first case needs 10.001 / 0.5 = 20.002 coins at the low price, which is rounded up to
  // 20.01, since 20.00 would cost too little. In the second, 10 / 0.5 = 20 coins would cost 40 at
  // the high price of 2, above the maximum of 25.
  test.each([
    ['at least the minimum cost', { cost: { min: 10.001 } }, 20.01],
    [
      'nothing when the minimum cost at the low price exceeds the maximum at the high one',
      { cost: { min: 10, max: 25 } },
      undefined,
    ],
    ['nothing below the minimum price', { price: { min: 0.6 } }, undefined],
    ['nothing above the maximum price', { price: { max: 1.9 } }, undefined],
  ])('trades %s', (_, limits, amount) => {
    // The minimum amount stays in the limits, because its absence alone would already prevent a
    // copy.
    const order = convert({ ...limit, ...limits }, { high: 2, low: 0.5 });
    expect(order?.exchangeGridOrder?.amount).toBe(amount);
  });

  test.each([
    ['without a minimum amount', {}, {}],
    ['whose low price rounds to 0', limit, { low: 0.00004 }],
    ['whose prices are equal', limit, { high: 1, low: 1 }],
  ])('%s can not be copied', (_, limits, changes) => {
    expect(convert(limits, changes)).toBeUndefined();
  });
});

// T has index 19 and takes the palette's colour 19. The digit 4 has index 26 + 4 = 30, which wraps
// round the 21 colours to 9. A name without a Latin letter or digit takes the colour of A but
// keeps its own first character.
test.each([
  ['~tidepool', '#FF93AD', 'T'],
  ['42north', '#61E0C2', '4'],
  ['渡り鳥', '#FF9C8E', '渡'],
  [undefined, '#FF9C8E', ''],
  [null, '#FF9C8E', ''],
])('shows the user %s as a circle of colour %s with the letter "%s"', (account, color, letter) => {
  expect(renderHook(() => useCircleTitle(account)).result.current).toEqual([color, letter]);
});
