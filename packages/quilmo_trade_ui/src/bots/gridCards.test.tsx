/*
 * Renders bot cards through `showCard` and checks the texts, buttons and colours that a user
 * meets. The bots come from `gridBot`, whose second argument replaces the bot's own data and whose
 * third replaces its record, such as its status or closing time. Expected titles are translation
 * keys, so a changed key breaks these tests, but a changed translation doesn't.
 */
import { getTradeDependencyInstance } from '@kestrelvane/trade_lib';
import { coloursOf } from '@kestrelvane/ui_base';
import { act, screen } from '@testing-library/react';
import { DeviceEventEmitter } from 'react-native';
import { of } from 'rxjs';
import { beforeEach, expect, test, vi } from 'vitest';
import { press } from '../__fixtures__/formHands';
import { lightTheme } from '../__fixtures__/renderInTheme';
import { showCard } from './__fixtures__/showCard';
import { borrowed, btcPair, gridBot, paired, short, waiting } from './gridKit/__fixtures__/gridBot';

// Vitest lifts this call above the imports, so the cards already get the fixture sheet when they
// are loaded.
vi.mock('../kit/sheets/BottomSheet', () => import('../kit/sheets/__fixtures__/BottomSheet'));

const DAY = 24 * 60 * 60 * 1000;
/**
 * Belongs in the record, not in the data. The data has a `status` of its own, which tells why the
 * bot ended.
 */
const canceled = { status: 'canceled', close_time: Date.now() };
/** The operator's exchange calls the coin HYDRO "HOT". */
const hydro = { base: 'HOT', exchange: 'quilmo.v2' };

// `of` emits as soon as it is subscribed to, so the pair is there without waiting.
beforeEach(() => {
  const app = getTradeDependencyInstance();
  vi.spyOn(app, 'getMarketSymbolAsync').mockReturnValue(of([btcPair]));
  vi.spyOn(app, 'getRunTimeHost').mockReturnValue({} as never);
});

/**
 * The text of the card's cell with this title. The cell consists of the title, a coin and a value.
 */
const cellOf = (title: string) =>
  screen.getByText(title).parentElement?.parentElement?.parentElement?.textContent;

// Without a liquidation price, a bot shows 0, or infinity if its trend is short. A waiting bot
// shows dashes. The borrowed one has 23650, shown with two decimals.
test.each([
  [{}, '0'],
  [{ trend: 'short' }, '+∞'],
  [waiting, '--'],
  [borrowed, '23650.00'],
])('a futures grid %j is liquidated at %s', (data, price) => {
  showCard(gridBot('future_grid', data));
  expect(cellOf('grid_pro_liquidated_rice')).toBe(`grid_pro_liquidated_riceUSDT${price}`);
});

// The price of 25999 is just below the 26,000 at which the cards are shown, near enough for the
// warning to appear.
test.each([
  ['future_grid', 'open', true],
  ['future_grid', 'canceling', false],
  ['fsa', 'open', false],
])('the liquidation warning of a %s that is %s is a button: %s', (type, status, isButton) => {
  showCard(gridBot(type, { liquidate_price: '25999' }, { status }));
  const tip = /^(leverage_grid|fsa_order_liquidate)_tip/;
  // Throws if the warning is absent. All three cases must show it, and they differ only in whether
  // it is a button.
  screen.getByText(tip);
  expect(screen.queryAllByRole('button', { name: tip })).toHaveLength(isButton ? 1 : 0);
});

// `waiting` sets a trigger price. A `trigger_time` beside it means that the price has been
// reached.
test.each([
  ['that started at once', true, {}],
  ['that waits for its price', false, waiting],
  ['that waited for its price', true, { ...waiting, trigger_time: 1_700_000_000_000 }],
])('a leveraged grid %s has a margin button: %s', (_name, hasButton, data) => {
  showCard(gridBot('leverage_grid', data));
  const buttons = screen.queryAllByRole('button', { name: 'margin_setting_page_title' });
  expect(buttons).toHaveLength(hasButton ? 1 : 0);
});

