/*
 * Renders the cards of several bot types from made-up orders and compares their visible text and
 * buttons with what is expected. The tests build an order with botOf, render it with showCard and
 * mostly read the text of the container, where titles, units and figures run together without
 * spaces. A table covers single figures, and two tests go through the types found in botCards, so
 * a type that gets a card later is tested as well. The others move a fake clock or tap buttons.
 */
import {
  type BotType,
  ExchangeOrderType,
  getTradeDependencyInstance,
  type Ticker,
} from '@kestrelvane/trade_lib';
import { act, fireEvent, screen } from '@testing-library/react';
import { NEVER, of } from 'rxjs';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { botOf } from './__fixtures__/bots';
import { showCard } from './__fixtures__/showCard';
import { botCards } from './botCards';
import { btcPair } from './gridKit/__fixtures__/gridBot';

// Vitest hoists this call above the imports, so the cards imported above already get the fixture
// instead of the real sheet.
vi.mock('../kit/sheets/BottomSheet', () => import('../kit/sheets/__fixtures__/BottomSheet'));

const MINUTE = 60_000;
const HOUR = 60 * MINUTE;

// of() emits as soon as it is subscribed to, so the pair is there without waiting for a request.
beforeEach(() => {
  const app = getTradeDependencyInstance();
  vi.spyOn(app, 'getMarketSymbolAsync').mockReturnValue(of([btcPair]));
  vi.spyOn(app, 'getRunTimeHost').mockReturnValue({} as never);
});
// Without this, the tests after the countdown test would run in the time zone that it sets last.
afterEach(() => {
  vi.unstubAllEnvs();
});

/**
 * A string has to occur somewhere in the card's text. A pattern can also tie it to the end, as the
 * row with 27999 does to prove that nothing follows the touch price. The head holds fields of the
 * record around the data, such as close_time.
 */
type Case = [Parameters<typeof botOf>[0], data: object, figures: string | RegExp, head?: object];

/**
 * close_time counts milliseconds, but last_invest_time in the table counts seconds: 1_700_003_600
 * - 1_700_000_001 leaves 3599 seconds between the last trade and the end.
 */
const canceled = { status: 'canceled', close_time: 1_700_003_600_000 };
const done = { status: 'closed', close_time: 1_700_003_600_000 };
/**
 * 300 USDT buy 0.0113208 BTC at 26500 and 0.0115385 BTC at 26000. The difference is the gain of
 * 0.0002177 BTC, or 1.92%, in the table. With a lowest price of 26501, the price has never come
 * down to 26500, so that row expects a gain of 0.
 */
const buyer = { smart_type: 'smart_trade_buy_only', buy: '26500', amount: '300' };
/**
 * 0.02 BTC at 25000 are worth 500 USDT, the sum to which the realized profits of the two sellers
 * below refer.
 */
const seller = { smart_type: 'smart_trade_sell_only', trigger: '25000', amount: '0.02' };
/**
 * The expected loss is trailing_stop_profit itself, and -15.25 / 500 = -3.05%. The prices alone
 * would give (24250 - 25000) * 0.02 = -15, so the row fails if a card computes the loss from them.
 */
const soldAtStop = { ...seller, sell_price: '24250', trailing_stop_profit: '-15.25' };
/**
 * (26000.5 - 25000) * 0.02 = 20.01 USDT, and 20.01 / 500 = 4.002%, which is shown as +4.00%.
 */
const sold = { ...seller, buy_cost: null, sell_price: '26000.5', record_high_price: '27000' };

