/*
 * Runs hundreds of random button presses against local services while requests are delayed, lost,
 * cut or refused, then compares what each press reported with what the server holds. Each order
 * carries a mark of its press, so a duplicate can be traced. `beforeAll` starts the services, the
 * adapter and the fast clock, and the single test depends on all of them. At the end, the lists
 * that the client reads must match the server's records, and the websocket must still deliver a
 * change.
 */
import { setTimeout as pause } from 'node:timers/promises';
import axios from 'axios';
import { lastValueFrom, type Observable, type Subscription } from 'rxjs';
import { afterAll, beforeAll, expect, it, vi } from 'vitest';
import { WebSocket } from 'ws';
import { seededRandom } from '../../../../services/core/random';
import { startLocalServices } from '../__fixtures__/localServices';
import { vaultKey } from '../__fixtures__/vaultKey';
import { createExchangeApiAdapterWithKey } from '../adapters/createTradeAPI';
import { TradeAPIImpl } from '../adapters/TradeAPIImpl';
import { ManualOrderStatus } from '../enums/tradeEnums';
import { isRefusal } from '../errors/refusal';
import { requestWithRetry } from '../http/requestWithRetry';
import type { CreateOrderRequest } from '../orders/CreateOrderRequest';
import type { ExchangeOrder } from '../orders/ExchangeOrder';
import { fetchAllBots } from './__fixtures__/tradeAPI';

const USER = 'demo@kestrelvane.example';
const PRESSES = 300;
/**
 * Kept short so that a delayed request soon fails: the faults below delay by 1.5 times this, 90
 * ms, which is longer than the client waits.
 */
const TIMEOUT_MS = 60;

let services: Awaited<ReturnType<typeof startLocalServices>>;
let api: TradeAPIImpl;
let subscription: Subscription;

/** Advances the fake clock quickly, so that the pauses before retries take only milliseconds. */
async function hurryRetries() {
  // Each round moves the fake clock by 500 ms and takes about 2 ms, so a pause of one second
  // passes in two rounds. `pause` isn't faked, and the loop ends when the fake timers are removed.
  while (vi.isFakeTimers()) {
    vi.advanceTimersByTime(500);
    await pause(2);
  }
}

beforeAll(async () => {
  vi.stubGlobal('WebSocket', WebSocket);
  // Only the interval functions are faked, because RxJS schedules its delays with `setInterval`.
  // The real waits in this test use `pause` and are unaffected.
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] });
  services = await startLocalServices();
  await services.startAppOf(USER);
  api = new TradeAPIImpl(createExchangeApiAdapterWithKey(vaultKey('quilmo.v2')), 'quilmo.v2');
  axios.defaults.timeout = TIMEOUT_MS;
  // Not awaited, since the loop runs as long as the timers are fake and `beforeAll` would never
  // finish.
  hurryRetries();
});
afterAll(() => {
  subscription.unsubscribe();
  // Zero means no timeout in axios.
  axios.defaults.timeout = 0;
  vi.unstubAllGlobals();
  return services.stop();
});

/**
 * After `unknown`, the client can't tell whether the order exists, so `press` doesn't send it
 * again: a retry could create a second one.
 */
type Outcome = 'done' | 'refused' | 'unknown';

/** Sends a request as a form does when its button is pressed: retries only after a refusal. */
const press = (make: () => Observable<unknown>): Promise<Outcome> =>
  lastValueFrom(requestWithRetry(make, { maxRetryCount: 2, retryIf: isRefusal })).then(
    () => 'done',
    (error) => (isRefusal(error) ? 'refused' : 'unknown'),
  );

/**
 * Unlike `press`, this keeps the default retry rule, because reading twice creates nothing.
 */
const readWithRetry = <T>(make: () => Observable<T>): Promise<T> =>
  lastValueFrom(requestWithRetry(make));

/**
 * A new order for each press of the button. Its price, or the note of a bot, tells the test later
 * which press created it.
 */
const manualOrder = (index: number): CreateOrderRequest => ({
  filter: false,
  customParam: {
    base: 'ETH',
    quote: 'USDT',
    side: 'buy',
    type: 'limit',
    price: (500 + index / 100).toFixed(2),
    amount: '0.02',
  },
});
/**
 * All these bots have the same price, so only the note, such as `press 12`, tells them apart.
 */
const bot = (index: number): CreateOrderRequest => ({
  filter: false,
  note: `press ${index}`,
  STProParams: {
    base: 'ETH',
    quote: 'USDT',
    type: 'stop_limit_pro',
    conditionType: 'limit',
    side: 'buy',
    condition: '500',
    condition_direction: '-1',
    price: '500',
    amount: '0.02',
  },
});

interface ServerRecords {
  bots: { kv_order_id: string; note: string | null; status: string; stage: string }[];
  orders: { id: string; price: string; status: string }[];
}

/**
 * Asks the server directly with `fetch`, past the adapter and the axios timeout, to get records
 * that don't depend on the code under test.
 */
async function fetchServerRecords(): Promise<ServerRecords> {
  const url = new URL(`/local/orders?account=${USER}`, services.hosts.TRADE_HOST);
  return (await fetch(url)).json();
}

/**
 * Sorted, so that two lists are equal whatever order they arrive in. `map` makes a new array, so
 * the original keeps its order.
 */
