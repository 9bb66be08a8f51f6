import type { AIGridStrategy } from '@kestrelvane/trade_lib';
import { act, renderHook } from '@testing-library/react';
import { createElement, type PropsWithChildren } from 'react';
import { defer, NEVER, type Observable, of, throwError } from 'rxjs';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { formAPI } from '../__fixtures__/formAPI';
import { btcUsdt } from '../__fixtures__/forms';
import { useFundingRateText } from '../futures/futureTerms';
import { GridFutureProcessor } from '../futures/GridFutureProcessor';
import { FormVisibleContext } from '../shared/FormVisibleContext';
import { useAvailableLoan, useLoanTerms } from './borrowingTerms';
import { useMinInvest } from './minInvest';
import { useGridAIStrategy } from './old/useGridAIStrategy';
import { useFeeRate } from './useFeeRate';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

it('a form learns its fee once the connection is back', () => {
  let isOffline = true;
  const tradeAPI = {
    ...formAPI,
    queryExchangeFeeRate: () => defer(() => (isOffline ? throwError(() => 'offline') : of(0.001))),
  };
  const { result } = renderHook(() => useFeeRate(btcUsdt, tradeAPI, 'kucoin'));
  act(() => vi.advanceTimersByTime(60_000));
  expect(result.current).toEqual(['', 'network_error']);
  isOffline = false;
  act(() => vi.advanceTimersByTime(10_000));
  expect(result.current).toEqual([0.001, '']);
});

it('a futures grid promises no profit before its fee is known', () => {
  let isOffline = true;
  const tradeAPI = {
    ...formAPI,
    requestSwapFee: () =>
      defer(() => (isOffline ? throwError(() => 'offline') : of({ taker: 0.0004 }))),
  };
  const range = ['long', '110', '100', '2', '', 0, 'arithmetic'] as const;
  const market = ['100', btcUsdt, 'binance', tradeAPI, 'future_grid'] as const;
  const { result } = renderHook(() =>
    GridFutureProcessor.useUserParams(...range, '', '', '', '', '', ...market, 1, 'text', ''),
  );
  act(() => vi.advanceTimersByTime(60_000));
  expect(result.current.profitPerGrid).toBeUndefined();
  isOffline = false;
  act(() => vi.advanceTimersByTime(10_000));
  expect(result.current.profitPerGrid).toEqual([0.0992, 0.0992]);
});

it('a form tells that the service can not be asked for a strategy, and learns it once it can', () => {
  const strategy = { high: 2, low: 1 } as AIGridStrategy;
  let answer = throwError(() => 'offline') as Observable<AIGridStrategy | undefined>;
  const tradeAPI = { requireAIStrategyWithSymbol: () => defer(() => answer) };
  const { result } = renderHook(() => useGridAIStrategy(tradeAPI, 'BTC', 'USDT', 'kucoin'));
  expect(result.current).toEqual([undefined, true, '']);
  act(() => vi.advanceTimersByTime(60_000));
  expect(result.current).toEqual([undefined, true, 'network_error']);

  answer = of(undefined);
  act(() => vi.advanceTimersByTime(3000));
  expect(result.current).toEqual([undefined, false, '']);
  answer = of(strategy);
  act(() => vi.advanceTimersByTime(3000));
  expect(result.current).toEqual([strategy, false, '']);
});

const ask = vi.fn(() => NEVER);
const services = {
  requireAIStrategyWithSymbol: ask,
  queryLeverageTradeInfo: ask,
  queryFutureFundingRate: ask,
};

it.each<[string, () => unknown]>([
  ['the grid that it proposes', () => useGridAIStrategy(services, 'BTC', 'USDT', 'kucoin')],
  ['the interest of its loan', () => useLoanTerms(services, btcUsdt, 'USDT')],
  ['the funding rate', () => useFundingRateText(services, btcUsdt, 'binance')],
])('a form that is seen again after hours asks anew for %s', (_, useAnswer) => {
  ask.mockClear();
  let isVisible = true;
  const { rerender } = renderHook(useAnswer, {
    wrapper: ({ children }: PropsWithChildren) =>
      createElement(FormVisibleContext, { value: isVisible }, children),
  });
  const lookAwayFor = (minutes: number) => {
    isVisible = false;
    rerender();
    vi.advanceTimersByTime(minutes * 60_000);
    isVisible = true;
    rerender();
    return ask.mock.calls.length;
  };
  expect([lookAwayFor(10), lookAwayFor(55)]).toEqual([1, 2]);
});

it('a minimum that is only asked for again stays until the answer', () => {
  const answers = [of({ result: true, min_quote_investment: 50 }), NEVER, NEVER];
  const tradeAPI = { checkGridOrderCanCreate: () => answers.shift() ?? NEVER };
  const { result, rerender } = renderHook(
    ({ top, press }) =>
      useMinInvest(
        'grid_v3',
        'long',
        'USDT',
        'arithmetic',
        top,
        '1',
        '5',
        btcUsdt,
        'kucoin',
        tradeAPI,
        '2',
        '',
        undefined,
        0.001,
        press,
      ),
    { initialProps: { top: '3', press: 1 } },
  );
  expect(result.current).toBe('50');
  rerender({ top: '3', press: 2 });
  expect(result.current).toBe('50');
  rerender({ top: '4', press: 2 });
  expect(result.current).toBe('');
});

it('a loan is shown at the terms of its own coin and pair', () => {
  const answers = [formAPI.queryLeverageTradeInfo()];
  const tradeAPI = { queryLeverageTradeInfo: () => answers.shift() ?? NEVER };
  const { result, rerender } = renderHook(({ pair, coin }) => useLoanTerms(tradeAPI, pair, coin), {
    initialProps: { pair: btcUsdt, coin: 'USDT' },
  });
  expect(result.current).toEqual({ debtRate: '0.013%', liquidationBar: '1.1' });
  rerender({ pair: btcUsdt, coin: 'BTC' });
  expect(result.current).toEqual({ debtRate: '0.02%', liquidationBar: '1.1' });
  rerender({ pair: { ...btcUsdt, base: 'ETH' }, coin: 'USDT' });
  expect(result.current).toEqual({ debtRate: '', liquidationBar: '' });
});

it('a form asks what can be borrowed only while it is seen, and goes on showing it', () => {
  let isVisible = true;
  const queryDeptAvaliable = vi.fn(formAPI.queryDeptAvaliable);
  const tradeAPI = { queryDeptAvaliable };
  const { result, rerender } = renderHook(() => useAvailableLoan(tradeAPI, 'USDT'), {
    wrapper: ({ children }: PropsWithChildren) =>
      createElement(FormVisibleContext, { value: isVisible }, children),
  });
  const asksIn = (seconds: number) => {
    queryDeptAvaliable.mockClear();
    act(() => vi.advanceTimersByTime(seconds * 1000));
    return queryDeptAvaliable.mock.calls.length;
  };
  expect(asksIn(11)).toBe(3);
  isVisible = false;
  rerender();
  expect(asksIn(60)).toBe(0);
  expect(result.current).toBe('1000.12');
  isVisible = true;
  rerender();
  expect(asksIn(1)).toBe(1);
});
