/*
 * Tests how the hooks behind the forms react to slow, failing and outdated answers, and to forms
 * that are hidden and shown again. Each test renders a hook with an API whose answers it controls,
 * moves a fake clock forward, and compares what the hook returns or how many requests it sent.
 * Streams that never emit keep a request pending, so that a value still visible must come from an
 * earlier answer. Visibility is passed through a context whose value is a local variable, which
 * takes effect only with the next render.
 */
import type { AIGridStrategy, OldGridCheck } from '@kestrelvane/trade_lib';
import { act, renderHook } from '@testing-library/react';
import { createElement, type PropsWithChildren } from 'react';
import { concat, defer, EMPTY, NEVER, type Observable, of, Subject, take, throwError } from 'rxjs';
import { beforeEach, expect, it, vi } from 'vitest';
import { formAPI } from '../__fixtures__/formAPI';
import { $st, btcUsdt } from '../__fixtures__/forms';
import { useFee, useFundingRateText } from '../futures/futureTerms';
import { GridFutureProcessor } from '../futures/GridFutureProcessor';
import { useIGAIStrategy } from '../infinity/infinityService';
import { FormVisibleContext } from '../shared/FormVisibleContext';
import { useAvailableLoan, useLoanTerms } from './borrowingTerms';
import { GridUtils } from './GridUtils';
import { useMinInvest } from './minInvest';
import { useGridAIStrategy } from './old/useGridAIStrategy';
import { useGirdTradeLimit } from './tradeLimits';
import { type FeeQueries, useFeeRate } from './useFeeRate';

// The fake clock has to be in place before a hook is rendered, so that the timers for polling and
// repeating run on it.
beforeEach(() => void vi.useFakeTimers());

it('loads the fee once the connection is back', () => {
  let isOffline = true;
  const tradeAPI = {
    ...formAPI,
    // `defer` reads the flag at each subscription, so a repeated request sees the connection as it
    // is at that moment.
    queryExchangeFeeRate: () => defer(() => (isOffline ? throwError(() => 'offline') : of(0.001))),
  };
  const { result } = renderHook(() => useFeeRate(btcUsdt, tradeAPI, 'kucoin'));
  act(() => vi.advanceTimersByTime(60_000));
  expect(result.current).toEqual(['', 'network_error']);
  isOffline = false;
  // After a minute of failures the next attempt must still come within 10 seconds, so the pauses
  // may not grow without limit.
  act(() => vi.advanceTimersByTime(10_000));
  expect(result.current).toEqual([0.001, '']);
});

// The stream first emits a fee and then fails. The failure must neither remove that fee nor show
// an error.
it('keeps a stored fee, and waits longer and longer between requests for the current one', () => {
  const queryQuilmoFeeRate = vi.fn(() =>
    concat(
      of({ makerFeeRate: 0.001, takerFeeRate: 0.002 }),
      throwError(() => 'offline'),
    ),
  );
  const tradeAPI = { ...formAPI, queryQuilmoFeeRate };
  const { result } = renderHook(() => useFeeRate(btcUsdt, tradeAPI, 'quilmo.v2'));
  act(() => vi.advanceTimersByTime(60_000));
  expect(result.current).toEqual(['0.001', '']);
  // The first request and ten repeats. A fixed pause of one second would give about 60 requests in
  // this minute.
  expect(queryQuilmoFeeRate).toHaveBeenCalledTimes(11);
});

it('never returns the fee of the exchange that was selected before', () => {
  const binance = { ...formAPI, queryExchangeFeeRate: () => of(0.001) };
  // The second exchange never answers, so 0.001 could only be left over from the first one.
  const kucoin = { ...formAPI, queryExchangeFeeRate: () => NEVER };
  const { result, rerender } = renderHook(
    ({ tradeAPI, market }) => useFeeRate(btcUsdt, tradeAPI, market),
    { initialProps: { tradeAPI: binance as FeeQueries, market: 'binance' } },
  );
  expect(result.current).toEqual([0.001, '']);
  rerender({ tradeAPI: kucoin, market: 'kucoin' });
  expect(result.current).toEqual(['', 'not back']);
});

it('shows no profit of a futures grid before its fee is known', () => {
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
  // The single step from 100 to 110 earns 10 %, and two fees of 0.04 % leave about 9.92 %. With
  // one step, the smallest and the largest profit are equal.
  expect(result.current.profitPerGrid).toEqual([0.0992, 0.0992]);
});

