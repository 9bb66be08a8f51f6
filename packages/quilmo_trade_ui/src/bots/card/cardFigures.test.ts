/*
 * Checks the figures and short texts on a bot's card: yearly return, profit summary, liquidation
 * warning, time to the next investment and font size of a price range. Most tests are tables of
 * inputs with the exact text expected. The clock is frozen at `NOW` before each test, so times are
 * written as distances from it, and the stub `$st` makes visible which text id and values were
 * used.
 */
import type { Str } from '@kestrelvane/ui_base';
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { borrowed, gridBot } from '../gridKit/__fixtures__/gridBot';
import { annualizedHandle } from './annualizedReturn';
import { liquidationTip } from './liquidationTip';
import { _updateTime, twapProgress } from './nextInvestment';
import { type SummaryFigures, summaryProfit } from './summaryProfit';
import { sizeInLine } from './textWidth';

/**
 * Returns the id itself, followed by the values as JSON, so expected texts contain ids instead of
 * translations.
 */
const $st: Str = (id, values) => (values ? `${id} ${JSON.stringify(values)}` : id);
const NOW = 1_700_000_000_000;
/**
 * In milliseconds, unlike `HOUR` further down, which is in seconds.
 */
const DAY = 86_400_000;

beforeEach(() => {
  vi.useFakeTimers({ now: NOW });
});

describe('a yearly return', () => {
  // Gains grow linearly: 1 % in 73 days is 365 / 73 = 5 times as much in a year. Losses compound:
  // -10 % in 36.5 days gives 0.9 ** 10 - 1, or -65.13 %. A duration of 0 makes a gain infinite,
  // which the upper limit catches, while a loss is counted as if it took one day: 0.99 ** 365 - 1
  // is cut to -97.44 %.
  test.each([
    [1, 73 * DAY, '5%'],
    // This return is exactly 0.35 %. Uncorrected floating-point numbers would make it 0.34 %.
    [0.07, 73 * DAY, '0.35%'],
    [10, DAY / 48, '99999%+'],
    [10, 0, '99999%+'],
    [0, 0, '0%'],
    [-10, 36.5 * DAY, '-65.13%'],
    [-100, DAY, '-100%'],
    [-150, 3 * DAY, '-100%'],
    // Here the device's clock runs behind the server's, so the duration is negative.
    [-1, -5000, '-97.44%'],
  ])('of %s percent in %s ms is %s', (percent, elapsed, text) => {
    expect(annualizedHandle(true, percent, NOW - elapsed, 0)).toBe(text);
  });

  // All three cases span 73 days, so 1 % becomes 5 %: from 100 to 27 days ago, or from 73 days ago
  // until now. A closing time of 0 lies before the start and is therefore replaced by the present.
  test.each([
    ['its closing', 0, NOW - 27 * DAY, undefined],
    ['now, without a closing time', NOW - 73 * DAY, 0, undefined],
    ['its trigger on', 0, NOW - 27 * DAY, NOW - 100 * DAY],
  ])('of a stopped bot counts to or from %s', (_name, start, close, trigger) => {
    const from = start || NOW - 100 * DAY;
    // With a trigger, the start is set to 1 ms after 1970. If it were used instead of the trigger
    // time, the duration would be far too long and the result far below 5 %.
    expect(annualizedHandle(false, 1, trigger ? 1 : from, close, trigger)).toBe('5%');
  });
});

// The types take their profit from different fields, for example `totalProfit`, `profit` or
// `ttpProfit`. Percentages are cut, not rounded: 1.239 becomes 1.23. For a trailing stop the
// percentage is derived, 3 / 200 = 1.50 %, so an investment of 0 gives "--".
test.each<[string, SummaryFigures]>([
  ['+123.45(+1.23%)', { orderType: 'grid_pro', totalProfit: 123.4567, totalProfitPercent: 1.239 }],
  ['-150.1(-3.45%)', { orderType: 'grid_v3', totalProfit: -150.129, totalProfitPercent: -3.456 }],
  // 0.0051 of 0.5 is 1.02 %, but 1.0199999999999998 with floating-point numbers.
  [
    '+0.0051(+1.02%)',
    { orderType: 'ig', totalProfit: 0.0051, totalProfitPercent: (0.0051 * 100) / 0.5 },
  ],
  ['+0.2(+0.00%)', { orderType: 'ig', totalProfit: 0.3 - 0.1 }],
  ['+12345678901.99(+0.00%)', { orderType: 'short_grid', totalProfit: 12345678901.999 }],
  [
    '+0(+0%)',
    {
      orderType: 'grid_v3',
      totalProfit: -5,
      totalProfitPercent: -1,
      isConditionAndNotTriggered: true,
    },
  ],
  ['-5(+0.00%)', { orderType: 'aip', profit: -5, profitPercent: 0 }],
  ['--', { orderType: 'trailing_stop', ttpProfit: 3, ttpInvest: 0 }],
  ['+3(+1.50%)', { orderType: 'trailing_stop', ttpProfit: 3, ttpInvest: 200 }],
  ['--', { orderType: 'smart_trade', state: 'canceled', convertQuote: false, profit: 3 }],
  ['+3(+1.00%)', { orderType: 'smart_trade', state: 'canceled', profit: 3, profitPercent: 1 }],
  ['+2 BTC', { orderType: 'smart_trade', bottomRightText: '+2 BTC', bottomRightValue: 2 }],
  ['0.0000001', { orderType: 'stop_limit_pro', totalProfit: 1e-7 }],
  ['+12.30%', { orderType: 'copyOrder', totalProfitPercent: 12.3 }],
  ['+0(+0%)', { orderType: 'limit', totalProfit: 5 }],
])('the summary box shows %s for %j', (text, figures) => {
  expect(summaryProfit(figures).text).toBe(text);
});

