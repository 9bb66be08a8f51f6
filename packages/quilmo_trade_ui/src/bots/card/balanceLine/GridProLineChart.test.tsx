/*
 * Renders the balance chart of a bot with an empty history, first without and then with a known
 * price, and reads the drawn points as text.
 */
import { createFakeAPI } from '@kestrelvane/trade_lib';
import { act } from '@testing-library/react';
import { of } from 'rxjs';
import { expect, test, vi } from 'vitest';
import { renderInTheme } from '../../../__fixtures__/renderInTheme';
import { CardPricedContext } from '../cardPriced';
import { GridProLineChart } from './GridProLineChart';

vi.mock('../../../kit/charts/LineChart', () => ({
  LineChart: ({ points }: { points: readonly { y: number }[] }) =>
    points.map(({ y }) => `${y * 100}%`).join(' '),
}));

test('the chart of a new bot claims no profit while the price is unknown', () => {
  vi.useFakeTimers();
  const tradeApi = createFakeAPI('kucoin');
  tradeApi.queryGridProBalanceSequence = () =>
    of({ period_type: 1, previous_history_trx: 0, sequence: [] });
  const chart = (isPriced: boolean) => (
    <CardPricedContext value={isPriced}>
      <GridProLineChart
        orderType="grid_v3"
        orderId="bot"
        earnCoin="USDT"
        isRunning
        timestamp={0}
        trx_24h={0}
        trx_history={0}
        totalCost={1000}
        totalProfit={isPriced ? 50 : 0}
        tradeApi={tradeApi}
      />
    </CardPricedContext>
  );
  const { container, rerender } = renderInTheme(chart(false));
  // The history is requested 200 ms after mounting. Without this step the chart would still be
  // loading.
  act(() => void vi.advanceTimersByTime(1000));
  expect(container.textContent).toBe('');
  rerender(chart(true));
  // The start counts as 0, and the present as 50 / 1000 = 5 %.
  expect(container.textContent).toBe('0% 5%');
});
