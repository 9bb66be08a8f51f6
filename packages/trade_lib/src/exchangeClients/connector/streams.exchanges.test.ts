/*
 * Runs the exchange clients against local exchange servers, over real WebSocket connections.
 * Before each test, fresh servers start and their addresses are written into the shared
 * `exchangeHosts`, so a client must be created inside a test to reach them. The tests place or
 * cancel orders directly in the exchange core and wait until the effect arrives through a client's
 * stream. Besides prices, books and orders, they check how streams end, how sockets reconnect and
 * what `close` stops.
 */
import type { Observable } from 'rxjs';
import { afterAll, afterEach, beforeAll, beforeEach, describe, expect, it, vi } from 'vitest';
import { WebSocket } from 'ws';
import type { Account } from '../../../../../services/exchanges/exchangeCore';
import { binance } from '../../../../../services/exchanges/protocols/binance';
import { fcoin } from '../../../../../services/exchanges/protocols/fcoin';
import { gateIO } from '../../../../../services/exchanges/protocols/gateIO';
import { huobi } from '../../../../../services/exchanges/protocols/huobi';
import { okex } from '../../../../../services/exchanges/protocols/okex';
import { type LocalExchanges, startLocalExchanges } from '../../../../../services/exchanges/server';
import { installHostServices } from '../../__fixtures__/hostServices';
import { exchangeHosts } from '../exchangeHosts';
import { BinanceEx } from './BinanceEx';
import { BittrexEx } from './BittrexEx';
import { FcoinEx } from './FcoinEx';
import { GateioEx } from './GateioEx';
import { HuobiProEx } from './HuobiProEx';
import { OkexEx } from './OkexEx';

let exchanges: LocalExchanges;
let maker: Account;

beforeAll(() => {
  installHostServices();
  // The clients open their sockets through the global `WebSocket`, so the class of `ws` stands in
  // for it until `afterAll` restores the global.
  vi.stubGlobal('WebSocket', WebSocket);
});
afterAll(() => {
  vi.unstubAllGlobals();
});
beforeEach(async () => {
  exchanges = await startLocalExchanges({ binance, huobi, okex, gateIO, fcoin });
  // `as const` keeps the names as literal types, so that they can index `exchangeHosts`.
  for (const name of ['binance', 'huobi', 'okex', 'gateIO', 'fcoin'] as const) {
    exchangeHosts[name].socket = exchanges.socketAddressOf(name);
  }
  exchangeHosts.binance.rest = exchanges.addressOf('binance');
  // The name and secret must equal those in `key` below, because the clients sign in as this
  // account and expect to see its orders.
  maker = exchanges.core.openAccount('maker', 'm', { BTC: 100, USDT: 1_000_000 });
  // Gives the pair a latest price before any client connects. Several tests rely on this 99 as the
  // first ticker value.
  trade(99);
});
afterEach(() => exchanges.close());

const place = (side: 'buy' | 'sell', amount: number, price: number) =>
  exchanges.core.place(maker, { pair: exchanges.core.pairOf('BTCUSDT'), side, amount, price });

/**
 * Trades the maker with itself: the sell order comes first, and the buy order at the same price
 * takes it. Nothing is left in the book, which is why the first test finds no bids after
 * `trade(99)`.
 */
function trade(price: number): void {
  place('sell', 0.01, price);
  place('buy', 0.01, price);
}

/** Collects the values of a stream, and "over" or "failed" at the end of the stream. */
function recordEvents<T>(stream: Observable<T>): (T | 'over' | 'failed')[] {
  // Subscribes at once, because the streams don't replay earlier values. The array keeps filling
  // after the return, so tests read it again inside `vi.waitFor`. An error is recorded as "failed"
  // without its reason.
  const events: (T | 'over' | 'failed')[] = [];
  stream.subscribe({
    next: (value) => events.push(value),
    complete: () => events.push('over'),
    error: () => events.push('failed'),
  });
  return events;
}

const key = { key: 'maker', secret: 'm' };
/**
 * These are functions and not finished clients, because this object is built before `beforeEach`
 * has set the addresses.
 */
