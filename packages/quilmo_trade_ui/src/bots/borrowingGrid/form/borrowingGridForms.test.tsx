/*
 * Runs the leverage and loan forms as a user would: the helpers type into fields found by their
 * labels, press buttons and then compare the texts on screen with the requests collected in sent.
 * The expected amounts follow from a price of 100 and from the chosen leverage. The coin BTC has
 * the display name "BTC*", so a mix-up between the name shown and the name sent makes a test fail.
 */
import { act, fireEvent, screen } from '@testing-library/react';
import { expect, onTestFinished, test, vi } from 'vitest';
import { field, fieldValues, press, type } from '../../../__fixtures__/formHands';
import type { BaseTradingProps } from '../../create/BaseTradingProps';
import { openLeveragedForm } from '../../gridKit/__fixtures__/leveragedForm';
import { GridTradingLeverage } from './GridTradingLeverage';
import { GridTradingLoan } from './GridTradingLoan';

// Vitest moves this call above the imports, so the forms already load the replacement sheet.
vi.mock(
  '../../../kit/sheets/BottomSheet',
  () => import('../../../kit/sheets/__fixtures__/BottomSheet'),
);
type Common = Omit<BaseTradingProps, 'orderType'>;
/**
 * The first rate, 3, applies until a test chooses another.
 */
const long = (common: Common) => (
  <GridTradingLeverage
    {...common}
    orderType="leverage_grid"
    trend="long"
    earnCoin="USDT"
    earnCoinDisplay="USDT"
    leverageRates={[3, 5, 10]}
  />
);
/**
 * With 2 as the only rate, half of each investment is borrowed.
 */
const short = (common: Common) => (
  <GridTradingLeverage
    {...common}
    orderType="short_leverage_grid"
    trend="short"
    earnCoin="BTC"
    earnCoinDisplay="BTC*"
    leverageRates={[2]}
  />
);
const loan = (common: Common) => (
  <GridTradingLoan {...common} orderType="loan_grid" leverageRates={[1, 2]} />
);

/** Fills in a grid with five lines from 80 to 120. The price is 100. */
const fill = async (investment: RegExp, invest: string) => {
  // The patterns fix only the start of a label, because a placeholder can go on with a minimum and
  // a coin.
  await type(/^trade_lower_price/, '80');
  await type(/^trade_upper_price/, '120');
  await type(/^trade_grid_count/, '5');
  await type(investment, invest);
};
const choose = async (rate: string) => {
  // Opens the dialog by pressing the button that shows the present leverage. The pattern must
  // match exactly one text, so the dialog has to be closed at this point, and a leverage with two
  // digits such as 10x wouldn't be found.
  await press(screen.getByText(/^\dx$/).textContent.trim());
  await press(rate);
};
const create = async () => {
  await press('trade_create');
  await press('button_ok');
};

test("a long grid sends the user's own part of the investment, and may be liquidated below its range", async () => {
  const { sent, choosePair } = await openLeveragedForm(long);
  await fill(/^trade_leverage_invest/, '1110');
  screen.getByText('balance_own 370USDT+balance_borrow 740USDT');
  // The liquidation price. The grid buys 12 coins for 1110 USDT: 6 at 100, 3 at 90 and 3 at 80. At
  // 67.83 they are worth 814 USDT, which is 110 % of the loan.
  screen.getByText('67.83 USDT');
  // The total stays at 1110 while the split changes: 1110 / 5 = 222 is the user's own part, and
  // 888 is borrowed.
  await choose('5x');
  screen.getByText('balance_own 222USDT+balance_borrow 888USDT');
  await create();
  // Only the own part is sent, not the 1110 that was typed. The comparison ignores other fields of
  // a request but not the number of requests, so a second one would fail.
  expect(sent).toMatchObject([
    { gridProParam: { earn_coin: 'USDT', leverage: '5', quote_total_investment: '222' } },
  ]);
  // A creation empties the fields, yet the chosen leverage outlasts both that and the change of
  // pair.
  expect(fieldValues().join('')).toBe('');
  await choosePair('ETH');
  screen.getByText('5x');
});

test('another leverage keeps the investment that the slider has set', async () => {
  const reactError = vi.spyOn(console, 'error');
  // Restores the console even if an expectation below fails.
  onTestFinished(() => reactError.mockRestore());
  await openLeveragedForm(long);
  // The End key moves the slider to its maximum, which is 3000 at 3x.
  await act(async () => void fireEvent.keyDown(screen.getByRole('slider'), { key: 'End' }));
  await choose('5x');
  expect(fieldValues().at(-1)).toBe('3000');
  // The same 3000 is a smaller share at 5x, where the maximum is 5000.
  expect(screen.getByRole('slider').getAttribute('aria-valuetext')).toBe('60%');
  expect(reactError).not.toHaveBeenCalled();
});

