import { lastValueFrom, of, throwError } from 'rxjs';
import { beforeEach, expect, it } from 'vitest';
import { installHostServices } from '../__fixtures__/hostServices';
import { recordRequests } from '../__fixtures__/recordRequests';
import { percentagesOf } from '../account/todayAssets';
import {
  type BotCancelParams,
  cancelAllOrder,
  cancelStrategyOrder,
  takeProfit,
} from './botOperations';

beforeEach(() => installHostServices());

it('names each bot in a cancel of its own, though both share one record', async () => {
  const requests = recordRequests(() => ({ code: 0 }));
  const params: BotCancelParams = { convert_into_earn_coin: true };
  const cancels = [
    lastValueFrom(cancelStrategyOrder('b1', 'ig', params)),
    lastValueFrom(cancelStrategyOrder('b2', 'grid', params)),
  ];
  expect(await Promise.all(cancels)).toEqual(['b1', 'b2']);
  expect(requests.map(({ path, body }) => [path, body])).toEqual([
    ['/orders/ig/b1/cancel/', { convert_into_earn_coin: true, kv_order_id: 'b1' }],
    ['/order/cancel', { convert_into_earn_coin: true, kv_order_id: 'b2' }],
  ]);
  expect(params.kv_order_id).toBe('b2');
});

it('tells a stop that was never sent from one that was', async () => {
  installHostServices({ getAccessToken: () => of('') });
  const requests = recordRequests(() => ({ code: 0 }));
  expect(await lastValueFrom(cancelStrategyOrder('b1', 'grid'))).toBeUndefined();
  expect(await lastValueFrom(cancelAllOrder({}))).toEqual([]);
  expect(await lastValueFrom(takeProfit('b1'))).toBe(false);

  const lost = { code: 'ERR_NETWORK' };
  installHostServices({ requireAccessToken: () => throwError(() => lost) });
  await expect(lastValueFrom(cancelStrategyOrder('b1', 'grid'))).rejects.toBe(lost);
  expect(requests).toEqual([]);
});

it.each([
  [[7], [100]],
  [
    [1, 1, 1],
    [33.33, 33.33, 33.34],
  ],
  // 0.29 as a share of 1 is 28.999999999999996 in floating point.
  [
    [0.71, 0.29],
    [71, 29],
  ],
  [
    [0, 0],
    [0, 0],
  ],
  [[], []],
])('shares of %j add up', (investments, shares) => {
  expect(percentagesOf(investments)).toEqual(shares);
});
