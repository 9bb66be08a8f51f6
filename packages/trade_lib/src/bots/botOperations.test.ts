/*
 * Checks what the bot operations send and what they give back, with recorded requests in place of
 * the network. `installHostServices` supplies the account token and `recordRequests` supplies the
 * service's answers, so a test can play a signed-out user, an ended token or a lost connection by
 * replacing one of them. The operations do their work on subscription, which `lastValueFrom`
 * starts at once.
 */
import { lastValueFrom, of, throwError } from 'rxjs';
import { beforeEach, expect, it } from 'vitest';
import { installHostServices } from '../__fixtures__/hostServices';
import { recordRequests } from '../__fixtures__/recordRequests';
import type { AdapterState } from '../context/AdapterContext';
import { getTradeDependencyInstance } from '../registry/DataRetriver';
import {
  type BotCancelParams,
  cancelAllOrder,
  cancelStrategyOrder,
  recoverGridOrder,
  takeProfit,
} from './botOperations';

/** A key whose exchange has bots. */
const gridAPI = { tradeExchangeInfo: { support: ['grid'] } } as unknown as AdapterState;

beforeEach(() => installHostServices());

it('sends the right bot id with each cancel, though both share one record', async () => {
  const requests = recordRequests(() => ({ code: 0 }));
  const params: BotCancelParams = { convert_into_earn_coin: true };
  const cancels = [
    lastValueFrom(cancelStrategyOrder('b1', 'ig', params)),
    lastValueFrom(cancelStrategyOrder('b2', 'grid', params)),
  ];
  // Both cancels are subscribed before either is awaited, so their use of the shared record
  // overlaps.
  expect(await Promise.all(cancels)).toEqual(['b1', 'b2']);
  expect(requests.map(({ path, body }) => [path, body])).toEqual([
    ['/orders/ig/b1/cancel/', { convert_into_earn_coin: true, kv_order_id: 'b1' }],
    ['/order/cancel', { convert_into_earn_coin: true, kv_order_id: 'b2' }],
  ]);
  // Each cancel copies the record into its body and also writes its own id into the record. The
  // last one to start wins here, while the body of the first keeps "b1".
  expect(params.kv_order_id).toBe('b2');
});

it('reports each bot that it stops or restarts, because a push about the bot should follow', async () => {
  recordRequests(() => ({ code: 0 }));
  const changed: string[] = [];
  getTradeDependencyInstance().botChanges.subscribe((id) => changed.push(id));
  await lastValueFrom(cancelStrategyOrder('b1', 'grid'));
  await lastValueFrom(recoverGridOrder(gridAPI, 'b2'));
  expect(changed).toEqual(['b1', 'b2']);
});

it.each([
  ['restart of a bot', (api: AdapterState) => recoverGridOrder(api, 'b1')],
  ['confirmation of a profit', () => takeProfit('b1')],
])('repeats the %s when the service has ended the account token early', async (_, operation) => {
  // Stands for the host's current token. It is replaced only when the rejected token is the
  // current one, so the first request goes out with "ended" and the repetition with "new".
  let token = 'ended';
  installHostServices({
    requireAccessToken: (rejectedToken) => {
      if (rejectedToken === token) token = 'new';
      return of(token);
    },
  });
  const requests = recordRequests(({ headers }) =>
    headers.Authorization === 'ended' ? { code: -16202 } : { code: 0 },
  );
  expect(await lastValueFrom(operation(gridAPI))).toBe(true);
  expect(requests.map(({ headers }) => headers.Authorization)).toEqual(['ended', 'new']);

  // Now the new token is refused as well. Both operations catch the error and give `false` instead
  // of failing.
  recordRequests(() => ({ code: -16202 }));
  expect(await lastValueFrom(operation(gridAPI))).toBe(false);
});

it('gives no id for a cancel that was not sent, and fails without a connection', async () => {
  // An empty token means that no user is signed in; each operation then gives its own substitute
  // value.
  installHostServices({ getAccessToken: () => of('') });
  const requests = recordRequests(() => ({ code: 0 }));
  expect(await lastValueFrom(cancelStrategyOrder('b1', 'grid'))).toBeUndefined();
  expect(await lastValueFrom(cancelAllOrder({}))).toEqual([]);
  expect(await lastValueFrom(takeProfit('b1'))).toBe(false);

  const lost = { code: 'ERR_NETWORK' };
  // Not knowing the token is different from having no user: `cancelStrategyOrder` passes this
  // error on, as it has no `catchError`.
  installHostServices({ requireAccessToken: () => throwError(() => lost) });
  await expect(lastValueFrom(cancelStrategyOrder('b1', 'grid'))).rejects.toBe(lost);
  expect(requests).toEqual([]);
});