it('shows an error while no strategy can be loaded, and the strategy once the service responds', () => {
  const strategy = { high: 2, low: 1 } as AIGridStrategy;
  let answer = throwError(() => 'offline') as Observable<AIGridStrategy | undefined>;
  const tradeAPI = { requireAIStrategyWithSymbol: () => defer(() => answer) };
  const { result } = renderHook(() => useGridAIStrategy(tradeAPI, 'BTC', 'USDT', 'kucoin'));
  expect(result.current).toEqual([undefined, true, '']);
  act(() => vi.advanceTimersByTime(60_000));
  // The hook still counts as loading next to the error, because it goes on trying.
  expect(result.current).toEqual([undefined, true, 'network_error']);

  // An answer without a strategy ends the loading and clears the error, but it isn't final: the
  // hook asks again and finds the strategy later.
  answer = of(undefined);
  act(() => vi.advanceTimersByTime(10_000));
  expect(result.current).toEqual([undefined, false, '']);
  answer = of(strategy);
  act(() => vi.advanceTimersByTime(27_000));
  expect(result.current).toEqual([strategy, false, '']);
});

/**
 * Counts the requests of all cases below and completes without a value.
 */
const sendRequest = vi.fn(() => EMPTY);
const services = {
  ...formAPI,
  market: 'binance',
  // Counts the request as well, but delivers a fee after it.
  queryExchangeFeeRate: () => concat(sendRequest(), of(0.001)),
  requestSwapFee: sendRequest,
  queryLeverageTradeInfo: sendRequest,
  queryFutureFundingRate: sendRequest,
};

it.each<[string, () => unknown]>([
  ['the interest of a loan', () => useLoanTerms(services, btcUsdt, 'USDT')],
  ['the fee on the spot market', () => useFeeRate(btcUsdt, services, 'binance')],
  ['the fee on the futures market', () => useFee(services)],
  ['the funding rate', () => useFundingRateText(services, btcUsdt, 'binance')],
])('fetches %s again when a form becomes visible after more than an hour', (_, useValue) => {
  // The cases share this mock, so the calls of the previous case have to be removed.
  sendRequest.mockClear();
  let isVisible = true;
  const { rerender } = renderHook(useValue, {
    wrapper: ({ children }: PropsWithChildren) =>
      createElement(FormVisibleContext, { value: isVisible }, children),
  });
  // Hides the form, lets the time pass and shows it again. Returns the number of requests since
  // the start of the test, not just the new ones.
  const requestsAfterHiding = (minutes: number) => {
    isVisible = false;
    rerender();
    vi.advanceTimersByTime(minutes * 60_000);
    isVisible = true;
    rerender();
    return sendRequest.mock.calls.length;
  };
  // The age counts from the last request, not from the hiding: after 10 minutes the first answer
  // is still used, and after 55 more it is 65 minutes old and fetched again.
  expect([requestsAfterHiding(10), requestsAfterHiding(55)]).toEqual([1, 2]);
});

/**
 * `Observable<never>` fits the answer type of either hook, so one mock can serve both.
 */
interface SuggestionService {
  requireAIStrategyWithSymbol(): Observable<never>;
  requireIGAIStrategy(): Observable<never>;
}

it.each<[string, (service: SuggestionService, price: number) => readonly unknown[]]>([
  ['grid', (service, price) => useGridAIStrategy(service, 'BTC', 'USDT', 'kucoin', price)],
  ['infinity grid', (service, price) => useIGAIStrategy('BTC', 'USDT', service, 'kucoin', price)],
])('fetches another %s when the suggested one no longer fits the market', (_, useSuggestion) => {
  const suggestions = new Subject<object>();
  // Each request takes one answer and completes. The subject stores nothing, so an answer sent
  // while no request is waiting is lost.
  const request = vi.fn(() => suggestions.pipe(take(1)) as Observable<never>);
  const service = { requireAIStrategyWithSymbol: request, requireIGAIStrategy: request };
  let isVisible = true;
  const { result, rerender } = renderHook((price) => useSuggestion(service, price), {
    initialProps: 100,
    wrapper: ({ children }: PropsWithChildren) =>
      createElement(FormVisibleContext, { value: isVisible }, children),
  });
  // The suggested range reaches from `low` to twice as much: 70 gives 70 to 140, which contains
  // the starting price of 100.
  const respond = (low: number) => act(() => suggestions.next({ low, high: 2 * low }));
  const wait = (seconds: number) => act(() => vi.advanceTimersByTime(seconds * 1000));
  const reopenAfter = (seconds: number) => {
    isVisible = false;
    rerender(100);
    wait(seconds);
    isVisible = true;
    rerender(100);
  };
  const LOADING = [undefined, true, ''];
  const suggested = (low: number) => [{ low, high: 2 * low }, false, ''];

  respond(70);
  // The suggestion survives the first 20 seconds. After the second 20 it is too old, although the
  // price hasn't moved, and a new one is loaded.
  reopenAfter(20);
  expect(result.current).toEqual(suggested(70));
  reopenAfter(20);
  expect(result.current).toEqual(LOADING);
  respond(80);
  expect(request).toHaveBeenCalledTimes(2);

  // A price of 50 lies below the range of 80 to 160, so the suggestion is dropped at once, without
  // waiting for it to age.
  rerender(50);
  wait(0);
  expect(result.current).toEqual(LOADING);
  // The service hasn't noticed the crash yet: its suggestion stays visible until there is another.
  respond(80);
  // As long as the suggestion doesn't fit, the next request follows 30 seconds after the answer:
  // not yet after 29, but one second later.
  wait(29);
  expect(request).toHaveBeenCalledTimes(3);
  wait(1);
  expect(request).toHaveBeenCalledTimes(4);
  expect(result.current).toEqual(suggested(80));
  // The range of 40 to 80 contains the price of 50 again.
  respond(40);
  expect(result.current).toEqual(suggested(40));

  // The price moves around the border of the range.
  for (let second = 0; second < 60; second += 1) {
    // 39 is outside the range of 40 to 80, and 41 is inside.
    rerender(second % 2 ? 41 : 39);
    wait(1);
    respond(40);
  }
  // Four requests were sent before the loop, so at most three may be added in this minute. A
  // request each time the price leaves the range would add about 30.
  expect(request.mock.calls.length).toBeLessThanOrEqual(7);
});