// The distance is relative to the latest price: (114 - 100) / 114 = 12.28 %, and (100 - 88) / 88 =
// 13.63 %. At 118 it is 15.25 %, which is too far for a warning.
test.each([
  ['leverage_grid', { liquidate_price: '100', liquidate_direction: -1 }, '114', '12.28%'],
  ['leverage_grid', { liquidate_price: '100', liquidate_direction: -1 }, '88', '13.63%'],
  ['leverage_grid', { liquidate_price: '100', liquidate_direction: -1 }, '118', undefined],
  ['leverage_grid', { liquidate_price: '100', liquidate_direction: 0 }, '101', undefined],
  ['leverage_grid', { liquidate_price: '100', liquidate_direction: 1 }, undefined, undefined],
  ['grid_v3', { liquidate_price: '100', liquidate_direction: 1 }, '101', undefined],
])('a %s with %j at %s is warned of %s', (type, data, latest, value) => {
  const tip = liquidationTip(gridBot(type, { ...borrowed, ...data }), latest, $st);
  // Without an expected value, the tip itself must be undefined.
  expect(tip).toBe(value && `leverage_grid_tip {"value":"${value}"}`);
});

const HOUR = 3600;

// A last purchase at 0 leaves the whole interval. After 90 s, 3600 - 90 = 3510 s remain, or 58:30.
// An overdue purchase shows zero instead of a negative time, and 51 hours are not split into days.
test.each([
  [HOUR, 0, '01:00:00'],
  [51 * HOUR, 0, '51:00:00'],
  [HOUR, NOW / 1000 - 90, '00:58:30'],
  [HOUR, NOW / 1000 - 5 * HOUR, '00:00:00'],
])('a DCA bot that buys every %s s and has bought at %s waits for %s', (interval, last, time) => {
  expect(_updateTime($st, 'BTC', 'USDT', interval, 20, last).progressDesc).toBe(
    `aip_transaction_next_interval {"time":"${time}","vol":20,"base":"BTC","quote":"USDT"}`,
  );
});

// Below an hour only the minutes appear. 25 hours are split into 1 day, 1 hour and 0 minutes, each
// with two digits.
test.each([
  [59 * 60, '59grid_order_lasting_minute'],
  [25 * HOUR, '01grid_order_lasting_day 01grid_order_lasting_hour 00grid_order_lasting_minute'],
])('a TWAP bot with %s s to go shows %s', (interval, time) => {
  const pair = { base: 'BTC', quote: 'USDT' };
  expect(
    twapProgress($st, { isBuying: false, ...pair, interval, amount: '2', lastInvestTime: 0 })
      .progressDesc,
  ).toBe(`twap_sell_next_invest {"base":"BTC","amount":"2","time":"${time}"}`);
});

test('a price range is shown slightly smaller to fit one line, but never too small to read', () => {
  // This text fits at the normal size of 14, so the size is returned unchanged.
  expect(sizeInLine('122.32 - 155.68', 108, 14)).toBe(14);
  const size = sizeInLine('0.34251 - 0.43592', 98, 14);
  // Bounds instead of an exact size leave room for small changes in how the width of the text is
  // estimated.
  expect(size).toBeGreaterThan(11);
  expect(size).toBeLessThan(13);
  // This range is longer in the same width of 98. Shrinking it to one line would make it too
  // small, so it keeps the full size.
  expect(sizeInLine('0.00001234 - 0.00001876', 98, 14)).toBe(14);
});
