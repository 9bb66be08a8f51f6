/*
 * Runs `openStorage` against a fake device storage whose texts lie in `saved`. Each request first
 * calls `access`, which a test swaps to make the device work, fail or stay silent, even between
 * two calls on the same storage. Comparing `saved` with what `getItem` returns tells a text on the
 * device from one that is only in memory.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { openStorage } from './openStorage';

/** What the device has stored. */
const saved = new Map<string, string | null>();
/** Answers each request before the device does. Throws for a storage that fails. */
let access: () => unknown;

vi.mock('@react-native-async-storage/async-storage', () => ({
  createAsyncStorage: () => ({
    async getItem(key: string) {
      await access();
      return saved.get(key) ?? null;
    },
    async setItem(key: string, text: string) {
      await access();
      saved.set(key, text);
    },
    async removeItem(key: string) {
      await access();
      saved.delete(key);
    },
  }),
}));

const works = () => {};
const fails = () => {
  throw new Error('denied');
};

beforeEach(() => {
  saved.clear();
  access = works;
});

it('keeps texts until the app closes when the device blocks its storage', async () => {
  access = fails;
  const storage = openStorage('settings');
  await storage.setItem('currency', 'EUR');
  expect(await storage.getItem('currency')).toBe('EUR');
  await expect(storage.getItem('language')).rejects.toThrow('denied');
});

it('saves the texts from memory when the storage works again, also after a later failure', async () => {
  saved.set('currency', 'EUR').set('language', 'de').set('theme', 'dark');
  access = fails;
  const storage = openStorage('settings');
  // Both calls resolve although nothing reaches the device: the check fails first, so the new text
  // and the removal wait in memory.
  await storage.setItem('currency', 'USD');
  await storage.removeItem('language');
  access = works;
  // Reading another key repeats the check, which first saves what waits: USD replaces EUR, and
  // `language` disappears.
  expect(await storage.getItem('theme')).toBe('dark');
  expect(Object.fromEntries(saved)).toEqual({ currency: 'USD', theme: 'dark' });

  access = fails;
  // The last check succeeded, so this write goes straight to the device and its failure reaches
  // the caller. GBP still stays in memory for the next check.
  await expect(storage.setItem('currency', 'GBP')).rejects.toThrow('denied');
  expect(await storage.getItem('currency')).toBe('GBP');
  await expect(storage.getItem('theme')).rejects.toThrow('denied');
  access = works;
  expect(await storage.getItem('theme')).toBe('dark');
  expect(saved.get('currency')).toBe('GBP');
  await storage.setItem('currency', 'JPY');
  expect(await storage.getItem('currency')).toBe('JPY');
  expect(saved.get('currency')).toBe('JPY');
});

it('finds a saved text although the storage has failed once', async () => {
  saved.set('currency', 'EUR');
  // The check in `openStorage` uses up the one failure; the read of the key itself then works.
  access = vi.fn(works).mockImplementationOnce(fails);
  expect(await openStorage('settings').getItem('currency')).toBe('EUR');
});

it('never reports a saved text as absent while the storage does not answer', async () => {
  vi.useFakeTimers();
  saved.set('currency', 'EUR');
  let answer = () => {};
  const silence = new Promise<void>((resolve) => {
    answer = resolve;
  });
  // The check and the read wait for the same promise, so one answer releases both.
  access = () => silence;
  const received = vi.fn();
  const text = openStorage('settings').getItem('currency').then(received);
  await vi.advanceTimersByTimeAsync(3_600_000);
  expect(received).not.toHaveBeenCalled();
  answer();
  await text;
  expect(received).toHaveBeenCalledWith('EUR');
});
