/*
 * Checks where a pair's price comes from: a local HTTP server plays the index service, and a
 * `Subject` plays the app's ticker stream. Before the stream has emitted, reading the price leads
 * to a request; afterwards the stream's tickers answer, and the server isn't asked again.
 */
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { firstValueFrom, Subject } from 'rxjs';
import { expect, it } from 'vitest';
import { installHostServices, runTimeHost } from '../__fixtures__/hostServices';
import type { Ticker } from '../api/Ticker';
import { getTickerProvider } from './TickerProvider';

it('asks the index service for prices until the app has brought some', async () => {
  const asked: unknown[] = [];
  const server = createServer(async (request, response) => {
    let body = '';
    for await (const chunk of request) body += chunk;
    asked.push(JSON.parse(body));
    const data = [{ market: 'quilmo.v2', base: 'btc', quote: 'usdt', price: 7 }];
    response.setHeader('Content-Type', 'application/json').end(JSON.stringify({ code: 0, data }));
  });
  // Port 0 lets the system pick a free port, which is known only once the server listens.
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve));
  const { port } = server.address() as AddressInfo;
  const stream = new Subject<Record<string, Ticker>>();
  installHostServices({
    getRunTimeHost: () => runTimeHost(`http://127.0.0.1:${port}`),
    getTickerWsStream: () => stream,
  });

  const provider = getTickerProvider();
  const priceOfBtc = () =>
    firstValueFrom(provider.getTickerObservableWithCache('btc', 'usdt')).then(
      (ticker) => ticker && [ticker.symbol, ticker.latest],
    );
  expect(provider.getTicker('btc', 'usdt')).toBeUndefined();
  expect(await priceOfBtc()).toEqual(['btc/usdt', 7]);

  const BTC = { symbol: 'BTC/USDT', base: 'BTC', quote: 'USDT', latest: 8, prev24HPrice: 8 };
  stream.next({ 'BTC/USDT': { ...BTC, high: 8, low: 8, baseVol: 1, quoteVol: 1 } });
  expect(await priceOfBtc()).toEqual(['BTC/USDT', 8]);
  const pairs = ['eth', 'btc'].map((base) => ({ market: 'okex', base, quote: 'usdt' }));
  // The stream has brought no ticker for eth, so the list holds just the one for btc, without a
  // gap.
  expect(await firstValueFrom(provider.getTickerList(pairs))).toMatchObject([{ latest: 8 }]);

  // Only the first `priceOfBtc()` caused a request: any further one would add an entry here.
  expect(asked).toEqual([{ mbq: [{ market: 'quilmo.v2', base: 'btc', quote: 'usdt' }] }]);
  server.close();
});
