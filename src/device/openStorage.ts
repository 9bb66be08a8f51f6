import { createAsyncStorage } from '@react-native-async-storage/async-storage';
import { firstValueFrom, from, timeout } from 'rxjs';

const TIMEOUT_MS = 8000;

/**
 * Rejects when the device's storage doesn't answer in time. Safari may wait without end after it
 * has stopped a write of an earlier page.
 */
export const answerInTime = <T>(answer: Promise<T>): Promise<T> =>
  firstValueFrom(from(answer).pipe(timeout({ first: TIMEOUT_MS })));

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
