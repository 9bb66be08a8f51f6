/*
 * Runs the stop dialogs of the different kinds of bots against a fake trade service and checks
 * what onCancelClick receives. Most tests start with startStopFlow, press buttons by their text
 * and compare the recorded calls; the others call askWhatToDoWithCoins or coinsQuestion directly.
 * Where $st returns the id it is given, the expected texts are text ids. Saved choices live in the
 * simulated storage, so the order of the stops matters within the tests about remembered choices.
 */
import {
  createFakeAPI,
  type ExchangeOrder,
  type FutureAPIImp,
  type SymbolStatus,
  type SymbolStatusValue,
} from '@kestrelvane/trade_lib';
import { act, fireEvent, screen } from '@testing-library/react';
import { NEVER, of, Subject, throwError } from 'rxjs';
import { expect, test, vi } from 'vitest';
import { $st } from '../../__fixtures__/formHands';
import { renderInTheme, lightTheme as theme } from '../../__fixtures__/renderInTheme';
import { LocalStorageTool } from '../../kit/host/LocalStorageTool';
import { botOf } from '../__fixtures__/bots';
// Simulates the device's storage, where the user's choices are saved.
import '../__fixtures__/openForm';
import { coinsQuestion } from './coinsSheet/coinsQuestion';
import { startStopFlow } from './stopFlows';
import { askWhatToDoWithCoins, type StopContext } from './stopQuestions';

// Vitest hoists this call above the imports, so the dialogs already get the simulated sheet when
// they are loaded.
vi.mock('../../kit/sheets/BottomSheet', () => import('../../kit/sheets/__fixtures__/BottomSheet'));

/**
 * Gives a bot a start condition that has not been met. isTriggered is then false and the flow
 * begins with the simple confirmation of askToStop.
 */
const waiting = { condition: '27000', condition_direction: '1', trigger_time: null };
/**
 * The confirm button of the coins dialog. The simple confirmations have other button texts, which
 * is how the table test knows whether to wait for a selected radio button.
 */
const confirm = 'confirm_title';

interface Flow {
  bot: ExchangeOrder;
  /**
   * Defaults to 0, a pair that trades normally. With 1 the pair is under maintenance but its coins
   * can still be converted; with 2 it is closed.
   */
  pair?: SymbolStatus;
  /**
   * The quote coin of the reported pair, not of the bot. basketStatus compares base and quote, so
   * another quote coin leaves the basket unaffected.
   */
  quote?: string;
  /** The text of the first dialog, and the buttons that the user then presses. */
  question: string;
  /**
   * Pressed in this order, possibly across several dialogs: a spot grid under maintenance needs
   * the confirm button and then 'trade_enter' in the second question.
   */
  presses?: string[];
  /** Whether the bot's coins are converted when it stops; undefined if the bot doesn't stop. */
  convertsCoins?: boolean;
}

/**
 * Status 1 has a different effect on each kind of bot: a spot grid converts after a second
 * question, a futures grid converts after one, and a basket can't convert at all, because
 * basketStatus raises the status of a coin that it still has to MaintainedAndForbidden.
 */
