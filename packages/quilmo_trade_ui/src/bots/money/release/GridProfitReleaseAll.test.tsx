import type { ReleasableProfit, TradeAPIImpl, TransferRecord } from '@kestrelvane/trade_lib';
import { act, fireEvent, screen } from '@testing-library/react';
import { of, Subject } from 'rxjs';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { renderInTheme } from '../../../__fixtures__/renderInTheme';
import { removeOpenDialogs } from '../../../kit/dialogs/dialogStream';
import { GridProfitReleaseAll } from './GridProfitReleaseAll';

// The spinner takes its colour from the app's store.
vi.mock('react-redux', () => ({ useSelector: () => 'grey' }));

const amounts = { BTC: '5', ETH: '3', SOL: '0.00000001', ADA: '0.000000005' };
const rows = Object.entries(amounts).map(
  ([base, maxAmount]): ReleasableProfit => ({
    orderId: base,
    orderType: 'grid_v3',
    base,
    quote: 'USDT',
    maxAmount,
    symbol: `${base}/USDT`,
    withdrawCurrency: 'USDT',
  }),
);
const texts = {
  grid_profit_extract_confirm: 'Release',
  batch_release_progress: 'Releasing {success} of {total}',
  batch_release_cancel: 'Stop',
  batch_release_success_toast: 'Released {success} of {total}',
};

/** The bots whose transfer is under way, each with the stream that tells how it has ended. */
let outcomes: Map<string, Subject<TransferRecord[]>>;
const tradeApi = {
  getAllReleaseProfit: () => of(rows),
  transferProfit: (_type: string, id: string) => {
    outcomes.set(id, new Subject());
    return of({ transfer_id: id });
  },
  queryTransferRecord: (_type: string, id: string) => outcomes.get(id),
} as unknown as TradeAPIImpl;

const tap = (text: string | RegExp) => fireEvent.click(screen.getByText(text));
const succeed = (id: string) =>
  act(() =>
    outcomes.get(id)?.next([{ transfer_id: id, status: 'success', amount: '1', coin: 'USDT' }]),
  );

beforeEach(() => {
  vi.useFakeTimers();
  outcomes = new Map();
  renderInTheme(<GridProfitReleaseAll tradeApi={tradeApi} />, texts);
});
afterEach(() => {
  vi.useRealTimers();
});

it('releases the ticked bots that have a profit, and tells of the end once all have ended', () => {
  tap(/^ETH/);
  tap(/^SOL/);
  tap(/^SOL/);
  // It has nothing to release.
  tap(/^ADA/);
  tap('Release');
  expect([...outcomes.keys()]).toEqual(['BTC', 'SOL']);

  succeed('BTC');
  screen.getByText('Releasing 1 of 2');
  succeed('SOL');
  expect(screen.queryByText(/^Releasing/)).toBeNull();
  screen.getByText('Released 2 of 2');
});

it('lets who has waited long enough go on, and counts what has been released by then', () => {
  tap('Release');
  succeed('ETH');
  expect(screen.queryByText('Stop')).toBeNull();
  act(() => vi.advanceTimersByTime(8000));
  tap('Stop');
  screen.getByText('Released 1 of 3');
  expect(outcomes.get('BTC')?.observed).toBe(false);
});

it('tells of the end also when a notification has closed all questions meanwhile', () => {
  tap('Release');
  succeed('BTC');
  act(removeOpenDialogs);
  succeed('ETH');
  succeed('SOL');
  screen.getByText('Released 3 of 3');
});
