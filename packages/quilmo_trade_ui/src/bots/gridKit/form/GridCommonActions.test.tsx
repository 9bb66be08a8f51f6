/*
 * Runs the creation of a grid bot through its dialogs and checks what is emitted, what is sent to
 * the service and what the user sees. `create` renders the sheets, starts the flow with fake
 * service calls and returns its records; the test then presses buttons and looks at those records.
 * They are filled while the flow runs, so they can be checked both before and after an answer. The
 * rows of the confirmation are also tested directly, without a flow.
 */
import type { CreateOrderRequest, GridProParam, TradeAPIImpl } from '@kestrelvane/trade_lib';
import type { UserParams } from '@kestrelvane/trade_processors';
import { act, fireEvent, screen } from '@testing-library/react';
import { type Observable, of, throwError } from 'rxjs';
import { expect, test, vi } from 'vitest';
import { $st, press } from '../../../__fixtures__/formHands';
import { renderInTheme, lightTheme as theme } from '../../../__fixtures__/renderInTheme';
import { StackBottomSheet } from '../../../kit/sheets/StackBottomSheet';
import { type AppSheetHandle, useAppSheet } from '../../../kit/sheets/StackBottomSheetContext';
import { btcPair } from '../__fixtures__/gridBot';
import { GridCommonActions } from './GridCommonActions';

// Vitest moves this call above the imports, so the modules imported above already get the fixture
// sheet.
vi.mock(
  '../../../kit/sheets/BottomSheet',
  () => import('../../../kit/sheets/__fixtures__/BottomSheet'),
);

/**
 * A complete form without errors, from which each test changes only what it is about. The
 * investment of 1000 is low enough that no question about slippage comes before the confirmation.
 * Profits are fractions: 0.0455 is shown as 4.55%.
 */
const params: UserParams = {
  botType: 'grid_v3',
  top: '110',
  bottom: '90',
  count: '5',
  gridType: 'arithmetic',
  trend: 'long',
  earnCoin: 'USDT',
  earnCoinDisplay: 'USDT',
  invest: '1000',
  baseAvailable: '0',
  quoteAvailable: '90000',
  useAllCoins: false,
  triggerPrice: '',
  stopLostPrice: '',
  takeProfitPrice: '',
  currentPrice: '100',
  symbol: btcPair,
  openPriceLimit: '',
  fee: '0.001',
  calculateFee: '0.001',
  feeError: '',
  emptyErrors: [],
  investState: { state: 'normal', min: '10', max: '90000' },
  minInvest: '10',
  profitPerGrid: [0.0455, 0.0535],
  totalAvailable: '90000',
  earnPrecision: 2,
  needBase: '',
  needQuote: '',
};

/**
 * Only the investment follows the form. The stop prices 80 and 120 are empty in `params`, so a
 * confirmation that shows them must have read them from the request.
 */
const gridOf = ({ invest }: UserParams): GridProParam => ({
  type: 'grid_v3',
  base: 'BTC',
  quote: 'USDT',
  top: '110',
  bottom: '90',
  row: 5,
  grid_type: 'arithmetic',
  earn_coin: 'USDT',
  trend: 'long',
  base_total_investment: '0',
  quote_total_investment: invest,
  loss_stop: '80',
  profit_stop: '120',
});

/**
 * Parts that are left out take values that let the creation succeed, so a case names only what
 * makes it differ.
 */
interface Flow {
  changes?: Partial<UserParams>;
  build?: () => CreateOrderRequest;
  checkResult?: Observable<{ result: boolean; reason?: string }>;
  /** The service's responses to the creation requests, in the order of the requests. */
  responses?: Observable<unknown>[];
}

/**
 * Assigned while `Form` renders, so the rendering has to come before the flow that receives it.
 * `Form` must be inside `StackBottomSheet`, whose sheets the handle opens.
 */
let appSheet: AppSheetHandle;
const Form = () => {
  appSheet = useAppSheet();
  return null;
};

