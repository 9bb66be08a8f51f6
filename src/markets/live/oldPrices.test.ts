/*
 * Runs the price hooks against a real WebSocket server on the local machine, whose conduct each
 * test sets through `behave`. The shared quotation socket connects to it, and a rendered hook
 * records when the price notice appears and disappears. Intervals and the date are faked while
 * network events stay real, so `wait` alternates between the two. The tests share the server, the
 * cache and the clock, so each sets `behave` before `startApp` and ends with `close`.
 */
import { once } from 'node:events';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import type { Duplex } from 'node:stream';
import { setTimeout as pause } from 'node:timers/promises';
import type { Ticker } from '@kestrelvane/trade_lib';
import {
  installHostServices,
  runTimeHost,
} from '@kestrelvane/trade_lib/src/__fixtures__/hostServices';
import { act, renderHook } from '@testing-library/react';
import { afterAll, beforeAll, expect, it, vi } from 'vitest';
import { WebSocket, WebSocketServer } from 'ws';
import { GlobalTickerCache } from '../../device/GlobalTickerCache';
import { InApp } from '../../start/__fixtures__/InApp';
import { AppState } from '../../start/AppState';
import { getQuotationWebSocket } from '../quotationSocket';
import { usePriceNotice } from './usePriceNotice';
import { useTickerMap } from './useTickerMap';

vi.mock('../../navigation/usePageActive', () => ({ usePageActive: () => true }));

const pairOf = (base: string) => ({ exchange: 'binance', base, quote: 'USDT' });
const BTC = pairOf('BTC');
/**
 * The server sends no price for this pair and `startApp` caches none, so the notice has to depend
 * on BTC alone.
 */
const PRICELESS = pairOf('PRICELESS');

/** How the service treats a new connection: `open` accepts it. */
type Behaviour = (connection: Duplex, open: () => WebSocket) => unknown;

const sendPrice = (socket: WebSocket, b: string) =>
  socket.send(
    JSON.stringify({ channel: 'tickers.price', data: [{ e: 'binance', b, q: 'USDT', p: 7 }] }),
  );

/**
 * The service works. The price of Bitcoin doesn't change, so that it is only sent in response to a
 * subscription.
 */
const work: Behaviour = (_, open) => {
  const socket = open();
  socket.on('message', (subscriptions) => {
    if (String(subscriptions).includes('BTC')) sendPrice(socket, 'BTC');
  });
  // Connections open after `startApp` has faked setInterval, so ten steps of `wait` bring one ETH
  // price.
  const timer = setInterval(() => sendPrice(socket, 'ETH'), 1000);
  socket.on('close', () => clearInterval(timer));
};

const sockets = new WebSocketServer({ noServer: true });
const server = createServer();
/**
 * Read anew for each upgrade request, so a change takes effect with the next connection attempt.
 */
let behave = work;
server.on('upgrade', (request, connection, head) =>
  behave(connection, () => {
    // For a valid handshake, handleUpgrade calls back before it returns, so the socket is already
    // set at the check below.
    let opened: WebSocket | undefined;
    sockets.handleUpgrade(request, connection, head, (socket) => {
      opened = socket;
    });
    if (!opened) throw new Error('The request opens no socket.');
    return opened;
  }),
);

beforeAll(async () => {
  vi.stubGlobal('WebSocket', WebSocket);
  // Port 0 lets the system pick a free port, which is known only once the server listens.
  server.listen(0);
  await once(server, 'listening');
  const { port } = server.address() as AddressInfo;
  installHostServices({ getRunTimeHost: () => runTimeHost(`ws://127.0.0.1:${port}`) });
  AppState.configureStore();
});
afterAll(() => server.close());

const DAY_MS = 24 * 3_600_000;
let today = Date.now();

/**
 * Starts the app a day later, with the price of Bitcoin from the last run. `marks` lists all
 * changes of its mark.
 */
function startApp() {
  today += DAY_MS;
  // The notice's rxjs interval runs on setInterval, so it follows the faked clock. Timeouts stay
  // real for the network and `pause`.
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval', 'Date'], now: today });
  const cache = GlobalTickerCache.shared;
  cache.tickerCache.clear();
  cache.updateTicker({ ...BTC, latest: 5, receivedAt: today - DAY_MS } as Ticker);
  const quotations = getQuotationWebSocket();
  quotations.isDisconnected.next(false);
  quotations.start();
  const marks: boolean[] = [];
  const screen = renderHook(
    () => {
      // ETH is followed here but left out of the notice, so its steady prices can't count as live
      // ones for BTC.
      useTickerMap([BTC, pairOf('ETH'), PRICELESS]);
      const isMarked = usePriceNotice([BTC, PRICELESS]) !== undefined;
      // The first render records false, as the list is still empty; renders that change nothing
      // add no entry.
      if (marks.at(-1) !== isMarked) marks.push(isMarked);
    },
    { wrapper: InApp },
  );
  const close = () => {
    screen.unmount();
    quotations.close();
  };
  return { marks, close };
}

/** Lets time pass in small steps, between which the service can act. */
async function wait(seconds: number): Promise<void> {
  for (let step = 0; step < seconds * 10; step += 1) {
    act(() => vi.advanceTimersByTime(100));
    // Real time must pass here, or socket events would wait until the loop ends.
    await act(() => pause(2));
  }
}

it('marks no price while the service works, even if it is slow and sends only prices that change', async () => {
  let accept: (() => unknown) | undefined;
  behave = (...connection) => {
    accept = () => work(...connection);
  };
  const app = startApp();
  await wait(3);
  // The notice may mark an old price from its fourth second, so accepting after three leaves one
  // second for the price to arrive.
  accept?.();
  await wait(40);
  expect(app.marks).toEqual([false]);
  app.close();
});

it.each<[string, Behaviour]>([
  ['accepts no connection', () => {}],
  ['refuses connections', (connection) => connection.destroy()],
  ['closes connections at once', (_, open) => open().close()],
  ['sends nothing', (_, open) => open()],
])('marks the prices of an earlier run while the service %s', async (_, fault) => {
  behave = fault;
  const app = startApp();
  // The notice first checks after one second, so at 0.9 no fault can show yet.
  await wait(0.9);
  expect(app.marks).toEqual([false]);
  await wait(20);
  expect(app.marks).toEqual([false, true]);
  behave = work;
  // How long a new connection takes isn't fixed, so time moves on by 0.1 seconds per attempt until
  // the mark has gone.
  await vi.waitFor(async () => {
    await wait(0.1);
    expect(app.marks).toEqual([false, true, false]);
  });
  app.close();
});
