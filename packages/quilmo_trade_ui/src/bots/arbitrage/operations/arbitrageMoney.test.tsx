/*
 * Checks which requests the arbitrage sheets send when a user types and presses buttons, and that
 * invalid input sends none. The sheets run against stub interfaces that append each limit change,
 * transfer and stop to `sent`, so a test can compare both the values and their order. The stubs
 * read their answers from variables shared by the tests, which `beforeEach` resets. A test
 * replaces an answer before the press that needs it, often with a `Subject` that keeps the request
 * pending.
 */
import type {
  ExchangeOrder,
  ExchangeSymbol,
  FutureAPIImp,
  FuturePosition,
  OrderBook,
  Ticker,
  TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import type { MarkPrice } from '@kestrelvane/trade_processors';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import type { ReactElement } from 'react';
import { EMPTY, merge, NEVER, of, Subject, throwError } from 'rxjs';
import { beforeEach, expect, test, vi } from 'vitest';
import { press, type } from '../../../__fixtures__/formHands';
import { renderInTheme } from '../../../__fixtures__/renderInTheme';
import { botOf } from '../../__fixtures__/bots';
import { stored } from '../../__fixtures__/openForm';
import { FSAAdjustDifferential } from './FSAAdjustDifferential';
import { FSAOrderAddPosition } from './FSAOrderAddPosition';
import { FSAOrderClose } from './FSAOrderClose';
import { FSAOrderMarginView } from './FSAOrderMarginView';
import { FSAOrderProfitRelease } from './FSAOrderProfitRelease';
import { FSAOrderReducePosition } from './FSAOrderReducePosition';

vi.mock('../../../kit/feedback/ProgressHUD', () => ({
  ProgressHUD: { show: () => {}, dismiss: () => {} },
}));
vi.mock('@react-navigation/native', async (importOriginal) => ({
  ...(await importOriginal<object>()),
  // The real hook needs a navigation context, but `host` passes only an empty object as
  // navigation.
  useFocusEffect: () => {},
}));

type Sent = [call: string, ...values: unknown[]];

let sent: Sent[];
/** The bot's newest record on the simulated service; undefined when the service returns none. */
let botFromService: ExchangeOrder | undefined;
let positions: Partial<FuturePosition>[];
/**
 * The answers are functions that the stubs look up at call time, so a test can change them while a
 * sheet is on screen.
 */
let transferAnswer: () => unknown;
let limitAnswer: () => unknown;
let stopAnswer: (id: string) => unknown;
const onClose = vi.fn();

beforeEach(() => {
  sent = [];
  botFromService = undefined;
  positions = [];
  transferAnswer = () => of({ transfer_id: 't1' });
  limitAnswer = () => of([]);
  // `of` itself serves as the answer: it emits the id it is given and completes, like a stop that
  // succeeds at once.
  stopAnswer = of;
  onClose.mockClear();
});

const tradeApi = {
  queryCoinTransferInfo: () => of({ spotCoins: [], futureCoins: [] }),
  // Never emits, so a sheet has to work without the leverage settings.
  requestBinanceLeverageConfigures: () => NEVER,
  // `EMPTY` completes without a value, which leaves a sheet with only the order from its props.
  getQueryGridBasicInfoObservable: () =>
    botFromService ? of({ gridOrder: botFromService }) : EMPTY,
  changeOrderTriggerPrices: (change: { priceType: string; triggerPrices: string }) => {
    // Recorded before the answer is produced, so a change that fails also counts as sent.
    sent.push(['limit', change.priceType, change.triggerPrices]);
    return limitAnswer();
  },
  transferProfit: (_type: string, _id: string, request: object) => {
    // The values appear in the key order of the request: type, direction, amount, coin. Reordering
    // the keys breaks the expectations although the request means the same.
    sent.push(['money', ...Object.values(request)]);
    return transferAnswer();
  },
  // The id matches the one in the default `transferAnswer`, so that transfer is found and reported
  // as successful.
  queryTransferRecord: () => of([{ transfer_id: 't1', status: 'success' }]),
  cancelOrderObservable: (order: ExchangeOrder, options: object) => {
    sent.push(['stop', options]);
    return stopAnswer(order.id);
  },
} as unknown as TradeAPIImpl;

const futureApi = {
  getFuturePositions: () => of(positions),
  getLastFundingRate: () => NEVER,
} as unknown as FutureAPIImp;

const order = botOf('fsa', { swap_init_margin: '300' });
const host = {
  order,
  tradeApi,
  futureApi,
  onClose,
  balance: 500,
  navigation: {} as never,
  // No order book arrives, so no price gap becomes known and the reducing sheet uses the bot's own
  // limit, the 0.002 expected below.
  fetchOrderBooks: () => NEVER,
};
const markPrice = { price: 26000 } as MarkPrice;

/**
 * These elements are shared constants; one test compares its sheet with `margin` by identity to
 * pick the right button.
 */
const adding = <FSAOrderAddPosition {...host} />;
const reducing = <FSAOrderReducePosition {...host} />;
const margin = <FSAOrderMarginView {...host} onBalanceLoading={false} markPrice={markPrice} />;
const release = <FSAOrderProfitRelease {...host} markPrice={markPrice} />;

const confirm = 'trade_enter';

// The decimal comma in "100,5" must reach the service as a point. For the reduction, 0.0112 is 40
// % of 0.028 hedged coins. Where a limit is involved, it must come before the money.
test.each<[name: string, ReactElement, input: string, button: string, expected: Sent[]]>([
  [
    'an investment',
    adding,
    '100,5',
    confirm,
    [
      ['limit', 'open_price_diff_limit', '0.001'],
      ['money', 'investment', 'in', '100.5', 'USDT'],
    ],
  ],
  [
    'a part of the position',
    reducing,
    '40',
    confirm,
    [
      ['limit', 'close_price_diff_limit', '0.002'],
      ['money', 'investment', 'out', '0.0112', 'BTC'],
    ],
  ],
  [
    'margin',
    margin,
    '50,5',
    'margin_setting_additional_margin_button',
    [['money', 'margin', 'in', '50.5', 'USDT']],
  ],
  ['a profit', release, '3', confirm, [['money', 'profit', 'out', '3', 'USDT']]],
])('two quick presses transfer %s once', async (_name, sheet, input, button, expected) => {
  // Emits nothing during the test, so the first transfer is still running when the other presses
  // arrive.
  const receipt = new Subject<unknown>();
  transferAnswer = () => receipt;
  renderInTheme(sheet);
  await type(/./, input);
  const confirmButton = screen.getByText(button);
  // Both clicks happen inside one `act`, so React does not render between them. A button that
  // becomes disabled only on the next render could not stop the second click.
  act(() => {
    fireEvent.click(confirmButton);
    fireEvent.click(confirmButton);
  });
  expect(sent).toEqual(expected);
  // Another press while the transfer is running must send nothing.
  await press(button);
  expect(sent).toEqual(expected);
});

// The limits come from the fixtures: a balance of 500 rejects 500.01 and 501, and the releasable
// profit of 4 rejects 5.
test.each<[message: string, input: string, ReactElement]>([
  ['fsa_order_add_position_none_input', '', adding],
  ['fsa_order_add_position_max', '500.01', adding],
  ['fsa_order_reduce_position_max', '91', reducing],
  ['margin_setting_additional_not_input', '0', margin],
  ['margin_setting_add_margin_not_enough', '501', margin],
  ['fsa_order_profit_withDrawn_max', '5', release],
])('shows %s for the input %j and sends nothing', async (message, input, sheet) => {
  renderInTheme(sheet);
  await type(/./, input);
  await press(sheet === margin ? 'margin_setting_additional_margin_button' : confirm);
  // The same message may appear in more than one place, so one or more matches are accepted.
  expect(screen.getAllByText(message).length).toBeGreaterThan(0);
  expect(sent).toEqual([]);
});

test('withdraws margin from the contract', async () => {
  renderInTheme(margin);
  // Switches the sheet from adding to withdrawing, which also gives the confirm button another
  // text.
  await press('margin_setting_reduced_margin');
  await type(/./, '10');
  await press('margin_setting_reduced_margin_button');
  expect(sent).toEqual([['money', 'margin', 'out', '10', 'USDT']]);
});

test('"all" releases the whole profit even if the price is loaded after the press', async () => {
  // Rendered without a mark price, so the first maximum is computed with a price of 0. The
  // expected 4 comes from the price that `release` brings later; copying the maximum at the press
  // would freeze the earlier figure.
  const { rerender } = renderInTheme(<FSAOrderProfitRelease {...host} />);
  await type(/./, '1');
  await press('future_margin_all');
  rerender(release);
  await press(confirm);
  expect(sent).toEqual([['money', 'profit', 'out', '4', 'USDT']]);
});

test('reduces a position by a percentage of its hedged coins, but not below the minimum of the markets', async () => {
  const market = { amount: 4, limit: { amount: { min: 0.00215 } } } as ExchangeSymbol;
  const ticker = { latest: 26000 } as Ticker;
  // Only 0.02 of the 0.03 spot coins are matched by the futures position. Hence 22 % gives 0.0044;
  // taking it from the spot coins would give 0.0066.
  const bot = botOf('fsa', { spot_position: '0.03', swap_position: '-0.02' });
  const markets = {
    spotSymbol: market,
    swapSymbol: market,
    spotTicker: ticker,
    swapTicker: ticker,
  };
  renderInTheme(<FSAOrderReducePosition {...host} {...markets} order={bot} />, {
    fsa_order_reduce_position_range_min: 'at least {min}',
  });
  // The minimum of 0.0043 coins is 21.5 % of the hedged position of 0.02.
  await type(/at least 22.00%$/, '21');
  await press(confirm);
  expect(sent).toEqual([]);
  await type(/./, '22');
  await press(confirm);
  // Looks at the last entry only, because the gap limit is recorded before the money.
  expect(sent.at(-1)).toEqual(['money', 'investment', 'out', '0.0044', 'BTC']);
});

test('transfers nothing beside a cross-margin position, nor if the gap limit was not changed', async () => {
  // The position is in ETH while the bot trades BTC, so a cross-margin position in another coin is
  // enough to block the transfer.
  positions = [{ position: 1, margin_type: 'crossed', baseDisplay: 'ETH', quote: 'USDT' }];
  renderInTheme(adding);
  await type(/./, '100');
  await press(confirm);
  screen.getByText('fsa_order_adjust_position_had_cross_positions');
  expect(sent).toEqual([]);

  positions = [];
  // An error text that holds JSON shows the message of the service; the plain text further down
  // leads to the general network message.
  limitAnswer = () => throwError(() => JSON.stringify({ code: -1, message: 'not now' }));
  await press(confirm);
  screen.getByText('grid_err_error_manual: not now');
  limitAnswer = () => throwError(() => 'Bad gateway');
  await press(confirm);
  screen.getByText('network_error_retry_later');
  // Both attempts reached the limit change and neither went on to the money. A failed limit change
  // may be tried again in the same sheet.
  expect(sent.map(([call]) => call)).toEqual(['limit', 'limit']);
});

test('reports a lost response and does not repeat the transfer', async () => {
  // The request has been recorded by the time the error comes, so the sheet cannot know whether
  // the money moved. Unlike a failed limit change, this must not be repeated.
  transferAnswer = () => throwError(() => 'Bad gateway');
  renderInTheme(adding);
  await type(/./, '100');
  await press(confirm);
  await screen.findByText('transfer_answer_lost');
  // Simulates the second of two quick taps, which may arrive after the connection has broken. It
  // must not send the money again.
  await press(confirm);
  expect(sent.map(([call]) => call)).toEqual(['limit', 'money']);
});

const opening = { status: 'open_position' };
const closing = { status: 'close_position' };

// An undefined input leaves the field untouched, which sends "-1", while an emptied field sends
// "0". Percentages become fractions, so 0.5 is sent as 0.005, with the sign reversed for a closing
// bot. Arabic digits and their decimal separator count as a number; "abc" and 1000 are rejected.
test.each<[input: string | undefined, data: object, record: object, limit: string | undefined]>([
  [undefined, opening, {}, '-1'],
  [undefined, closing, { status: 'canceling' }, '-1'],
  ['0,5', opening, {}, '0.005'],
  ['٠٫٥', opening, {}, '0.005'],
  ['0.5', closing, { status: 'canceling' }, '-0.005'],
  ['', opening, {}, '0'],
  ['abc', opening, {}, undefined],
  ['1000', opening, {}, undefined],
])('the gap limit %j of a bot with %j and %j is sent as %s', async (input, data, record, limit) => {
  const bot = botOf('fsa', data, record);
  renderInTheme(<FSAAdjustDifferential {...host} order={bot} />);
  if (input !== undefined) await type(/./, input);
  await press(confirm);
  expect(sent).toEqual(limit === undefined ? [] : [['limit', 'price_diff_limit', limit]]);
  // The sheet closes only after a limit was sent; rejected input leaves it open.
  expect(onClose).toHaveBeenCalledTimes(limit === undefined ? 0 : 1);
});

test.each([
  ['0.5', closing, '-0.005'],
  ['fsa_gap_limit_max', closing, '-1'],
  ['fsa_gap_limit_max', {}, '-1'],
])('the gap limit %s is right for a bot that has changed to %j', async (input, data, limit) => {
  // The service reports a newer state than the order in the props. The sign must follow the
  // service: 0.5 becomes -0.005 for the closing bot, although the sheet was opened with an opening
  // one.
  botFromService = botOf('fsa', data);
  renderInTheme(<FSAAdjustDifferential {...host} order={botOf('fsa', opening)} />);
  await type(/./, input);
  await press(confirm);
  expect(sent).toEqual([['limit', 'price_diff_limit', limit]]);
});

/**
 * Builds an order book with a single price level on each side.
 */
const book = (base: string, bid: number, ask: number): OrderBook => ({
  base,
  quote: 'USDT',
  bids: [{ price: bid, quantity: 1 }],
  asks: [{ price: ask, quantity: 1 }],
});

test('two quick presses close a bot once, at the gap limit that the sheet showed', async () => {
  // `NEVER` keeps the stream from completing after the two books. Closing sells spot at the bid of
  // 99.7 and buys the contract back at the ask of 100, a gap of about 0.3 %, which is sent as
  // -0.003.
  const books = () => merge(of(book('BTC', 99.7, 100), book('BTC.SWAP', 99.9, 100)), NEVER);
  renderInTheme(<FSAOrderClose {...host} fetchOrderBooks={books} />);
  await waitFor(() => screen.getByText('fsa_order_close_gap_tip_content'));
  // Waits until the sheet has entered the price gap limit that it suggests.
  await act(async () => {});
  // Holds the stop open, so the second click meets a bot that is still closing. The success
  // message and `onClose` are checked after the id is emitted.
  const stopped = new Subject<string>();
  stopAnswer = () => stopped;
  const confirmButton = screen.getByText(confirm);
  act(() => {
    fireEvent.click(confirmButton);
    fireEvent.click(confirmButton);
  });
  expect(sent).toEqual([
    ['limit', 'price_diff_limit', '-0.003'],
    ['stop', { convert_into_earn_coin: true }],
  ]);
  act(() => stopped.next(order.id));
  screen.getByText('order_cancel_success');
  expect(onClose).toHaveBeenCalledOnce();
});

test('a bot whose prices are unknown closes at its own gap limit', async () => {
  vi.useFakeTimers();
  renderInTheme(<FSAOrderClose {...host} />);
  // No prices ever arrive, so the sheet has to stop waiting within these ten seconds and offer the
  // bot's own limit.
  act(() => void vi.advanceTimersByTime(10_000));
  // Real timers return before the awaited press, which could otherwise wait on a clock that stands
  // still.
  vi.useRealTimers();
  await press(confirm);
  expect(sent[0]).toEqual(['limit', 'price_diff_limit', '0.002']);
});

test('an invalid gap limit is rejected before the bot closes', async () => {
  // The stored setting opens the advanced section at once, so the limit field is there to type
  // into.
  stored.set('fsa_advanced_setting_close_position', 'true');
  const books = () => merge(of(book('BTC', 99.7, 100), book('BTC.SWAP', 99.9, 100)), NEVER);
  renderInTheme(<FSAOrderClose {...host} fetchOrderBooks={books} />);
  await waitFor(() => screen.getByRole('textbox'));
  // A lone minus sign is an unfinished number that the field must survive before the next input.
  await type(/./, '-');
  await type(/./, '1000');
  await press(confirm);
  expect(screen.getAllByText('fsa_order_gap_change_max').length).toBeGreaterThan(0);
  expect(sent).toEqual([]);
});

test('keeps the entered limit while the gap is unknown for a moment', async () => {
  stored.set('fsa_advanced_setting_close_position', 'true');
  const books = new Subject<OrderBook>();
  renderInTheme(<FSAOrderClose {...host} fetchOrderBooks={() => books} />);
  act(() => {
    books.next(book('BTC', 99.7, 100));
    books.next(book('BTC.SWAP', 99.9, 100));
  });
  await waitFor(() => screen.getByRole('textbox'));
  await type(/./, '0.05');
  // Without bids the spot price is missing and the gap becomes unknown. The wait for "0.300%" to
  // vanish proves that the sheet has noticed before the press.
  act(() => books.next({ ...book('BTC', 99.7, 100), bids: [] }));
  await waitFor(() => expect(screen.queryByText('0.300%')).toBeNull());
  await press(confirm);
  // The typed 0.05 % must be sent, as -0.0005; a field reset to the suggestion would send -0.003.
  expect(sent[0]).toEqual(['limit', 'price_diff_limit', '-0.0005']);
});