test('a short grid borrows the coins that it sells, and may be liquidated above its range', async () => {
  const { sent } = await openLeveragedForm(short);
  // At 2x, 0.888 splits into two equal parts of 0.444.
  await fill(/^trade_leverage_invest/, '0.888');
  screen.getByText('balance_own 0.444BTC*+balance_borrow 0.444BTC*');
  // The liquidation price. Above its range, the grid has only money left: enough to buy 0.24 BTC at
  // each of 80, 90, 100 and 110. At 186.73 these 91.2 USDT buy 0.4884 BTC, which is 110 % of the
  // loan.
  screen.getByText('186.73 USDT');
  await create();
  expect(sent).toMatchObject([
    { gridProParam: { earn_coin: 'BTC', trend: 'short', base_total_investment: '0.444' } },
  ]);
});

test('a pledge gives a loan in the other coin, converted at the price at which the grid starts', async () => {
  const { sent } = await openLeveragedForm(loan);
  screen.getByText('2 BTC*');
  await choose('2x');
  // The pledge is worth 0.5 x 100 = 50 USDT, and at 2x the loan is twice that.
  await fill(/^trade_pledge_invest/, '0.5');
  screen.getByText('100USDT');
  await press('list_unfold');
  // With a trigger price, the grid starts at 90 instead of 100: 0.5 x 90 x 2 = 90.
  await type(/^trade_conditional/, '90');
  screen.getByText('90USDT');
  await create();
  expect(sent).toMatchObject([
    { gridProParam: { earn_coin: 'BTC', leverage: '2', base_total_investment: '0.5' } },
  ]);

  // Leaves a price in the form, to show that a switch of direction empties it.
  await type(/^trade_lower_price/, '80');
  await press('trade_trend_shortBTC*');
  expect(fieldValues().join('')).toBe('');
  screen.getByText('1000 USDT');
  await type(/^trade_pledge_invest/, '1000');
  // Now USDT is pledged and BTC is borrowed: 1000 / 100 x 2 = 20. The leverage of 2 still applies
  // after the switch, the trigger price of 90 doesn't.
  screen.getByText('20BTC*');
});

test('the help for the stop prices of a margin grid follows its direction', async () => {
  await openLeveragedForm(loan);
  await press('list_unfold');
  // The tip icon is looked up while the field has focus. Closing the help and leaving the field
  // returns the form to its earlier state, so that the next call finds a single icon again.
  const expectHelp = async (label: RegExp, help: string) => {
    fireEvent.focus(field(label));
    fireEvent.click(screen.getByTestId('label_input_tagView_tip'));
    await screen.findByText(help);
    await press('button_ok');
    fireEvent.blur(field(label));
  };
  await expectHelp(/^trade_stop_loss/, 'trade_stop_loss_desc');
  await press('trade_trend_shortBTC*');
  await expectHelp(/^trade_stop_loss/, 'trade_reverse_stop_loss_desc');
  await expectHelp(/^trade_take_profit/, 'trade_reverse_take_profit_desc');
});

test('a copied grid fills the form of its own kind, in its own direction', async () => {
  const copied = { high: 120, low: 80, number: 5, gridType: 'geometric', leverage: 2 } as const;
  const order = { exchangeLoanGridOrder: { ...copied, trend: 'short' as const } };
  const { sent } = await openLeveragedForm(loan, { id: 'b7', ...order });
  screen.getByRole('radio', { name: 'trade_trend_shortBTC*', checked: true });
  // The last field is the investment, which isn't taken from the copied grid.
  expect(fieldValues()).toEqual(['80', '120', '5', '']);
  await type(/^trade_pledge_invest/, '1000');
  // The copied leverage of 2 counts as well: 1000 / 100 x 2 = 20.
  screen.getByText('20BTC*');
  await create();
  // The id of the copied order goes along with the request, and so does its grid type, which no
  // step here has set.
  expect(sent).toMatchObject([{ copyFrom: 'b7', gridProParam: { grid_type: 'geometric' } }]);
});

test('a copied grid of another kind fills nothing', async () => {
  const copied = { high: 120, low: 80, number: 5, gridType: 'geometric' } as const;
  // Passes a short grid to the long form, which reads only exchangeLeverageGridOrder.
  await openLeveragedForm(long, { exchangeLeverageShortGridOrder: copied });
  expect(fieldValues().join('')).toBe('');
});
