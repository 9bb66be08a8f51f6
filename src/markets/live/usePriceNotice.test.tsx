import { act, renderHook } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { InApp } from '../../start/__fixtures__/InApp';
import { startApp } from '../../start/__fixtures__/phone';
import { getQuotationWebSocket } from '../quotationSocket';
import { usePriceNotice } from './usePriceNotice';

it('reports old prices after 6 seconds without a connection, then at once on new screens', () => {
  startApp();
  vi.useFakeTimers();
  const quotations = getQuotationWebSocket();
  quotations.close();
  const open = () => renderHook(usePriceNotice, { wrapper: InApp }).result;
  const screen = open();
  act(() => quotations.isDisconnected.next(true));
  act(() => vi.advanceTimersByTime(5000));
  expect(screen.current).toBeUndefined();
  // The socket reports another failed attempt to reconnect, which must not restart the delay.
  act(() => quotations.isDisconnected.next(true));
  act(() => vi.advanceTimersByTime(1000));
  expect([screen.current, open().current]).toEqual(['network_error', 'network_error']);
  act(() => quotations.isDisconnected.next(false));
  expect(screen.current).toBeUndefined();
});
