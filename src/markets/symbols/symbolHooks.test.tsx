import { act, renderHook, waitFor } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { settle, startApp, stored } from '../../start/__fixtures__/phone';
import { ExchangeDataProvider } from '../ExchangeDataProvider';
import { useExchangeSymbol } from './useExchangeSymbol';
import { useRelatedSymbols } from './useRelatedSymbols';
import { useSymbolData } from './useSymbolData';

vi.mock('../quotationSocket', () => ({ getQuotationWebSocket: vi.fn() }));

/** By a part of the path under which each exchange is asked. */
const lists = {
  '/quilmo.v2/spot/': ['BTC3P/USDT', 'BTC/USDT'],
  '/kucoin/spot/': ['ADA/USDT'],
  // The older service names the pairs of every exchange: here one is enough.
  '/trades/fetch_markets': ['BTC/USDT', 'BTC.SWAP/USDT', 'BTC.SWAP/BUSD', 'ETH.SWAP/USDT'],
};

beforeEach(async () => {
  await stored.clear();
  startApp((path) => {
    const [, names] = Object.entries(lists).find(([part]) => path.includes(part)) ?? [];
    if (!names) throw new Error(`no connection: ${path}`);
    const data = names.map((symbol) => {
      const [base, quote] = symbol.split('/');
      return { symbol, base, quote };
    });
    return { code: 0, data };
  });
  await settle();
});

it('never shows the pairs of another exchange', async () => {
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
  // It runs no bots, so nobody trades there from here.
  rerender({ exchange: 'upbit' });
  await act(settle);
  expect(seen.at(-1)).toEqual(['upbit', undefined]);
  expect(seen).not.toContainEqual(['quilmo.v2', 'ADA']);
});

it('learns what has been listed since the device kept the pairs', async () => {
  ExchangeDataProvider.symbolCacheMap.clear();
  const data = [{ symbol: 'OLD/USDT', base: 'OLD', quote: 'USDT', isSpot: true }];
  await stored.setItem('exchange_symbols_kucoin', JSON.stringify({ data, timestamp: 1 }));
  const { result } = renderHook(() => useSymbolData('kucoin'));
  await waitFor(() => expect(result.current?.allSymbols[0]?.base).toBe('ADA'));
});

it('knows a pair by its list, or by its name where there is none', async () => {
  const { result, rerender } = renderHook(
    ({ exchange }) => useExchangeSymbol(exchange, 'BTC3P', 'USDT'),
    { initialProps: { exchange: 'quilmo.v2' } },
  );
  await waitFor(() => expect(result.current).toMatchObject({ baseDisplay: 'BTC3L', precision: 8 }));
  rerender({ exchange: 'upbit' });
  expect(result.current).toEqual({
    symbol: 'BTC3P/USDT',
    base: 'BTC3P',
    quote: 'USDT',
    baseDisplay: 'BTC3P',
    isSpot: true,
    isLeverage: false,
  });
});

it('finds the pairs of one coin on its own market', async () => {
  const { result } = renderHook(() => useRelatedSymbols('binance', 'BTC.SWAP'));
  await waitFor(() => expect(result.current).toBeDefined());
  expect(result.current?.map(({ symbol }) => symbol)).toEqual(['BTC.SWAP/USDT', 'BTC.SWAP/BUSD']);
});
