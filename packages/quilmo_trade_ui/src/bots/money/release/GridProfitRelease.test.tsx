/*
 * Tests the profit sheet of a single bot against a small `tradeApi` built from rxjs streams. Where
 * timing matters the stream is a `Subject`, so the test decides when an answer arrives or fails.
 * No texts are given to the renderer, and the buttons are found by their message ids.
 */
import type { TradeAPIImpl } from '@kestrelvane/trade_lib';
import { act, fireEvent, screen } from '@testing-library/react';
import { of, Subject } from 'rxjs';
import { expect, test, vi } from 'vitest';
import { moveApp } from '../../../../../../web/phone/AppState';
import { renderInTheme } from '../../../__fixtures__/renderInTheme';
import { endPause } from '../../../kit/presses/repeatPause';
import { botOf } from '../../__fixtures__/bots';
import { GridProfitRelease } from './GridProfitRelease';

test('shows no amount and no error while the profit is loading', () => {
  const gridOrder = botOf('grid_pro', { quote_total_amount: '100' }, { quote: 'EUR' });
  // The bot is answered at once but its open orders aren't, which holds the sheet in its loading
  // state.
  const openOrders = new Subject<[]>();
  const transferProfit = vi.fn((..._request: unknown[]) => new Subject());
  const tradeApi = {
    getQueryGridBasicInfoObservable: () => of({ gridOrder }),
    getQueryGridOpenOrdersObservable: () => openOrders,
    transferProfit,
  } as unknown as TradeAPIImpl;
  renderInTheme(<GridProfitRelease order={gridOrder} tradeApi={tradeApi} />);
  const release = () => fireEvent.click(screen.getByText('grid_profit_extract_confirm'));
  release();
  screen.getByText('-- EUR');
  expect(screen.queryByText('transfer_profit_error_no_support')).toBeNull();

  act(() => openOrders.next([]));
  release();
  // The request carries an amount too, which `toMatchObject` leaves unchecked.
  expect(transferProfit.mock.calls).toMatchObject([
    ['grid_pro', 'bot', { type: 'profit', direction: 'out', coin: 'EUR' }],
  ]);
});

test('fetches the bot only while the app is visible', () => {
  const gridOrder = botOf('grid_pro');
  // Never emits. Its `observed` flag tells whether the sheet is subscribed, that is, whether it is
  // fetching.
  const answers = new Subject<{ gridOrder: typeof gridOrder }>();
  const tradeApi = {
    getQueryGridBasicInfoObservable: () => answers,
  } as unknown as TradeAPIImpl;
  renderInTheme(<GridProfitRelease order={gridOrder} tradeApi={tradeApi} />);
  expect(answers.observed).toBe(true);
  act(() => moveApp('background'));
  expect(answers.observed).toBe(false);
  act(() => moveApp('foreground'));
  expect(answers.observed).toBe(true);
});

test('two presses in one tick release the profit once, and after a failure another press tries again', () => {
  const gridOrder = botOf('grid_pro', { quote_total_amount: '100' });
  const transfers = [new Subject(), new Subject()];
  // `mock.calls` already contains the running call, so the first call has length 1 and gets
  // `transfers[0]`, and the second gets `transfers[1]`.
  const transferProfit = vi.fn(() => transfers[transferProfit.mock.calls.length - 1]);
  const tradeApi = {
    getQueryGridBasicInfoObservable: () => of({ gridOrder }),
    getQueryGridOpenOrdersObservable: () => of([]),
    transferProfit,
  } as unknown as TradeAPIImpl;
  renderInTheme(<GridProfitRelease order={gridOrder} tradeApi={tradeApi} />);
  const pressTwice = () =>
    act(() => {
      // Both clicks happen inside one `act`, so no render comes between them and a button disabled
      // by the first click couldn't stop the second.
      for (const _ of [1, 2]) screen.getByText('grid_profit_extract_confirm').click();
    });
  pressTwice();
  expect(transferProfit).toHaveBeenCalledTimes(1);
  act(() => transfers[0]?.error({ code: -20001 }));
  pressTwice();
  // The transfer has ended, yet presses directly after the failure are still ignored. `endPause`
  // ends that wait.
  expect(transferProfit).toHaveBeenCalledTimes(1);
  act(endPause);
  pressTwice();
  expect(transferProfit).toHaveBeenCalledTimes(2);
});
