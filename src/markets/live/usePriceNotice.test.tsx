import { act, renderHook } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { moveApp } from '../../../web/phone/AppState';
import { InApp } from '../../start/__fixtures__/InApp';
import { startApp } from '../../start/__fixtures__/phone';
import { getQuotationWebSocket } from '../quotationSocket';
import { usePriceNotice } from './usePriceNotice';

const open = () => renderHook(usePriceNotice, { wrapper: InApp }).result;

const setDisconnected = (isDisconnected: boolean) =>
  act(() => getQuotationWebSocket().isDisconnected.next(isDisconnected));

const wait = (ms: number) => act(() => vi.advanceTimersByTime(ms));

beforeEach(() => {
  startApp();
  vi.useFakeTimers();
  const quotations = getQuotationWebSocket();
  quotations.close();
  vi.spyOn(quotations, 'start').mockReturnValue();
});

it('reports old prices after 6 seconds without a connection, then at once on new screens', () => {
  const screen = open();
  setDisconnected(true);
  wait(5000);
  expect(screen.current).toBeUndefined();
  // The socket reports another failed attempt to reconnect, which must not restart the delay.
  setDisconnected(true);
  wait(1000);
  expect([screen.current, open().current]).toEqual(['network_error', 'network_error']);
  setDisconnected(false);
  wait(2900);
  expect(screen.current).toBe('network_error');
  // Some pairs have no price that the service could send.
  wait(100);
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
  setDisconnected(false);
  wait(3000);
  expect(screen.current).toBeUndefined();
  returnAfter(2000);
  wait(5000);
  expect(screen.current).toBeUndefined();
  setDisconnected(false);
  returnAfter(60_000);
  wait(1000);
  expect(screen.current).toBe('network_error');
});
