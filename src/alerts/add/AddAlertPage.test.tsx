/*
 * Tests the page for a new alert as a whole, with the quotation socket and the alert service
 * replaced by observables that the tests control. Each test opens the page through openForm, then
 * sends tickers of different ages and checks the target price, the current price or the alert that
 * is sent. The price cache, the storage and the store are shared by the tests, so a test that
 * needs a certain saved price sets it up itself.
 */
import type { Ticker } from '@kestrelvane/trade_lib';
import { DateFormatter } from '@kestrelvane/ui_base';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { BehaviorSubject, type Observable, of, Subject } from 'rxjs';
import { afterEach, beforeAll, expect, it, vi } from 'vitest';
import { GlobalTickerCache } from '../../device/GlobalTickerCache';
import { LocalStorage } from '../../device/LocalStorage';
import { getQuotationWebSocket } from '../../markets/quotationSocket';
import { navigationRef } from '../../navigation/navigationRef';
import { openPage } from '../../start/__fixtures__/openPage';
import { AppState } from '../../start/AppState';
import { DataProviderConfigure } from '../../start/hostServices';
import { AlertDirection, AlertService, AlertStatus } from '../alertService';

// Loads the page's module in advance, so that the first test doesn't spend its waiting time on the
// import.
beforeAll(() => import('./AddAlertPage'));
afterEach(() => {
  // Removes the spies on the socket and the alert service, so that each test starts with its own.
  vi.restoreAllMocks();
});

const pair = { exchange: 'binance', base: 'BTC', quote: 'USDT' };
/**
 * A ticker's age lies in receivedAt, which is set back by `age` milliseconds. Without an age the
 * price counts as live.
 */
const tickerAt = (latest: number, age = 0) =>
  ({ ...pair, latest, receivedAt: Date.now() - age }) as Ticker;
const oldTickerAt = (latest: number) => tickerAt(latest, 60_000);

/** Opens the page for a user with one alert. */
async function openForm(tickers: Observable<Ticker>) {
  // The preparations come before openPage, because the page asks for tickers, alerts and the
  // signed-in user as soon as it renders. The final wait for the alert's price means that the list
  // is there when a test goes on.
  DataProviderConfigure();
  const socket = getQuotationWebSocket().getTickerWebSocket();
  vi.spyOn(socket, 'getTickerObservableByPair').mockReturnValue(tickers);
  const alert = {
    ...pair,
    id: 1,
    price: 200,
    direction: AlertDirection.up,
    status: AlertStatus.pending,
    create_time: 1_700_000_000,
  };
  vi.spyOn(AlertService, 'getAlerts').mockReturnValue(of([alert]));
  AppState.store.dispatch({ type: 'type_account_init', data: { userId: '1' } });
  await openPage('AddAlert');
  await screen.findByText(/200.00 USDT/);
}

it('starts with a live price, even if the saved price is read after the page was opened', async () => {
  // A plain Subject repeats nothing to a new subscriber, so the form has no price until the cache
  // or the test supplies one.
  const tickers = new Subject<Ticker>();
  await openForm(tickers);
  const targetPrice = screen.getByLabelText('Enter Target Price', { selector: 'input' });
  LocalStorage.setObject('global_ticker_cache', { data: [oldTickerAt(50)] });
  GlobalTickerCache.shared.init();
  await waitFor(() => expect(targetPrice).toHaveProperty('value', '50'));
  act(() => tickers.next(tickerAt(100)));
  await waitFor(() => expect(targetPrice).toHaveProperty('value', '100'));
});

it('replaces a price from before the page was opened, and keeps the live one while the user is on another page', async () => {
  const earlier = oldTickerAt(50);
  GlobalTickerCache.shared.updateTicker(earlier);
  // The socket sends the last ticker that it has received of a pair, however old it is.
  const tickers = new BehaviorSubject(earlier);
  await openForm(tickers);
  const targetPrice = screen.getByLabelText('Enter Target Price', { selector: 'input' });
  expect(targetPrice).toHaveProperty('value', '50');
  act(() => tickers.next(tickerAt(100)));
  await waitFor(() => expect(targetPrice).toHaveProperty('value', '100'));

  act(() => navigationRef.navigate('MyAlert'));
  act(() => tickers.next(tickerAt(150)));
  act(() => navigationRef.goBack());
  await screen.findByText(/Current Price:150/);
  // The field stays at 100 although the latest price is now 150: after the first live price, the
  // form ignores later ones.
  expect(targetPrice).toHaveProperty('value', '100');
});

it('sets no alert at an old price, but at a live one without leaving the page', async () => {
  LocalStorage.setObject('global_ticker_cache', { data: [oldTickerAt(50)] });
  // Drops the prices that earlier tests left in the shared cache, so that the 50 comes from the
  // storage.
  GlobalTickerCache.shared.tickerCache.clear();
  GlobalTickerCache.shared.init();
  const setAlert = vi.spyOn(AlertService, 'setAlert').mockReturnValue(of({}));
  const tickers = new Subject<Ticker>();
  await openForm(tickers);
  const targetPrice = screen.getByLabelText('Enter Target Price', { selector: 'input' });
  await waitFor(() => expect(targetPrice).toHaveProperty('value', '50'));
  // 70 lies above the old price of 60 but below the live price of 100. The direction sent at the
  // end therefore shows which of them was used: 60 would give up, 100 gives down.
  fireEvent.change(targetPrice, { target: { value: '70' } });
  fireEvent.click(screen.getByText('Set Price Alert'));
  await screen.findByText(/current price is not available/);
  // The socket repeats the last price from before the connection was lost.
  act(() => tickers.next(oldTickerAt(60)));
  await screen.findByText(/Current Price:60/);
  fireEvent.click(screen.getByText('Set Price Alert'));
  expect(setAlert).not.toHaveBeenCalled();

  act(() => tickers.next(tickerAt(100)));
  await screen.findByText(/Current Price:100/);
  fireEvent.click(screen.getByText('Set Price Alert'));
  expect(setAlert).toHaveBeenCalledExactlyOnceWith(
    expect.objectContaining({ price: '70', direction: AlertDirection.down }),
  );
});

it('renders the alerts below the form once, not again at each price', async () => {
  const tickers = new BehaviorSubject(tickerAt(100));
  await openForm(tickers);
  await screen.findByText(/Current Price:100/);

  // The spy is set after the first rendering, so it counts only what the next price causes. A call
  // would mean that rows of the list had formatted their times again.
  const formatTime = vi.spyOn(DateFormatter.prototype, 'year_minute');
  act(() => tickers.next(tickerAt(101)));
  await screen.findByText(/Current Price:101/);
  expect(formatTime).not.toHaveBeenCalled();
});
