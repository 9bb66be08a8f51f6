/*
 * Checks that scrolling the alerts doesn't render a row again that is already there. Fifty pending
 * alerts are loaded, the list is scrolled until further rows appear, and a spy on the time
 * formatter then tells whether the first row was drawn once more.
 */
import { DateFormatter } from '@kestrelvane/ui_base';
import { fireEvent, screen } from '@testing-library/react';
import { NEVER, of } from 'rxjs';
import { beforeAll, expect, it, vi } from 'vitest';
import { getQuotationWebSocket } from '../../markets/quotationSocket';
import { openPage } from '../../start/__fixtures__/openPage';
import { AppState } from '../../start/AppState';
import { DataProviderConfigure } from '../../start/hostServices';
import { AlertDirection, AlertService, AlertStatus } from '../alertService';

// Loads the page's modules in advance, so that this doesn't use up the time limit of the test
// itself.
beforeAll(() => import('./MyAlertPage'));

/** When the first alert was created, in seconds since 1970. */
const FIRST_TIME = 1_700_000_000;

/**
 * The creation times lie one second apart, so a call of the formatter can be traced to its row:
 * only COIN0 has exactly `FIRST_TIME`.
 */
const alerts = Array.from({ length: 50 }, (_, index) => ({
  ...{ id: index, exchange: 'binance', base: `COIN${index}`, quote: 'USDT', price: 1 },
  ...{ direction: AlertDirection.up, status: AlertStatus.pending },
  create_time: FIRST_TIME + index,
}));

/** Scrolls the list that contains an element. Gives the list a size, which it lacks in jsdom. */
function scrollListOf(element: HTMLElement, scrollTop: number): void {
  const list = element.closest('[class*="r-overflowY"]');
  if (!list) throw new Error('no list around the element');
  // With these sizes, a `scrollTop` of 1000 puts the range from 1000 to 1800 of 3000 in view.
  const sizes = { scrollHeight: 3000, offsetHeight: 800, scrollTop };
  for (const [name, value] of Object.entries(sizes)) Object.defineProperty(list, name, { value });
  fireEvent.scroll(list);
}

it('does not render the rows again while the user scrolls', async () => {
  DataProviderConfigure();
  const socket = getQuotationWebSocket().getTickerWebSocket();
  // A ticker that never emits keeps price changes from causing renders that have nothing to do
  // with scrolling.
  vi.spyOn(socket, 'getTickerObservableBatch').mockReturnValue(NEVER);
  vi.spyOn(AlertService, 'getAlerts').mockImplementation((status) =>
    of(status === AlertStatus.pending ? alerts : []),
  );
  AppState.store.dispatch({ type: 'type_account_init', data: { userId: '1' } });
  await openPage('MyAlert');
  const firstRow = await screen.findByText('COIN0');

  // The spy starts only now, because the first render of the row has rightly formatted this time
  // already.
  const formatTime = vi.spyOn(DateFormatter.prototype, 'year_minute');
  scrollListOf(firstRow, 1000);
  // Proves that the list has reacted to the scrolling. Otherwise, the check below would also pass
  // for a list that did nothing.
  await screen.findByText('COIN15');
  expect(formatTime).not.toHaveBeenCalledWith(FIRST_TIME * 1000);
});
