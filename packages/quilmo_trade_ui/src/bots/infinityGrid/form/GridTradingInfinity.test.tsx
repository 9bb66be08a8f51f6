/*
 * Tests the creation form of infinity grid bots through its visible texts and fields, with a fake
 * service behind it. `open` renders the form with canned responses, the tests type and press as a
 * user would, and `sent` collects the requests that would create a bot. `fieldValues` lists the
 * inputs in the order in which they appear, so its expected arrays depend on the layout of the
 * visible panel.
 */
import type { IGBalanceNeed, IGStrategy } from '@kestrelvane/trade_lib';
import { screen } from '@testing-library/react';
import { defer, NEVER, type Observable, of, throwError } from 'rxjs';
import { expect, test, vi } from 'vitest';
import { fieldValues, press, type } from '../../../__fixtures__/formHands';
import { balanceOf, openForm, pairOf } from '../../__fixtures__/openForm';
import type { CopiedOrder } from '../../create/BaseTradingProps';
import { GridTradingInfinity } from './GridTradingInfinity';

vi.mock(
  '../../../kit/sheets/BottomSheet',
  () => import('../../../kit/sheets/__fixtures__/BottomSheet'),
);

/**
 * The investment of 400 differs from the minimum of 50 on purpose, so that a test can tell the
 * service's figure from the one in the field.
 */
const SPLIT: IGBalanceNeed = {
  code: 'SUCCESS',
  base_allocate: 1,
  quote_allocate: 100,
  invest: 400,
  invest_allocate: 300,
  price: 100,
  ask1: 100,
  bid1: 100,
  invest_min: 50,
};

interface Service {
  strategy?: Observable<IGStrategy>;
  /**
   * Values that replace those in the service's usual response to the balance check. Tests may
   * change them between two requests.
   */
  split?: Partial<IGBalanceNeed>;
}

/**
 * Opens the form for BTC with a balance of 2 coins and 1000 in the quote coin. An `exchangeOrder`
 * makes it the form for copying a bot.
 */
const open = ({ strategy, split }: Service = {}, exchangeOrder?: CopiedOrder) =>
  openForm(GridTradingInfinity, {
    symbol: { ...pairOf('BTC'), amount: 5 },
    balance: balanceOf(2, 1000),
    tradeAPI: {
      requireIGAIStrategy: () => strategy ?? of({ low: 70, reward: -0.02 }),
      // Two trades at this fee cost 0.142%, which the manual panel shows as a minimum of 0.15%.
      queryExchangeFeeRate: () => of(0.00071),
      // Builds the response anew at each call, so that a change to `split` shows up in the next
      // request.
      checkIGBalanceEnough: () => of({ ...SPLIT, ...split }),
    },
    market: 'other',
    orderType: 'ig',
    exchangeOrder,
  });

/**
 * Creating takes two presses: the first opens the confirmation, the second accepts it.
 */
const confirm = async () => {
  await press('trade_create');
  await press('confirm_title');
};

// The field holds the minimum of 50, yet 400 is sent, because the amounts of the service's balance
// check replace the entered one. The rate of 0.006 is the fixed profit per grid for pairs without
// leverage.
test('proposes the minimum investment, and sends it as the service has split it', async () => {
  const { sent } = await open();
  screen.getByText('-2.00%');
  expect(fieldValues()).toEqual(['50']);
  await press('trade_create');
  await press('button_cancel');
  // Cancelling the confirmation must not create a bot.
  expect(sent).toEqual([]);
  await confirm();
  expect(sent).toMatchObject([
    {
      igParam: {
        bottom: '70',
        rate: '0.006',
        invest: '400',
        invest_allocate: '300',
        invest_coin: 'quote',
        loss_stop: '',
      },
    },
  ]);
});

test('proposes the new minimum after the service has refused the old one', async () => {
  // The test and the fake service share this object, so the assignment below reaches the second
  // balance check but not the first.
  const split: Partial<IGBalanceNeed> = {};
  const { sent } = await open({ split });
  await press('trade_create');
  // Simulates that the price, and with it the minimum, rises while the user reads the parameters.
  Object.assign(split, { code: 'INSUFFICIENT_INVEST', invest_min: 60 });
  await press('confirm_title');
  await screen.findByText('IG_INSUFFICIENT_INVEST_ERROR 60 USDT');
  expect(sent).toEqual([]);
  // The field followed the minimum from 50 to 60 although nobody typed in it.
  expect(fieldValues()).toEqual(['60']);
});

