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
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

it('is back soon after a service that hung, refused, or had nothing to say', async () => {
  vi.stubGlobal('WebSocket', WebSocket);
  const service = createServer();
  const sockets = new WebSocketServer({ noServer: true });
  let mood: 'hangs' | 'refuses' | 'is silent' | 'answers' = 'hangs';
  let attempts = 0;
  service.on('upgrade', (request, connection, head) => {
    attempts += 1;
    if (mood === 'refuses') connection.destroy();
    if (mood === 'hangs' || mood === 'refuses') return;
    sockets.handleUpgrade(request, connection, head, (socket) => {
      const data = [{ e: 'okex', b: 'BTC', q: 'USDT', p: 7 }];
      socket.on('message', () => {
        if (mood === 'answers') socket.send(JSON.stringify({ channel: 'tickers.price', data }));
      });
    });
  });
  service.listen(0);
  await once(service, 'listening');
  const { port } = service.address() as AddressInfo;
  installHostServices({ getRunTimeHost: () => runTimeHost(`ws://127.0.0.1:${port}`) });

  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval', 'Date'] });
  const quotations = new QuotationSocketMgr({ disableCache: true });
  const watch = (base: string, heard = vi.fn()) => {
    quotations
      .getTickerWebSocket()
      .getTickerObservableByPair('okex', base, 'USDT')
      .subscribe(heard);
    return heard;
  };
  const untilAttempt = (count: number) =>
    vi.waitFor(() => expect(attempts).toBe(count), { interval: 5 });
  watch('PRICELESS');
  await untilAttempt(1);

  vi.advanceTimersByTime(8000);
  expect(quotations.isDisconnected.value).toBe(true);
  mood = 'is silent';
  await untilAttempt(2);
  await vi.waitFor(() => expect(quotations.isDisconnected.value).toBe(false), { interval: 5 });
  for (let attempt = 3; attempt < 9; attempt += 1) {
    await vi.waitFor(() => expect(sockets.clients.size).toBe(1), { interval: 5 });
    vi.advanceTimersByTime(8000);
    await untilAttempt(attempt);
  }

  mood = 'refuses';
  for (const client of sockets.clients) client.terminate();
  await vi.waitFor(() => expect(quotations.connectionState).toBe(State.FAILED), { interval: 1 });
  vi.setSystemTime(Date.now() + 1001);
  mood = 'answers';
  const heard = watch('BTC');
  await vi.waitFor(() => expect(heard).toHaveBeenCalled(), { interval: 1 });
  quotations.close();
  sockets.close();
  service.close();
});

it('asks a silent service again, and connects anew when even that brings nothing', async () => {
  vi.stubGlobal('WebSocket', WebSocket);
  const server = new WebSocketServer({ port: 0 });
  await once(server, 'listening');
  const { port } = server.address() as AddressInfo;
  installHostServices({ getRunTimeHost: () => runTimeHost(`ws://127.0.0.1:${port}`) });
  /** For each connection how often it was asked. */
  const asked: number[] = [];
  let answers = true;
  server.on('connection', (socket) => {
    const place = asked.push(0) - 1;
    let p = 0;
    socket.on('message', () => {
      p += 1;
      asked[place] = p;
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
  const until = (...connections: number[]) =>
    vi.waitFor(() => expect([...asked, price]).toEqual(connections), { interval: 5 });
  // What was asked before the connection stood goes out first.
  await until(2, 2);
  vi.advanceTimersByTime(4000);
  await until(3, 3);
  vi.advanceTimersByTime(4000);
  await until(4, 4);

  answers = false;
  vi.advanceTimersByTime(4000);
  await until(5, 4);
  expect(onSilence).not.toHaveBeenCalled();
  answers = true;
  vi.advanceTimersByTime(5000);
  await until(5, 1, 1);
  expect(onSilence).toHaveBeenCalledOnce();

  // Nobody wants anything: silence is all right.
  screen.unsubscribe();
  await until(5, 2, 1);
  vi.advanceTimersByTime(60_000);
  expect(server.clients.size).toBe(1);
  quotations.close();
  server.close();
});
