import { afterEach, expect, it, vi } from 'vitest';
import { openStorage } from './openStorage';

let answer: () => Promise<never>;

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
