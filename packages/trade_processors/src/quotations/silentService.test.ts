/*
 * Runs `QuotationSocketMgr` against real WebSocket servers on a local port, to see how it recovers
 * from a service that hangs, refuses or falls silent. Intervals are faked, so the tests trigger
 * the silence checks by advancing time, while the network traffic is real and has to be awaited.
 * Hence the pattern of both tests: change how the server behaves, advance the clock, then wait for
 * the effect to arrive.
 */
import { once } from 'node:events';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { State } from '@kestrelvane/trade_lib';
import {
  installHostServices,
  runTimeHost,
} from '@kestrelvane/trade_lib/src/__fixtures__/hostServices';
import { afterEach, expect, it, vi } from 'vitest';
import { WebSocket, WebSocketServer } from 'ws';
import { QuotationSocketMgr } from './QuotationSocketMgr';

afterEach(() => {
  vi.unstubAllGlobals();
});

it('reconnects soon after the service hung, refused connections or sent nothing', async () => {
  vi.stubGlobal('WebSocket', WebSocket);
  const service = createServer();
  // Without a server of its own, so that the upgrade handler can decide whether a handshake takes
  // place at all.
  const sockets = new WebSocketServer({ noServer: true });
  let behaviour: 'hangs' | 'refuses' | 'is silent' | 'answers' = 'hangs';
  let attempts = 0;
  service.on('upgrade', (request, connection, head) => {
    attempts += 1;
    if (behaviour === 'refuses') connection.destroy();
    // A hanging service keeps the TCP connection but never answers the handshake, so the client
    // gets neither an open nor a close event.
    if (behaviour === 'hangs' || behaviour === 'refuses') return;
    sockets.handleUpgrade(request, connection, head, (socket) => {
      const data = [{ e: 'okex', b: 'BTC', q: 'USDT', p: 7 }];
      socket.on('message', () => {
        if (behaviour === 'answers')
          socket.send(JSON.stringify({ channel: 'tickers.price', data }));
      });
    });
  });
  service.listen(0);
  await once(service, 'listening');
  const { port } = service.address() as AddressInfo;
  installHostServices({ getRunTimeHost: () => runTimeHost(`ws://127.0.0.1:${port}`) });

  // `vi.waitFor` also advances the faked timers by its `interval` on each check. Small intervals
  // keep this far below the 4000 ms of a silence check.
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval', 'Date'] });
  const quotations = new QuotationSocketMgr({ disableCache: true });
  const watch = (base: string, onTicker = vi.fn()) => {
    quotations
      .getTickerWebSocket()
      .getTickerObservableByPair('okex', base, 'USDT')
      .subscribe(onTicker);
    return onTicker;
  };
  const waitForAttempt = (count: number) =>
    vi.waitFor(() => expect(attempts).toBe(count), { interval: 5 });
  watch('PRICELESS');
  await waitForAttempt(1);

  // `failWhenSilent` needs two rounds of 4000 ms: the first asks for a response, the second fails
  // if none came.
  vi.advanceTimersByTime(8000);
  expect(quotations.isDisconnected.value).toBe(true);
  behaviour = 'is silent';
  await waitForAttempt(2);
  await vi.waitFor(() => expect(quotations.isDisconnected.value).toBe(false), { interval: 5 });
  // Six more silent connections in a row, up to attempt 8. Each has to be replaced after the same
  // 8000 ms, so the delay must not grow while the handshakes succeed.
  for (let attempt = 3; attempt < 9; attempt += 1) {
    await vi.waitFor(() => expect(sockets.clients.size).toBe(1), { interval: 5 });
    vi.advanceTimersByTime(8000);
    await waitForAttempt(attempt);
  }

  behaviour = 'refuses';
  for (const client of sockets.clients) client.terminate();
  await vi.waitFor(() => expect(quotations.connectionState).toBe(State.FAILED), { interval: 1 });
  // Moves only the clock; pending intervals keep their remaining time and do not fire.
  vi.setSystemTime(Date.now() + 1001);
  behaviour = 'answers';
  const onTicker = watch('BTC');
  await vi.waitFor(() => expect(onTicker).toHaveBeenCalled(), { interval: 1 });
  quotations.close();
  sockets.close();
  service.close();
});

it('subscribes again when the service is silent, and reconnects when it still sends nothing', async () => {
  vi.stubGlobal('WebSocket', WebSocket);
  const server = new WebSocketServer({ port: 0 });
  await once(server, 'listening');
  const { port } = server.address() as AddressInfo;
  installHostServices({ getRunTimeHost: () => runTimeHost(`ws://127.0.0.1:${port}`) });
  /** The number of messages that the service has received on each connection. */
  const requestCounts: number[] = [];
  let answers = true;
  server.on('connection', (socket) => {
    const index = requestCounts.push(0) - 1;
    // Starts again at 0 on each connection, so a price tells both the number of the message it
    // answers and whether the connection is new.
    let p = 0;
    socket.on('message', () => {
      p += 1;
      requestCounts[index] = p;
      const data = [{ e: 'okex', b: 'BTC', q: 'USDT', p }];
      if (answers) socket.send(JSON.stringify({ channel: 'tickers.price', data }));
    });
  });

  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] });
  const onSilence = vi.fn();
  const quotations = new QuotationSocketMgr({ disableCache: true, onSilence });
  let price = 0;
  const screen = quotations
    .getTickerWebSocket()
    .getTickerObservableByPair('okex', 'BTC', 'USDT')
    .subscribe(({ latest }) => {
      price = latest;
    });
  // Takes the message count of each connection in order, and then the last price shown.
  const waitForCounts = (...connections: number[]) =>
    vi.waitFor(() => expect([...requestCounts, price]).toEqual(connections), { interval: 5 });
  // A new connection sends two messages: the queued subscriptions, then the whole list.
  await waitForCounts(2, 2);
  vi.advanceTimersByTime(4000);
  await waitForCounts(3, 3);
  // The answer to the previous check ended the silence, so this round sends a request again
  // instead of failing.
  vi.advanceTimersByTime(4000);
  await waitForCounts(4, 4);

  answers = false;
  vi.advanceTimersByTime(4000);
  // The service counted the fifth message but did not answer it, so the price stays at 4.
  await waitForCounts(5, 4);
  expect(onSilence).not.toHaveBeenCalled();
  answers = true;
  // Completes the second silent round. The old connection stays at 5 messages, and price 1 comes
  // from the new one.
  vi.advanceTimersByTime(5000);
  await waitForCounts(5, 1, 1);
  expect(onSilence).toHaveBeenCalledOnce();

  // Without subscriptions the service has nothing to send, so its silence is no reason to
  // reconnect.
  screen.unsubscribe();
  // Unsubscribing sends one more message, but its answer no longer changes the price.
  await waitForCounts(5, 2, 1);
  vi.advanceTimersByTime(60_000);
  expect(server.clients.size).toBe(1);
  quotations.close();
  server.close();
});