// For the selling twap plan, invested counts coins and traded counts USDT, so its average price is
// 13000 / 0.5 = 26000; the aip row divides the other way round, 10000 / 0.5 = 20000. Several rows
// guard against number traps: 0.57 * 100 is 56.99999999999999 in floating point, 1e-7 must not
// appear in exponent notation, and total_times 0 must not lead to a division by zero.
test.each<Case>([
  // Intervals are shown in whole hours: 5400 seconds as 1 hour, and a week as 168 hours.
  ['aip', { interval: 5400 }, 'aipcard_frequency01 grid_order_lasting_hour'],
  ['aip', { interval: 2700 }, 'aipcard_frequency45 grid_order_lasting_minute'],
  ['aip', { interval: 604_800 }, 'aipcard_frequency168 grid_order_lasting_hour'],
  ['aip', { invested: 1e4, traded: 0.5 }, 'aipcard_average_buy_priceUSDT20000.00'],
  ['aip', { invested: 0, traded: 0 }, 'aipcard_average_buy_priceUSDT--'],
  // These plans waited an hour for their second trade, and were then stopped.
  ['aip', { last_invest_time: 1_700_000_001 }, 'lasting_day01grid_order_lasting_hour', canceled],
  ['twap', { last_invest_time: 1_700_000_001 }, 'lasting_day01grid_order_lasting_hour', canceled],
  ['aip', { last_invest_time: 0 }, '(-- grid_pro_closed)', { ...canceled, close_time: null }],
  ['twap', { traded_count: 1, total_times: 3 }, '100 (twap_complete_percent)'],
  ['twap', { side: 'sell', invested: 0.5, traded: 13000 }, 'twap_avg_sell_priceUSDT26000'],
  ['twap', { traded: 0 }, 'twap_avg_buy_priceUSDT0'],
  ['twap', { total_volume: 1, total_times: 0 }, 'twap_buy_next_invest_amountUSDT1'],
  ['smart_trade', { amount: 0.8, buy_amount_filled: 0.3 }, '0.8 (0.3 trading_filled = 37.5%)'],
  ['smart_trade', { trailing_percentage: 0.57 }, 'trailing_percent-57%'],
  // The price hasn't reached the trigger price yet, so the card doesn't say at which price the bot
  // would sell.
  ['smart_trade', { record_high_price: 27999 }, /touch_priceUSDT27999.00$/],
  ['smart_trade', { record_high_price: 30000 }, 'average_pre_selling_priceUSDT29700.00'],
  ['smart_trade', { buy: 0, buy_amount_filled: null }, 'smart_trade_buy_base_avg_priceUSDT0'],
  ['smart_trade', {}, 'grid_total_profit_proUSDT--', canceled],
  ['smart_trade', { ...buyer, record_low_price: 26501 }, 'extra_buyInBTC+0(+0%)'],
  ['smart_trade', { ...buyer, record_low_price: 25000 }, 'extra_buyInBTC+0.0002177(+1.92%)'],
  ['smart_trade', { ...seller, record_high_price: 24999 }, 'unrealized_profitUSDT+0(+0%)'],
  ['smart_trade', { ...sold, profit_taken: true }, 'realized_profitUSDT+20.01(+4.00%)', done],
  // This bot sold at its stop-loss price before the price had reached the trigger.
  ['smart_trade', soldAtStop, 'realized_profitUSDT-15.25(-3.05%)', done],
  // This bot already has its coins, but the price hasn't reached the trigger price yet.
  ['trailing_stop', { buy: 0, status: 'running' }, 'unrealized_profitUSDT+0(+0.00%)'],
  ['trailing_stop', { buy: 0, trigger: 25000 }, 'unrealized_profitUSDT+20(+4.00%)'],
  ['trailing_stop', { amount: 1, buy_amount: 0.25 }, '1 (0.25 trading_filled = 25%)'],
  ['trailing_stop', { trailing_percentage: 0.0125 }, 'trailing_percent-1.25%'],
  ['stop-limit', { amount: 2, filled: 0.5 }, 'trading_filled (BTC)0.5(25.00%)'],
  ['stop-limit', { limit: 0, filled: 0 }, '0(0%)order_trigger_limit_sell_price (USDT)--'],
  ['stop-limit', {}, 'order_status_traded', done],
  ['stop_limit_pro', { amount: 0.8, filled: 0.3 }, 'order_state_filledBTC0.3(37.50%)'],
  ['stop_limit_pro', { price: 1e-7 }, 'order_trigger_sell_priceUSDT0.0000001'],
  ['stop_limit_pro', {}, 'lasting '],
])('the card of a %s with %j shows %s', (type, data, figures, head) => {
  // toMatch looks for a string literally, so the brackets and plus signs in the rows need no
  // escaping.
  expect(showCard(botOf(type, data, head)).container.textContent).toMatch(figures);
});

/**
 * Object.values keeps the order of the enum, and the list of exceptions in the price test relies
 * on that order.
 */
const typesWithCard = Object.values(ExchangeOrderType).filter(
  (type): type is BotType => botCards[type as BotType] !== undefined,
);

test('every card shows when its bot was closed', () => {
  const hasNoClosingTime = (type: BotType) => {
    const { container, unmount } = showCard(botOf(type, {}, canceled));
    // The text has to be read before unmount, which empties the container.
    const text = container.textContent;
    unmount();
    return text?.includes('(-- grid_pro_closed)');
  };
  // Comparing a list with [] makes a failure name the types concerned, which a plain boolean
  // wouldn't.
  expect(typesWithCard.filter(hasNoClosingTime)).toEqual([]);
});

test('every card follows the price, except those of bots without a profit and of baskets', () => {
  // Stop the clock: the cards also show how long the bots have been running.
  vi.useFakeTimers();
  const textsAt = (latest: number) =>
    typesWithCard.map((type) => {
      const ticker = { symbol: 'BTC/USDT', base: 'BTC', quote: 'USDT', latest } as Ticker;
      const { container, unmount } = showCard(botOf(type), { ticker });
      // Leave out the price itself, which most cards show, too.
      const text = container.textContent?.replace(String(latest), '');
      unmount();
      return text;
    });
  const before = textsAt(26_000);
  const after = textsAt(31_000);
  // Equal texts at 26000 and 31000 mean that a card ignores the price. A new card that does so on
  // purpose belongs in this list, at its place in the enum.
  expect(typesWithCard.filter((_, index) => before[index] === after[index])).toEqual([
    'stop-limit',
    'twap',
    'stop_limit_pro',
    'smart_rebalance',
  ]);
});