/** Presses the create button of a form. Each test then answers the dialogs that open. */
const create = async ({
  changes,
  build,
  checkResult,
  responses = [of({ orderId: '1' })],
}: Flow = {}) => {
  renderInTheme(
    <StackBottomSheet>
      <Form />
    </StackBottomSheet>,
  );
  const chosen = { ...params, ...changes };
  const events: unknown[] = [];
  const sent: CreateOrderRequest[] = [];
  const setSlippage = vi.fn();
  // The arguments go by position. The values that are undefined here are the publishers, the user
  // id and the query for the total assets.
  const flow = GridCommonActions.createOrderAction(
    'kucoin',
    chosen,
    theme,
    {
      checkGridOrderCanCreate: () => checkResult ?? of({ result: true }),
    } as unknown as TradeAPIImpl,
    $st,
    undefined,
    undefined,
    '',
    build ?? (() => ({ gridProParam: gridOf(chosen) })),
    appSheet,
    (request) => {
      // Copies the request as it is at this moment. The copy is shallow: `gridProParam` is still
      // the object that the flow works with.
      sent.push({ ...request });
      // The first request gets the first response, and so on. A request beyond the list gets one
      // that succeeds, so tests about repeated requests must also check the length of `sent`.
      return (responses[sent.length - 1] ?? of(undefined)) as Observable<never>;
    },
    undefined,
    setSlippage,
  );
  // The flow is deferred: nothing is built, asked or sent before this subscription. `act` lets
  // React render the first dialog or message before the test goes on.
  await act(async () => {
    flow.subscribe({
      next: (isCreated) => events.push(isCreated),
      complete: () => events.push('end'),
    });
  });
  return { events, sent, setSlippage };
};

// 0.00005 is 0.005%. With two decimals, as in "4.55%", it would appear as 0.00% or 0.01%.
test('shows a tiny profit per grid in full before the user confirms it', async () => {
  await create({ changes: { profitPerGrid: [0.00005] } });
  await screen.findByText('0.0050%');
  await press('trade_cancel');
});

// The buy limit comes from the current price of 100 and the limit of 0.05: 100 × 1.05 = 105. The
// empty `events` before the press shows that the flow waits for the confirmation.
test('sends the grid once the user has confirmed its parameters', async () => {
  const { events, sent } = await create({ changes: { openPriceLimit: '0.05' } });
  // The value of a row is the element right after its title.
  const rowOf = async (title: string) => (await screen.findByText(title)).nextSibling?.textContent;
  expect(await rowOf('trade_price_range')).toBe('90-110');
  expect(await rowOf('grid_param_stop_loss')).toBe('80 USDT');
  expect(await rowOf('trade_take_profit')).toBe('120 USDT');
  expect(screen.getByText('4.55%-5.35%')).toBeTruthy();
  expect(events).toEqual([]);
  await press('button_ok');
  expect(events).toEqual([true, 'end']);
  expect(sent).toMatchObject([{ gridProParam: { open_position_buy_limit: '105' } }]);
});

// A case without `leverage` or `margin` expects that the confirmation has no such value.
test.each<{ grid: Partial<GridProParam>; pair: string; leverage?: string; margin?: string }>([
  { grid: { type: 'grid_v3' }, pair: 'BTC/USDT' },
  {
    grid: { type: 'future_grid', quote_total_investment: '200' },
    pair: 'BTC/USDT grid_future_long BTC',
    leverage: '5x',
    margin: '200 USDT',
  },
  {
    grid: { type: 'leverage_grid', quote_total_investment: '200' },
    pair: 'BTC/USDT grid_future_long BTC',
    leverage: '5x',
    margin: '200 USDT',
  },
  {
    grid: {
      type: 'short_leverage_grid',
      trend: 'short',
      earn_coin: 'BTC',
      base_total_investment: '0.2',
    },
    pair: 'BTC/USDT grid_future_short BTC',
    leverage: '5x',
    margin: '0.2 BTC',
  },
  // The investment of this grid is its collateral, which the user pays in full.
  { grid: { type: 'loan_grid', trend: 'short' }, pair: 'BTC/USDT grid_future_short BTC' },
])('names leverage, direction and own money of $grid', ({ grid, pair, leverage, margin }) => {
  // Each grid gets a leverage of 5, even the plain one, so the test also proves that the type
  // decides whether it is shown. A loan grid shows it as the loan rate instead.
  const chosen = { ...gridOf(params), leverage: '5', ...grid };
  const earnCoinDisplay = grid.earn_coin ?? 'USDT';
  const rows = GridCommonActions.createCheckParamsAlertItems(
    chosen,
    { ...params, earnCoinDisplay },
    $st,
  );
  // Looks up values by title; a title without a row gives undefined, which is what the cases
  // without that value expect.
  const values = Object.fromEntries(rows.map(({ title, value }) => [title, value]));
  expect(values.sort_pair).toBe(pair);
  expect(values.trade_leverage_rate).toBe(leverage);
  expect(values.lib_ui_future_init_margin).toBe(margin);
  expect(values.trade_loan_rate).toBe(grid.type === 'loan_grid' ? '5x' : undefined);
});

