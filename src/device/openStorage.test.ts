import { firstValueFrom, Subject } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { openStorage } from './openStorage';

let answer: () => Promise<string>;

vi.mock('@react-native-async-storage/async-storage', () => {
  const request = () => answer();
  return { createAsyncStorage: () => ({ getItem: request, setItem: request }) };
});

it('keeps texts until the app closes when the device blocks its storage', async () => {
  answer = () => Promise.reject(new Error('denied'));
  const storage = openStorage('settings');
  await storage.setItem('currency', 'EUR');
  expect(await storage.getItem('currency')).toBe('EUR');
  expect(await storage.getItem('language')).toBeNull();
});

it('never reports a saved text as absent while the storage does not answer', async () => {
  vi.useFakeTimers();
  const answers = new Subject<string>();
  answer = () => firstValueFrom(answers);
  const received = vi.fn();
  const text = openStorage('settings').getItem('currency').then(received);
  await vi.advanceTimersByTimeAsync(3_600_000);
  expect(received).not.toHaveBeenCalled();
  answers.next('');
  answer = async () => 'EUR';
  await text;
  expect(received).toHaveBeenCalledWith('EUR');
});
