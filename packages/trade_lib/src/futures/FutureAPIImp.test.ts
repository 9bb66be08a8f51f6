/*
 * Runs the futures API against a local host with prepared answers, and checks both the requests
 * that go out and what callers receive. `api` signs in a key for the exchange before it creates
 * the API, and `recordRequests` supplies the answers and collects the requests for comparison.
 */
import { firstValueFrom } from 'rxjs';
import { beforeEach, expect, it } from 'vitest';
import { installHostServices, runTimeHost } from '../__fixtures__/hostServices';
import { recordRequests } from '../__fixtures__/recordRequests';
import { signedInKey } from '../__fixtures__/vaultKey';
import type { FutureOrderType } from '../enums/futureEnums';
import { createFutureAPI } from './createFutureAPI';

const api = (exchange = 'quilmo.v2') => {
  const { cloudKeyId } = signedInKey(exchange);
  return createFutureAPI({ exchange, key_id: cloudKeyId, swap_key_id: '' });
};

beforeEach(() =>
  installHostServices({
    // The extra "/fapi" in the futures host lets the recorded paths show which of the two hosts a
    // request went to.
    getRunTimeHost: () => ({
      ...runTimeHost('http://localhost'),
      futureApiHost: 'http://localhost/fapi',
    }),
  }),
);

const symbol = { base: 'BTC.SWAP', quote: 'USDT' };

it('sends only the given parameters, with the token of the futures account', async () => {
  const requests = recordRequests(() => ({ code: 0, data: null }));
  const all = api();
  expect(await firstValueFrom(all.getFuturePositions('BTC.SWAP'))).toEqual([]);
  await firstValueFrom(all.queryFutureClosedOrders({ symbol, since: 0, limit: 0 }));
  await firstValueFrom(all.queryFutureIncome({ limit: 5, incomeType: 'TRANSFER', direct: 'prev' }));
  await firstValueFrom(all.setFutureLeverage('BTC.SWAP', 'USDT', 3));
  // A zero `since` or `limit` is left out like a missing one. A base without a quote doesn't
  // narrow the positions, so the first path has no symbol.
  expect(requests.map(({ path }) => path)).toEqual([
    '/fapi/position/',
    '/fapi/closed_orders/?symbol=BTC.SWAP/USDT',
    '/fapi/income/?income_type=TRANSFER&limit=5&direct=prev',
    '/fapi/leverage/',
  ]);
  // Unlike the query parameters, a missing side stays in the body as null.
  expect(requests[3]).toMatchObject({
    headers: { Authorization: 'Bearer swap-token' },
    body: { leverage: 3, position_side: null, symbol: 'BTC.SWAP/USDT' },
  });
});

it('leaves out orders that it cannot read', async () => {
  const info = { orig_type: 'LIMIT' };
  recordRequests(() => ({
    code: 0,
    data: [
      { id: '1', symbol: null, info },
      { id: '2', symbol: 'BTC.SWAP/USDT', info },
    ],
  }));
  const orders = await firstValueFrom(api().queryFutureOpenOrders());
  expect(orders.map(({ id }) => id)).toEqual(['2']);
});

it('sends no order whose parameters are missing', async () => {
  const requests = recordRequests(() => ({ code: 0 }));
  const place = (orderType: string) =>
    firstValueFrom(api().createManualOrder({ orderType: orderType as FutureOrderType }));
  // The errors are plain texts, and they arrive as rejections instead of being thrown by the call
  // itself.
  await expect(place('take_profit')).rejects.toBe('no request params');
  await expect(place('iceberg')).rejects.toBe('iceberg are not implete');
  expect(requests).toEqual([]);
  // Code 0 without `data` is a success that emits undefined. `firstValueFrom` subscribes at once,
  // before the next answers are installed.
  const silent = firstValueFrom(api().getFuturePositionSide());
  recordRequests(() => ({}));
  await expect(silent).resolves.toBeUndefined();
  // An answer without a code counts as failed.
  await expect(firstValueFrom(api().getFuturePositionSide())).rejects.toBe(
    'code: unknown\nmessage: unknown',
  );
});

it('reads the pairs of a futures market, whose limits may be texts', async () => {
  const requests = recordRequests(() => ({
    code: 0,
    data: [{ ...symbol, symbol: 'B', limits: { amount: { min: '0', max: 0 } }, precision: {} }],
  }));
  const futures = api('binance');
  await firstValueFrom(futures.getExchangeSymbols());
  expect(requests[0]?.path).toBe('/binance/swap/public/markets/');
  // The pair is found by base and quote, not by its `symbol` "B". The minimum "0" becomes the
  // number 0, a maximum of 0 becomes null, and the missing precision becomes 8.
  expect(futures.getSymbol('BTC.SWAP', 'USDT')).toMatchObject({
    baseDisplay: 'BTC',
    isSpot: false,
    precision: 8,
    marketOrderEnable: true,
    limit: { amount: { min: 0, max: null }, cost: { min: null, max: null } },
  });
});
