import { createAsyncStorage } from '@react-native-async-storage/async-storage';

/**
 * Opens a storage of texts on the device. If the device blocks it, the texts are kept in memory
 * until the app closes. While it doesn't answer, all reads wait: after a timeout, saved values
 * would look absent, and the user signed out.
 */
export function openStorage(name: string) {
  const storage = createAsyncStorage(name);
  const memory = new Map<string, string>();
  const isUsable = storage.getItem('').then(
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
