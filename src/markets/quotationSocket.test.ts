/*
 * Checks that the shared quotation socket replaces a dead connection after the app's return from
 * the background and after a sleep of the device. The local server numbers its connections and
 * sends that number as the price, so a price tells which connection delivered it. Both tests use
 * the same socket and counter, so they must run in this order.
 */
import { once } from 'node:events';
import type { AddressInfo } from 'node:net';
import {
  installHostServices,
  runTimeHost,
} from '@kestrelvane/trade_lib/src/__fixtures__/hostServices';
import { afterAll, beforeAll, expect, it, vi } from 'vitest';
import { WebSocket, WebSocketServer } from 'ws';
import { moveApp } from '../../web/phone/AppState';
import { getQuotationWebSocket } from './quotationSocket';

let server: WebSocketServer;
/** The number of connections so far. Each sends its own number as the price. */
let connections = 0;
/** The connections up to this one are dead: they stay open, but send nothing. */
let lastDead = 0;

beforeAll(async () => {
  vi.stubGlobal('WebSocket', WebSocket);
  server = new WebSocketServer({ port: 0 });
  await once(server, 'listening');
  const { port } = server.address() as AddressInfo;
  installHostServices({ getRunTimeHost: () => runTimeHost(`ws://127.0.0.1:${port}`) });
  server.on('connection', (socket) => {
    connections += 1;
    // Keeps this connection's own number, because `connections` goes on counting.
    const p = connections;
    const data = [{ e: 'okex', b: 'BTC', q: 'USDT', p }];
    socket.on('message', () => {
      if (p > lastDead) socket.send(JSON.stringify({ channel: 'tickers.price', data }));
    });
  });
});

afterAll(() => {
  getQuotationWebSocket().close();
  server.close();
  vi.unstubAllGlobals();
});

function openScreen() {
  const prices: number[] = [];
  const subscription = getQuotationWebSocket()
    .getTickerWebSocket()
    .getTickerObservableByPair('okex', 'BTC', 'USDT')
    .subscribe(({ latest }) => prices.push(latest));
  // Looks at the last price only, so earlier prices from an older connection don't matter.
  const waitForPrice = (price: number) =>
    vi.waitFor(() => expect(prices.at(-1)).toBe(price), { timeout: 3000 });
  return { waitForPrice, close: () => subscription.unsubscribe() };
}

it('gets new prices at once when the connection has died while the app was in the background', async () => {
  const screen = openScreen();
  await screen.waitForPrice(1);
  moveApp('background');
  screen.close();
  // Silences connection 1 before the app returns, so that price 2 can come only from a new
  // connection.
  lastDead = 1;
  moveApp('foreground');
  const nextScreen = openScreen();
  await nextScreen.waitForPrice(2);
  nextScreen.close();
});

it('gets new prices when the device has woken up, since its connection is dead', async () => {
  const screen = openScreen();
  await screen.waitForPrice(2);
  lastDead = 2;
  // The date jumps ahead by an hour, as after a sleep, while the timers stay real and keep
  // running. The screen remains subscribed and must get price 3 without a new subscription.
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 3_600_000 });
  await screen.waitForPrice(3);
  screen.close();
});
