/*
 * Renders arbitrage cards through showCard and checks what a user can see and press at each stage
 * of a bot. Orders come from botOf, whose data and record arguments set the bot's state, while the
 * APIs are stubs that answer at once or stay pending. The cases cover the progress steps and their
 * buttons, closing, figures without prices, and a change of the gap limit. Most expectations are
 * message ids, because cards rendered without a message table show the ids as text.
 */
import {
  type FutureAPIImp,
  getTradeDependencyInstance,
  type Ticker,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import { act, fireEvent, screen } from '@testing-library/react';
import { DeviceEventEmitter } from 'react-native';
import { NEVER, of } from 'rxjs';
import { beforeEach, expect, test, vi } from 'vitest';
import { botOf } from '../../__fixtures__/bots';
import '../../__fixtures__/openForm';
import { showCard } from '../../__fixtures__/showCard';
import { btcPair } from '../../gridKit/__fixtures__/gridBot';

// Vitest hoists this call above the imports, so the cards already load the fixture in place of the
// real sheet.
vi.mock(
  '../../../kit/sheets/BottomSheet',
  () => import('../../../kit/sheets/__fixtures__/BottomSheet'),
);

beforeEach(() => {
  const app = getTradeDependencyInstance();
  vi.spyOn(app, 'getMarketSymbolAsync').mockReturnValue(of([btcPair]));
  vi.spyOn(app, 'getRunTimeHost').mockReturnValue({} as never);
});

const apis = {
  tradeApi: {
    // Answers synchronously with empty lists, so the stop flow can go on without a network.
    queryCoinTransferInfo: () => of({ spotCoins: [], futureCoins: [] }),
  } as unknown as TradeAPIImpl,
  futureApi: { getLastFundingRate: () => NEVER } as unknown as FutureAPIImp,
  // Never emits, so no price gap arrives and the steps can't depend on one.
  fetchOrderBooks: () => NEVER,
  onOrderCancel: vi.fn(),
};
/** The labels of all buttons that screen readers find. */
const buttons = () =>
  screen.queryAllByRole('button').flatMap((button) => button.getAttribute('aria-label') ?? []);

/**
 * Goes into the record, not the bot's data: closing steps are chosen by the order's state, and
 * close_position alone isn't enough.
 */
const canceling = { status: 'canceling' };
const adding = { current_task: 'add_position', adjust_position_direction: 'open' };
const unlocking = { current_task: 'reduce_leverage', current_task_status: 'unlock_spot' };

/**
 * The label joins the stop text with the card's title; buttonsOfStep joins it with the step's
 * title instead.
 */
const cardStop = 'grid_pro_stop: BTC/USDT arbitrage_sheet_usdt_title';
/** The buttons beside a step of opening that waits for the price gap. */
const buttonsOfStep = (step: string) => ['fas_price_diff_contrl', `${cardStop}, ${step}`];
const [opening, growing] = ['fsa_order_open_status_3', 'fsa_order_open_status_4'] as const;

// The first two columns are the data and record for botOf. An empty step means that no progress
// panel is expected: adjust_assets without a task matches neither adding nor reducing, so the
// card's own stop button stays reachable.
test.each<[data: object, record: object, step: string, buttons: string[]]>([
  [{ status: 'lock_currency' }, {}, 'fsa_order_open_status_2', []],
  [{ status: 'open_position' }, {}, opening, buttonsOfStep(opening)],
  [{ status: 'adjust_position', ...adding }, {}, growing, buttonsOfStep(growing)],
  [{ status: 'adjust_assets', adjust_assets_direction: 'in' }, {}, '', [cardStop]],
  // While the bot reduces its leverage, the card shows that step instead of the step of opening.
  [{ status: 'open_position', ...unlocking }, {}, 'fsa_order_open_status_6', []],
  [{ status: 'running', ...unlocking }, {}, '', [cardStop]],
  [{ status: 'close_position' }, canceling, 'fsa_order_close_status_1', ['fas_price_diff_contrl']],
])(
  'for a bot at %o the card shows its step, and only the buttons that the step leaves uncovered',
  (data, record, step, expected) => {
    showCard(botOf('fsa', data, record), apis);
    // Matches only titles that end in a digit, and yields an empty string when there is none.
    expect(screen.queryByText(/^fsa_order_(open|close)_status_\d$/)?.textContent ?? '').toBe(step);
    expect(buttons()).toEqual(expected);
  },
);

test('the card can close a running bot, but has no menu if the host app has no sheets for it', async () => {
  showCard(botOf('fsa'), apis);
  expect(buttons()).toEqual([cardStop]);
  // The press must only open the confirmation. The test waits for its button, then checks that
  // nothing was cancelled yet.
  fireEvent.click(screen.getByRole('button', { name: cardStop }));
  await screen.findByText('trade_enter');
  expect(apis.onOrderCancel).not.toHaveBeenCalled();
});

test.each([
  [undefined, '--'],
  [{ latest: 26000 } as Ticker, '0'],
])('with a contract price of %o the unrealized profit is %s', (swapTicker, result) => {
  // One coin bought at 26,000 is valued at showCard's price of 26,000 and the futures position is
  // zero, so the profit is 0. Without a contract price it is unknown, although the spot price is
  // there.
  const bot = botOf('fsa', { spot_position: '1', spot_open_price: '26000', swap_position: '0' });
  const { container } = showCard(bot, { ...apis, swapTicker });
  expect(container.textContent).toContain(`grid_pro_unrealized_profitUSDT${result}fsa_other_fee`);
});

test.each([
  ['fsa', '+4.2(+0.42%)', ['10.95%', '21.90%', '32.85%']],
  ['cm_fsa', '--', ['--', '--', '--']],
] as const)(
  'without a price the card of a %s bot shows the earnings %s and the yearly returns %s',
  (type, earnings, [today, week, total]) => {
    // The expected returns fit three fees a day on 1,000 invested: 0.1 × 3 × 365 / 1000 = 10.95%,
    // and 0.2 gives 21.90%. Earnings of 4.2 over 14 fees average 0.3, which gives 32.85%.
    const averages = { average_1day: '0.1', average_7days: '0.2', funding_fee_times: 14 };
    const bot = botOf(type, { investment: '1000', ...averages });
    const { container } = showCard(bot, { ...apis, ticker: undefined });
    expect(container.textContent).toContain(
      `fsa_order_fs_profitUSDT${earnings}grid_pro_unrealized`,
    );
    expect(container.textContent).toContain(
      `fsa_today_year_back${today}year_back_7${week}fsa_history_year_back${total}`,
    );
  },
);

test('the card shows a new gap limit after the user has changed the limit of this bot', () => {
  const bot = botOf('fsa', { status: 'open_position' }, { kv_order_id: 'one' });
  showCard(bot, apis, { fsa_order_status_step_bottom: 'limit {direction}{value}' });
  // The event carries a JSON string, and act applies the resulting state updates before the next
  // lookup.
  const change = (orderId: string) =>
    act(
      () =>
        void DeviceEventEmitter.emit(
          'fsa_price_gap_change_success',
          JSON.stringify({ orderId, data: '-0.0014' }),
        ),
    );
  // An event for another order must leave the limit alone. getByText throws when the text is
  // missing, so each lookup is an assertion; -0.0014 appears as -0.14%.
  change('other');
  screen.getByText('limit >0.10%');
  change('one');
  screen.getByText('limit >-0.14%');
});
