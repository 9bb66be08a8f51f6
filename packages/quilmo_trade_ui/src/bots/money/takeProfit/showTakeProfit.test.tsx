/*
 * Checks how `showTakeProfit` calls its `onHidden` callback when celebrations follow one another
 * or are tapped away.
 */
import { act, fireEvent, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { renderInTheme } from '../../../__fixtures__/renderInTheme';
import { showTakeProfit } from './showTakeProfit';

test('reports each celebration as hidden once, also one that another celebration replaces', () => {
  renderInTheme(null);
  const [replaced, closed] = [vi.fn(), vi.fn()];
  act(() => showTakeProfit(1, 'USDT', replaced));
  act(() => showTakeProfit(2, 'BTC', closed));
  expect([replaced, closed].map(({ mock }) => mock.calls.length)).toEqual([1, 0]);

  // The tap lands on the second celebration. Nothing is open when the third one starts, so
  // `closed` isn't called again.
  fireEvent.click(screen.getByRole('button'));
  act(() => showTakeProfit(3, 'ETH'));
  expect([replaced, closed].map(({ mock }) => mock.calls.length)).toEqual([1, 1]);
});
