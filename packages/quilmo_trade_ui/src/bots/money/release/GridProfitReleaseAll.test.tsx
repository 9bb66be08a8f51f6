/*
 * Tests the release of several bots' profit at once, from the selection to the closing toast. The
 * fake `tradeApi` accepts each transfer immediately and leaves its outcome to a subject per bot,
 * which the tests fire through `succeed`. Each test starts with a new map, a newly rendered list
 * and fake timers.
 */
import type { ReleasableProfit, TradeAPIImpl, TransferRecord } from '@kestrelvane/trade_lib';
import { act, fireEvent, screen } from '@testing-library/react';
import { of, Subject } from 'rxjs';
import { beforeEach, expect, it, vi } from 'vitest';
import { renderInTheme } from '../../../__fixtures__/renderInTheme';
import { removeOpenDialogs } from '../../../kit/dialogs/dialogStream';
import { GridProfitReleaseAll } from './GridProfitReleaseAll';

// Replaces the app's store, from which the spinner takes its colour.
vi.mock('react-redux', () => ({ useSelector: () => 'grey' }));

/**
 * SOL's amount still counts as releasable, whereas ADA's, half as large, doesn't. An untouched
 * selection therefore gives a total of 3, not 4.
 */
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
/**
 * The placeholders put the counts on the screen, where the tests can read them.
 */
const texts = {
  grid_profit_extract_confirm: 'Release',
  batch_release_progress: 'Releasing {success} of {total}',
  batch_release_cancel: 'Stop',
  batch_release_success_toast: 'Released {success} of {total}',
};

/**
 * The transfers that have been requested, by bot id. Each subject emits the bot's transfer records.
 */
let transferRecords: Map<string, Subject<TransferRecord[]>>;
const tradeApi = {
  getAllReleaseProfit: () => of(rows),
  // Stores the subject before the receipt is emitted, so that it exists by the time the records
  // are queried. The map keeps the order of the requests.
  transferProfit: (_type: string, id: string) => {
    transferRecords.set(id, new Subject());
    return of({ transfer_id: id });
  },
  queryTransferRecord: (_type: string, id: string) => transferRecords.get(id),
} as unknown as TradeAPIImpl;

const tap = (text: string | RegExp) => fireEvent.click(screen.getByText(text));
const succeed = (id: string) =>
  act(() =>
    transferRecords
      .get(id)
      ?.next([{ transfer_id: id, status: 'success', amount: '1', coin: 'USDT' }]),
  );

beforeEach(() => {
  vi.useFakeTimers();
  transferRecords = new Map();
  renderInTheme(<GridProfitReleaseAll tradeApi={tradeApi} />, texts);
});

it('releases the profit of the selected bots, and shows the result when all transfers have ended', () => {
  // The releasable bots start out selected: one tap removes ETH, and two taps leave SOL as it was.
  tap(/^ETH/);
  tap(/^SOL/);
  tap(/^SOL/);
  // ADA has no profit to release, so a tap doesn't select it.
  tap(/^ADA/);
  tap('Release');
  expect([...transferRecords.keys()]).toEqual(['BTC', 'SOL']);

  succeed('BTC');
  screen.getByText('Releasing 1 of 2');
  succeed('SOL');
  expect(screen.queryByText(/^Releasing/)).toBeNull();
  screen.getByText('Released 2 of 2');
});

it('offers to stop waiting after 8 seconds, and counts the bots that were released by then', () => {
  tap('Release');
  // BTC and SOL get no answer, so the batch can't end without the stop button.
  succeed('ETH');
  expect(screen.queryByText('Stop')).toBeNull();
  act(() => vi.advanceTimersByTime(8000));
  tap('Stop');
  screen.getByText('Released 1 of 3');
  // Stopping also unsubscribes from the records of transfers that are still open.
  expect(transferRecords.get('BTC')?.observed).toBe(false);
});

it('shows the result even when a notification has closed all dialogs', () => {
  tap('Release');
  succeed('BTC');
  // Falls between two results, so the count must go on from 1 to 3 after the dialogs are gone.
  act(removeOpenDialogs);
  succeed('ETH');
  succeed('SOL');
  screen.getByText('Released 3 of 3');
});