// `short` makes the bot earn its base coin, and `hydro` renames that coin, so the raw name would
// show up wherever it isn't translated.
test.each(['grid_v3', 'grid_pro', 'short_grid', 'short_leverage_grid'])(
  'the card of a %s names the coin that it earns as its title does',
  (type) => {
    showCard(gridBot(type, { ...short, earn_coin: 'HOT' }, hydro));
    expect(cellOf('grid_invest_pro')).toContain('HYDRO');
    expect(screen.queryByText('HOT')).toBeNull();
  },
);

test('the card of an old grid names its coin as all screens do, also when it explains an error', async () => {
  // The third argument maps the status in the data to a message, whose `{base}` must be filled
  // with the displayed name.
  showCard(
    gridBot('grid', { ...paired, status: 'not_enough_balance' }, { ...hydro, ...canceled }),
    {},
    { not_enough_balance: 'Not enough {base}' },
  );
  screen.getByText('order_grid (HYDRO/USDT)');
  await press('order_status_canceled');
  screen.getByText(/Not enough HYDRO/);
  await press('order_error_ok_title');
});

// Lost: 520 + 315.5 - 1000 = -164.5, which is -16.45% of 1000. Gained: 520 + 515.5 - 1000 = +35.5,
// or +3.55%.
test.each([
  // At 26,000 USDT, 0.02 BTC are worth 520 USDT. The bot has invested 1000 USDT.
  ['lost', '315.5', '-164.5(-16.45%)', 'fall'],
  ['gained', '515.5', '+35.5(+3.55%)', 'rise'],
] as const)(
  'the card of an old grid that has %s money shows its total profit, not only what its trades earned',
  (_result, money, total, colour) => {
    const coins = { base_amount: '0.02', quote_amount: money };
    const { container } = showCard(gridBot('grid', { ...paired, ...coins }));
    screen.getByText(total);
    // The trades have earned 8.4312, less fees of 0.3125.
    screen.getByText('+8.1187');
    // 8.1187 of the 1000 invested is 0.81187%.
    screen.getByText('+0.81%');
    // The colour follows the total, so the first case expects `fall` although its trades earned
    // money.
    expect(container.querySelector('polygon')?.getAttribute('fill')).toBe(
      coloursOf(lightTheme)[colour],
    );
  },
);

test('the card of an old grid shows its running time, and when it is being stopped', () => {
  // Stops the clock before the bot is created, so that its age is exactly one day, and one day and
  // one second after the timers advance.
  vi.useFakeTimers({ now: Date.now() });
  const cancel = vi.fn();
  const order = gridBot('grid', { ...paired, loss_stop: 0 }, { create_time: Date.now() - DAY });
  showCard(order, { onOrderCancel: cancel });
  act(() => void vi.advanceTimersByTime(1000));
  screen.getByText(
    '01grid_order_lasting_day00grid_order_lasting_hour00grid_order_lasting_minute01grid_order_lasting_second',
  );
  // 0.81187% in a day and a second makes 296.329% in 365 days, shown without the third decimal.
  screen.getByText('296.32%');
  screen.getByText('trading_cancelOrder').click();
  expect(cancel).toHaveBeenCalledWith(expect.objectContaining({ id: 'grid' }));

  // The event reaches all cards, so each must compare the ID. This bot's ID is its type, `grid`.
  act(() => void DeviceEventEmitter.emit('cancelOrderId', 'another'));
  expect(screen.queryByText('trade_canceling_loading_title')).toBeNull();
  act(() => void DeviceEventEmitter.emit('cancelOrderId', 'grid'));
  screen.getByText('trade_canceling_loading_title');
});

// The record says `canceled` in all cases, so the same label is pressed. Only the status in the
// data decides whether an error is explained.
test.each([
  ['canceled', false],
  ['loss_stop', false],
  ['error_in_place_grid_orders', true],
])('an old grid that ended with "%s" explains an error: %s', async (status, isError) => {
  showCard(gridBot('grid', { ...paired, status }, canceled));
  await press('order_status_canceled');
  expect(screen.queryAllByText('order_error_alert_title')).toHaveLength(isError ? 1 : 0);
});

// `getByText` matches the whole text, so 24000 is found only if no highest price stands beside it.
test('an infinity grid shows only a lowest price, and its card is covered until it trades', () => {
  showCard(gridBot('ig', { ...paired, closed_exchange_order_count: 0, status: 'prepare' }));
  screen.getByText('grid_trade_create_loading_title');
  expect(cellOf('grid_transaction')).toContain('--');
  screen.getByText('24000');
});