test('the user sets the range and the coins by hand, and decides whether the bot may trade first', async () => {
  // The balance order makes the form ask a further question before it creates the bot. Its amount
  // is cut to five decimals: 0.123456 appears as 0.12345, not 0.12346.
  const { sent, change } = await open({
    split: { balance_order: { side: 'buy', amount: '0.123456' } },
  });
  await press('trade_copy_params_to_manual');
  // Each grid must earn at least the fees of two trades.
  await type('ig_trading_profit_per_rate_placeholder 0.15%', '1,1');
  await type(/^trade_total_investment:/, '400');
  await press('list_unfold');
  await type(/^trade_stop_loss/, '60');
  await type(/^trade_take_profit/, '200');
  await confirm();
  await screen.findByText('trade_grid_balance_order_buy 0.12345(BTC)');
  await press('grid_dialog_button_no');
  expect(sent).toEqual([]);
  // The stop prices are kept for the next bot on the pair.
  expect(fieldValues()).toEqual(['', '', '', '60', '200']);

  // The button in the investment field is named after the current choice, which is still the quote
  // coin alone.
  await press('trade_invest_side_only USDT');
  await press('trade_invest_side_both');
  await press('trade_enter');
  await type(/^grid_order_low/, '70');
  await type(/^ig_trading_profit/, '1,1');
  await type(/^trade_total_investment:?/, '400');
  await confirm();
  await press('grid_dialog_button_yes');
  // The comma in "1,1" is read as a decimal separator, and the percentage becomes a fraction: 1.1
  // / 100 = 0.011.
  expect(sent).toMatchObject([
    { igParam: { rate: '0.011', invest_coin: 'both', loss_stop: '60', profit_stop: '200' } },
  ]);
  await change({ symbol: pairOf('ETH') });
  // Another pair empties the stop prices too, because they are prices of the old pair.
  expect(fieldValues().join('')).toBe('');
});

test('marks a profit per grid that the bot would be refused for', async () => {
  await open();
  await press('trade_copy_params_to_manual');
  // Types a percentage and reads the colour of the field's label. Colours are only compared with
  // each other, so the test doesn't depend on the theme.
  const colourFor = async (percent: string) => {
    await type(/^ig_trading_profit/, percent);
    return screen.getByText(/^ig_trading_profit/).style.color;
  };
  const usual = await colourFor('0.2');
  // The upper limit belongs to the range: 10% is accepted and 10.1% is not.
  expect(await colourFor('10')).toBe(usual);
  const warning = await colourFor('10.1');
  expect(warning).not.toBe(usual);
  // More than the fee of one trade, but less than those of two.
  expect(await colourFor('0.1')).toBe(warning);
});

test('proposes another lowest price when the price has fallen below the last one', async () => {
  const proposals = [70, 30];
  // `defer` runs its function at each subscription, so the first request gets 70, the second 30,
  // and a further one would get 0.
  const strategy = defer(() => of({ low: proposals.shift() ?? 0, reward: 0.01 }));
  const { change } = await open({ strategy });
  screen.getByText('70');
  await change({ ticker: { latest: 50 } as never });
  await screen.findByText('30');
});

test('offers the manual panel when there is no proposal', async () => {
  await open({ strategy: throwError(() => ({ code: -1 })) });
  await press('trade_selector_manual_type');
  // Without a proposal the lowest price is copied as 0, while the fixed profit per grid still
  // arrives as 0.6%.
  expect(fieldValues()).toEqual(['0', '0.6', '']);
});

test('shows no message about a missing proposal before the service has answered', async () => {
  // `NEVER` neither emits nor completes, so the form stays in its loading state.
  await open({ strategy: NEVER });
  await press('trade_create');
  expect(screen.queryByText('trade_symbol_ai_no_result')).toBeNull();
});

test('a copied bot fills the manual panel', async () => {
  // The stored rate is a fraction, so 0.07 fills the field as 7. `stop` becomes the stop loss and
  // `trailing` the take profit, and the investment stays empty.
  await open({}, { exchangeIGOrder: { low: 80, rate: 0.07, stop: 60, trailing: 200 } });
  await press('list_unfold');
  expect(fieldValues()).toEqual(['80', '7', '', '60', '200']);
});
