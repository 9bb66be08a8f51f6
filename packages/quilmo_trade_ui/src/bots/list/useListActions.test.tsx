/*
 * Checks the actions of the bot list against a fake trade API, above all what they conclude when
 * an answer is lost or the bot has changed meanwhile. A small component calls the hook and hands
 * its result to `actions`, which the tests use directly. The fake API reads `failure`, `stateNow`
 * and `canRetry` at the time of the call; their values carry over from test to test, so each test
 * sets those it depends on.
 */
import type { ExchangeOrder, TradeAPIImpl } from '@kestrelvane/trade_lib';
import { markLostAnswer } from '@kestrelvane/trade_lib/src/errors/refusal';
import { act, fireEvent, screen } from '@testing-library/react';
import { type Observable, of, throwError } from 'rxjs';
import { expect, test, vi } from 'vitest';
import { renderInTheme } from '../../__fixtures__/renderInTheme';
import { botOf } from '../__fixtures__/bots';
import TradeConfig from '../card/TradeConfig';
import { gridBot } from '../gridKit/__fixtures__/gridBot';
import { botStopped } from '../stop/cancelSingleOrder';
import { type ListActions, useListActions } from './useListActions';

vi.mock('@react-navigation/native', () => ({ useNavigation: () => ({}) }));

let failure: unknown;
const cancelOrderObservable = vi.fn(({ id }: ExchangeOrder) => of(id));
let stateNow = 'canceled';
let canRetry = false;
const selected = {
  cancelOrderObservable,
  getQueryGridBasicInfoObservable: () =>
    of({ gridOrder: { state: stateNow, exchangeGridOrder: { canRetry } } }),
  interruptFsaAdjustPosition: () => throwError(() => failure),
} as unknown as TradeAPIImpl;
/**
 * A different object than `selected`, so that the test can tell whose API and balances a restart
 * uses.
 */
const own = {
  tradeApi: {} as TradeAPIImpl,
  balances: () => of([]),
  queryBalances: () => of([]),
};
const accountOf = vi.fn(() => own);
const onDeleted = () => {};

let actions: ListActions | undefined;
const List = () => {
  actions = useListActions({ tradeApi: selected, accountOf, onDeleted });
  return null;
};

test('the restart of a stopped bot is checked with the current balances of its own key', async () => {
  const restore = vi.spyOn(TradeConfig, 'restoreOrder').mockReturnValue(of(true));
  renderInTheme(<List />);
  const bot = gridBot('twap', {}, { key_id: 'other' });
  await act(async () => void actions?.recover(bot).subscribe());
  expect(accountOf).toHaveBeenCalledWith(bot);
  expect(restore.mock.calls[0]?.[1]).toBe(own.tradeApi);
  expect(restore.mock.calls[0]?.[2]).toBe(own.queryBalances);
});

test.each([
  ['submitted', true],
  ['canceled', false],
])('a bot that is %s after a lost answer has been restarted: %s', (state, isStarted) => {
  stateNow = state;
  // The restart reports a failure in both cases, so the result depends only on the state that is
  // fetched afterwards.
  vi.spyOn(TradeConfig, 'restoreOrder').mockReturnValue(of(false));
  renderInTheme(<List />);
  const received = vi.fn();
  actions?.recover(gridBot('grid')).subscribe(received);
  expect(received.mock.calls).toEqual([[isStarted]]);
});

test.each([
  ['is not sent', of(undefined), undefined, []],
  ['is accepted', of('grid'), 'order_cancel_success', ['grid']],
  ['gets no answer', throwError(() => 'Bad gateway'), 'order_cancel_answer_lost', []],
])('shows whether a bot stops when the request %s', (_name, answer, message, stoppedIds) => {
  cancelOrderObservable.mockReturnValueOnce(answer as Observable<string>);
  renderInTheme(<List />);
  const stopped: string[] = [];
  const subscription = botStopped.events.subscribe((id) => stopped.push(id));
  // A defined second argument means that the card has asked the user already, so no dialog has to
  // be answered here.
  act(() => actions?.askAndCancel(gridBot('grid'), true));
  // `botStopped` is shared by all cases, so a subscription that stays open would go on collecting
  // ids.
  subscription.unsubscribe();
  expect(cancelOrderObservable.mock.lastCall).toMatchObject([{}, { convert_into_earn_coin: true }]);
  if (message) screen.getByText(message);
  expect(stopped).toEqual(stoppedIds);
});

// A lost answer and a body that isn't a proper refusal, such as HTML or the text `null`, count as
// network errors. The value null gets a general text, and a refusal with a message shows that
// message.
test.each([
  ['network_error_retry_later', markLostAnswer({ message: 'timeout of 10000ms exceeded' })],
  ['network_error_retry_later', '<html>Bad gateway</html>'],
  ['network_error_retry_later', 'null'],
  ['grid_err_error_manual', null],
  ['Not now', { code: -1, message: 'Not now' }],
])(
  'shows %s when the position change of an arbitrage bot could not be stopped',
  (message, reason) => {
    failure = reason;
    renderInTheme(<List />);
    // With false, an arbitrage bot isn't stopped: only the change of its position is interrupted,
    // and that request fails with `reason`.
    act(() => actions?.cancel(botOf('fsa'), false));
    screen.getByText(message);
  },
);

// A declined question completes without a value, hence undefined. A bot that runs again by now
// gives false, and no deletion is sent, because it would stop the bot.
test.each([
  ['canceled', 'trading_confirm', true],
  ['canceled', 'button_cancel', undefined],
  ['submitted', 'trading_confirm', false],
])('a bot that is %s now is deleted after the answer %s: %s', async (state, answer, isDeleted) => {
  stateNow = state;
  // Removes the calls of earlier tests, which would spoil the count at the end.
  cancelOrderObservable.mockClear();
  renderInTheme(<List />);
  const received = vi.fn();
  act(() => void actions?.deleteStopped(gridBot('grid')).subscribe(received));
  await act(async () => void fireEvent.click(screen.getByText(answer)));
  expect(received.mock.lastCall?.[0]).toBe(isDeleted);
  expect(cancelOrderObservable).toHaveBeenCalledTimes(isDeleted ? 1 : 0);
});

test.each([true, false])(
  'deletes a bot whose answer was lost, unless it can still be restarted: %s',
  async (canStillRetry) => {
    stateNow = 'canceled';
    canRetry = canStillRetry;
    // The deletion's answer is lost, so the bot is fetched again. If it can still be restarted, it
    // is still in the list and the result is false; otherwise the deletion counts as done.
    cancelOrderObservable.mockReturnValueOnce(throwError(() => markLostAnswer({})));
    renderInTheme(<List />);
    const received = vi.fn();
    act(() => void actions?.deleteStopped(gridBot('grid')).subscribe(received));
    await act(async () => void fireEvent.click(screen.getByText('trading_confirm')));
    expect(received.mock.calls).toEqual([[!canStillRetry]]);
  },
);
