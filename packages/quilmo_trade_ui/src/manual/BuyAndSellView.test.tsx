/*
 * Drives the manual trade form through its tabs, inputs and buttons, with a fake trade API behind
 * it. Each test opens the form with openOrderForm, which gives back `change` to pass new props and
 * `sent` with the orders that were placed.
 */
import { screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { field, fieldValues, press, type } from '../__fixtures__/formHands';
import { openForm, pairOf } from '../bots/__fixtures__/openForm';
import { BuyAndSellView } from './BuyAndSellView';

// Only useNavigation is replaced, so the form can render outside a navigation container; the rest
// of the module stays real.
vi.mock('@react-navigation/native', async (importOriginal) => ({
  ...(await importOriginal<object>()),
  useNavigation: () => ({}),
}));

/**
 * Doubles as a render counter: the first test clears it and then expects no further call.
 */
const getInnerApiKeyInfo = vi.fn(() => ({ market: 'binance' }));

/** Opens the form for an order on ETH/USDT, at a price of 100 and with a balance of 50 USDT. */
const openOrderForm = (isBuy = true) =>
  openForm(BuyAndSellView, {
    isBuy,
    tintColor: 'green',
    exchangeRate: { currency: 'USD', exchangeRate: 1 },
    tradeAPI: { getInnerApiKeyInfo },
  });

test('renders nothing again for a new price, but fills in the latest one', async () => {
  const { change } = await openOrderForm();
  getInnerApiKeyInfo.mockClear();
  await change({ ticker: { latest: 101.5 } as never });
  expect(getInnerApiKeyInfo).not.toHaveBeenCalled();
  // The form was not rendered with 101.5, so the button has to fetch it at the moment of the
  // press.
  await press('trade_current_price_button');
  expect(field(/trade_price/).value).toBe('101.5');
});

// A quarter of 50 USDT at a price of 100 buys 0.125. With 1 % kept free it is 49.5 / 4 / 100 =
// 0.12375, cut to 0.123. A quarter of the ETH is 0.3086, cut to 0.308.
test.each([
  // The user has 50 USDT and 1.2345 ETH. A market purchase leaves 1 % of the balance free.
  ['limit_order', 'buy', '50 USDT', '0.125'],
  ['limit_order', 'sell', '1.234 ETH', '0.308'],
  ['market_order', 'buy', '50 USDT', '0.123'],
  ['market_order', 'sell', '1.234 ETH', '0.308'],
])('a %s to %s can use 25%% of %s: %s', async (orderType, side, balance, quantity) => {
  await openOrderForm(side === 'buy');
  await press(orderType);
  screen.getByText(balance, { exact: false });
  if (orderType === 'limit_order') await type(/trade_price/, '100');
  await press('25%');
  expect(fieldValues().at(-1)).toBe(quantity);
});

// 0.4 costs 40 USDT at the old price, which the balance covers, but 80 at the new one. The refusal
// thus proves that the price is read on submitting.
test('checks a market order at the latest price', async () => {
  const { sent, change } = await openOrderForm();
  await press('market_order');
  await type(/quantity/, '0.4');
  await change({ ticker: { latest: 200 } as never });
  await press('trade_buy');
  screen.getByText('trade_error_balance_not_enough');
  expect(sent).toEqual([]);
});

test.each([
  ['limit_order', 'another pair', false, { symbol: pairOf('BTC') }],
  ['limit_order', 'the other side', true, { isBuy: false }],
  // The quantity of a purchase may count the other coin of the pair.
  ['market_order', 'the other side', false, { isBuy: false }],
  ['market_order', 'another pair', false, { symbol: pairOf('BTC') }],
])('the quantity of a %s is kept for %s: %s', async (orderType, _name, isKept, selection) => {
  const { change } = await openOrderForm();
  await press(orderType);
  await type(/quantity/, '2');
  await change(selection);
  expect(fieldValues().at(-1)).toBe(isKept ? '2' : '');
});

test('a ladder in the form for sales sells', async () => {
  const { sent } = await openOrderForm(false);
  await press('separate_sell');
  // The panel for ladders is loaded on demand, so its text has to be waited for.
  await screen.findByText('grid_arithmetic');
  for (const [name, input] of [
    [/lower_price/, '110'],
    [/upper_price/, '120'],
    [/2-10/, '2'],
    [/per_grid/, '0.5'],
  ] as const) {
    await type(name, input);
  }
  await press('trade_sell');
  // Two steps make two orders, and both must take the side of the form.
  expect(sent.map(({ customParam }) => customParam?.side)).toEqual(['sell', 'sell']);
});
