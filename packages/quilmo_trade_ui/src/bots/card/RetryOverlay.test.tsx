/*
 * Checks what the overlay tells the user after a press and that it takes no press too many. Most
 * tests use `open`, which connects the button for recovery to the real `restoreOrder` with a
 * stubbed API, so they cover how the two share the display of errors.
 */
import type { ExchangeOrder, TradeAPIImpl } from '@kestrelvane/trade_lib';
import { markLostAnswer } from '@kestrelvane/trade_lib/src/errors/refusal';
import { act, fireEvent, screen } from '@testing-library/react';
import { EMPTY, of, Subject, throwError } from 'rxjs';
import { expect, test } from 'vitest';
import { $st } from '../../__fixtures__/formHands';
import { lightTheme, renderInTheme } from '../../__fixtures__/renderInTheme';
import { RetryOverlay } from './RetryOverlay';
import { restoreOrder } from './recoverOrder';

const order = {
  id: 'b1',
  base: 'SOL',
  baseDisplay: 'SOL',
  quote: 'usdt',
  orderType: 'ig',
  msg: 'not_enough_balance',
} as ExchangeOrder;

const messages = {
  grid_recover_tip_balance: 'Deposit some {quote}',
  grid_detail_recover: 'Recover',
  grid_detail_delete: 'Delete',
  grid_recover_order_failed: 'Failed to recover',
  grid_recover_delete_failed: 'Failed to delete',
};

/**
 * `EMPTY` completes without a value, which is how a deletion ends that the user has declined. The
 * empty API is enough for tests in which no request is made.
 */
const open = (stopped = order, tradeApi = {}) =>
  renderInTheme(
    <RetryOverlay
      order={stopped}
      onDelete={() => EMPTY}
      onRecover={(bot) =>
        restoreOrder(bot, tradeApi as TradeAPIImpl, () => of([]), $st, lightTheme, 'okex')
      }
    />,
    messages,
  );
/**
 * The label continues with the bot's name after the caption, so the patterns match only its start.
 * The async `act` lets pending promises and state updates finish before the assertions.
 */
const press = (name: RegExp) => act(async () => void fireEvent.click(screen.getByLabelText(name)));

test('the reason why a bot can not be restarted is not replaced by a general error', async () => {
  open();
  await press(/^Recover/);
  expect(screen.getByText('not support recover')).toBeTruthy();
  expect(screen.queryByText('Failed to recover')).toBeNull();
});

test('a network error is shown in the language of the user', async () => {
  const lost = throwError(() => markLostAnswer({ message: 'timeout of 10000ms exceeded' }));
  const services = { getSymbolInfoObservable: () => lost, queryRestSymbolTicker: () => lost };
  // Unlike the plain `order`, this bot can be retried, so recovery gets as far as the failing
  // requests.
  const stopped = { ...order, orderType: 'aip', exchangeAIPOrder: { canRetry: true } };
  open(stopped as ExchangeOrder, services);
  await press(/^Recover/);
  expect(screen.getByText('network_error')).toBeTruthy();
});

test('no error is shown when the user cancels the deletion', async () => {
  open();
  await press(/^Delete/);
  expect(screen.queryByText('Failed to delete')).toBeNull();
  // The button must be back, because the overlay also leaves its busy state when the action emits
  // nothing.
  expect(screen.getByLabelText(/^Delete/)).toBeTruthy();
});

test('after a deletion, the app ignores further presses, which would delete the next bot', () => {
  // A subject keeps the deletion pending until the test emits a result.
  const deletion = new Subject<boolean>();
  renderInTheme(
    <RetryOverlay order={order} onDelete={() => deletion} onRecover={() => EMPTY} />,
    messages,
  );
  const pressDelete = () => fireEvent.keyDown(screen.getByLabelText(/^Delete/), { key: 'Enter' });
  pressDelete();
  fireEvent.click(screen.getByLabelText(/^Delete/));
  // The first value ends the action, even `false`, and the buttons return at once.
  act(() => deletion.next(false));
  // `fireEvent` returns false if a handler has called `preventDefault`, so this shows that the key
  // press was swallowed.
  expect(pressDelete()).toBe(false);
});

test.each([
  ['buy', 'Deposit some USDT'],
  ['sell', 'Deposit some SOL'],
])('the overlay of a TWAP bot to %s names the coin that it spends', (side, tip) => {
  open({ ...order, exchangeTWAPOrder: { side } } as ExchangeOrder);
  expect(screen.getByText(tip)).toBeTruthy();
});
