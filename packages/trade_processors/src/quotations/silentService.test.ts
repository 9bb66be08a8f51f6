import { once } from 'node:events';
import type { AddressInfo } from 'node:net';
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