it('keeps showing the minimum while it is fetched again for the same grid', () => {
  // Only the first request is answered. The later ones stay pending, which shows what the hook
  // returns while it waits.
  const answers = [of({ result: true, min_quote_investment: 50 }), NEVER, NEVER];
  const tradeAPI = { checkGridOrderCanCreate: () => answers.shift() ?? NEVER };
  const { result, rerender } = renderHook(
    ({ top, refreshKey }) =>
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
        refreshKey,
      ),
    { initialProps: { top: '3', refreshKey: 1 } },
  );
  expect(result.current).toBe('50');
  // A new refresh key asks again for the same grid, so the old minimum still applies. A new top
  // price makes it another grid, whose minimum is unknown.
  rerender({ top: '3', refreshKey: 2 });
  expect(result.current).toBe('50');
  rerender({ top: '4', refreshKey: 2 });
  expect(result.current).toBe('');
});

it('keeps the limits of a grid while those of another range load, but not for another pair', () => {
  const limits = { amount: { min: '0.1', max: null }, cost: { min: '5', max: null } };
  // One answer for each request in turn: the limits, a pending request, a failure, and a pending
  // request for the other pair.
  const answers = [of(limits), NEVER, throwError(() => 'offline'), NEVER];
  const queryTradeLimit = vi.fn(
    (..._range: [min: unknown, max: unknown]) => answers.shift() ?? NEVER,
  );
  const tradeAPI = { queryTradeLimit };
  const { result, rerender } = renderHook(
    ({ top, price, symbol }) => useGirdTradeLimit(top, '2', price, '', symbol, tradeAPI),
    { initialProps: { top: '4', price: '3', symbol: btcUsdt } },
  );
  expect(result.current).toBe(limits);
  // The range from 2 to 4 is widened for the request, to half of its bottom and twice its top.
  expect(queryTradeLimit.mock.lastCall?.slice(0, 2)).toEqual(['1', '8']);
  rerender({ top: '5', price: '3', symbol: btcUsdt });
  expect(result.current).toBe(limits);
  // A new price alone sends no request.
  rerender({ top: '5', price: '3.1', symbol: btcUsdt });
  expect(queryTradeLimit).toHaveBeenCalledTimes(2);
  // The limits of this range can't be loaded.
  rerender({ top: '6', price: '3', symbol: btcUsdt });
  expect(result.current).toBe(limits);
  // The limits belong to the pair, so those of the old one must disappear even though nothing has
  // replaced them yet.
  rerender({ top: '6', price: '3', symbol: { ...btcUsdt, symbol: 'ETH/USDT' } });
  expect(result.current).toBeUndefined();
});

it('shows the loan terms of the selected coin and pair', () => {
  const answers = [formAPI.queryLeverageTradeInfo()];
  const tradeAPI = { queryLeverageTradeInfo: () => answers.shift() ?? NEVER };
  const { result, rerender } = renderHook(({ pair, coin }) => useLoanTerms(tradeAPI, pair, coin), {
    initialProps: { pair: btcUsdt, coin: 'USDT' },
  });
  expect(result.current).toEqual({ debtRate: '0.013%', liquidationBar: '1.1' });
  // One answer holds the rates of both coins, so changing the coin needs no request. A second one
  // would stay pending here and leave the terms empty.
  rerender({ pair: btcUsdt, coin: 'BTC' });
  expect(result.current).toEqual({ debtRate: '0.02%', liquidationBar: '1.1' });
  // The request depends on the pair, and the terms of the old pair must not be shown while the new
  // ones load.
  rerender({ pair: { ...btcUsdt, base: 'ETH' }, coin: 'USDT' });
  expect(result.current).toEqual({ debtRate: '', liquidationBar: '' });
});

