/*
 * Runs four requests with different fates on a fake clock, and collects the results as a screen
 * would, by applying each emitted function to the previous map.
 */
import { State } from '@kestrelvane/trade_lib';
import { NEVER, of, throwError, timer } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { keyOf } from '../trade/__fixtures__/selection';
import { fetchFromKeys, type KeyResults } from './fetchFromKeys';

vi.mock('../markets/loadDataProviders', () => ({
  loadDataProviders: async () => ({ getExchangeDataProviderByKeyInfo: () => ({ api: {} }) }),
}));

it('reports the result of each key as soon as it arrives, also over a slow network', async () => {
  vi.useFakeTimers();
  // The names double as key ids, by which the request below finds its answer.
  const answers = {
    quick: () => of(1),
    refused: () => throwError(() => 'refused'),
    slow: () => timer(12_000),
    dead: () => NEVER,
  };
  const keys = Object.keys(answers).map((key_id) => ({ ...keyOf('binance'), key_id }));
  let results: KeyResults<number> = new Map();
  const readStates = () => [...results].map(([key_id, { state }]) => [key_id, state]);

  const subscription = fetchFromKeys(keys, (_, { key_id }) =>
    answers[key_id as keyof typeof answers](),
  ).subscribe((addTo) => {
    results = addTo(results);
  });
  // Keys that haven't answered are absent from the map, not marked as failed.
  await vi.advanceTimersByTimeAsync(1000);
  expect(readStates()).toEqual([
    ['quick', State.DONE],
    ['refused', State.FAILED],
  ]);
  // At 31 seconds in total, the answer from second 12 has been accepted and the silent request
  // given up.
  await vi.advanceTimersByTimeAsync(30_000);
  expect(readStates().slice(2)).toEqual([
    ['slow', State.DONE],
    ['dead', State.FAILED],
  ]);
  expect(subscription.closed).toBe(true);
});
