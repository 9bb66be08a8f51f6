/*
 * Runs `AccountWebSocket` over real connections to local services, while the intervals and the
 * clock are faked, so that tests decide when a retry is due. A test first signs in, because the
 * socket takes its token and host from the installed app, then opens the socket, waits for a state
 * and pushes records. The services are shared by the whole file; the socket, the received ids and
 * the log are new for each test.
 */
import { of } from 'rxjs';
import { afterAll, afterEach, beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { WebSocket } from 'ws';
import { startLocalServices } from '../__fixtures__/localServices';
import { State } from '../enums/State';
import { botRecordFixture } from '../orders/__fixtures__/botRecords';
import type { ExchangeOrder } from '../orders/ExchangeOrder';
import { getTradeDependencyInstance } from '../registry/DataRetriver';
import { AccountWebSocket } from './AccountWebSocket';

const DEMO = 'demo@kestrelvane.example';
const OTHER = 'more@kestrelvane.example';

const services = await startLocalServices();
let socket: AccountWebSocket;
let received: string[];
let log: string[];

/** The users' own bots may trade during a test, and are pushed, too. Their ids are longer. */
const isFromTest = ({ id }: ExchangeOrder) => id.length === 1;

beforeAll(() => {
  vi.stubGlobal('WebSocket', WebSocket);
});
beforeEach(async () => {
  // Fake the intervals on which retries wait, but not the timeouts: the sockets need the real time.
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval', 'Date'] });
  received = [];
  log = [];
  socket = new AccountWebSocket({});
  const receive = (kind: string) => (order: ExchangeOrder) => {
    if (isFromTest(order)) received.push(`${kind} ${order.id}`);
  };
  // Subscribe before the socket opens: its subject replays nothing, so earlier pushes would be
  // lost.
  socket.getBotOrderObservable().subscribe(receive('bot'));
  socket.getExchangeOrderObservable().subscribe(receive('order'));
});
afterEach(() => {
  // Also cancels a planned retry, which could otherwise reach into the next test.
  socket.close();
});
afterAll(() => {
  vi.unstubAllGlobals();
  return services.stop();
});

const signIn = (account: string) =>
  services.startAppOf(account, { log: (_level, _tag, line) => log.push(line) });

/**
 * While timers are faked, each check of `vi.waitFor` also advances the fake clock by the interval.
 * A short interval keeps the clock close to the times that the tests set.
 */
const waitForState = (state: State) =>
  vi.waitFor(() => expect(socket.connectionState).toBe(state), { interval: 5 });

const pushBot = (account: string, kv_order_id: string) =>
  services.local('push', {
    account,
    channel: 'kv_order',
    data: botRecordFixture('grid_pro', {}, { kv_order_id }),
  });

const waitForReceived = (...expected: string[]) =>
  vi.waitFor(() => expect(received).toEqual(expected), { interval: 5 });

it('delivers orders and bots, and skips unreadable frames', async () => {
  await signIn(DEMO);
  socket.open();
  socket.open();
  await waitForState(State.DONE);
  // The frames fail at different steps: parsing, the check of the channel and data, or the
  // conversion. `null` passes the check, since its `typeof` is 'object', and is dropped by the
  // conversion. An error while converting would end the subscription for good, because the retry
  // covers only the connection.
  for (const text of [
    'no JSON',
    '7',
    '{"channel":"kv_order","data":"text"}',
    '{"channel":"kv_order","data":{"kv_order_id":"x","exchange":"constructor"}}',
    '{"channel":"kv_order","data":{"kv_order_id":"x","exchange":"kucoin","kv_order_data":{}}}',
    '{"channel":"quilmo_order","data":null}',
    '{"channel":"web_notice","data":{"id":1}}',
  ]) {
    await services.local('sockets/send', { path: '/user', text });
  }
  const order = { id: '1', symbol: 'BTC/USDT', type: 'limit', side: 'buy', status: 'open' };
  await services.local('push', { account: DEMO, channel: 'quilmo_order', data: order });
  await pushBot(DEMO, '2');
  // Frames are handled one after another, so the unreadable ones have been dealt with by now.
  await waitForReceived('order 1', 'bot 2');
  expect(socket.connectCount).toBe(1);
});

it('reconnects after an interruption with a valid token, and emits the new connection', async () => {
  let openings = 0;
  socket.getOpenObservable().subscribe(() => {
    openings += 1;
  });
  const expired = await signIn(DEMO);
  socket.open();
  await waitForState(State.DONE);
  await services.local('expire', { use: 'access' });
  await services.local('sockets/cut', { path: '/user' });
  await waitForState(State.FAILED);
  // The first retry starts within this second, but still with the expired token, so it fails, too.
  vi.advanceTimersByTime(1000);
  expect(socket.connectionState).toBe(State.ING);
  await waitForState(State.FAILED);

  const renewed = await signIn(DEMO);
  vi.advanceTimersByTime(2000);
  await waitForState(State.DONE);
  await pushBot(DEMO, '3');
  await waitForReceived('bot 3');
  // The failed attempt in between doesn't count, since `opened` is emitted only when a connection
  // opens.
  expect(openings).toBe(2);

  // Without this check, an empty log would pass the next two.
  expect(log.length).toBeGreaterThan(5);
  expect(log.join()).not.toContain(expired);
  expect(log.join()).not.toContain(renewed);
});

it('renews a token that no longer opens a connection, but only once', async () => {
  let token = 'ended';
  const rejectedTokens: (string | undefined)[] = [];
  await services.startAppOf(DEMO, {
    requireAccessToken: (rejectedToken) => {
      rejectedTokens.push(rejectedToken);
      if (rejectedToken) token = 'another';
      return of(token);
    },
  });
  socket.open();
  for (const _attempt of [1, 2, 3]) {
    await waitForState(State.FAILED);
    vi.advanceTimersByTime(3000);
  }
  // The first attempt has nothing to reject. The second rejects 'ended' and gets 'another'. From
  // then on the untested token equals the renewed one, so the third and fourth attempts reject
  // nothing.
  expect(rejectedTokens).toEqual([undefined, 'ended', undefined, undefined]);
});

it('also renews a token that has replaced another and ends later', async () => {
  const secondToken = await signIn(DEMO);
  let token = 'ended';
  await services.startAppOf(DEMO, {
    requireAccessToken: (rejectedToken) => {
      if (rejectedToken) token = rejectedToken === 'ended' ? secondToken : 'third';
      return of(token);
    },
  });
  socket.open();
  await waitForState(State.FAILED);
  vi.advanceTimersByTime(3000);
  await waitForState(State.DONE);

  await services.local('expire', { use: 'access' });
  await services.local('sockets/cut', { path: '/user' });
  // The first retry uses the second token again, as its earlier success cleared the record of
  // rejected tokens. It fails, so the next retry rejects it and gets 'third'. If `onOpen` kept
  // `renewedToken`, the second token would never be replaced.
  for (const _attempt of [1, 2]) {
    await waitForState(State.FAILED);
    vi.advanceTimersByTime(3000);
  }
  expect(token).toBe('third');
});

it('reconnects when an expected push about a bot of this device is missing', async () => {
  await signIn(DEMO);
  socket.open();
  await waitForState(State.DONE);
  const { botChanges } = getTradeDependencyInstance();
  /** Changes a bot some time after the last push, and returns when the socket has reconnected. */
  const reconnectionsAfterChange = (msSincePush: number) => {
    vi.advanceTimersByTime(msSincePush);
    botChanges.next('6');
    const reconnections: number[] = [];
    // Steps through 20 seconds one by one, which covers both checks, at 5 and 10 seconds after the
    // change.
    for (let seconds = 1; seconds <= 20; seconds += 1) {
      const { connectCount } = socket;
      vi.advanceTimersByTime(1000);
      if (socket.connectCount > connectCount) reconnections.push(seconds);
    }
    return reconnections;
  };
  await pushBot(DEMO, '6');
  await waitForReceived('bot 6');
  // A push 1 second before the change satisfies both checks, which accept frames up to 5 and 2
  // seconds old.
  expect(reconnectionsAfterChange(1000)).toEqual([]);
  // The first check reconnects, and that cancels the second one, so there is no entry for 10.
  expect(reconnectionsAfterChange(60_000)).toEqual([5]);
  await waitForState(State.DONE);
  await pushBot(DEMO, '6');
  await waitForReceived('bot 6', 'bot 6');
  // The connection was alive shortly before the change.
  expect(reconnectionsAfterChange(3000)).toEqual([10]);
  await waitForState(State.DONE);
  // A push about another bot doesn't show that the connection is still alive.
  await pushBot(DEMO, '7');
  await waitForReceived('bot 6', 'bot 6', 'bot 7');
  expect(reconnectionsAfterChange(1000)).toEqual([5]);
});

it('delivers no pushes of the previous user to the next one', async () => {
  await signIn(DEMO);
  socket.open();
  await waitForState(State.DONE);
  await signIn(OTHER);
  socket.close();
  socket.open();
  await waitForState(State.DONE);
  await pushBot(DEMO, '4');
  await pushBot(OTHER, '5');
  // The push to the previous user was sent first, so 'bot 4' would show up here if it were
  // delivered.
  await waitForReceived('bot 5');
  // The late close event of the first connection doesn't change the state of the second one.
  expect([socket.connectionState, socket.connectCount]).toEqual([State.DONE, 2]);

  socket.close();
  // The close event arrives after `close()` and still sets the state, since no newer attempt has
  // begun. A minute later, there must be no new attempt.
  await waitForState(State.FAILED);
  vi.advanceTimersByTime(60_000);
  expect(socket.connectCount).toBe(2);
});
