/*
 * Selects a point in the chart and then moves the window of data, to check that the selection
 * follows the time and not the position in the list.
 */
import type { ChartSize } from '@kestrelvane/quilmo_trade_ui';
import { fireEvent, render, screen } from '@testing-library/react';
import type { ReactNode } from 'react';
import { expect, it, vi } from 'vitest';
import { InApp } from '../../start/__fixtures__/InApp';
import { startApp } from '../../start/__fixtures__/phone';
import { MoneyFlowChart } from './MoneyFlowChart';
import { moneyFlowPoints } from './moneyFlowData';

const size = { width: 300, height: 225 };

interface ChartBoxProps {
  onTouch: (x: number, size: ChartSize) => void;
  children: (size: ChartSize) => ReactNode;
}

vi.mock('@kestrelvane/quilmo_trade_ui', async (importOriginal) => ({
  ...(await importOriginal<object>()),
  // Replaces touch and layout by a button that touches the right edge, which selects the newest
  // point.
  ChartBox: ({ onTouch, children }: ChartBoxProps) => (
    <>
      <button type="button" onClick={() => onTouch(size.width, size)}>
        touch
      </button>
      {children(size)}
    </>
  ),
}));

it('shows the newest total of the selected time, and no marker when this time has passed', () => {
  startApp();
  // Four slots of 15 minutes, starting at 0, 900, 1800 and 2700 seconds.
  const slots = [1, 20, 300, 4000].map((f, index) => ({ t: index * 900, f }));
  const chartOf = (first: number, last: number) => (
    <MoneyFlowChart moneyFlows={moneyFlowPoints(slots.slice(first, last), [])} />
  );
  const { rerender } = render(chartOf(0, 3), { wrapper: InApp });
  fireEvent.click(screen.getByText('touch'));
  const total = () => screen.queryByText('marker_capital_flow_total')?.nextSibling?.textContent;
  // The slot at 1800 is selected: 1 + 20 + 300. Without the first slot, the same time totals 320.
  expect(total()).toBe('321');
  rerender(chartOf(1, 4));
  expect(total()).toBe('320');
  // Only the slot at 2700 is left.
  rerender(chartOf(3, 4));
  expect(total()).toBeUndefined();
});