const flows: [string, Flow][] = [
  [
    'a grid that has not started',
    {
      bot: botOf('grid_v3', waiting),
      question: 'grid_pro_condition_cancel_content',
      presses: ['grid_pro_stop'],
      convertsCoins: false,
    },
  ],
  [
    'a grid that earns the quote coin',
    {
      bot: botOf('grid_v3'),
      question: 'grid_pro_content',
      presses: [confirm],
      convertsCoins: true,
    },
  ],
  [
    'a grid that earns the base coin and keeps what it has',
    {
      bot: botOf('short_grid'),
      question: 'grid_pro_content1',
      presses: ['grid_pro_not_buy', confirm],
      convertsCoins: false,
    },
  ],
  [
    'a grid on a closed pair',
    {
      bot: botOf('grid_pro'),
      pair: 2,
      question: 'grid_pro_order_cancel_maintained_content_1',
      presses: [confirm],
      convertsCoins: false,
    },
  ],
  [
    'a grid on a pair under maintenance',
    {
      bot: botOf('grid_v3'),
      pair: 1,
      question: 'grid_pro_content',
      presses: [confirm, 'trade_enter'],
      convertsCoins: true,
    },
  ],
  [
    'a futures grid on a pair under maintenance',
    {
      bot: botOf('future_grid'),
      pair: 1,
      question: 'gird_future_cancel_content1',
      presses: [confirm],
      convertsCoins: true,
    },
  ],
  [
    'a grid in debt on a closed pair',
    { bot: botOf('leverage_grid'), pair: 2, question: 'bot_cancel_error_50' },
  ],
  [
    'a trade that only buys',
    {
      bot: botOf('smart_trade', { smart_type: 'smart_trade_buy_only' }),
      question: 'other_bot_order_cancel_warning_content_1',
      presses: ['grid_pro_stop'],
      convertsCoins: false,
    },
  ],
  [
    'a trade that bought at the market',
    {
      bot: botOf('smart_trade', { buy: null, buy_amount_filled: null }),
      question: 'grid_pro_content',
      presses: [confirm],
      convertsCoins: true,
    },
  ],
  [
    'a DCA bot',
    {
      bot: botOf('aip'),
      question: 'other_bot_order_cancel_warning_content',
      presses: ['button_ok'],
      convertsCoins: false,
    },
  ],
  [
    'a basket with a coin that is under maintenance only against another coin',
    {
      bot: botOf('smart_rebalance', { portfolio: [{ base: 'BTC' }] }),
      pair: 1,
      quote: 'USDC',
      question: 'sr_cancel_content_1',
      presses: [confirm],
      convertsCoins: true,
    },
  ],
  [
    'a basket with a removed coin under maintenance',
    {
      bot: botOf('smart_rebalance', {
        portfolio: [{ base: 'BTC', is_deleted: true }, { base: 'ETH' }],
      }),
      pair: 1,
      question: 'sr_cancel_content_1',
      presses: [confirm],
      convertsCoins: true,
    },
  ],
  [
    'a basket with a coin under maintenance',
    {
      bot: botOf('smart_rebalance'),
      pair: 1,
      question: 'grid_pro_order_cancel_maintained_content_1',
      presses: [confirm],
      convertsCoins: false,
    },
  ],
];

/**
 * Opens the first question. Waits until the buttons know the saved choice: the screen shows it a
 * moment earlier.
 */
const openQuestion = (context: Pick<StopContext, 'order' | 'tradeApi' | 'onCancelClick'>) =>
  act(async () => startStopFlow({ ...context, $st: (id) => id, theme }));

test.each(flows)('asks for a confirmation before it stops %s', async (_name, flow) => {
  const { bot, pair = 0, quote = 'USDT', question, presses = [], convertsCoins } = flow;
  const status = { base: 'BTC', baseDisplay: 'BTC', quote, status: pair };
  const tradeApi = createFakeAPI('quilmo.v2');
  tradeApi.querySymbolStatus = () => of(status);
  // Baskets use this request instead of the one for a single pair. It lists the pairs under
  // maintenance, so a normal pair means an empty list.
  tradeApi.querySymbolsStatus = () => of(pair ? [status] : []);
  const onCancelClick = vi.fn();
  renderInTheme(null);

  await openQuestion({ order: bot, tradeApi, onCancelClick });
  await screen.findByText(question);
  // Opening the first dialog must not stop the bot by itself.
  expect(onCancelClick).not.toHaveBeenCalled();
  // Waits until the dialog has loaded and selected the saved choice.
  if (presses.includes(confirm)) await screen.findByRole('radio', { checked: true });
  // Looks up each button just before its click, since a later button may belong to a dialog that
  // the previous click opens.
  for (const name of presses) fireEvent.click(await screen.findByText(name));
  // Without an expected result, no call may have happened. Otherwise the whole list of calls is
  // compared, so stopping the bot twice fails as well.
  if (convertsCoins === undefined) expect(onCancelClick).not.toHaveBeenCalled();
  else expect(onCancelClick.mock.calls).toEqual([[bot, convertsCoins]]);
});

