/*
 * Checks how long `fetchSharedPrices` shares a request and when it sends another. The mocked query
 * hands out a new subject per request, so a test decides when an answer or error arrives, and the
 * length of `answers` is the number of requests sent.
 */
import { Subject } from 'rxjs';
import { beforeEach, expect, it, vi } from 'vitest';
import { type HourPrice, queryHourPrices } from '../markets/hourPrices';
import { fetchSharedPrices } from './sharedPrices';

vi.mock('../markets/hourPrices', () => ({ queryHourPrices: vi.fn() }));

type Answer = { error_code: number; prices: HourPrice[] };

/**
 * Far enough from a full hour that the minute of sharing passes without the hour changing.
 */
const HALF_PAST_TWELVE = new Date('2026-05-04T12:30:00Z');
const prices = [{ base: 'BTC', timestamp: 3599, usd_price: 50_000 }];

let answers: Subject<Answer>[];
beforeEach(() => {
  vi.useFakeTimers({ now: HALF_PAST_TWELVE });
  answers = [];
  vi.mocked(queryHourPrices).mockImplementation(() => {
    const answer = new Subject<Answer>();
    answers.push(answer);
    return answer;
  });
});

/** Subscribes to the prices like the history of one API key. */
function subscribe(currency: string) {
  // Shared requests outlive a test because their map belongs to the module. The tests therefore
  // use different coins.
  const events: unknown[] = [];
  const subscription = fetchSharedPrices('kucoin', currency, 0).subscribe({
    next: (received) => events.push(received),
    error: (error) => events.push(error),
  });
  return { events, unsubscribe: () => subscription.unsubscribe() };
}

// The first subscriber leaves before the answer and gets nothing, while the second keeps the
// request running. The third gets the stored answer after 59 seconds; after 60, a new request is
// due.
it('shares a running request even if a subscriber leaves, and its answer for a minute', () => {
  const first = subscribe('BTC');
  const second = subscribe('BTC');
  first.unsubscribe();
  answers[0]?.next({ error_code: 0, prices });
  vi.advanceTimersByTime(59_000);
  const third = subscribe('BTC');
  expect([first, second, third].map(({ events }) => events)).toEqual([[], [prices], [prices]]);
  expect(answers).toHaveLength(1);
  vi.advanceTimersByTime(1000);
  subscribe('BTC');
  expect(answers).toHaveLength(2);
});

it.each([
  ['a lost request', (answer?: Subject<Answer>) => answer?.error('offline')],
  [
    'an answer without prices',
    (answer?: Subject<Answer>) => answer?.next({ error_code: 7, prices: [] }),
  ],
])('sends a new request after %s', (name, fail) => {
  const { events } = subscribe(name);
  fail(answers[0]);
  expect(events).toHaveLength(1);
  const next = subscribe(name);
  // There is a second subject only if the failure wasn't shared.
  answers[1]?.next({ error_code: 0, prices });
  expect(next.events).toEqual([prices]);
});

it('sends a new request as soon as the service has the price of another hour', () => {
  const requestsAt = (time: string) => {
    vi.setSystemTime(`2026-05-04T${time}Z`);
    subscribe('ETH');
    answers.at(-1)?.next({ error_code: 0, prices });
    return answers.length;
  };
  // These times span just 15 seconds, so the new request comes from the changed hour and not from
  // the end of the minute.
  expect(['12:59:50', '13:00:04', '13:00:05'].map(requestsAt)).toEqual([1, 1, 2]);
});
