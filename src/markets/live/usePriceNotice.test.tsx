import { act, renderHook } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { moveApp } from '../../../web/phone/AppState';
import { InApp } from '../../start/__fixtures__/InApp';
import { startApp } from '../../start/__fixtures__/phone';
import { getQuotationWebSocket } from '../quotationSocket';
import { usePriceNotice } from './usePriceNotice';

const open = () => renderHook(usePriceNotice, { wrapper: InApp }).result;

const disconnect = () => act(() => getQuotationWebSocket().isDisconnected.next(true));

const price = {
  e: 'okex',
  n: 'BTC',
  b: 'BTC',
  q: 'USDT',
  p: 7,
  u: 7,
  c: 0,
  h: 7,
  l: 7,
  v: 1,
  w: 1,
};
const receivePrice = () =>
  act(() => getQuotationWebSocket().getTickerWebSocket().handleTickerData([price]));

const wait = (ms: number) => act(() => vi.advanceTimersByTime(ms));

beforeEach(() => {
  startApp();
  vi.useFakeTimers();
  const quotations = getQuotationWebSocket();
  quotations.close();
  vi.spyOn(quotations, 'start').mockReturnValue();
  receivePrice();
});

it('reports old prices 6 seconds after a lost connection, then at once on new screens', () => {
  const screen = open();
  disconnect();
  wait(5000);
  expect(screen.current).toBeUndefined();
  // The socket reports another failed attempt to reconnect, which must not restart the delay.
  disconnect();
  wait(1000);
  expect([screen.current, open().current]).toEqual(['network_error', 'network_error']);
  receivePrice();
  wait(300);
  expect(screen.current).toBeUndefined();
});

it('reports old prices a second after the app has returned from a long time in the background', () => {
  const screen = open();
  const returnAfter = (ms: number) => {
    moveApp('background');
    wait(ms);
    moveApp('foreground');
  };
  returnAfter(60_000);
  wait(900);
  receivePrice();
  wait(3000);
  expect(screen.current).toBeUndefined();
  returnAfter(2000);
  wait(5000);
  expect(screen.current).toBeUndefined();
  receivePrice();
  returnAfter(60_000);
  wait(1000);
  expect(screen.current).toBe('network_error');
});