// Covers the moment when the dialog is visible but the saved choice is still loading: a click on
// the confirm button must have no effect until an option is selected.
test('does not stop a bot before the dialog has selected what happens to its coins', async () => {
  const tradeApi = createFakeAPI('quilmo.v2');
  tradeApi.querySymbolStatus = () =>
    of({ base: 'BTC', baseDisplay: 'BTC', quote: 'USDT', status: 0 });
  const onCancelClick = vi.fn();
  // A Subject doesn't replay values, so the dialog must have subscribed before the choice is
  // emitted below.
  const savedChoice = new Subject<string>();
  // Replaces the result of the next read only; later reads use the simulated storage again.
  vi.spyOn(LocalStorageTool, 'get').mockReturnValueOnce(savedChoice);
  renderInTheme(null);
  const order = botOf('grid_v3');
  await openQuestion({ order, tradeApi, onCancelClick });
  fireEvent.click(await screen.findByText(confirm));
  expect(onCancelClick).not.toHaveBeenCalled();
  act(() => savedChoice.next('sell'));
  // The same button works now: 'sell' is the saved form of converting for a grid that earns the
  // quote coin, hence true.
  fireEvent.click(screen.getByText(confirm));
  expect(onCancelClick.mock.calls).toEqual([[order, true]]);
});

// Choices are stored by earnDirection: 'buy' for the short grid and 'sell' for the long one. The
// three stops share one storage and must run in this order.
test('remembers the choice to keep the coins of short grids apart from that of long grids', async () => {
  renderInTheme(null);
  const stop = async (type: 'grid_v3' | 'short_grid', ...presses: string[]) => {
    const order = botOf(type);
    const tradeApi = createFakeAPI('quilmo.v2');
    tradeApi.querySymbolStatus = () =>
      of({ base: 'BTC', baseDisplay: 'BTC', quote: 'USDT', status: 0 });
    const onCancelClick = vi.fn();
    await openQuestion({ order, tradeApi, onCancelClick });
    await screen.findByRole('radio', { checked: true });
    // getByText throws if it finds a text twice, so the dialog of the previous stop must have gone
    // by now.
    for (const name of [...presses, confirm]) fireEvent.click(screen.getByText(name));
    // Is undefined if the bot was not stopped, which matches neither of the expected results.
    return { convertsCoins: onCancelClick.mock.lastCall?.[1] };
  };
  expect(await stop('short_grid', 'grid_pro_not_buy')).toEqual({ convertsCoins: false });
  expect(await stop('grid_v3')).toEqual({ convertsCoins: true });
  // No option is pressed this time, so false can only come from the choice saved by the first
  // stop; the long grid in between must not have changed it.
  expect(await stop('short_grid')).toEqual({ convertsCoins: false });
});

// In each row the last choice is the opposite of the expected result. A bot that wrongly took over
// the choice of the spot grid would therefore fail.
test.each<[string, ExchangeOrder, lastChoice: string, convertsCoins: boolean]>([
  ['the position of a futures grid', botOf('future_grid'), 'grid_pro_not_sell', true],
  ['the position of an arbitrage bot', botOf('fsa'), 'grid_pro_not_sell', true],
  ['the position of a coin-margined arbitrage bot', botOf('cm_fsa'), 'grid_pro_not_sell', true],
  [
    'the coins of a trailing sale',
    botOf('smart_trade', { smart_type: 'smart_trade_sell_only' }),
    'grid_pro_sell',
    false,
  ],
])(
  'does not apply the last choice to %s, nor remember the new one',
  async (_name, order, lastChoice, convertsCoins) => {
    renderInTheme(null);
    const stop = async (bot: ExchangeOrder, status?: SymbolStatus, choice?: string) => {
      const onCancelClick = vi.fn();
      // The cast admits an undefined status, which one of the stops below passes on purpose.
      const pair = { base: 'BTC', baseDisplay: 'BTC', quote: 'USDT', status } as SymbolStatusValue;
      // Skips startStopFlow, so the pair status can be set directly and the arbitrage bots need no
      // order books or positions.
      await act(async () =>
        askWhatToDoWithCoins({ order: bot, $st: (id) => id, theme, onCancelClick }, pair),
      );
      await screen.findByRole('radio', { checked: true });
      // Without a choice only the confirm button is pressed, and the result shows which option was
      // preselected.
      for (const text of choice ? [choice, confirm] : [confirm]) {
        fireEvent.click(screen.getByText(text));
      }
      return onCancelClick.mock.lastCall?.[1];
    };
    const spotGrid = botOf('grid_v3');
    const sells = await stop(spotGrid, 0, lastChoice);
    // Makes sure that the saved choice really differs from the expected result; otherwise the next
    // two checks would prove nothing.
    expect(sells).toBe(!convertsCoins);
    expect(await stop(order, 0)).toBe(convertsCoins);
    expect(await stop(order, undefined)).toBe(convertsCoins);
    // The spot grid still gets its own choice back, so the two stops in between have not
    // overwritten it.
    expect(await stop(spotGrid, 0)).toBe(sells);
  },
);

