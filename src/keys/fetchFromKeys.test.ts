import { State } from '@kestrelvane/trade_lib';
import { NEVER, of, throwError, timer } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { fetchFromKeys, noResults } from './fetchFromKeys';

vi.mock('../markets/loadDataProviders', () => ({
  loadDataProviders: async () => ({ getExchangeDataProviderByKeyInfo: () => ({ api: {} }) }),
}));

it('reports the result of each key as soon as it arrives, also over a slow network', async () => {
  vi.useFakeTimers();
  const answers = {
    quick: () => of(1),
    refused: () => throwError(() => 'refused'),
    slow: () => timer(12_000),
    dead: () => NEVER,
  };
  const keys = Object.keys(answers).map((key_id) => ({
    ...{ key_id, exchange: 'binance', alias: '', exchangeIndex: 1, isExpired: false },
  }));
  const results = noResults<number>();
  const shown: [string, State | undefined][] = [];
  const fetchAll = () =>
    fetchFromKeys(
      keys,
      (_, { key_id }) => answers[key_id as keyof typeof answers](),
      results,
    ).subscribe(({ key_id }) => shown.push([key_id, results.states.get(key_id)]));

  const first = fetchAll();
  await vi.advanceTimersByTimeAsync(1000);
  expect(shown).toEqual([
    ['quick', State.DONE],
    ['refused', State.FAILED],
  ]);
  await vi.advanceTimersByTimeAsync(30_000);
  expect(shown.slice(2)).toEqual([
    ['slow', State.DONE],
    ['dead', State.FAILED],
  ]);
  expect(first.closed).toBe(true);
  vi.useRealTimers();
});
