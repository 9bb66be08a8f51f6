/*
 * Runs `ExchangeWebSocket` against a real WebSocket server in the same process, so that
 * connecting, subscribing and reconnecting are tested with actual frames. The server records each
 * request it receives in `requests`, and the tests answer through `connection`. Before each test a
 * new socket connects and its two opening requests are consumed, so a test starts with an empty
 * list. Only part of the clock is faked, which lets tests skip waiting times while the network
 * runs normally.
 */
import { once } from 'node:events';
import type { AddressInfo } from 'node:net';
import { of } from 'rxjs';
import { afterAll, afterEach, beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { WebSocket, WebSocketServer } from 'ws';
import { installHostServices, runTimeHost } from '../__fixtures__/hostServices';
import { State } from '../enums/State';
import { ExchangeWebSocket } from './ExchangeWebSocket';

let server: WebSocketServer;
let connection: WebSocket;
let url: string | undefined;
let requests: unknown[];
let socket: ExchangeWebSocket;

const BTC = { base: 'BTC', quote: 'USDT' };
const tickerRequest = { action: 'subscribe', channel: 'tickers.price', data: { exchange: 'okex' } };
/**
 * Without a pair this is the request that ends the subscription: the same action and channels with
 * an empty list.
 */
const pairRequest = (pair?: object) => ({
  action: 'subscribe',
  channel: 'order.book,trades.history',
  data: pair ? [{ exchange: 'okex', ...pair }] : [],
});

const ticker = (base: string, price: number, market = 'okex') => ({
  market,
  base,
  quote: 'usdt',
  price,
  fiat: price,
  full_name: base,
  change_percent: 0.25,
  volume: 1,
  volume_to: 2,
  high: 9,
  low: 1,
});

/**
 * Compares the complete list, so an unexpected extra request fails too. Emptying it afterwards
 * means that the next call sees only newer requests.
 */
async function expectRequests(...frames: unknown[]) {
  await vi.waitFor(() => expect(requests).toEqual(frames), { interval: 5 });
  requests = [];
}

const send = (channel: string, data: unknown) => connection.send(JSON.stringify({ channel, data }));

beforeAll(async () => {
  vi.stubGlobal('WebSocket', WebSocket);
  // Port 0 lets the system pick a free port. It is known only once the server is listening, so the
  // host can't be installed earlier.
  server = new WebSocketServer({ port: 0 });
  server.on('connection', (opened, request) => {
    connection = opened;
    url = request.url;
    opened.on('message', (frame) => requests.push(JSON.parse(frame.toString())));
  });
  await once(server, 'listening');
  const { port } = server.address() as AddressInfo;
  installHostServices({ getRunTimeHost: () => runTimeHost(`ws://127.0.0.1:${port}`) });
});
beforeEach(async () => {
  // rxjs runs its timers on `setInterval`, so advancing the fake clock moves them together with
  // `Date`.
  vi.useFakeTimers({ toFake: ['Date', 'setInterval', 'clearInterval'] });
  requests = [];
  socket = new ExchangeWebSocket({
    exchange: 'okex',
    useTicker: true,
    useOrderBookAndTrade: true,
    getDefaultPair: of(BTC),
  });
  await expectRequests(tickerRequest, pairRequest(BTC));
});
// `requests` is shared by all tests, so a socket left open could add its frames to the next test's
// list.
afterEach(() => {
  socket.close();
});
afterAll(() => {
  vi.unstubAllGlobals();
  server.close();
});

it('shows for each price of its exchange whether it rose or fell', async () => {
  const received: unknown[] = [];
  socket.getTickerObservableByPair('eth', 'usdt').subscribe(({ latest, prePrice, isPriceUp }) => {
    received.push([latest, prePrice, isPriceUp]);
  });
  // The repeated 4 must not be reported, and the ticker of the other exchange, with price 99, must
  // be skipped although its symbol is the same.
  for (const price of [5, 4, 4, 6]) {
    send('tickers.price|||okex', [ticker('eth', price), ticker('eth', 99, 'kucoin')]);
  }
  const moves = [
    [5, undefined, true],
    [4, 5, false],
    [6, 4, true],
  ];
  await vi.waitFor(() => expect(received).toEqual(moves), { interval: 5 });
  // The price of 24 hours ago is derived from the last price and its change: 6 - 0.25 * 6 = 4.5.
  expect(socket.getCachedTicker()).toMatchObject([{ symbol: 'ETH/USDT', prev24HPrice: 4.5 }]);
});

it('shows order book and trades of the selected pair only, and ignores malformed frames', async () => {
  const books: unknown[] = [];
  const trades: unknown[] = [];
  socket.getOrderBookObservable().subscribe((book) => books.push(book));
  socket.getTradeObservable().subscribe((list) => trades.push(list.map(({ side }) => side)));
  const book = { base: 'btc', quote: 'usdt', bids: [['1.5', '2']], asks: [] };
  // The empty list makes the reader throw. The frames after it must still arrive.
  send('order.book', []);
  send('order.book', [{ ...book, base: 'eth' }]);
  send('order.book', [book]);
  send('trades.history', [{ ...BTC, base: 'ETH', buyer_maker: true }]);
  send('trades.history', [
    { ...BTC, buyer_maker: true },
    { ...BTC, buyer_maker: false },
  ]);
  // The first entry of each list is the cached value at the time of subscribing: no trades and no
  // order book.
  await vi.waitFor(() => expect(trades).toEqual([[], ['buy', 'sell']]), { interval: 5 });
  expect(books).toEqual([undefined, { ...BTC, bids: [{ price: 1.5, quantity: 2 }], asks: [] }]);

  const ETH = { base: 'ETH', quote: 'USDT' };
  socket.setPair(ETH);
  // An equal copy of the pair must not cause another request; the expected list below has just one
  // for ETH.
  socket.setPair({ ...ETH });
  socket.setUseOrderBookAndTrade(false);
  await expectRequests(pairRequest(ETH), pairRequest());
  expect([books.at(-1), trades.at(-1)]).toEqual([undefined, []]);
});

it('subscribes again when no tickers arrive', async () => {
  // Stay just below the three seconds without tickers: `vi.waitFor` has advanced the fake clock a
  // little already.
  vi.advanceTimersByTime(2500);
  expect(requests).toEqual([]);
  vi.advanceTimersByTime(1000);
  await expectRequests(tickerRequest);
  send('tickers.price', [ticker('eth', 5)]);
  await vi.waitFor(() => expect(socket.getCachedTicker()).toBeDefined(), { interval: 5 });
  // Once tickers have arrived, a longer silence is accepted: 9 seconds bring no request, 1.5
  // seconds more do.
  vi.advanceTimersByTime(9000);
  expect(requests).toEqual([]);
  vi.advanceTimersByTime(1500);
  await expectRequests(tickerRequest);
});

it('reconnects, even when the service closed the connection with the code of a normal end', async () => {
  connection.close(1000, 'restart');
  await vi.waitFor(() => expect(socket.connectionState).toBe(State.FAILED), { interval: 5 });
  expect(socket.getBaseStateMessage()).toMatch(/ error: code:1000, reason:restart, message:$/);
  // The connection is closed at this point, so the requests expected below can only come from the
  // new one.
  socket.setExchange('kucoin');
  vi.advanceTimersByTime(1000);
  const kucoinTickerRequest = { ...tickerRequest, data: { exchange: 'kucoin' } };
  await expectRequests(kucoinTickerRequest, pairRequest({ exchange: 'kucoin', ...BTC }));
  // Shows that the new attempt used the exchange set in the meantime, not the one of the first
  // connection.
  expect(url).toBe('/stream?exchange=kucoin&base=BTC&quote=USDT');
});