// Of three coins, ETH is marked as removed. BTC and SOL remain and both differ from the quote
// coin, so all 2 of 2 coins would be sold and basketQuestion picks sr_cancel_content_1.
test('asks only about the coins that a basket still has', () => {
  const coin = (base: string, isDeleted = false) => ({ base, is_deleted: isDeleted });
  const bot = botOf('smart_rebalance', {
    user_order_name: '',
    portfolio: [coin('BTC'), coin('SOL'), coin('ETH', true)],
  });
  // This $st appends the values as JSON, so one comparison covers the text id, the names and the
  // count.
  const question = coinsQuestion(bot, (id, values) => `${id} ${JSON.stringify(values)}`);
  expect(question).toBe('sr_cancel_content_1 {"name":"BTC/SOL","count":2}');
});

const addingPosition = { current_task: 'add_position', adjust_position_direction: 'open' };

// The seconds say when the error has to appear: for the basket after its retries have failed, for
// the arbitrage bot after waiting for order books.
test.each<[string, ExchangeOrder, seconds: number, message: string]>([
  ['a basket', botOf('smart_rebalance'), 3, 'network_error_retry_later'],
  [
    'a bot that adds to its position',
    botOf('fsa', { status: 'adjust_position', ...addingPosition }),
    10,
    'trade_create_order_get_price_failed',
  ],
])(
  'shows an error for %s and does not stop it when the service does not answer',
  (_name, order, seconds, message) => {
    // Must come before the flow starts, so that its retry and timeout timers run on the simulated
    // clock.
    vi.useFakeTimers();
    const tradeApi = createFakeAPI('quilmo.v2');
    tradeApi.queryCoinTransferInfo = () => of({ spotCoins: [], futureCoins: [] });
    // Fails on every subscription, so the retries of the basket flow fail too and its error
    // handler is reached.
    tradeApi.querySymbolsStatus = () => throwError(() => new Error('offline'));
    const futureApi = { getFuturePositions: () => of([]) } as unknown as FutureAPIImp;
    const onCancelClick = vi.fn();
    renderInTheme(null);

    // NEVER neither emits nor completes, so the wait for prices can only end through a timer.
    const sources = { tradeApi, futureApi, fetchOrderBooks: () => NEVER };
    act(() => startStopFlow({ order, ...sources, onCancelClick, $st: (id) => id, theme }));
    // Stops 100 ms short of the limit, at 2900 ms for the basket and 9900 ms for the arbitrage
    // bot. The next step reaches the limit exactly, which pins the delay from both sides.
    act(() => vi.advanceTimersByTime(seconds * 1000 - 100));
    expect(screen.queryByText(message)).toBeNull();
    act(() => vi.advanceTimersByTime(100));
    // A synchronous lookup, because the simulated clock doesn't advance while a findBy query
    // waits.
    screen.getByText(message);
    expect(onCancelClick).not.toHaveBeenCalled();
  },
);

test('shows the price gap for closing before it interrupts a change of the position', async () => {
  const tradeApi = createFakeAPI('quilmo.v2');
  tradeApi.queryCoinTransferInfo = () => of({ spotCoins: [], futureCoins: [] });
  const futureApi = { getFuturePositions: () => of([]) } as unknown as FutureAPIImp;
  const book = (base: string, bid: number, ask: number) => ({
    base,
    quote: 'USDT',
    bids: [{ price: bid, quantity: 1 }],
    asks: [{ price: ask, quantity: 1 }],
  });
  // The four prices differ, so a mix-up of the sides shows. The gap is (100 - 95) / 100 = 5.000%;
  // dividing by 95 would give 5.263%, and the opposite sides, 97 and 99, only about 2%.
  const fetchOrderBooks = () => of(book('BTC', 95, 97), book('BTC.SWAP', 99, 100));
  const onCancelClick = vi.fn();
  renderInTheme(null);
  const order = botOf('fsa', { status: 'adjust_position', ...addingPosition });
  const sources = { tradeApi, futureApi, fetchOrderBooks };
  // Uses the $st of the fixtures, which also shows the values, because the percentage itself is
  // checked here.
  act(() => startStopFlow({ order, ...sources, onCancelClick, $st, theme }));
  // Closing sells the coin at 95 and buys the contract back at 100.
  await screen.findByText(/^fsa_order_price_offset_now 5\.000%/);
  fireEvent.click(screen.getByText('trading_confirm'));
  expect(onCancelClick.mock.calls).toEqual([[order, false]]);
});

