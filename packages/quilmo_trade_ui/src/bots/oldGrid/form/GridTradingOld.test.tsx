/*
 * Tests the whole form for old grids, both the proposal and the manual panel, against a simulated
 * service. The helper below opens the form with a balance of 1 BTC and 5000 USDT, and records the
 * grids for which a volume is requested. The tests then act through the slider, buttons and
 * fields, and compare the texts on the screen with the grids that were sent. Most expected amounts
 * follow from the price: at 5000 USDT the balance is worth 1 x 5000 + 5000 = 10000 USDT.
 */
import type { OldGridCheck } from '@kestrelvane/trade_lib';
import { act, fireEvent, screen } from '@testing-library/react';
import { NEVER, type Observable, of } from 'rxjs';
import { expect, test, vi } from 'vitest';
import { fieldValues, press, type } from '../../../__fixtures__/formHands';
import { balanceOf, openForm, pairOf } from '../../__fixtures__/openForm';
import type { CopiedOrder } from '../../create/BaseTradingProps';
import { GridTradingOld } from './GridTradingOld';

/** A balance for which the simulated service never answers. */
const UNANSWERED = 4000;

interface Service {
  /** The quantity that each grid trades, in the service's response. */
  volume?: number;
  /** How many base coins the grid needs, in the service's response. The user holds 1. */
  needBase?: number;
  /** The minimum investment in the service's response, in USDT. */
  minimum?: number;
  /** The price of the pair at the start. */
  price?: number;
  /** The fee of the exchange, as a fraction. */
  fee?: Observable<number>;
}

/**
 * Opens the form with defaults under which a grid can be created. A test overrides just the
 * answers that matter to it, and may pass an order to copy.
 */
const open = async (
  {
    volume = 0.00123456,
    needBase = 0.5,
    minimum = 900,
    price = 5000,
    fee = of(0.0011),
  }: Service = {},
  exchangeOrder?: CopiedOrder,
) => {
  // Collects each grid for which the form asks the volume, so that tests can check the share of
  // the balance in the request.
  const requests: object[] = [];
  // A spy, because one test counts how often a proposal is fetched. Its range of 20000 to 30000
  // decides at which prices the form needs another one.
  const fetchProposal = vi.fn((market: string, base: string, quote: string) =>
    of({ market, base, quote, high: 30000, low: 20000, grid_count: 11, annualized: 0.4 }),
  );
  const limit = { amount: { min: 0.0001 }, cost: { min: 5 } };
  const form = await openForm(GridTradingOld, {
    market: 'binance',
    symbol: { ...pairOf('BTC'), amount: 5, limit },
    ticker: { latest: price } as never,
    balance: balanceOf(1, 5000),
    tradeAPI: {
      requireAIStrategyWithSymbol: fetchProposal,
      queryExchangeFeeRate: () => fee,
      // The quote balance selects the answer: 4000 gives an observable that never emits, which
      // leaves the check pending for good.
      checkGridRequireBalance: ({ got_quote_amount }: OldGridCheck) =>
        Number(got_quote_amount) === UNANSWERED
          ? NEVER
          : of({
              enough: true,
              errMsg: '',
              needBase,
              needQuote: 0,
              realNeedBase: 0,
              realNeedQuote: minimum,
            }),
      requireGridPervolume: (grid: object) => {
        requests.push(grid);
        return of(volume);
      },
      getInnerApiKeyInfo: () => ({ market: 'binance' }),
    },
    orderType: 'grid',
    exchangeOrder,
  });
  return { ...form, requests, fetchProposal };
};

test('the proposal invests 2 % of the balance more than its minimum, and creates that grid', async () => {
  const { sent, requests } = await open();
  // The minimum of 900 is 9 % of the balance of 10000; the form adds 2 %.
  screen.getByText('1100 USDT(11.00%)');
  await press('trade_create');
  expect(requests).toMatchObject([{ balance_percent: '0.11' }]);
  // The service answers 0.00123456, but the pair allows 5 decimals for the quantity, so 0.00123 is
  // sent.
  expect(sent).toMatchObject([
    { gridParam: { high: '30000', low: '20000', number: '11', amount: '0.00123', stop: '' } },
  ]);
  // The user has entered no fee of their own, so the request leaves it out.
  expect(sent[0]?.gridParam).not.toHaveProperty('feeRate');
  // Another tap must not create a second bot.
  await press('trade_create');
  expect(sent).toHaveLength(1);
});

