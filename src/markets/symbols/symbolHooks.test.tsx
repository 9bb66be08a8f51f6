/*
 * Runs the hooks that supply pairs against a simulated server and device storage. Before each
 * test, the storage is emptied and the app is started with a server that answers from `lists`. The
 * tests then switch exchanges, plant outdated data or replace the server, and wait for the value
 * that the hook settles on.
 */
import { act, renderHook, waitFor } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { InApp } from '../../start/__fixtures__/InApp';
import { settle, startApp, stored } from '../../start/__fixtures__/phone';
import { dispatch } from '../../store/dispatch';
import { ExchangeDataProvider } from '../ExchangeDataProvider';
import { useExchangeSymbol } from './useExchangeSymbol';
import { useLeverageSymbols } from './useLeverageSymbols';
import { useRelatedSymbols } from './useRelatedSymbols';
import { useSymbolData } from './useSymbolData';

// The hooks run without a real screen here, so the page always counts as active.
vi.mock('../../navigation/usePageActive', () => ({ usePageActive: () => true }));

// The mock returns undefined, so no socket is opened.
vi.mock('../quotationSocket', () => ({ getQuotationWebSocket: vi.fn() }));

/** The pairs that the server lists, by a part of the request's path. */
const lists = {
  '/quilmo.v2/spot/': ['BTC3P/USDT', 'BTC/USDT'],
  '/kucoin/spot/': ['ADA/USDT'],
  // The path of the older service, which lists the pairs of all other exchanges.
  '/trades/fetch_markets': ['BTC/USDT', 'BTC.SWAP/USDT', 'BTC.SWAP/BUSD', 'ETH.SWAP/USDT'],
};

beforeEach(async () => {
  await stored.clear();
  // Answers by the first entry of `lists` whose key occurs in the path. Other paths fail like a
  // lost connection.
  startApp((path) => {
    const [, names] = Object.entries(lists).find(([part]) => path.includes(part)) ?? [];
    if (!names) throw new Error(`no connection: ${path}`);
    // Sends just the names. Other fields that the tests expect, such as `precision`, have to be
    // filled in by the app.
    const data = names.map((symbol) => {
      const [base, quote] = symbol.split('/');
      return { symbol, base, quote };
    });
    return { code: 0, data };
  });
  await settle();
});

it('never shows the pairs of the previous exchange', async () => {
  // Records each render with the exchange it was for, so that a single render with the previous
  // exchange's pairs is caught, even if the next one corrects it.
  const seen: [string, string | undefined][] = [];
  const { rerender } = renderHook(
    ({ exchange }) => {
      seen.push([exchange, useSymbolData(exchange)?.allSymbols[0]?.base]);
    },
    { initialProps: { exchange: 'kucoin' } },
  );
  await waitFor(() => expect(seen.at(-1)).toEqual(['kucoin', 'ADA']));
  rerender({ exchange: 'quilmo.v2' });
  await waitFor(() => expect(seen.at(-1)).toEqual(['quilmo.v2', 'BTC']));
  // The app can't trade on "upbit", so it loads no pairs of this exchange.
  rerender({ exchange: 'upbit' });
  // `waitFor` would succeed at once on an undefined result. Settling first gives a late response
  // the chance to show up.
  await act(settle);
  expect(seen.at(-1)).toEqual(['upbit', undefined]);
  expect(seen).not.toContainEqual(['quilmo.v2', 'ADA']);
});

it('replaces outdated stored pairs with the current ones', async () => {
  // The map belongs to the class and outlives a test, so pairs cached in memory could otherwise
  // hide the stored list.
  ExchangeDataProvider.symbolCacheMap.clear();
  const data = [{ symbol: 'OLD/USDT', base: 'OLD', quote: 'USDT', isSpot: true }];
  // The key has the form that `symbolKeyOf` makes. The timestamp 1 lies in 1970, far outside the
  // five minutes in which a list counts as fresh.
  await stored.setItem('exchange_symbols_kucoin', JSON.stringify({ data, timestamp: 1 }));
  const { result } = renderHook(() => useSymbolData('kucoin'));
  await waitFor(() => expect(result.current?.allSymbols[0]?.base).toBe('ADA'));
});

it('reads a pair from the exchange’s list, or from its name when there is no list', async () => {
  const { result, rerender } = renderHook(
    ({ exchange }) => useExchangeSymbol(exchange, 'BTC3P', 'USDT'),
    { initialProps: { exchange: 'quilmo.v2' } },
  );
  // The name BTC3L and the precision aren't in the response: they show that the pair was read from
  // the processed list.
  await waitFor(() => expect(result.current).toMatchObject({ baseDisplay: 'BTC3L', precision: 8 }));
  rerender({ exchange: 'upbit' });
  // Checked without waiting, because the pair made from the name has to be there right after the
  // switch. It has no `precision` or `amount`.
  expect(result.current).toEqual({
    symbol: 'BTC3P/USDT',
    base: 'BTC3P',
    quote: 'USDT',
    baseDisplay: 'BTC3P',
    isSpot: true,
    isLeverage: false,
  });
});

// The list for "binance" also holds BTC/USDT and ETH.SWAP/USDT. The first is left out although its
// coin is BTC, the second because its coin differs.
it('finds only futures pairs for a futures coin', async () => {
  const { result } = renderHook(() => useRelatedSymbols('binance', 'BTC.SWAP'));
  await waitFor(() => expect(result.current).toBeDefined());
  expect(result.current?.map(({ symbol }) => symbol)).toEqual(['BTC.SWAP/USDT', 'BTC.SWAP/BUSD']);
});

it('finds the pairs that can be traded with borrowed funds, and the highest leverage of each', async () => {
  // Replaces the server of `beforeEach`. ADA_USDT has no ratios and must be missing from the
  // result, while BTC_USDT yields the larger of 2 and 3.
  startApp((path) =>
    path.endsWith('/order/pair_config')
      ? {
          code: 0,
          data: { BTC_USDT: { leverage_ratios: [2, 3] }, ADA_USDT: { leverage_ratios: [] } },
        }
      : {},
  );
  const key = {
    exchange: 'quilmo.v2',
    key_id: 'k1',
    alias: '',
    exchangeIndex: 1,
    isExpired: false,
  };
  // The key goes into the store before the hook first renders.
  dispatch('TYPE_KEY_INFO_LIST_UPDATE', { userId: 'u1', keyInfos: [key] });
  const { result } = renderHook(useLeverageSymbols, { wrapper: InApp });
  await waitFor(() =>
    expect(result.current).toEqual([{ base: 'BTC', quote: 'USDT', maxLeverage: 3 }]),
  );
});
