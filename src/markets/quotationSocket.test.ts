import { once } from 'node:events';
import type { AddressInfo } from 'node:net';
import {
  installHostServices,
  runTimeHost,
} from '@kestrelvane/trade_lib/src/__fixtures__/hostServices';
import { expect, it, vi } from 'vitest';
import { WebSocket, WebSocketServer } from 'ws';
import { moveApp } from '../../web/phone/AppState';
import { getQuotationWebSocket } from './quotationSocket';

it('gets new prices at once when the connection has died while the app was in the background', async () => {
  vi.stubGlobal('WebSocket', WebSocket);
  const server = new WebSocketServer({ port: 0 });
  await once(server, 'listening');
  const { port } = server.address() as AddressInfo;
  installHostServices({ getRunTimeHost: () => runTimeHost(`ws://127.0.0.1:${port}`) });
  let isFirstConnectionDead = false;
  server.on('connection', (socket) => {
    const p = server.clients.size;
    socket.on('message', () => {
      if (p === 1 && isFirstConnectionDead) return;
      const data = [{ e: 'okex', b: 'BTC', q: 'USDT', p }];
      socket.send(JSON.stringify({ channel: 'tickers.price', data }));
    });
  });

  const prices: number[] = [];
  const openScreen = () =>
    getQuotationWebSocket()
      .getTickerWebSocket()
      .getTickerObservableByPair('okex', 'BTC', 'USDT')
      .subscribe(({ latest }) => prices.push(latest));
  const screen = openScreen();
  await vi.waitFor(() => expect(prices.at(-1)).toBe(1));
  moveApp('background');
  screen.unsubscribe();
  isFirstConnectionDead = true;
  moveApp('foreground');
  openScreen();
  await vi.waitFor(() => expect(prices.at(-1)).toBe(2), { timeout: 3000 });
  getQuotationWebSocket().close();
  server.close();
  vi.unstubAllGlobals();
});
