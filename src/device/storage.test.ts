/*
 * Tests how values pass through local storage, the native settings store and the search history.
 * Most cases write through one function and read back through `LocalStorage`, so they check what
 * is really stored. Cases that depend on a key's earlier content write it first.
 */
import { NativeModules } from 'react-native';
import { firstValueFrom } from 'rxjs';
import { describe, expect, it, vi } from 'vitest';
import { Config } from './Config';
import { LocalStorage } from './LocalStorage';
import { addSearchHistoryIfNeed } from './searchHistory';

const readText = (key: string) => firstValueFrom(LocalStorage.getItem(key));
/**
 * The default 'fallback' can't be mistaken for a stored null, which `getObject` returns as it is.
 */
const readObject = (key: string) => firstValueFrom(LocalStorage.getObject(key, 'fallback'));

describe('local storage', () => {
  it.each([
    [{ a: 1 }, '{"a":1}'],
    [[], '[]'],
    [false, 'false'],
    [0, null],
    ['text', null],
    [null, null],
    [undefined, null],
  ])('stores the object %j as %j', async (value, text) => {
    // The earlier text shows that a value which can't be stored, such as 0, clears the key instead
    // of leaving the old text there.
    LocalStorage.set('key', 'earlier');
    LocalStorage.setObject('key', value);
    expect(await readText('key')).toBe(text);
  });

  it.each([
    ['{"a":1}', { a: 1 }],
    ['false', false],
    ['null', null],
    ['{"a":', 'fallback'],
    ['', 'fallback'],
  ])('reads the stored text %j as the object %j', async (text, value) => {
    LocalStorage.set('key', text);
    expect(await readObject('key')).toEqual(value);
  });

  it('gives the fallback for a missing key', async () => {
    expect(await readObject('missing')).toBe('fallback');
    expect(await firstValueFrom(LocalStorage.get('missing', 'fallback'))).toBe('fallback');
  });
});

describe('the settings store', () => {
  it('is mirrored into local storage, except for the account tokens', async () => {
    await Config.setString('order_card_mode', 'small');
    await Config.setString('account_token', 'secret');
    expect(await Config.getString('account_token')).toBe('secret');
    expect(await readText('order_card_mode')).toBe('small');
    expect(await readText('account_token')).toBeNull();
  });

  it('never throws: failed reads give the fallback, and local storage still gets the value', async () => {
    const { ConfigModule } = NativeModules;
    for (const operation of ['getString', 'setString', 'getBoolean', 'setBoolean'] as const) {
      // With these operations rejecting, a call below that passed the error on would fail the test
      // at its `await`.
      vi.spyOn(ConfigModule, operation).mockRejectedValue(new Error('store closed'));
    }
    await Config.setBoolean('flag', true);
    expect(await readText('flag')).toBe('true');
    expect(await Config.getBoolean('flag')).toBe(false);
    expect(await Config.getString('text')).toBe('');
    vi.restoreAllMocks();
  });
});

describe('the search history', () => {
  // Terms are compared and stored with their blanks; trimming only decides whether a term is
  // ignored.
  it.each([
    ['moves a known term to the front', 'ETH', ['ETH', 'BTC', 'SOL']],
    ['keeps blanks inside a term', ' DOT', [' DOT', 'BTC', 'ETH', 'SOL']],
    ['ignores a term that is blank', '  ', ['BTC', 'ETH', 'SOL']],
  ])('%s', async (_, term, terms) => {
    LocalStorage.setObject('key_search_history', { data: ['BTC', 'ETH', 'SOL'] });
    addSearchHistoryIfNeed(term);
    // `addSearchHistoryIfNeed` returns nothing to wait for, so the test repeats the read until the
    // list matches.
    await vi.waitFor(async () =>
      expect(await readObject('key_search_history')).toEqual({ data: terms }),
    );
  });

  it('replaces an unreadable history', async () => {
    // `data` is a text here, not a list: it counts as an empty history, so ETH ends up alone.
    LocalStorage.setObject('key_search_history', { data: 'BTC' });
    addSearchHistoryIfNeed('ETH');
    await vi.waitFor(async () =>
      expect(await readObject('key_search_history')).toEqual({ data: ['ETH'] }),
    );
  });
});