// Unlike a bot that adds to its position, one that is still opening must get its dialog without
// order books. They never arrive here, so a flow that waited for them would fail at the first
// lookup.
test('stops an arbitrage bot that still opens even when no prices are known', async () => {
  const tradeApi = createFakeAPI('quilmo.v2');
  tradeApi.queryCoinTransferInfo = () => of({ spotCoins: [], futureCoins: [] });
  const futureApi = { getFuturePositions: () => of([]) } as unknown as FutureAPIImp;
  const onCancelClick = vi.fn();
  renderInTheme(null);
  const order = botOf('fsa', { status: 'open_position' });
  const sources = { tradeApi, futureApi, fetchOrderBooks: () => NEVER };
  act(() => startStopFlow({ order, ...sources, onCancelClick, $st: (id) => id, theme }));
  await screen.findByText('fsa_opening_position_cancel_content');
  await screen.findByRole('radio', { checked: true });
  fireEvent.click(screen.getByText(confirm));
  // No option was pressed, so true is the preselected conversion.
  expect(onCancelClick.mock.calls).toEqual([[order, true]]);
});

// The card still shows a waiting futures grid, but the service returns one that has started. After
// the simple confirmation, stopUnlessStarted fetches the bot, sees the change and starts the flow
// again with the fetched order.
test('asks again when a position has opened while the stop dialog was open', async () => {
  const tradeApi = createFakeAPI('quilmo.v2');
  const status = { base: 'BTC', baseDisplay: 'BTC', quote: 'USDT', status: 0 as const };
  tradeApi.querySymbolStatus = () => of(status);
  const gridOrder = botOf('future_grid');
  tradeApi.getQueryGridBasicInfoObservable = () =>
    of({ gridOrder, openOrdersCount: 0, closeOrdersCount: 0 });
  const onCancelClick = vi.fn();
  renderInTheme(null);
  const order = botOf('future_grid', waiting);
  act(() => startStopFlow({ order, tradeApi, onCancelClick, $st: (id) => id, theme }));
  fireEvent.click(await screen.findByText('grid_pro_stop'));
  await screen.findByText('gird_future_cancel_content1');
  expect(onCancelClick).not.toHaveBeenCalled();
  await screen.findByRole('radio', { checked: true });
  fireEvent.click(await screen.findByText(confirm));
  // The call must carry the fetched order, not the outdated one from the card.
  expect(onCancelClick.mock.calls).toEqual([[gridOrder, true]]);
});

// The request never answers, so the timeout in fetchBot ends it and fetchLatestBot falls back to
// the given order. That one is still waiting, so it is stopped and its coins are kept.
test('stops a bot that has not started even when its current state can not be fetched', async () => {
  const tradeApi = createFakeAPI('quilmo.v2');
  tradeApi.getQueryGridBasicInfoObservable = () => NEVER;
  const onCancelClick = vi.fn();
  renderInTheme(null);
  const order = botOf('grid_v3', waiting);
  act(() => startStopFlow({ order, tradeApi, onCancelClick, $st: (id) => id, theme }));
  const stop = await screen.findByText('grid_pro_stop');
  // Switched on only now: findByText above needs the real clock, while the timeout begins with the
  // click below and needs the simulated one.
  vi.useFakeTimers();
  fireEvent.click(stop);
  // Exactly TIMEOUT_MS in fetchBot; a longer timeout there would leave the list of calls empty.
  act(() => vi.advanceTimersByTime(10_000));
  expect(onCancelClick.mock.calls).toEqual([[order, false]]);
});
