/*
 * Fills in the TTPTrading form through its labels and buttons, then checks what was sent and what
 * is left in the fields. The list that open returns keeps growing while a test runs, so a test can
 * hold it from the start and compare it at the end. An empty list shows that an error stopped the
 * creation.
 */
import { screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import { fieldValues, press, type } from '../../../__fixtures__/formHands';
import { openForm, pairOf } from '../../__fixtures__/openForm';
import type { CopiedOrder } from '../../create/BaseTradingProps';
import { TTPTrading } from './TTPTrading';

const open = async (TTPType: 'sell' | 'both' = 'sell', exchangeOrder?: CopiedOrder) => {
  // The pair's limits, 0.01 ETH and 9.5 USDT, are the source of the minimums that the tests
  // expect. The latest price has three decimals, one more than the price field accepts.
  const { sent } = await openForm(TTPTrading, {
    orderType: 'trailing_stop',
    TTPType,
    symbol: { ...pairOf('ETH'), limit: { amount: { min: 0.01 }, cost: { min: 9.5 } } },
    ticker: { latest: 123.456 } as never,
    exchangeOrder,
  });
  return sent;
};

/**
 * The labels differ between a sale and a purchase, so the patterns match both.
 */
const typeFigures = async (price: string, percent: string, quantity: string) => {
  await type(/^(order_trigger_price|.*buy_price)/, price);
  await type(/trailing_percent/, percent);
  await type(/_quantity/, quantity);
};

test('a sale of all coins is sent with the prices from the form', async () => {
  const sent = await open();
  await press('trade_current_price_button');
  // The price is cut, not rounded, which would give 123.46.
  expect(fieldValues()[0]).toBe('123.45');
  await type(/^order_trigger_price/, '100');
  // The bot may sell at 98.9, which is 1.1 % below the trigger price. There, 0.097 ETH are worth
  // the exchange's minimum order of 9.5 USDT.
  await type(/trailing_percent/, '1,1');
  // 9.5 / 98.9 is about 0.0961 and is rounded up to three decimals, since 0.096 ETH would be worth
  // only 9.49 USDT.
  screen.getByRole('textbox', { name: /ETH, >=0.097/ });
  screen.getByText('= 1.234 ETH');
  await press('trade_all');
  screen.getByText('= 123.4 USDT');
  await press('trade_create');
  // The comma in '1,1' was read as a decimal point, and the percentage is sent as the fraction
  // 0.011.
  expect(sent.map(({ trailingStopLimitParam }) => trailingStopLimitParam)).toEqual([
    {
      base: 'ETH',
      quote: 'USDT',
      type: 'trailing_stop',
      buy: '0',
      trigger: '100.00',
      amount: '1.234',
      tickerPrice: '0',
      trailing_percentage: '0.011',
      loss_stop: '0',
    },
  ]);
  expect(fieldValues()).toEqual(['', '', '']);
});

// At a price of 100 and 5 per cent, the sale may happen at 95, where 9.5 USDT are 0.1 ETH, so
// 0.099 is too little. The quantity 0.009 already fails the pair's own minimum of 0.01. The
// quantity 1.235 is one step above the balance of 1.234 ETH.
test.each([
  ['sell', '', '', '', 'trade_error_input_quantity'],
  ['sell', '', '5', '1', 'trailing_stop_limit_error_input_trigger_price'],
  ['sell', '100', '', '1', 'trailing_stop_limit_error_input_trailing_percent'],
  ['sell', '100', '100', '1', 'trade_trailing_percent_range_error 0% 100%'],
  ['sell', '100', '5', '0.009', 'trade_error_low_amount 0.01 ETH'],
  ['sell', '100', '5', '0.099', 'trade_error_low_amount 0.1 ETH'],
  ['sell', '100', '5', '1.235', 'trade_error_balance_not_enough'],
  ['both', '', '', '', 'trade_error_input_price'],
  ['both', '100', '500', '0.5', 'trade_trailing_percent_range_error 0% 100%'],
  ['both', '100', '5', '', 'trade_error_input_quantity'],
  ['both', '100', '5', '0.501', 'trade_error_balance_not_enough'],
  ['both', '100', '5', '0.099', 'trade_error_low_amount 0.1 ETH'],
] as const)(
  'a form for %s with price %j, %j per cent and quantity %j shows an error',
  async (variant, price, percent, quantity, message) => {
    const sent = await open(variant);
    await typeFigures(price, percent, quantity);
    await press(variant === 'sell' ? 'trade_create' : 'trailing_stop_limit_button_have_no_base');
    screen.getByText(message);
    // A rejected form sends nothing and keeps what the user typed.
    expect([sent, fieldValues()]).toEqual([[], [price, percent, quantity]]);
  },
);

test('for a user without coins, the bot buys at the price from which the sale trails', async () => {
  const sent = await open('both');
  await typeFigures('100', '5', '0.5');
  // Each side has its own inputs: the sale starts empty, and going back brings the purchase's
  // figures back to be sent.
  await press('trailing_stop_limit_have_base ETH');
  expect(fieldValues()).toEqual(['', '', '']);
  await press('trailing_stop_limit_have_no_base ETH');
  await press('trailing_stop_limit_button_have_no_base');
  expect(sent).toMatchObject([{ trailingStopLimitParam: { buy: '100.00', trigger: '100.00' } }]);
});

test('a copied sale fills in its prices, but no quantity', async () => {
  await open('sell', {
    exchangeTrailingStopLimitOrder: { buy: 0, trigger: 90, trailing_percentage: 0.07 },
  });
  // The copied fraction 0.07 appears as 7 per cent.
  expect(fieldValues()).toEqual(['90', '7', '']);
});