test('the proposal shows that it leaves 5 % of the balance free', async () => {
  const { requests } = await open();
  // The End key moves the slider to its upper end, which is 95 % and not the whole balance: 0.95 x
  // 10000 = 9500.
  await act(async () => void fireEvent.keyDown(screen.getByRole('slider'), { key: 'End' }));
  screen.getByText('9500 USDT(95.00%)');
  await press('trade_create');
  expect(requests).toMatchObject([{ balance_percent: '0.95' }]);
});

test('the proposal creates no grid below its minimum', async () => {
  // The extra 0.001 shows how the minimum is rounded: 900.001 must appear as 900.01, since 900.00
  // would be too little.
  const { sent } = await open({ minimum: 900.001 });
  await act(async () => void fireEvent.keyDown(screen.getByRole('slider'), { key: 'Home' }));
  screen.getByText('trade_grid_min_balance_tip 900.01(USDT)');
  await press('trade_create');
  expect(sent).toEqual([]);
});

test('the proposal keeps its minimum while the service checks another balance', async () => {
  const { change } = await open();
  // The new balance is worth 1 x 5000 + 4000 = 9000 USDT, and its check stays unanswered, so the
  // minimum must come from the earlier answer.
  await change({ balance: balanceOf(1, UNANSWERED) });
  // The minimum of 900 is 10 % of the balance of 9000; the form adds 2 %.
  screen.getByText('1080 USDT(12.00%)');
});

test('creates nothing when the balance is too small for the proposal', async () => {
  // A negative volume is the simulated service's way of saying that the balance does not suffice.
  // The form must show a message instead of sending that number.
  const { sent } = await open({ volume: -1 });
  await press('trade_create');
  await screen.findByText('grid_per_volume_not_enough_balance_percent 11%');
  expect(sent).toEqual([]);
});

test('the proposal can be copied and changed, and is removed for another pair', async () => {
  const { sent, requests, change } = await open();
  await press('trade_selector_manual_type');
  await press('grid_ai_quick_input_desc');
  await press('95%');
  expect(requests).toMatchObject([{ balance_percent: '0.95' }]);
  // The order is lower price, upper price, number of lines, quantity, stop loss and fee. The last
  // is the exchange's fee of 0.0011, shown as 0.11 %.
  expect(fieldValues()).toEqual(['20000', '30000', '11', '0.00123', '', '0.11']);
  // A decimal comma is accepted, and the percentage is sent as a fraction: 0,07 % becomes 0.0007.
  await type(/^trade_exchange_fee/, '0,07');
  await type(/^trade_stop_loss/, '4999');
  await press('trade_create');
  expect(sent).toMatchObject([
    {
      gridParam: { low: '20000', number: '11', amount: '0.00123', stop: '4999', feeRate: '0.0007' },
    },
  ]);
  // Creating the grid clears the inputs, so the field for the fee shows the fee of the exchange
  // again.
  expect(fieldValues()).toEqual(['', '', '', '', '', '0.11']);
  await type('trade_lower_price', '7');
  await change({ symbol: pairOf('ETH') });
  expect(fieldValues()[0]).toBe('');
});

test('keeps what the user has entered while they look at the proposal', async () => {
  await open();
  await press('trade_selector_manual_type');
  await type('trade_lower_price', '4000');
  await press('trade_selector_ai_type');
  // The manual fields cannot be found by their role while the proposal is shown, yet the price
  // entered before must return with the panel.
  expect(screen.queryByRole('textbox')).toBeNull();
  await act(async () => void fireEvent.keyDown(screen.getByRole('slider'), { key: 'End' }));
  await press('trade_selector_manual_type');
  expect(fieldValues()[0]).toBe('4000');
  await press('trade_selector_ai_type');
  screen.getByText('9500 USDT(95.00%)');
});

