import { NEVER, of, Subject, throwError } from 'rxjs';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { installHostServices, memoryStorage } from '../__fixtures__/hostServices';
import { type DataCacheOptions, getDataWithCache, getDataWithCacheRace } from './dataCache';
import { LocalStorage } from './LocalStorage';

const stored = new Map<string, string>();

// The library keeps the first adapter that it gets.
const adapter = memoryStorage(stored);

beforeEach(() => {
  stored.clear();
  vi.restoreAllMocks();
  installHostServices({ instanceLocalStorage: () => adapter });
});

const settled = () => new Promise((resolve) => setTimeout(resolve));

describe('LocalStorage', () => {
  it('keeps flags, records and lists, and removes the rest', async () => {
    const storage = new LocalStorage();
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

  it('gives the default for what is missing, broken or unreadable', async () => {
    const storage = new LocalStorage();
    stored.set('broken', '{');
    const seen: unknown[] = [];
    storage.getObject('broken', {}).subscribe((value) => seen.push(value));
    storage.getObject('none', 1).subscribe((value) => seen.push(value));
    storage.getObjectByKeyString('none', '[2]').subscribe((value) => seen.push(value));
    storage.get('none').subscribe((value) => seen.push(value));
    await settled();
    expect(seen).toEqual([{}, 1, [2], null]);

    vi.spyOn(adapter, 'getItem').mockRejectedValue(new Error('locked'));
    vi.spyOn(adapter, 'setItem').mockRejectedValue(new Error('full'));
    storage.set('a', 'b');
    storage.get('none', 'default').subscribe((value) => seen.push(value));
    await settled();
    expect(seen.at(-1)).toBe('default');
  });
});

describe('loaders', () => {
  const keep = (data: unknown, keyId?: string) =>
    stored.set('rates', JSON.stringify({ keyId, timestamp: 1, data }));

  /** What a subscriber hears in the end, with the completion. */
  async function heard<T>(
    load: typeof getDataWithCache,
    options: Partial<DataCacheOptions<T>> & Pick<DataCacheOptions<T>, 'refresh'>,
  ) {
    const seen: unknown[] = [];
    load({ dataKey: 'rates', keyId: 'k1', ...options }).subscribe({
      next: (value) => seen.push(value),
      complete: () => seen.push('complete'),
      error: (error) => seen.push({ error }),
    });
    await settled();
    return seen;
  }

  it.each([
    ['nothing is stored', () => {}, {}, false],
    ['it is the own copy', () => keep('old', 'k1'), {}, true],
    ['the copy belongs to nobody', () => keep('old'), {}, true],
    ['somebody without a key has left it', () => keep('old', ''), {}, false],
    ["it is somebody else's", () => keep('old', 'k2'), {}, false],
    ['it is empty', () => keep(0, 'k1'), {}, false],
    ['copies are turned off', () => keep('old', 'k1'), { expireTime: 'none' as const }, false],
  ])('delivers the stored copy or not when %s', async (_, prepare, options, serves) => {
    prepare();
    const fresh = new Subject<string>();
    setTimeout(() => fresh.next('fresh'));
    const seen = await heard(getDataWithCache, { refresh: () => fresh, ...options });
    expect(seen).toEqual(serves ? ['old', 'fresh'] : ['fresh']);
    expect(JSON.parse(stored.get('rates') ?? '')).toMatchObject({ keyId: 'k1', data: 'fresh' });
  });

  it('never puts an old copy over the fresh answer', async () => {
    keep('old', 'k1');
    expect(await heard(getDataWithCache, { refresh: () => of('fresh') })).toEqual([
      'fresh',
      'complete',
    ]);
  });

  it('passes a network failure on, behind the copy in memory', async () => {
    const seen = await heard(getDataWithCache, {
      memoryCache: () => 'memory',
      refresh: () => throwError(() => 'down'),
    });
    expect(seen).toEqual(['memory', { error: 'down' }]);
  });

  it('asks the network only without a copy when the first answer is enough', async () => {
    const refresh = vi.fn(() => of('fresh'));
    const memoryCache = () => 'memory';
    expect(await heard(getDataWithCacheRace, { refresh, memoryCache })).toEqual([
      'memory',
      'complete',
    ]);
    expect(refresh).not.toHaveBeenCalled();
    keep('old', 'k1');
    expect(await heard(getDataWithCacheRace, { refresh: () => NEVER })).toEqual([
      'old',
      'complete',
    ]);
  });

  it('refuses options without a key', () => {
    expect(() => getDataWithCache({ dataKey: '', refresh: () => NEVER })).toThrow(
      expect.objectContaining({ code: -1, message: 'Invalid param' }),
    );
  });
});
