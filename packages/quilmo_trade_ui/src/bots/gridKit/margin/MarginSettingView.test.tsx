/*
 * Renders the margin screen with a mocked `transferMargin` and uses it as a user would: enter an
 * amount, press the button, then look at the message or at the request that was sent. The tests
 * cover the refusals for a futures grid, repeated presses during and after a transfer, and the
 * coin and the limit for bots with a loan. Where only the request matters, the mocked transfer
 * never ends.
 */
import type { Ticker, TransferRecord } from '@kestrelvane/trade_lib';
import { act, screen } from '@testing-library/react';
import { NEVER, Subject } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { $st, press, type } from '../../../__fixtures__/formHands';
import { lightTheme, renderInTheme } from '../../../__fixtures__/renderInTheme';
import { endPause } from '../../../kit/presses/repeatPause';
import { borrowed, btcPair, gridBot, short } from '../__fixtures__/gridBot';
import { MarginSettingView } from './MarginSettingView';

// The first bot lacks both the key and the balance and expects the message about the key, so this
// pins the order of the checks. In the second case, 9 is less than the 10 that is typed. In the
// third, the balance covers the amount, so only the missing position can cause the refusal.
it.each<[string, { available?: number; isKeyGone?: boolean; position?: string }]>([
  ['gird_future_margin_key_not_in_local', { available: 0, isKeyGone: true }],
  ['trade_error_balance_not_enough', { available: 9 }],
  ['gird_future_margin_position_not_enough', { position: '0' }],
])('shows %s and adds no margin to a futures grid', async (reason, given) => {
  // With these defaults alone, an amount of 10 passes the checks. Each case changes only what its
  // message needs.
  const { available = 100, isKeyGone = false, position = '0.01' } = given;
  const transferMargin = vi.fn();
  renderInTheme(
    <MarginSettingView
      theme={lightTheme}
      $st={$st}
      exchangeOrder={gridBot('future_grid', { future_position: position })}
      symbol={btcPair}
      ticker={{ latest: 26000 } as Ticker}
      balance={{ baseAvailable: 0, quoteAvailable: available }}
      transferMargin={transferMargin}
      orderKeyNotInLocal={isKeyGone}
    />,
  );
  await type(/./, '10');
  await press('margin_setting_additional_margin_button');
  await screen.findByText(reason);
  expect(transferMargin).not.toHaveBeenCalled();
});

it('adds margin once for two presses in one tick, and again only after a failure', async () => {
  // One subject for each expected transfer, so that the test decides when and how each of them
  // ends.
  const transfers = [1, 2, 3].map(() => new Subject<TransferRecord>());
  // The mock records a call before it runs this function, so the first call finds a length of 1
  // and takes the subject at index 0.
  const transferMargin = vi.fn(
    () => transfers[transferMargin.mock.calls.length - 1] as Subject<TransferRecord>,
  );
  renderInTheme(
    <MarginSettingView
      theme={lightTheme}
      $st={$st}
      exchangeOrder={gridBot('future_grid', { future_position: '0.01' })}
      symbol={btcPair}
      ticker={{ latest: 26000 } as Ticker}
      balance={{ baseAvailable: 0, quoteAvailable: 100 }}
      transferMargin={transferMargin}
      orderKeyNotInLocal={false}
    />,
  );
  await type(/./, '10');
  // Both clicks happen inside one `act`, so the screen doesn't render between them. A guard that
  // relied on rendered state alone would let the second click through.
  const pressTwice = () =>
    act(() => {
      const button = screen.getByText('margin_setting_additional_margin_button');
      for (const _ of [1, 2]) button.click();
    });
  pressTwice();
  expect(transferMargin).toHaveBeenCalledTimes(1);
  act(() => transfers[0]?.error({ code: -15 }));
  act(endPause);
  // Nothing has to be typed again: a failed transfer leaves the amount in the field.
  pressTwice();
  expect(transferMargin).toHaveBeenCalledTimes(2);
  // A bare string carries no refusal code. It is reported as a lost answer, not as a failed
  // transfer.
  act(() => transfers[1]?.error('Bad gateway'));
  screen.getByText('transfer_answer_lost');
  act(endPause);
  pressTwice();
  act(() => transfers[2]?.next({ status: 'success' } as TransferRecord));
  act(endPause);
  // Success has cleared the amount, so these presses send nothing and the count stays at three.
  pressTwice();
  expect(transferMargin).toHaveBeenCalledTimes(3);
});

it('adds margin to a short bot in the coin that it earns', async () => {
  const transferMargin = vi.fn(() => NEVER);
  renderInTheme(
    <MarginSettingView
      theme={lightTheme}
      $st={$st}
      exchangeOrder={gridBot('short_leverage_grid', { ...borrowed, ...short, loan_coin: 'BTC' })}
      symbol={btcPair}
      ticker={{ latest: 26000 } as Ticker}
      balance={{ baseAvailable: 0.02, quoteAvailable: 0 }}
      transferMargin={transferMargin}
      orderKeyNotInLocal={false}
    />,
  );
  // The base balance of 0.02 covers this amount. The quote balance is 0, so a check against the
  // wrong coin would refuse it.
  await type(/./, '0.01');
  await press('margin_setting_additional_margin_button');
  const request = { type: 'margin', direction: 'in', amount: '0.01', coin: 'BTC' };
  // The first two arguments are the order type and the order id. The fixture uses the same text
  // for both.
  expect(transferMargin.mock.calls).toEqual([
    ['short_leverage_grid', 'short_leverage_grid', request],
  ]);
});

it('withdraws only margin that was added to a bot', async () => {
  const transferMargin = vi.fn(() => NEVER);
  // Coins of 5000 USDT against a loan of 100 leave far more than 40 to spare, so the added margin
  // of 40 is the limit. The user's balances of 9000 must play no part in a withdrawal.
  const data = { ...borrowed, loan_amount: '100', quote_amount: '5000', quote_margin: '40' };
  renderInTheme(
    <MarginSettingView
      theme={lightTheme}
      $st={$st}
      exchangeOrder={gridBot('leverage_grid', data)}
      symbol={btcPair}
      ticker={{ latest: 26000 } as Ticker}
      balance={{ baseAvailable: 9000, quoteAvailable: 9000 }}
      transferMargin={transferMargin}
      orderKeyNotInLocal={false}
    />,
  );
  // The screen opens with the tab for adding margin, so the test has to change to the other one
  // first.
  await press('margin_setting_reduced_margin');
  const withdraw = async (amount: string) => {
    await type(/./, amount);
    await press('margin_setting_reduced_margin_button');
  };
  await withdraw('40.01');
  await screen.findByText('margin_setting_reduced_margin_not_enough');
  expect(transferMargin).not.toHaveBeenCalled();
  // The limit itself is allowed: 40 of 40 goes through, while 40.01 was refused.
  await withdraw('40');
  const request = { type: 'margin', direction: 'out', amount: '40', coin: 'USDT' };
  expect(transferMargin.mock.calls).toEqual([['leverage_grid', 'leverage_grid', request]]);
});
