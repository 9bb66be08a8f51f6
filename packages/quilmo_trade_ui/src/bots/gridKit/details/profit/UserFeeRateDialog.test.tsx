/*
 * Drives the fee rate dialogs as a user would: each test mounts the theme wrapper, opens the
 * dialog through `askForFeeRate` and finds texts by their message ids, because `$st` returns the
 * id it is given. The first test puts the request and the callback into one array, so their order
 * is checked along with their values. The other two cover a refused change and the background of
 * the input's label.
 */
import type { TradeAPIImpl } from '@kestrelvane/trade_lib';
import { QuilmoTheme } from '@kestrelvane/ui_base';
import { act, fireEvent, screen } from '@testing-library/react';
import { of } from 'rxjs';
import { expect, test, vi } from 'vitest';
import { renderInTheme, lightTheme as theme } from '../../../../__fixtures__/renderInTheme';
import { askForFeeRate } from './UserFeeRateDialog';

// Each case lists the texts to press, then the expected events. 0.1% must be sent as the string
// '0.001' and reported as the number 0.001. Cancelling, or confirming the empty field, must cause
// neither event.
test.each([
  [
    ['0.1%', 'button_ok', 'profit_adjust_define_warning_just_order'],
    [['7', 0, '0.001'], 0.001],
  ],
  [
    ['0.1%', 'button_ok', 'profit_adjust_define_warning_apply_all'],
    [['7', 1, '0.001'], 0.001],
  ],
  [['0.1%', 'trade_cancel'], []],
  [['button_ok'], []],
])('after %j the fee rate is sent and shown: %j', (presses, expected) => {
  renderInTheme(null);
  const events: unknown[] = [];
  const tradeApi = {
    userDefineGridFeeRate: (...sent: unknown[]) => {
      events.push(sent);
      return of(true);
    },
  } as unknown as TradeAPIImpl;
  const bot = { exchange: 'kucoin', orderId: '7', tradeApi };
  const onFeeRateModify = (rate: number) => events.push(rate);
  act(() => askForFeeRate({ ...bot, theme, $st: (id) => id, onFeeRateModify }));
  for (const name of presses) fireEvent.click(screen.getByText(name));
  expect(events).toEqual(expected);
  // However the user leaves, no dialog may stay open.
  expect(screen.queryByRole('alertdialog')).toBeNull();
});

test('says that a fee rate was not changed', () => {
  renderInTheme(null);
  const onFeeRateModify = vi.fn();
  const tradeApi = { userDefineGridFeeRate: () => of(false) } as unknown as TradeAPIImpl;
  const bot = { exchange: 'kucoin', orderId: '7', tradeApi, onFeeRateModify };
  act(() => askForFeeRate({ ...bot, theme, $st: (id) => id }));
  for (const name of ['0.1%', 'button_ok', 'profit_adjust_define_warning_just_order'])
    fireEvent.click(screen.getByText(name));
  screen.getByText('order_name_change_failed');
  // A refusal must leave the displayed rate alone, so the callback may not run.
  expect(onFeeRateModify).not.toHaveBeenCalled();
});

test('the label of the field has the colour of the dialog', () => {
  renderInTheme(null);
  const dark = QuilmoTheme('dark', false, 'android');
  // `tradeApi` can be left out here, as it is only needed once a rate is confirmed.
  const bot = { exchange: 'kucoin', orderId: '7', onFeeRateModify: () => {} };
  act(() => askForFeeRate({ ...bot, theme: dark, $st: (id) => id }));
  const colourOf = (element: HTMLElement) => element.style.backgroundColor;
  expect(colourOf(screen.getByText('profit_adjust_hint'))).toBe(
    colourOf(screen.getByRole('alertdialog')),
  );
});
