import { firstValueFrom, Subject } from 'rxjs';
import { afterEach, expect, it, vi } from 'vitest';
import { openStorage } from './openStorage';

let answer: () => Promise<string>;

vi.mock('@react-native-async-storage/async-storage', () => {
  const request = () => answer();
  return { createAsyncStorage: () => ({ getItem: request, setItem: request }) };
});

afterEach(() => vi.useRealTimers());

it.each([
  ['blocks its storage', () => Promise.reject(new Error('denied'))],
  ['never answers', () => new Promise<never>(() => {})],
])('keeps texts until the app closes when the device %s', async (_, failure) => {
  vi.useFakeTimers();
  answer = failure;
  const storage = openStorage('settings');
  const written = storage.setItem('currency', 'EUR');
  await vi.advanceTimersByTimeAsync(10_000);
  await written;
  expect(await storage.getItem('currency')).toBe('EUR');
  expect(await storage.getItem('language')).toBeNull();
});

it('waits for the storage when the device was suspended during the start', async () => {
  vi.useFakeTimers();
  const answers = new Subject<string>();
  answer = () => firstValueFrom(answers);
  const text = openStorage('settings').getItem('currency');
  // All timers that are due fire once when the app continues.
  await vi.runOnlyPendingTimersAsync();
  answers.next('');
  answer = async () => 'EUR';
  expect(await text).toBe('EUR');
});
