/*
 * Checks `LocalStorage` and the two cached loaders against one storage in memory, whose entries
 * live in the map `stored`. Tests write raw text into that map to set up a case, and read it back
 * to see what the library wrote. Storage answers arrive asynchronously, so a test collects events
 * in an array and waits with `settled` before it looks at them.
 */
import { NEVER, of, Subject, throwError } from 'rxjs';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { installHostServices, memoryStorage } from '../__fixtures__/hostServices';
import { type DataCacheOptions, getDataWithCache, getDataWithCacheRace } from './dataCache';
import { LocalStorage } from './LocalStorage';

const stored = new Map<string, string>();

// All tests share this storage, because the library keeps the first one that it gets.
const adapter = memoryStorage(stored);

// The spies in one test make the shared adapter reject. Without the restore, tests that run later
// would fail to read or write.
beforeEach(() => {
  stored.clear();
  vi.restoreAllMocks();
  installHostServices({ instanceLocalStorage: () => adapter });
});

/**
 * A timer callback runs after the promise callbacks that are already queued, and after those that
 * they queue in turn.
 */
const settled = () => new Promise((resolve) => setTimeout(resolve));

describe('LocalStorage', () => {
  it('stores booleans, records and lists, and removes other values', async () => {
    const storage = new LocalStorage();
    // Both keys start with a value, so their absence at the end proves a removal and not just a
    // skipped write.
    stored.set('text', 'old').set('number', 'old');
    storage.setObject('flag', false);
    storage.setObject('list', []);
    storage.setObject('text', 'new');
    storage.setObject('number', 1);
    await settled();
    expect([...stored]).toEqual([
      ['flag', 'false'],
      ['list', '[]'],
    ]);
  });

  it('returns the default for missing, invalid and unreadable values', async () => {
    const storage = new LocalStorage();
    // A lone brace is no valid JSON, so parsing fails and the default has to step in.
    // `getObjectByKeyString` takes its default as JSON text: '[2]' arrives as the list [2].
    stored.set('broken', '{');
    const events: unknown[] = [];
    storage.getObject('broken', {}).subscribe((value) => events.push(value));
    storage.getObject('none', 1).subscribe((value) => events.push(value));
    storage.getObjectByKeyString('none', '[2]').subscribe((value) => events.push(value));
    storage.getObjectByKeyString('broken', '[3]').subscribe((value) => events.push(value));
    storage.get('none').subscribe((value) => events.push(value));
    await settled();
    expect(events).toEqual([{}, 1, [2], [3], null]);

    // From here on, reads and writes reject. Vitest reports unhandled rejections as errors, so the
    // `set` below needs no expectation of its own.
    vi.spyOn(adapter, 'getItem').mockRejectedValue(new Error('locked'));
    vi.spyOn(adapter, 'setItem').mockRejectedValue(new Error('full'));
    storage.set('a', 'b');
    storage.get('none', 'default').subscribe((value) => events.push(value));
    await settled();
    expect(events.at(-1)).toBe('default');
  });
});

describe('loaders', () => {
  // `JSON.stringify` leaves out an undefined `keyId`. A copy stored without the argument therefore
  // has no such field, while '' is kept as an empty key; the table below expects different results
  // for the two.
  const storeRates = (data: unknown, keyId?: string) =>
    stored.set('rates', JSON.stringify({ keyId, timestamp: 1, data }));

  /** All events that a subscriber receives, including the completion. */
  async function eventsOf<T>(
    load: typeof getDataWithCache,
    options: Partial<DataCacheOptions<T>> & Pick<DataCacheOptions<T>, 'refresh'>,
  ) {
    const events: unknown[] = [];
    load({ dataKey: 'rates', keyId: 'k1', ...options }).subscribe({
      next: (value) => events.push(value),
      complete: () => events.push('complete'),
      error: (error) => events.push({ error }),
    });
    // Waits for a fixed moment and not for completion, so streams that never complete, such as
    // `NEVER`, can be tested too.
    await settled();
    return events;
  }

  it.each([
    ['nothing is stored', () => {}, {}, false],
    ['the copy belongs to the same key', () => storeRates('old', 'k1'), {}, true],
    ['the copy belongs to no key', () => storeRates('old'), {}, true],
    ['the copy was stored without a key', () => storeRates('old', ''), {}, false],
    ['the copy belongs to another key', () => storeRates('old', 'k2'), {}, false],
    ['the copy is empty', () => storeRates(0, 'k1'), {}, false],
    [
      'copies are turned off',
      () => storeRates('old', 'k1'),
      { expireTime: 'none' as const },
      false,
    ],
  ])('uses the stored copy only if it is valid: %s', async (_, prepare, options, serves) => {
    prepare();
    const fresh = new Subject<string>();
    // This timer is set before the one in `settled`, so the answer arrives in time for the check,
    // yet after the promise callbacks of the storage read. A `Subject` does not replay, so the
    // loader must have subscribed by then.
    setTimeout(() => fresh.next('fresh'));
    const events = await eventsOf(getDataWithCache, { refresh: () => fresh, ...options });
    expect(events).toEqual(serves ? ['old', 'fresh'] : ['fresh']);
    // The fresh answer is stored under the current key in each case, even when copies are turned
    // off.
    expect(JSON.parse(stored.get('rates') ?? '')).toMatchObject({ keyId: 'k1', data: 'fresh' });
  });

  it('never emits an old copy after the fresh answer', async () => {
    storeRates('old', 'k1');
    // `of` answers during the subscription, before the stored copy can be read. The copy that
    // arrives late has to be dropped.
    expect(await eventsOf(getDataWithCache, { refresh: () => of('fresh') })).toEqual([
      'fresh',
      'complete',
    ]);
  });

  it('emits the copy in memory, then the network error', async () => {
    const events = await eventsOf(getDataWithCache, {
      memoryCache: () => 'memory',
      refresh: () => throwError(() => 'down'),
    });
    expect(events).toEqual(['memory', { error: 'down' }]);
  });

  it('sends no request in a race that a copy wins', async () => {
    const refresh = vi.fn(() => of('fresh'));
    const memoryCache = () => 'memory';
    expect(await eventsOf(getDataWithCacheRace, { refresh, memoryCache })).toEqual([
      'memory',
      'complete',
    ]);
    expect(refresh).not.toHaveBeenCalled();
    storeRates('old', 'k1');
    // With a network that stays silent, only the stored copy can end the race.
    expect(await eventsOf(getDataWithCacheRace, { refresh: () => NEVER })).toEqual([
      'old',
      'complete',
    ]);
  });

  it('throws for options without a storage key', () => {
    // The error is thrown by the call itself, before anything subscribes.
    expect(() => getDataWithCache({ dataKey: '', refresh: () => NEVER })).toThrow(
      expect.objectContaining({ code: -1, message: 'Invalid param' }),
    );
  });
});
