/*
 * Tests the logic behind the progress panel without rendering it: the step and text of a bot that
 * opens or closes, the price limit for opening, and the watch that finds stuck bots. `gridBot`
 * builds the orders from a type, the bot's data and, optionally, fields of the record around it.
 * The watch functions take the time as an argument, so minutes can pass without fake timers.
 */
import type { Str } from '@kestrelvane/ui_base';
import { expect, test } from 'vitest';
import { borrowed, btcPair, gridBot, waiting } from '../__fixtures__/gridBot';
import { gridProgress } from './gridProgress';
import { isBeyondLimit } from './openPositionLimit';
import { checkStuck, INITIAL_WATCH, updateWatch } from './stuckWatch';

/**
 * Gives back the message id with its values as JSON, so that an expected text shows both which
 * message was chosen and which numbers went into it.
 */
const $st: Str = (id, values) => (values ? `${id} ${JSON.stringify(values)}` : id);
const leveragedToken = { ...btcPair, isLeverage: true };
/**
 * A closing bot has two statuses: this one in its record, and the current step in its data.
 */
const canceling = { status: 'canceling' };
const MINUTE = 60_000;

test.each([
  ['grid_classic', { status: 'fee_allocation' }, {}, 0.5, 'grid_pro_open_order_content3'],
  ['leverage_grid', { status: 'fee_allocation' }, {}, 0.6, 'grid_pro_open_order_content3'],
  [
    'loan_grid',
    { status: 'assets_allocation', loan_coin: 'USDT' },
    {},
    0.4,
    'grid_pro_open_order_content2 {"value":"USDT"}',
  ],
  [
    'grid_v3',
    { status: 'init_grid', row: 41 },
    {},
    1,
    'grid_pro_open_order_content5 {"current":"1","total":40}',
  ],
  [
    'grid_v3',
    { status: 'open_position', open_position_buy_limit: '100' },
    {},
    0.75,
    'grid_pro_open_order_content4_1_1 {"base":"BTC","count":"0.0231","price":"100.00","quote":"USDT"}',
  ],
  [
    'future_grid',
    { status: 'open_position', trend: 'short', base_amount: '-0.5' },
    {},
    0.75,
    'grid_future_open_order_content4_3_1 {"base":"BTC","count":"0.5","price":"--","quote":"USDT"}',
  ],
  ['future_grid', { status: 'init_grid' }, {}, 1, expect.any(String)],
  [
    'grid_v3',
    { status: 'destroy_grid', placed_exchange_order_count: 30, closed_exchange_order_count: 12 },
    canceling,
    0.33,
    'grid_pro_cancel_order_content1 {"current":1,"total":18}',
  ],
  [
    'grid_pro',
    { status: 'close_position', convert_into_earn_coin: true },
    canceling,
    0.66,
    'grid_pro_cancel_order_content3_1 {"base":"BTC","count":"0.0231"}',
  ],
  [
    'future_grid',
    { status: 'close_position', trend: 'long', base_amount: '0.5' },
    canceling,
    0.66,
    'grid_pro_cancel_order_content3_1 {"base":"BTC","count":"0.5"}',
  ],
  [
    'future_grid',
    { status: 'close_position', trend: 'short', base_amount: '-0.5' },
    canceling,
    0.66,
    'fsa_order_close_status_1',
  ],
  [
    'future_grid',
    { status: 'clean_up', convert_into_earn_coin: true },
    canceling,
    0.99,
    'grid_future_cancel_order_content2',
  ],
])('shows the progress of a %s with %j', (type, data, record, value, text) => {
  // A grid of 41 rows has a total of 40. With 30 orders placed and 12 closed, 18 remain to be
  // cancelled. A short position of -0.5 is shown without its sign. The case with
  // `expect.any(String)` checks only the value, not the text.
  expect(gridProgress(gridBot(type, data, record), btcPair, $st)).toEqual({ value, text });
});

test.each([
  ['runs', { status: 'running' }],
  ['waits for its price', { ...waiting, status: 'lock_currency' }],
  ['is in an unknown step', { status: 'polishing' }],
])('a bot that %s shows no progress', (_name, data) => {
  // The view draws nothing when the progress is undefined, so a step that isn't known leaves the
  // card uncovered.
  expect(gridProgress(gridBot('grid_v3', data), btcPair, $st)).toBeUndefined();
});

test('a bot opens at no worse price than its limit, except for leveraged tokens', () => {
  const order = gridBot('grid_v3', { status: 'open_position', open_position_buy_limit: '100' });
  // This bot buys, so a price above its limit is worse: 100.5 is beyond 100, while 100 itself is
  // still allowed.
  expect(isBeyondLimit(order, btcPair, '100.5')).toBe(true);
  expect(isBeyondLimit(order, btcPair, '100')).toBe(false);
  // Without a price there is no answer, which differs from `false`: the view then keeps the answer
  // that it had before.
  expect(isBeyondLimit(order, btcPair, undefined)).toBeUndefined();
  // The same order and price as in the first check. Only the kind of token changes the result.
  expect(isBeyondLimit(order, leveragedToken, '100.5')).toBe(false);

  const short = { status: 'open_position', trend: 'short', open_position_sell_limit: '100' };
  const shortBot = gridBot('future_grid', short);
  // A short bot opens by selling, so the comparison turns round: 99.5 is worse than the limit of
  // 100, and 100.5 is better.
  expect(isBeyondLimit(shortBot, btcPair, '99.5')).toBe(true);
  expect(isBeyondLimit(shortBot, btcPair, '100.5')).toBe(false);
});

/**
 * Times are in milliseconds: 2 minutes ago is `now` minus 120,000.
 */
const createdAt = (now: number, minutesAgo: number) => ({ create_time: now - minutesAgo * MINUTE });

test.each([
  ['created 10 minutes ago', {}, 10, true],
  ['created 2 minutes ago', {}, 2, false],
  ['triggered 1 minute ago', { ...waiting, trigger_time: Date.now() - MINUTE }, 2880, false],
  ['waiting for two days', waiting, 2880, false],
])('finds out whether an opening bot is stuck: %s', (_name, data, minutesAgo, isStuck) => {
  const now = Date.now();
  const order = gridBot('grid_v3', { status: 'prepare', ...data }, createdAt(now, minutesAgo));
  // 2880 minutes are two days, yet neither bot of that age is stuck. One still waits for its
  // price, and for the one triggered a minute ago the time counts from the trigger, not from the
  // creation. The other two are judged by their age, 10 and 2 minutes.
  expect(updateWatch(INITIAL_WATCH, order, now).isOpeningStuck).toBe(isStuck);
});

test('a closing bot is stuck after 5 minutes without a new record, whatever its price does', () => {
  const now = Date.now();
  const order = gridBot('grid_v3', { status: 'destroy_grid', ...borrowed }, canceling);
  // Starts the five minutes at `now`.
  const watch = updateWatch(INITIAL_WATCH, order, now);
  // A new price only copies the order, which doesn't restart the five minutes.
  const laterWatch = updateWatch(watch, { ...order }, now + 4 * MINUTE);
  // Exactly five minutes are still allowed, and one millisecond more is too long. If the copied
  // order had restarted the time at minute four, the bot wouldn't be stuck in the second check
  // either.
  expect(checkStuck(laterWatch, now + 5 * MINUTE).isClosingStuck).toBe(false);
  expect(checkStuck(laterWatch, now + 5 * MINUTE + 1).isClosingStuck).toBe(true);
});
