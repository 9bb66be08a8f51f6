import type { Ticker } from '@kestrelvane/trade_lib';
import { DateFormatter } from '@kestrelvane/ui_base';
import { act, render, screen, waitFor } from '@testing-library/react';
import { BehaviorSubject, of } from 'rxjs';
import { beforeAll, expect, it, vi } from 'vitest';
import { getQuotationWebSocket } from '../../markets/quotationSocket';
import { navigationRef } from '../../navigation/navigationRef';
import { App } from '../../start/App';
import { AppState } from '../../start/AppState';
import { DataProviderConfigure } from '../../start/hostServices';
import { AlertDirection, AlertService, AlertStatus } from '../alertService';

beforeAll(() => import('./AddAlertPage'));

it('renders the alerts below the form once, not again at each price', async () => {
  const pair = { exchange: 'binance', base: 'BTC', quote: 'USDT' };
  const tickerAt = (latest: number) => ({ ...pair, latest }) as Ticker;
  const tickers = new BehaviorSubject(tickerAt(100));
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
  render(<App />);
  await waitFor(() => expect(navigationRef.isReady()).toBe(true));
  act(() => navigationRef.navigate('AddAlert'));
  await screen.findByText(/200.00 USDT/);
  await screen.findByText(/Current Price:100/);

  const formatTime = vi.spyOn(DateFormatter.prototype, 'year_minute');
  act(() => tickers.next(tickerAt(101)));
  await screen.findByText(/Current Price:101/);
  expect(formatTime).not.toHaveBeenCalled();
});
