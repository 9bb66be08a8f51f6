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
    // `set` was called while the storage was being read: its newer value wins.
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

  /** Resolves when the device has stored the value, and rejects when it couldn't. */
  setWithResult(key: string, value: object | null): Promise<void> {
    cacheMap.set(key, value);
    return LocalStorage.setItemPromise(key, JSON.stringify(value));
  },
};