test('keeps the chosen investment while another grid is fetched, because the price has left it', async () => {
  // 25000 lies within the proposed range of 20000 to 30000. The later price of 15000 lies below
  // it, which triggers the second fetch.
  const { change, fetchProposal } = await open({ price: 25_000 });
  await act(async () => void fireEvent.keyDown(screen.getByRole('slider'), { key: 'End' }));
  await change({ ticker: { latest: 15_000 } as never });
  await vi.waitFor(() => expect(fetchProposal).toHaveBeenCalledTimes(2));
  // The share is kept, not the amount: the balance is now worth 1 x 15000 + 5000 = 20000 USDT, and
  // 95 % of that is 19000.
  await screen.findByText('19000 USDT(95.00%)');
});

test('calculates with the fee of the exchange while the field for the fee is empty', async () => {
  await open();
  await press('trade_selector_manual_type');
  await press('grid_ai_quick_input_desc');
  // Reads the value beside its title afresh on each call, because the text changes with the fee.
  const profitPerGrid = () => screen.getByText('grid_profit_rate:').nextSibling?.textContent;
  const profit = profitPerGrid();
  await type(/^trade_exchange_fee/, '0.5');
  expect(profitPerGrid()).not.toBe(profit);
  await type(/^trade_exchange_fee/, '');
  expect(profitPerGrid()).toBe(profit);
});

test('asks before the bot buys missing coins, and keeps the inputs when the user cancels', async () => {
  // A copied grid fills the manual form. Its stop loss of 0 must leave that field empty, and its
  // fee of 0.0007 must appear as 0.07.
  const copied = { high: 30000, low: 20000, number: 12, amount: 0.01, stop: 0 };
  const { sent } = await open(
    { needBase: 1.5 },
    { id: 'b1', exchangeGridOrder: { ...copied, userDefineFeeRate: 0.0007 } },
  );
  const before = fieldValues();
  expect(before).toEqual(['20000', '30000', '12', '0.01', '', '0.07']);
  await press('trade_create');
  // The grid needs 1.5 BTC and the user holds 1, so the question names the missing 0.5, written
  // with the pair's 5 decimals.
  await screen.findByText(/^trade_grid_balance_order_buy 0.50000 BTC/);
  await press('button_cancel');
  expect(sent).toEqual([]);
  expect(fieldValues()).toEqual(before);
  await press('trade_create');
  await press('button_confirm');
  // The request names the copied order, even though the first attempt was cancelled.
  expect(sent).toMatchObject([{ copyType: 'follow', copyFrom: 'b1' }]);
});

// 1 and 100 lie just outside the permitted 2 to 99. A missing number gets a message of its own.
test.each([
  ['1', 'trade_error_grid_count_range_error'],
  ['100', 'trade_error_grid_count_range_error'],
  ['', 'trade_input_param_please gird_row_count'],
])('refuses a grid with %j lines', async (count, message) => {
  const { sent } = await open();
  await press('trade_selector_manual_type');
  await press('grid_ai_quick_input_desc');
  await press('25%');
  await type(/2-99/, count);
  await press('trade_create');
  await screen.findByText(message);
  expect(sent).toEqual([]);
});

// The two cases fail for different reasons: a fee of 2 % leaves no profit per grid, and a fee that
// never arrives leaves nothing to calculate with.
test.each([
  ['is higher than the profit', of(0.02), 'grid_error_profit_per_grid_is_zero'],
  ['is unknown', NEVER, 'trade_error_query_fee not back'],
])(
  'creates no grid while the fee %s, until the user enters another one',
  async (_, fee, message) => {
    const { sent } = await open({ fee });
    await press('trade_create');
    await screen.findByText(message);
    await press('trade_selector_manual_type');
    await press('grid_ai_quick_input_desc');
    await press('25%');
    await press('trade_create');
    expect(sent).toEqual([]);
    // The user's own fee replaces that of the exchange, so it removes both obstacles: 0.1 % is
    // sent as 0.001.
    await type(/^trade_exchange_fee/, '0.1');
    await press('trade_create');
    expect(sent).toMatchObject([{ gridParam: { feeRate: '0.001' } }]);
  },
);
