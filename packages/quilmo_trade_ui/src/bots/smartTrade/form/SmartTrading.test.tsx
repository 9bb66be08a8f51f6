/*
 * Drives the smart trade form as a user would, by typing and pressing, and compares the visible
 * fields and the requests in `sent` with the expected ones. `open` renders the form with a fixed
 * balance and the order book above, so the expected figures can be worked out by hand. The order
 * of the steps matters, because each test goes on with the inputs and the saved switch that its
 * earlier steps left behind.
 */
import type { OrderBook } from '@kestrelvane/trade_lib';
import { act, fireEvent, screen } from '@testing-library/react';
import { of } from 'rxjs';
import { expect, test } from 'vitest';
import { field, fieldValues, press, type } from '../../../__fixtures__/formHands';
import { balanceOf, openForm, stored } from '../../__fixtures__/openForm';
import type { CopiedOrder } from '../../create/BaseTradingProps';
import { SmartTrading } from './SmartTrading';

/** An order book with 9.5 coins on sale at up to 10 % above the price of 100. */
const book: OrderBook = {
  base: 'ETH',
  quote: 'USDT',
  asks: [
    { price: 101, quantity: 9.5 },
    { price: 111, quantity: 1000 },
  ],
  bids: [],
};

const open = (exchangeOrder?: CopiedOrder) =>
  openForm(SmartTrading, {
    orderType: 'smart_trade',
    balance: balanceOf(0, 1000),
    exchangeOrder,
    tradeAPI: { getDepthDataObservable: () => of(book) },
  });

const [buyPrice, amount, trigger, percent, stopLoss] = [
  /^trade_buy_price/,
  /^trade_buy_amount/,
  /^trade_sell_/,
  /^trade_max_trailing_percent/,
  /^trade_stop_loss/,
];
const block = { type: 'smart_trade', smart_type: 'smart_trade', base: 'ETH', quote: 'USDT' };

test('a limit purchase is created with a take-profit and a stop-loss price', async () => {
  const { sent } = await open();
  // Without a purchase price there is nothing to add 15 % to, so the form shows a message and the
  // sale price stays empty. With a price of 90, the same button gives 90 × 1.15 = 103.5.
  await press('+15%');
  screen.getByText('trade_input_buy_price_fist_please');
  await type(buyPrice, '90');
  await press('+15%');
  expect(fieldValues()).toEqual(['90', '', '103.5', '', '']);
  // A comma counts as the decimal separator: the volume is 1.5 × 90 = 135, and the request carries
  // "1.5".
  await type(amount, '1,5');
  screen.getByText('= 135 USDT');
  await type(percent, '5');
  await press('trade_create');
  // For a bot without a stop loss, the user must enter 0.
  screen.getByText('trade_input_param_please trade_stop_loss');
  await type(stopLoss, '0');
  await press('trade_create');
  expect(sent.map(({ smartTradeParams }) => smartTradeParams)).toEqual([
    {
      ...block,
      buy: '90',
      trigger: '103.5',
      amount: '1.5',
      trailing_percentage: '0.05',
      loss_stop: '0',
      trailing_buy_percent: '0',
    },
  ]);
  expect(fieldValues()).toEqual(['', '', '', '', '']);
});

test('the switch for the trailing sale is saved for the next bot', async () => {
  const first = await open();
  await type(buyPrice, '90');
  await type(trigger, '100');
  await type(percent, '12');
  // With a purchase at 90 and a trigger price of 100, the form allows 10 %, which equals (100 −
  // 90) / 100, so the 12 entered is too far.
  screen.getByRole('textbox', { name: 'trailing_percent_need_be_lower 10%' });
  await act(async () => void fireEvent.click(screen.getByRole('switch')));
  // Four fields are left, because the switch also removes the field for the trailing distance.
  expect(fieldValues()).toEqual(['90', '', '100', '']);
  await type(amount, '1');
  await type(stopLoss, '80');
  await press('trade_create');
  expect(first.sent).toMatchObject([
    { smartTradeParams: { trailing_percentage: '0', loss_stop: '80' } },
  ]);
  expect([...stored.values()]).toEqual(['false']);
  // Going to the other tab and back mounts the limit form anew, so the switch can be off here only
  // if the saved choice was read.
  await press('smart_trading_switch_market');
  await press('smart_trading_switch_limit');
  expect(screen.queryByRole('textbox', { name: percent })).toBeNull();
});

test('a warning appears after leaving a sale price without a profit, until the price is corrected', async () => {
  await open();
  await type(buyPrice, '90');
  await type(trigger, '9');
  const warning = 'take_profit_price_need_bigger_than_buy_price';
  expect(screen.queryByRole('textbox', { name: warning })).toBeNull();
  await act(async () => void fireEvent.blur(field(trigger)));
  await type(warning, '91');
  field(trigger);
});

test('a purchase that exceeds the order book asks for a confirmation, and is made once', async () => {
  const { sent } = await open();
  await press('smart_trading_switch_market');
  // The book sells 9.5 coins at 101, which is 959.5 USDT. The last 0.5 of the 960 would have to be
  // bought at 111, beyond the 10 % limit of 110.
  await type(/^trade_total_investment/, '960');
  await press('10%');
  const create = screen.getByText('trade_create');
  for (let taps = 0; taps < 2; taps += 1) await act(async () => void fireEvent.click(create));
  screen.getByText('Aready creating');
  await press('create_order_repeat');
  // Declining sends nothing and keeps the inputs, and the form can then start another creation.
  expect([sent, fieldValues()]).toEqual([[], ['960', '10']]);
  await press('trade_create');
  await press('still_continue');
  expect(sent.map(({ smartTradeParams }) => smartTradeParams)).toEqual([
    { ...block, buy: '0', trigger: '0', amount: '960', trailing_percentage: '0.1', loss_stop: '0' },
  ]);
});

test.each([
  [90, ['90', '', '110', '7', '0']],
  [0, ['', '7']],
])(
  'a copied bot with the purchase price %s opens the form of its order type',
  async (buy, expected) => {
    const copied = { buy, trigger: 110, trailingPercentage: 0.07, lossStop: 0 };
    // The distance 0.07 appears as 7 per cent. The amount is not copied, so its field stays empty
    // in both cases.
    await open({ exchangeSmartTradeOrder: { ...copied, smartType: 'smart_trade' } });
    expect(fieldValues()).toEqual(expected);
    // The other order type starts with empty fields.
    await press(buy ? 'smart_trading_switch_market' : 'smart_trading_switch_limit');
    expect(fieldValues().join('')).toBe('');
  },
);
