import { LocalStorage } from './LocalStorage';
import { parseJson } from './storedValue';

const cacheMap = new Map<string, unknown>();

/**
 * Caches parsed records of local storage that several screens read often. All callers get the same
 * object. Stored data can have any shape: check it before use.
 */
export const LocalCache = {
  async get(key: string, fallback: unknown = null): Promise<unknown> {
    if (cacheMap.has(key)) return cacheMap.get(key);
    const text = await LocalStorage.getItemPromise(key);
    // Uses the value that `set` has stored while the storage was being read, because it is newer.
    if (cacheMap.has(key)) return cacheMap.get(key);
    const value = text === null ? undefined : parseJson(text);
    if (value === undefined) return fallback;
    cacheMap.set(key, value);
    return value;
  },

  set(key: string, value: object | null): void {
    cacheMap.set(key, value);
    LocalStorage.set(key, JSON.stringify(value));
  },

  /**
   * Stores a value like `set`. Resolves when the device has stored it, and rejects when the device
   * couldn't.
   */
  setWithResult(key: string, value: object | null): Promise<void> {
    cacheMap.set(key, value);
    return LocalStorage.setItemPromise(key, JSON.stringify(value));
  },
};