const idsOf = (orders: readonly { id: string }[]) => orders.map(({ id }) => id).sort();

it(`creates at most one order per press, whatever fault hits the ${PRESSES} presses`, async () => {
  // The fixed seed repeats the same draws in each run. Adding or removing a call of `random`
  // shifts all the later ones.
  const random = seededRandom(7);
  const oneOf = <T>(choices: readonly T[]) => choices[Math.floor(random() * choices.length)];
  const presses: { index: number; kind: 'manual' | 'bot'; outcome: Outcome }[] = [];
  const pushedBots = new Map<string, ExchangeOrder>();
  subscription = api.getWebSocketMarketBotOrders().subscribe((orders) => {
    // Keeps the latest state of each bot. Overwriting an entry doesn't move it within the map, so
    // `at(-1)` below is the bot that was first seen last.
    for (const order of orders) pushedBots.set(order.id, order);
  });

  for (let index = 0; index < PRESSES; index += 1) {
    const kind = oneOf([undefined, 'delay', 'lost', 'cut', 'error', 'malformed', 'refuse']);
    // The fault hits one or two requests, as the rounded-down draw is 0 or 1.
    const fault = { path: 'order', times: 1 + Math.floor(random() * 2), value: TIMEOUT_MS * 1.5 };
    if (kind) await services.local('faults', { ...fault, kind });
    if (random() < 0.1) await services.local('sockets/cut', { path: '/orders' });
    if (random() < 0.2) {
      // Let the server send its last message again, or only half of it.
      const text = JSON.stringify([...pushedBots.values()].at(-1)?.originOrderData ?? '');
      // `slice` drops a fraction, so half of 7 characters is 3. Before the first bot is pushed,
      // the text is just a pair of quotes.
      const part = text.slice(0, oneOf([text.length, text.length / 2]));
      await services.local('sockets/send', { path: '/orders', text: part });
    }

    // `manual` is listed twice, so it comes up in about half of the rounds.
    const action = oneOf(['manual', 'manual', 'bot', 'stop'] as const);
    if (action === 'stop') {
      // Picks only bots that this test created, by their note. Stops aren't added to `presses`,
      // which counts creations alone.
      const [newest] = (
        await readWithRetry(() => api.queryAllBotOrdersV4({ status: 'running' }))
      ).orders.filter(({ note }) => note?.startsWith('press'));
      if (newest) await press(() => api.cancelOrderObservable(newest));
      await services.local('time', { seconds: 10 });
    } else if (action) {
      const request = action === 'bot' ? bot(index) : manualOrder(index);
      const outcome = await press(() => api.createOrderObservable(request));
      presses.push({ index, kind: action, outcome });
    }
  }
  // From here on, no new fault may disturb the reads, or the final comparison would test the
  // faults and not the orders.
  await fetch(new URL('/local/faults', services.hosts.TRADE_HOST), { method: 'DELETE' });
  axios.defaults.timeout = 0;
  // Wait, because delayed requests may still reach the server.
  await pause(TIMEOUT_MS * 3);

  const serverRecords = await fetchServerRecords();
  // Counts the orders of one press: a manual order from press 7 is found by its price of 500.07, a
  // bot by its note.
  const madeBy = ({ index, kind }: { index: number; kind: string }) =>
    kind === 'bot'
      ? serverRecords.bots.filter(({ note }) => note === `press ${index}`).length
      : serverRecords.orders.filter(({ price }) => Number(price) === 500 + index / 100).length;
  // The number of orders allowed for each outcome. Two orders are wrong in every case, even after
  // a lost response.
  const possible = { done: [1], refused: [0], unknown: [0, 1] };
  const results = presses.map((each) => ({ ...each, made: madeBy(each) }));
  // Comparing the mismatches with an empty list makes a failure print the presses concerned.
  expect(results.filter(({ outcome, made }) => !possible[outcome].includes(made))).toEqual([]);
  // The random faults must have caused every possible outcome: success, a refusal, and a lost
  // response with and without a created order.
  const ends = new Set(results.map(({ outcome, made }) => `${outcome} ${made}`));
  expect(ends).toEqual(new Set(['done 1', 'refused 0', 'unknown 0', 'unknown 1']));

  const running = await fetchAllBots(api, { status: 'running' });
  // Filters by `stage` because the client's list of running bots has to match the bots that
  // haven't ended.
  const alive = serverRecords.bots.filter(({ stage }) => stage !== 'ended');
  expect(idsOf(running)).toEqual(alive.map(({ kv_order_id }) => kv_order_id).sort());
  // The limit is above the number of presses, so one page can hold every order made here.
  const openOrders = api.queryManualOrders({ state: ManualOrderStatus.running, limit: 500 });
  const open = serverRecords.orders.filter(({ status }) => status === 'open');
  expect(idsOf(await lastValueFrom(openOrders))).toEqual(idsOf(open));

  // The bot's websocket must still deliver changes at once after all the interruptions.
  const [newest] = running;
  if (!newest) throw new Error('no bot is left to stop');
  await lastValueFrom(api.cancelOrderObservable(newest));
  await services.local('time', { seconds: 10 });
  // The change arrives by websocket at some later moment, so the check is repeated until it holds
  // or time runs out.
  await vi.waitFor(() => expect(pushedBots.get(newest.id)).toMatchObject({ isRunning: false }));
});
