/*
 * Tests when the price notice appears, with hand-fed ticker data and a faked clock. `receive`
 * pushes prices through the shared quotation socket into the cache, `wait` moves time on by whole
 * seconds so that each screen's check can run, and `open` returns a function that reads the
 * current notice. The cache and the connection flag are shared by all screens, so they are reset
 * before each test.
 */
import { act, renderHook } from '@testing-library/react';
import type { PropsWithChildren } from 'react';
import { beforeEach, expect, it, vi } from 'vitest';
import { moveApp } from '../../../web/phone/AppState';
import { GlobalTickerCache } from '../../device/GlobalTickerCache';
import { AppStateProvider, useAppActive } from '../../navigation/useAppActive';
import { InApp } from '../../start/__fixtures__/InApp';
import { startApp } from '../../start/__fixtures__/phone';
import { getQuotationWebSocket } from '../quotationSocket';
import { usePriceNotice } from './usePriceNotice';
import { useTickerMap } from './useTickerMap';

// Ties the page to the app's state: going to the background ends the notice's timer, and coming
// back starts its count of seconds from zero.
vi.mock('../../navigation/usePageActive', () => ({ usePageActive: () => useAppActive() }));

const pairOf = (base: string) => ({ exchange: 'okex', base, quote: 'USDT' });
const [BTC, ETH, PRICELESS] = ['BTC', 'ETH', 'PRICELESS'].map(pairOf);

const wrapper = ({ children }: PropsWithChildren) => (
  <InApp>
    <AppStateProvider>{children}</AppStateProvider>
  </InApp>
);

/** Opens a screen with the prices of some pairs. Returns the text that marks them as old. */
function open(...pairs: (typeof BTC)[]) {
  const shown = pairs.flatMap((pair) => pair ?? []);
  const { result } = renderHook(
    () => {
      useTickerMap(shown);
      return usePriceNotice(shown);
    },
    { wrapper },
  );
  return () => result.current;
}

const MARK = 'network_error';
const quotations = () => getQuotationWebSocket();

const receive = (...bases: string[]) =>
  act(() =>
    quotations()
      .getTickerWebSocket()
      .handleTickerData(
        bases.map((b) => ({
          ...{ e: 'okex', n: b, b, q: 'USDT', p: 7, u: 7, c: 0, h: 7, l: 7, v: 1, w: 1 },
        })),
      ),
  );

/** Lets time pass, while the service sends the prices of some coins every second. */
function wait(seconds: number, ...sent: string[]) {
  for (let second = 0; second < seconds; second += 1) {
    // Prices come before the second passes, so after `wait(3, 'BTC')` the last one is already a
    // second old.
    if (sent.length > 0) receive(...sent);
    act(() => vi.advanceTimersByTime(1000));
  }
}

beforeEach(() => {
  startApp();
  // Before the clock is mocked: otherwise Node would cancel the connection with a mocked timer, and
  // its event loop would hang in later test files.
  quotations().close();
  vi.useFakeTimers();
  GlobalTickerCache.shared.tickerCache.clear();
  quotations().isDisconnected.next(false);
  // Keeps the socket from connecting, so that prices come only from `receive`.
  vi.spyOn(quotations(), 'start').mockReturnValue();
});

it('marks only the pair that the service no longer sends', () => {
  const [list, bitcoin, ether] = [open(BTC, ETH), open(BTC), open(ETH)];
  wait(20, 'BTC', 'ETH');
  expect([list(), bitcoin(), ether()]).toEqual([undefined, undefined, undefined]);
  // The last ETH price came at second 19. It is 9 seconds old after this wait and still live, but
  // 12 seconds old after the next one. The list stays unmarked because BTC is live.
  wait(8, 'BTC');
  expect(ether()).toBeUndefined();
  wait(3, 'BTC');
  expect([list(), bitcoin(), ether()]).toEqual([undefined, undefined, MARK]);
  wait(1, 'ETH');
  expect(ether()).toBeUndefined();
});

it('marks old prices at once while there is no connection, until a new one arrives', () => {
  receive('BTC');
  const screen = open(BTC);
  wait(3);
  quotations().isDisconnected.next(true);
  // Losing the connection doesn't age a price: at 9 seconds it is still live, and at 11 it no
  // longer is.
  wait(6);
  expect(screen()).toBeUndefined();
  wait(2);
  // These screens get only one check, before the four seconds that an opening page is given, so
  // their marks come from the lost connection.
  const [nextScreen, priceless] = [open(BTC), open(PRICELESS)];
  wait(1);
  expect([screen(), nextScreen(), priceless()]).toEqual([MARK, MARK, MARK]);
  // A connection alone isn't enough: the service may have a fault, and send nothing.
  quotations().isDisconnected.next(false);
  wait(2);
  // Screens that were marked stay so until a live price comes, while a pair without a price is
  // marked only during a disconnection.
  expect([screen(), nextScreen(), priceless()]).toEqual([MARK, MARK, undefined]);
  wait(1, 'BTC');
  expect([screen(), nextScreen()]).toEqual([undefined, undefined]);
});

it('marks prices a second after the app has returned from a long time in the background', () => {
  const screen = open(BTC);
  const returnAfter = (seconds: number) => {
    wait(3, 'BTC');
    act(() => moveApp('background'));
    wait(seconds);
    act(() => moveApp('foreground'));
    expect(screen()).toBeUndefined();
  };
  returnAfter(60);
  wait(3, 'BTC');
  expect(screen()).toBeUndefined();
  returnAfter(2);
  // The last price is 8 seconds old by now: one from before the move, two in the background and
  // five here.
  wait(5);
  expect(screen()).toBeUndefined();
  returnAfter(60);
  // One second is less than an opening page's four, so the mark depends on the connection counting
  // as lost after the long absence.
  wait(1);
  expect(screen()).toBe(MARK);
});

it('marks prices at once when the device wakes up', () => {
  const screen = open(BTC);
  // Restarts the timer that notices a sleep, so that it uses the mocked clock.
  act(() => moveApp('background'));
  act(() => moveApp('foreground'));
  wait(3, 'BTC');
  // Moves the date without firing any timers, as if the device had slept for an hour.
  vi.setSystemTime(Date.now() + 3_600_000);
  wait(2);
  expect(screen()).toBe(MARK);
});

it.each([-3_600_000, 3_600_000])('goes on when the clock is changed by %i ms', (change) => {
  const screen = open(BTC);
  wait(20, 'BTC');
  // Earlier prices now seem to come from the future or to be an hour old, and the pushes that
  // follow must make up for both.
  vi.setSystemTime(Date.now() + change);
  wait(3, 'BTC');
  expect(screen()).toBeUndefined();
  // The last price is 13 seconds old after this, so it must be marked whichever way the clock was
  // moved.
  wait(12);
  expect(screen()).toBe(MARK);
});
