/*
 * Selects a point on the balance chart, switches the range away and back, and expects the marker
 * to stay gone.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { InApp } from '../start/__fixtures__/InApp';
import { startApp } from '../start/__fixtures__/phone';
import { HistoryBalanceChart } from './HistoryBalanceChart';
import { HistoryBalanceRange } from './portfolioRecords';

vi.mock('@kestrelvane/quilmo_trade_ui', async (importOriginal) => ({
  ...(await importOriginal<object>()),
  // A click stands in for a touch on the second point, so the test needs at least two balances.
  LineChart: ({ onSelect }: { onSelect: (index: number) => void }) => (
    <button type="button" onClick={() => onSelect(1)}>
      touch
    </button>
  ),
}));

it('removes the marker when the range changes, also after a return to the first range', () => {
  startApp();
  const historyBalances = [1, 2, 3].map((timestamp) => ({ timestamp, total: 5, balances: [] }));
  const chartOf = (historyRange: HistoryBalanceRange) => (
    <HistoryBalanceChart {...{ historyRange, historyBalances }} hideBalance={false} />
  );
  const { rerender } = render(chartOf(HistoryBalanceRange.day7), { wrapper: InApp });
  fireEvent.click(screen.getByText('touch'));
  // `getByText` throws without a match, which proves that the marker was there before the range
  // changes.
  screen.getByText('marker_date:');
  // The return to `day7` matters: a selection merely hidden during `day30` would match its range
  // again and reappear.
  for (const range of [HistoryBalanceRange.day30, HistoryBalanceRange.day7]) {
    rerender(chartOf(range));
    expect(screen.queryByText('marker_date:')).toBeNull();
  }
});