// The cases stop the flow at different steps: while building the request, in a dialog, or at the
// check by the service. `answers` are given in order, and `shown` is the message that must appear.
// An investment of 60000 brings up the question about slippage first, so dragging that sheet away
// ends the flow before the confirmation.
test.each<{ situation: string; flow: Flow; answers?: string[]; shown?: string }>([
  {
    situation: 'a field is empty',
    flow: { changes: { emptyErrors: ['grid_order_high', 'gird_row_count'] } },
    shown: 'trade_input_param_please grid_order_high',
  },
  {
    situation: 'a check fails',
    flow: {
      // Throws the message key itself, not an Error, and the same key is expected on the screen.
      build: () => {
        throw 'gird_price_range_error';
      },
    },
    shown: 'gird_price_range_error',
  },
  { situation: 'the user cancels the confirmation', flow: {}, answers: ['trade_cancel'] },
  {
    situation: 'the sheet is dragged away',
    flow: {},
    answers: ['drag away'],
  },
  {
    situation: 'the question about a slippage limit is dragged away',
    flow: { changes: { invest: '60000' } },
    answers: ['drag away'],
  },
  {
    situation: 'the service rejects the parameters',
    flow: { checkResult: of({ result: false, reason: 'TOO_MANY_ROWS' }) },
    answers: ['button_ok'],
    shown: 'TOO_MANY_ROWS',
  },
  {
    situation: 'the service rejects the parameters without a reason',
    flow: { checkResult: of({ result: false }) },
    answers: ['button_ok'],
    shown: 'trade_error_unknown',
  },
  {
    situation: 'the check gets no answer',
    flow: { checkResult: throwError(() => 'Bad Gateway') },
    answers: ['button_ok'],
    shown: 'network_error',
  },
])('sends nothing when $situation', async ({ flow, answers = [], shown }) => {
  const { events, sent } = await create(flow);
  // One after the other, because an answer can open the next dialog.
  for (const answer of answers) {
    if (answer === 'drag away') {
      // The dragging is triggered by an element that is found by its label, while `press` handles
      // the buttons. `void` drops the result of the click.
      await act(async () => void fireEvent.click(await screen.findByLabelText(answer)));
    } else await press(answer);
  }
  if (shown) expect(await screen.findByText(shown)).toBeTruthy();
  // The exact list proves a single `false` followed by completion: a flow that only completed, or
  // that failed, would not match.
  expect(events).toEqual([false, 'end']);
  expect(sent).toEqual([]);
});

// The question starts above 50000: exactly 50000 doesn't bring it up, 50000.01 does. Accepting 5%
// gives a buy limit of 100 × 1.05 = 105 and reports "0.05" to the form once. After a refusal the
// limit is still the "" of the form, so nothing is reported.
test.each([
  { invest: '50000', answer: undefined, limit: undefined, savedLimits: [] },
  { invest: '50000.01', answer: 'yes_please_set_as 5%', limit: '105', savedLimits: [['0.05']] },
  { invest: '50000.01', answer: 'no_keep_no_control', limit: undefined, savedLimits: [] },
])(
  'offers a slippage limit for an investment of $invest: $answer',
  async ({ invest, answer, limit, savedLimits }) => {
    const { sent, setSlippage } = await create({ changes: { invest } });
    // The question has two steps, choosing an option and then entering it. Without a question, the
    // confirmation is the first dialog.
    if (answer) {
      await press(answer);
      await press('trade_enter');
    }
    await press('button_ok');
    expect(sent[0]?.gridProParam?.open_position_buy_limit).toBe(limit);
    expect(setSlippage.mock.calls).toEqual(savedLimits);
  },
);

/**
 * The error that makes the flow ask about the missing market maker. `throwError` fails anew for
 * each subscriber, so one constant can answer both requests.
 */
const suspended = throwError(() => ({ code: -50004 }));

// The question comes only after a request has failed, so a refusal still leaves one request in
// `sent`, and agreeing leads to a second.
test.each([
  { answer: 'create', responses: [suspended, of({})], events: [true, 'end'], requests: 2 },
  // The second request fails like the first one. The user has already confirmed and isn't asked
  // again.
  { answer: 'create', responses: [suspended, suspended], events: [false, 'end'], requests: 2 },
  { answer: 'grid_dialog_button_no', responses: [suspended], events: [false, 'end'], requests: 1 },
])('asks whether to trade without a market maker: $answer', async ({ answer, ...flow }) => {
  const { events, sent } = await create({ responses: flow.responses });
  await press('button_ok');
  await screen.findByText('bot_error_49 BTC/USDT');
  await press(answer);
  expect(events).toEqual(flow.events);
  // Two requests must give [undefined, true], one must give [undefined]: the first is sent without
  // the flag, and only the repetition after the user's consent carries it.
  expect(sent.map(({ ignore_state }) => ignore_state)).toEqual(
    [undefined, true].slice(0, flow.requests),
  );
});