const clients = {
  binance: () => new BinanceEx(key),
  huobi: () => new HuobiProEx(key),
  okex: () => new OkexEx(),
  gateIO: () => new GateioEx(key),
  fcoin: () => new FcoinEx(key),
};

describe.each(Object.entries(clients))('%s', (_name, create) => {
  it('streams the price and the order book of a pair in upper case', async () => {
    const client = create();
    // The ask is placed before the streams open, so that the very first book must already contain
    // it.
    place('sell', 1, 120);
    const tickers = recordEvents(client.webSocketTicker('BTC', 'USDT'));
    const books = recordEvents(client.webSocketDepth('BTC', 'USDT'));
    await vi.waitFor(() => {
      expect(tickers.at(-1)).toMatchObject({ base: 'BTC', quote: 'USDT', latest: 99 });
      expect(books[0]).toMatchObject({ bids: [], asks: [{ price: 120, quantity: 1 }] });
    });
    // The second trade shows that the stream also delivers changes and not just the state at the
    // start. Its price of 101 stays below the waiting ask of 120.
    trade(101);
    await vi.waitFor(() => expect(tickers.at(-1)).toMatchObject({ latest: 101 }));
    client.close();
    // State 3 means closed. After `close` the client ignores the sockets' events, so the streams
    // fall silent without completing, and "over" must not appear.
    await vi.waitFor(() => expect(client.getDepthWebSocketState()).toBe(3));
    expect([tickers.at(-1), books.at(-1)]).not.toContain('over');
  });

  it('ends its stream after a lost connection, and can open a new stream at once', async () => {
    const client = create();
    const first = recordEvents(client.webSocketTicker('btc', 'usdt'));
    await vi.waitFor(() => expect(first).not.toEqual([]));
    exchanges.cutSockets();
    await vi.waitFor(() => expect(first.at(-1)).toBe('over'));
    // The old socket may be reconnecting at this moment. Opening the ticker again closes it and
    // starts a separate stream, whose first price is still 99 because no trade has happened since.
    const second = recordEvents(client.webSocketTicker('btc', 'usdt'));
    await vi.waitFor(() => expect(second.at(-1)).toMatchObject({ latest: 99 }));
    client.close();
  });
});

it('ends the old stream when another pair is opened', async () => {
  const client = clients.binance();
  const first = recordEvents(client.webSocketDepth('btc', 'usdt'));
  await vi.waitFor(() => expect(first).toHaveLength(1));
  // Opening another pair replaces the depth socket. Unlike after `close`, the old stream completes
  // here, so its subscriber learns that no more books will come. The coin names come back in the
  // case that the caller used.
  const second = recordEvents(client.webSocketDepth('eth', 'usdt'));
  await vi.waitFor(() => expect(first.at(-1)).toBe('over'));
  expect(second.at(-1)).toMatchObject({ base: 'eth' });
  client.close();
});

it('reconnects slowly while an exchange rejects subscriptions or closes connections', async () => {
  const client = new HuobiProEx(key);
  // The exchange rejects this pair. The stream must neither emit, fail nor end because of it, and
  // within 500 ms the client may connect at most twice.
  const tickers = recordEvents(client.webSocketTicker('b-t-c', 'usdt'));
  await new Promise((resolve) => setTimeout(resolve, 500));
  expect(exchanges.connections()).toBeLessThanOrEqual(2);
  expect(tickers).toEqual([]);
  client.close();

  const binanceClient = clients.binance();
  recordEvents(binanceClient.webSocketTicker('btc', 'usdt'));
  const before = exchanges.connections();
  // Ten closings, 50 ms apart, may lead to no more than four further connections, so the client
  // can't simply reconnect after every one.
  for (let round = 0; round < 10; round += 1) {
    exchanges.closeSockets();
    await new Promise((resolve) => setTimeout(resolve, 50));
  }
  expect(exchanges.connections() - before).toBeLessThanOrEqual(4);
  binanceClient.close();
  const atClose = exchanges.connections();
  // Waits for more than a second, so that a reconnect still scheduled when the client closed would
  // raise the count.
  await new Promise((resolve) => setTimeout(resolve, 1100));
  expect(exchanges.connections()).toBe(atClose);
});

