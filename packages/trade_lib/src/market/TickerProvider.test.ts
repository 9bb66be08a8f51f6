/*
 * Follows one provider from the time before the stream delivers anything to the time after, and
 * checks by the recorded requests when it asks the index service.
 */
import { firstValueFrom, Subject } from 'rxjs';
import { expect, it } from 'vitest';
import { installHostServices } from '../__fixtures__/hostServices';
import { recordRequests } from '../__fixtures__/recordRequests';
import type { Ticker } from '../pairs/Ticker';
import { getTickerProvider } from './TickerProvider';

it('loads prices from the index service until the app’s stream delivers some', async () => {
  const requests = recordRequests(() => ({
    code: 0,
    data: [{ market: 'quilmo.v2', base: 'btc', quote: 'usdt', price: 7 }],
  }));
  const stream = new Subject<Record<string, Ticker>>();
  // Must come before `getTickerProvider`, whose constructor subscribes to the stream.
  installHostServices({ getTickerWsStream: () => stream });

  const provider = getTickerProvider();
  const priceOfBtc = () =>
    firstValueFrom(provider.getTickerObservableWithCache('btc', 'usdt')).then(
      (ticker) => ticker && [ticker.symbol, ticker.latest],
    );
  expect(provider.getTicker('btc', 'usdt')).toBeUndefined();
  // The index service's names are kept as received, so the symbol is in lower case here and in
  // upper case once the stream supplies it.
  expect(await priceOfBtc()).toEqual(['btc/usdt', 7]);

  const BTC = { symbol: 'BTC/USDT', base: 'BTC', quote: 'USDT', latest: 8, prev24HPrice: 8 };
  stream.next({ 'BTC/USDT': { ...BTC, high: 8, low: 8, baseVol: 1, quoteVol: 1 } });
  expect(await priceOfBtc()).toEqual(['BTC/USDT', 8]);
  // The stream has no price for ETH, so two pairs give a list of one.
  const pairs = ['eth', 'btc'].map((base) => ({ market: 'okex', base, quote: 'usdt' }));
  expect(await firstValueFrom(provider.getTickerList(pairs))).toMatchObject([{ latest: 8 }]);

  expect(requests.map(({ body }) => body)).toEqual([
    { mbq: [{ market: 'quilmo.v2', base: 'btc', quote: 'usdt' }] },
  ]);
});