test('countdowns stay right after midnight, in another time zone and after hours in the background', () => {
  vi.stubEnv('TZ', 'Europe/Berlin');
  // Month 11 is December. The time is read as Berlin time, so TZ has to be stubbed before this
  // line. The bots are created 30 seconds earlier, at 23:59:00.
  const start = new Date(2026, 11, 30, 23, 59, 30).getTime();
  vi.useFakeTimers({ now: start });
  const create_time = start - 30_000;
  const bots = [
    botOf('aip', { interval: 7200, last_invest_time: create_time / 1000 }),
    botOf('twap', { interval: 300 }, { create_time }),
  ];
  const cards = bots.map((bot) => showCard(bot).container);
  const after = (time: number) => {
    // act makes React apply the updates of the timers before the text is read.
    act(() => void vi.advanceTimersByTime(time));
    return cards.map(({ textContent }) => textContent);
  };
  // Messages are replaced by their ids in this test, so the inserted values are missing.
  const timeLeft = (seconds: number) =>
    new RegExp(`next_timetrading_view_interval_tab_hour.*${seconds}grid`);
  // Index 1 is the twap plan, which trades every 300 seconds. It is 31 seconds old now, so 269
  // seconds are left, or 4:29.
  expect(after(1000)[1]).toMatch(timeLeft(29));
  vi.stubEnv('TZ', 'Asia/Tokyo');
  // It is past midnight and the plan is 61 seconds old: 239 seconds are left, or 3:59.
  expect(after(30_000)[1]).toMatch(timeLeft(59));
  // Simulates that the phone sleeps for five hours: the time passes, but no timer runs.
  vi.setSystemTime(start + 5 * HOUR + 40_000);
  // The plan is 5 hours and 71 seconds old. 18071 % 300 = 71, so 229 seconds are left, or 3:49. A
  // countdown that took off one second per tick would show 3:58 here.
  expect(after(1000)[1]).toMatch(timeLeft(49));
});

test('a profit is confirmed once, with the amount that was shown, and one tap closes the celebration', () => {
  vi.useFakeTimers();
  // NEVER neither emits nor completes, so the first request is still pending at the second tap,
  // and the celebration has to appear without an answer.
  const takeProfit = vi.fn(() => NEVER);
  // The profit is exactly 1.02. Uncorrected floating-point numbers would make it
  // 1.0199999999999818.
  showCard(
    botOf(
      'smart_trade',
      { ...sold, amount: 1, buy_amount_filled: 1, trigger: 25000, sell_price: 25001.02 },
      done,
    ),
    {
      takeProfit,
    },
  );
  const take = screen.getByRole('button', { name: 'trailing_stop_limit_take_the_profit' });
  fireEvent.click(take);
  fireEvent.click(take);
  expect(takeProfit.mock.calls).toEqual([['bot']]);
  act(() => void vi.advanceTimersByTime(2500));
  fireEvent.click(screen.getByText('+1.02 USDT'));
  expect(screen.queryByText('+1.02 USDT')).toBeNull();
  expect(screen.queryByText('trailing_stop_limit_take_the_profit')).toBeNull();
});

test('a stop order that gets stuck while it opens shows a warning, and can still be stopped', () => {
  vi.useFakeTimers();
  showCard(botOf('stop_limit_pro', { status: 'lock_currency' }), { onOrderCancel: () => {} });
  // The warning must be absent after 60 seconds and present after 62, which leaves some room for
  // the tick that brings it up.
  act(() => void vi.advanceTimersByTime(MINUTE));
  expect(screen.queryByText('sl_pro_order_abnormal')).toBeNull();
  act(() => void vi.advanceTimersByTime(2000));
  // getByText and getByRole throw when nothing matches, so they check without an expect.
  screen.getByText('sl_pro_order_abnormal');
  screen.getByRole('button', { name: 'grid_pro_stop: BTC/USDT order_stop_limit' });
});

test('explains a reverse split without a button for a page that the app does not have', async () => {
  showCard(botOf('smart_trade', { error: 'leveraged_token_split' }, canceled));
  fireEvent.click(screen.getByText('order_error_leveraged_merge_title_occur'));
  await screen.findByText('order_canceled_by_leveraged_merge_desc');
  expect(screen.queryByText('order_canceled_by_leveraged_merge_button_jump')).toBeNull();
  fireEvent.click(screen.getByRole('button', { name: 'alert_close' }));
  expect(screen.queryByText('order_canceled_by_leveraged_merge_desc')).toBeNull();
});

test.each(['aip', 'grid'] as const)(
  'a bot of the type %s can be shared only when its profit is known',
  (type) => {
    const actions = { onOrderShare: vi.fn(), onOrderDetail: () => {} };
    const { onOrderShare } = actions;
    const share = () => fireEvent.click(screen.getByRole('button', { name: 'grid_order_share' }));
    const { unmount } = showCard(botOf(type), actions);
    share();
    expect(onOrderShare).toHaveBeenCalledOnce();
    unmount();
    // The explicit undefined takes the price away. The mock still counts the call from the first
    // card, so "once" means that this tap adds none.
    showCard(botOf(type), { ...actions, ticker: undefined });
    share();
    expect(onOrderShare).toHaveBeenCalledOnce();
    screen.getByText('trade_create_order_get_price_failed');
  },
);
