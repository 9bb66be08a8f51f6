/*
 * Takes one bot from opening through running to closing under fake timers, and checks that the
 * time before the closing doesn't count towards being stuck.
 */
import type { TradeAPIImpl } from '@kestrelvane/trade_lib';
import { act, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { renderInTheme } from '../../../__fixtures__/renderInTheme';
import { gridBot } from '../__fixtures__/gridBot';
import { GridOrderProgressView } from './GridOrderProgressView';

const MINUTE = 60_000;
const STUCK = 'grid_order_stuck_button_progress_order_cancel';

test('shows a closing bot as stuck only when the closing itself takes too long', () => {
  vi.useFakeTimers();
  const view = (status: string, record: object) => (
    <GridOrderProgressView
      order={gridBot('grid_v3', { status }, { create_time: opened, ...record })}
      tradeApi={{} as TradeAPIImpl}
    />
  );
  // `view` reads this only when it is called, so it can be declared below it. The fake timers are
  // already on, so this is the fake clock's time.
  const opened = Date.now();
  const { rerender } = renderInTheme(view('prepare', {}));
  rerender(view('running', {}));
  // Longer than a closing may take, but the bot is running, so these minutes must not count.
  act(() => void vi.advanceTimersByTime(6 * MINUTE));
  rerender(view('destroy_grid', { status: 'canceling' }));
  act(() => void vi.advanceTimersByTime(4 * MINUTE));
  screen.getByText(/^grid_pro_cancel_order_content1/);
  expect(screen.queryByText(STUCK)).toBeNull();
  // The closing has now lasted 4 + 2 = 6 minutes, which is over the limit of five.
  act(() => void vi.advanceTimersByTime(2 * MINUTE));
  screen.getByText(STUCK);
});
