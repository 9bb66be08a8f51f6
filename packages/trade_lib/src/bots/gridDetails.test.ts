/*
 * Checks the conversion and the polling of a grid's details with canned answers instead of a
 * service. `recordRequests` supplies the answers and keeps the requests, so tests can count them
 * or look at their paths. The polling tests use fake timers, which makes the moment of each
 * request exact.
 */
import { firstValueFrom } from 'rxjs';
import { beforeEach, expect, it, vi } from 'vitest';
import { installHostServices } from '../__fixtures__/hostServices';
import { recordRequests } from '../__fixtures__/recordRequests';
import { vaultKey } from '../__fixtures__/vaultKey';
import { createExchangeApiAdapterWithKey } from '../adapters/createTradeAPI';

const adapter = () => createExchangeApiAdapterWithKey(vaultKey('quilmo.v2'));

beforeEach(() => installHostServices());

const DAY = 86_400_000;

// Each row holds the times of the points and the expected label. A span of up to one day gives 1,
// three days are labelled 7, and thirty days 30. No point or a single point has no span and also
// gives 1.
it.each([
  [[], 1],
  [[0], 1],
  [[0, DAY], 1],
  [[0, 3 * DAY], 7],
  [[0, 2 * DAY, 30 * DAY], 30],
])('labels a chart with points at %j by %i days', async (times, days) => {
  recordRequests(() => ({
    code: 0,
    data: times.map((timestamp) => ({ timestamp, profit: 1, balance: 2, transaction: 3 })),
  }));
  const history = await firstValueFrom(adapter().queryGridProBalanceSequence('grid_pro', '1'));
  // The transactions of the points are added up: three points with 3 each give 9, and an empty
  // chart gives 0.
  expect(history).toMatchObject({ period_type: days, previous_history_trx: 3 * times.length });
  // The points carry no investment, which must show as '0'. The fallback lets the row without
  // points pass.
  expect(history?.sequence[0]?.investment ?? '0').toBe('0');
});

it('gives no history when the service rejects the request', async () => {
  recordRequests(() => ({ code: -1 }));
  const history = adapter().queryGridProBalanceSequence('grid_pro', '1');
  // A rejection arrives as an undefined value, not as an error of the observable.
  expect(await firstValueFrom(history)).toBeUndefined();
});

it('takes the tag of a cycle from its buy, or from a single sell', async () => {
  const side = { base: 'BTC', quote: 'USDT', filled: 4 };
  const requests = recordRequests(() => ({
    code: 0,
    data: [
      { buy: { ...side, tag: 'b', cost: 12 }, sell: { ...side, tag: 's', cost: 0 } },
      { buy: {}, sell: { ...side, tag: 's' } },
    ],
  }));
  const cycles = adapter().getQueryGridCloseOrdersOnce('7', 5, 'grid_pro');
  const [whole, half] = await firstValueFrom(cycles);
  expect(requests[0]?.path).toBe('/order/grid_pro/7/exchange_closed_orders_new?limit=5');
  // The average price is cost divided by filled amount: 12 / 4 = 3 for the buy, and 0 / 4 = 0 for
  // the sell.
  expect(whole).toMatchObject({
    tag: 'b',
    buyOrder: { exchangeCustomOrder: { avgDealPrice: 3 } },
    sellOrder: { exchangeCustomOrder: { avgDealPrice: 0 } },
  });
  // An empty buy record counts as no buy at all, so the tag falls back to the sell.
  expect(half).toMatchObject({ tag: 's', buyOrder: undefined });
});

it('polls every five seconds until it is stopped', async () => {
  vi.useFakeTimers();
  const requests = recordRequests(() => ({ code: 0, data: [] }));
  const api = adapter();
  let isOver = false;
  api.getQueryGridOpenOrdersObservable('7', 'grid_pro').subscribe({
    complete: () => {
      isOver = true;
    },
  });
  await vi.advanceTimersByTimeAsync(10_000);
  // Requests go out at 0, 5 and 10 seconds.
  expect(requests).toHaveLength(3);
  api.stopRefreshGridDetailInfo();
  // Stopping only sets a flag that the next tick reads. The stream therefore completes at 15
  // seconds, without a fourth request.
  expect(isOver).toBe(false);
  await vi.advanceTimersByTimeAsync(20_000);
  expect(requests).toHaveLength(3);
  expect(isOver).toBe(true);
});

it('shows a bot even when the answers take longer than the polling interval', async () => {
  vi.useFakeTimers();
  const requests = recordRequests(
    () => new Promise((answered) => setTimeout(answered, 7000, { code: 0, data: [] })),
  );
  let answers = 0;
  const subscription = adapter()
    .getQueryGridOpenOrdersObservable('7', 'grid_pro')
    .subscribe(() => {
      answers += 1;
    });
  await vi.advanceTimersByTimeAsync(18_000);
  // The request sent at 0 is answered at 7 and the one sent at 10 is answered at 17; the ticks at
  // 5 and 15 are skipped. If a tick cancelled the running request instead, no answer would ever
  // arrive.
  expect(answers).toBe(2);
  expect(requests).toHaveLength(2);
  subscription.unsubscribe();
});
