/*
 * Runs the quotation client against a local WebSocket server to check when it reports that prices
 * are old. The server's upgrade handler passes each new connection to `behave`, which a test
 * replaces to make the service slow, unreachable or silent. `startApp` then builds a fresh client
 * and records the changes of `arePricesOld` in `marks`, while the test moves a faked clock
 * forward. A test sets `behave` before it calls `startApp`, so that the first connection already
 * meets the fault.
 */
import { once } from 'node:events';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import type { Duplex } from 'node:stream';
import { setTimeout as pause } from 'node:timers/promises';
import { distinctUntilChanged } from 'rxjs';
import { afterAll, beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { WebSocket, WebSocketServer } from 'ws';

/** How the service treats a new connection: `open` accepts it. */
type Behaviour = (connection: Duplex, open: () => WebSocket) => unknown;

const price = { channel: 'tickers.price', data: [{ e: 'binance', b: 'BTC', q: 'USDT', p: 7 }] };

/** The service works, but has no price of any other pair. */
const sendBitcoinPrice: Behaviour = (_, open) => {
  const socket = open();
  // Answers a subscription, not the connection itself. `startApp` subscribes to PRICELESS alone,
  // so the price goes out only once the app has also asked for BTC.
  socket.on('message', (subscriptions) => {
    if (String(subscriptions).includes('BTC')) socket.send(JSON.stringify(price));
  });
};

const sockets = new WebSocketServer({ noServer: true });
const server = createServer();
let behave = sendBitcoinPrice;
server.on('upgrade', (request, connection, head) =>
  behave(connection, () => {
    let opened: WebSocket | undefined;
    sockets.handleUpgrade(request, connection, head, (socket) => {
      opened = socket;
    });
    // `handleUpgrade` calls back before it returns when it accepts the handshake. After a refused
    // one, `opened` is still undefined.
    if (!opened) throw new Error('The request opens no socket.');
    return opened;
  }),
);

beforeAll(async () => {
  vi.stubGlobal('WebSocket', WebSocket);
  server.listen(0);
  await once(server, 'listening');
});
afterAll(() => server.close());
// Each test starts the app again.
beforeEach(() => {
  // `quotationSocket` keeps its connection in a module variable, so a test gets its own only
  // through a fresh import.
  vi.resetModules();
});

/** Starts the app with a screen whose pair has no price. `marks` lists all changes of the mark. */
async function startApp() {
  const { port } = server.address() as AddressInfo;
  const { installHostServices, runTimeHost } = await import(
    '@kestrelvane/trade_lib/src/__fixtures__/hostServices'
  );
  installHostServices({ getRunTimeHost: () => runTimeHost(`ws://127.0.0.1:${port}`) });
  const { arePricesOld, getQuotationWebSocket } = await import('./quotationSocket');
  // `setTimeout` stays real, so that `pause` gives the sockets time that really passes.
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval', 'Date'] });
  const quotations = getQuotationWebSocket();
  const tickers = quotations.getTickerWebSocket();
  tickers.getTickerObservableByPair('okex', 'PRICELESS', 'USDT').subscribe();
  const marks: boolean[] = [];
  arePricesOld.pipe(distinctUntilChanged()).subscribe((areOld) => marks.push(areOld));
  return { marks, tickers, close: () => quotations.close() };
}

/** Lets time pass in small steps, between which the service can act. */
async function wait(seconds: number): Promise<void> {
  // 5.9 seconds are 59 steps of 100 ms on the faked clock, each followed by 2 ms of real time.
  for (let step = 0; step < seconds * 10; step += 1) {
    vi.advanceTimersByTime(100);
    await pause(2);
  }
}

it('marks no price while the service works, even if it is slow and the visible pair has no price', async () => {
  let accept: (() => unknown) | undefined;
  behave = (...connection) => {
    accept = () => sendBitcoinPrice(...connection);
  };
  const app = await startApp();
  await vi.waitFor(() => expect(accept).toBeDefined());
  vi.advanceTimersByTime(3000);
  accept?.();
  const hasPrice = () => app.tickers.OtherDataCache.getTicker('binance', 'BTC/USDT') !== undefined;
  await vi.waitFor(() => expect(hasPrice()).toBe(true));
  vi.advanceTimersByTime(3900);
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
  const app = await startApp();
  // No mark may appear in the first 5.9 seconds, but one must within the next 20.
  await wait(5.9);
  expect(app.marks).toEqual([false]);
  await wait(20);
  expect(app.marks).toEqual([false, true]);
  behave = sendBitcoinPrice;
  await vi.waitFor(async () => {
    await wait(0.1);
    expect(app.marks).toEqual([false, true, false]);
  });
  app.close();
});