it("streams updates of the user's orders", async () => {
  const client = clients.binance();
  const orders = recordEvents(client.webSocketOrder('btc', 'usdt'));
  // The order must wait for the open socket, since the stream reports changes and not the orders
  // that existed before.
  await vi.waitFor(() => expect(client.getOrderWebSocketState()).toBe(1));
  const { id } = place('sell', 0.5, 130);
  await vi.waitFor(() =>
    expect(orders.at(-1)).toMatchObject({
      state: 'submitted',
      isRunning: true,
      exchangeCustomOrder: { side: 'SELL', amount: '0.5', price: '130' },
    }),
  );
  // With a second order in between, the last event proves that the cancellation is reported for
  // the right order: its price is 130, not 140.
  place('sell', 0.5, 140);
  exchanges.core.cancel(maker, id);
  await vi.waitFor(() =>
    expect(orders.at(-1)).toMatchObject({
      state: 'canceled',
      exchangeCustomOrder: { price: '130' },
    }),
  );
  expect(client._keepAliveSubscription?.closed).toBe(false);

  // The stream goes on after a lost connection.
  exchanges.cutSockets();
  // Places a new order on every try, because one placed while the socket is down wouldn't be
  // reported later. At the default interval of 50 ms, 5000 ms allow about 100 tries, which offer
  // 50 BTC of the maker's 100.
  await vi.waitFor(() => {
    place('sell', 0.5, 131);
    expect(orders.at(-1)).toHaveProperty('exchangeCustomOrder.price', '131');
  }, 5000);
  client.close();
  expect(client._keepAliveSubscription?.closed).toBe(true);
});

it('opens no order stream if the client is closed before the listen key arrives', async () => {
  const client = clients.binance();
  recordEvents(client.webSocketOrder('btc', 'usdt'));
  // The request for the listen key is still running here. Its late answer must open no socket and
  // start no keep-alive.
  client.close();
  await new Promise((resolve) => setTimeout(resolve, 200));
  expect(exchanges.connections()).toBe(0);
  expect(client._keepAliveSubscription).toBeUndefined();

  // The same client can be used again after `close`. The second call overtakes the first one while
  // that still waits for its key, so a single connection may result and one order gives one event.
  recordEvents(client.webSocketOrder('eth', 'usdt'));
  const orders = recordEvents(client.webSocketOrder('btc', 'usdt'));
  await vi.waitFor(() => expect(client.getOrderWebSocketState()).toBe(1));
  place('sell', 0.5, 130);
  await vi.waitFor(() => expect(orders).toHaveLength(1));
  expect(exchanges.connections()).toBe(1);
  client.close();
});

// Each row holds the exchange's status and the state expected for it. A partly filled order reads
// as "submitted", the same state as an order without fills.
it.each([
  ['PARTIALLY_FILLED', 'submitted'],
  ['FILLED', 'filled'],
  ['PENDING_CANCEL', 'canceling'],
  ['EXPIRED', 'canceled'],
])('reads %s on Binance as %s', (status, state) => {
  expect(clients.binance()._parseState(status)).toBe(state);
});

it('signs in to the account stream of Huobi', async () => {
  const client = new HuobiProEx(key);
  const account = recordEvents(client.webSocketOrder('btc', 'usdt'));
  await vi.waitFor(() => expect(client.getOrderWebSocketState()).toBe(1));
  // With the socket open, an empty list shows that signing in has neither failed the stream nor
  // emitted its answer as an order.
  expect(account).toEqual([]);
  client.close();
});

// A class without stream settings reports its sockets as closed. Opening a stream throws at the
// call itself and not through the stream, hence the wrapping functions.
it('has no streams for an exchange without websockets', () => {
  const client = new BittrexEx();
  expect(client.getTickerWebSocketState()).toBe(3);
  expect(() => client.webSocketDepth('btc', 'usdt')).toThrow('cannot find depth websocket config');
  expect(() => client.webSocketTicker('btc', 'usdt')).toThrow(
    'cannot find ticker websocket config',
  );
});
