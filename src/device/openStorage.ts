import { createAsyncStorage } from '@react-native-async-storage/async-storage';
import { firstValueFrom, from, interval, map, race, skip } from 'rxjs';

const TIMEOUT_SECONDS = 8;

/**
 * Rejects when the device's storage doesn't answer in time. Safari may wait without end after it
 * has stopped a write of an earlier page. Counts single seconds: a device that suspends the app
 * while it starts must not find the time over when it continues, before the answer is delivered.
 */
export const answerInTime = <T>(answer: Promise<T>): Promise<T> => {
  const timeout = interval(1000).pipe(
    skip(TIMEOUT_SECONDS - 1),
    map((): never => {
      throw new Error('The storage does not answer');
    }),
  );
  return firstValueFrom(race(from(answer), timeout));
};

/**
 * Opens a storage of texts on the device. If the device blocks it or doesn't answer, the texts are
 * kept in memory until the app closes.
 */
export function openStorage(name: string) {
  const storage = createAsyncStorage(name);
  const memory = new Map<string, string>();
  const isUsable = answerInTime(storage.getItem('')).then(
    () => true,
    () => false,
  );
  return {
    async getItem(key: string): Promise<string | null> {
      return (await isUsable) ? storage.getItem(key) : (memory.get(key) ?? null);
    },
    async setItem(key: string, text: string): Promise<void> {
      if (await isUsable) await storage.setItem(key, text);
      else memory.set(key, text);
    },
    async removeItem(key: string): Promise<void> {
      if (await isUsable) await storage.removeItem(key);
      else memory.delete(key);
    },
  };
}