it('fetches the available loan only while the form is visible, and keeps showing it', () => {
  let isVisible = true;
  const queryDeptAvaliable = vi.fn(formAPI.queryDeptAvaliable);
  const tradeAPI = { queryDeptAvaliable };
  const { result, rerender } = renderHook(() => useAvailableLoan(tradeAPI, 'USDT'), {
    wrapper: ({ children }: PropsWithChildren) =>
      createElement(FormVisibleContext, { value: isVisible }, children),
  });
  // Clears the count first, so that the result covers only the given period.
  const requestsIn = (seconds: number) => {
    queryDeptAvaliable.mockClear();
    act(() => vi.advanceTimersByTime(seconds * 1000));
    return queryDeptAvaliable.mock.calls.length;
  };
  // Polling every 5 seconds sends requests at 0, 5 and 10 seconds. The first also waits for a
  // timer, so it falls into this period and not into the rendering.
  expect(requestsIn(11)).toBe(3);
  isVisible = false;
  rerender();
  expect(requestsIn(60)).toBe(0);
  expect(result.current).toBe('1000.12');
  isVisible = true;
  rerender();
  // Showing the form starts the polling anew with an immediate request, instead of waiting for the
  // next 5 seconds to pass.
  expect(requestsIn(1)).toBe(1);
});

it('checks the balance of an old grid only while the form is visible, and keeps the amounts', () => {
  let isVisible = true;
  const need = { enough: true, errMsg: '', needBase: 0.5, realNeedBase: 0.5, needQuote: 100 };
  const checkGridRequireBalance = vi.fn((_: OldGridCheck) => of({ ...need, realNeedQuote: 100 }));
  const tradeAPI = { ...formAPI, checkGridRequireBalance };
  // The top and bottom price, the quantity of each grid, the number of price lines and the latest
  // price.
  const range = [30000, 20000, 0.01, 11, 25000] as const;
  const { result, rerender } = renderHook(
    ({ quote }) =>
      GridUtils.useRequiredBalance(btcUsdt, 1, quote, ...range, tradeAPI, 'binance', $st),
    {
      initialProps: { quote: 5000 },
      wrapper: ({ children }: PropsWithChildren) =>
        createElement(FormVisibleContext, { value: isVisible }, children),
    },
  );
  isVisible = false;
  // Neither change of the balance may send a request while the form is hidden.
  rerender({ quote: 4900 });
  rerender({ quote: 4800 });
  expect(checkGridRequireBalance).toHaveBeenCalledTimes(1);
  // The total is in quote coins: 0.5 BTC at 25000 are 12500 USDT, and 100 more make 12600.
  expect(result.current).toEqual(['= 12600 USDT', '(0.5BTC+100USDT)', false, '']);
  isVisible = true;
  rerender({ quote: 4800 });
  // Showing the form sends one request for the latest balance; the 4900 in between is skipped.
  expect(checkGridRequireBalance).toHaveBeenCalledTimes(2);
  expect(checkGridRequireBalance.mock.lastCall?.[0].got_quote_amount).toBe('4800');
});

it.each<[string, (request: () => Observable<never>) => void]>([
  [
    'the fee',
    (request) => useFeeRate(btcUsdt, { ...formAPI, queryExchangeFeeRate: request }, 'kucoin'),
  ],
  [
    'a suggestion',
    (request) => useIGAIStrategy('BTC', 'USDT', { requireIGAIStrategy: request }, 'kucoin'),
  ],
])('stops repeating the failed request for %s while the form is hidden', (_, useAnswer) => {
  let isVisible = true;
  const fail = vi.fn(() => throwError(() => 'offline'));
  const { rerender } = renderHook(() => useAnswer(fail), {
    wrapper: ({ children }: PropsWithChildren) =>
      createElement(FormVisibleContext, { value: isVisible }, children),
  });
  const requestsIn = (seconds: number) => {
    fail.mockClear();
    act(() => vi.advanceTimersByTime(seconds * 1000));
    return fail.mock.calls.length;
  };
  // A lower bound is enough here, as the pauses between the attempts may grow.
  expect(requestsIn(60)).toBeGreaterThan(3);
  isVisible = false;
  rerender();
  // A whole hour, so that a long pause that was already running would have ended within it.
  expect(requestsIn(3600)).toBe(0);
  isVisible = true;
  rerender();
  // The repeats must start again by themselves once the form is visible, without any change of the
  // inputs.
  expect(requestsIn(60)).toBeGreaterThan(3);
});
