import { LocalStorage } from './LocalStorage';
import { parseJson } from './storedValue';

const cacheMap = new Map<string, unknown>();

/**
 * A memory of parsed records in front of local storage, for those that several screens read often.
 * Everyone gets the same object. It can have any shape: check it before use.
 */
export const LocalCache = {
  async get(key: string, fallback: unknown = null): Promise<unknown> {
    if (cacheMap.has(key)) return cacheMap.get(key);
    const text = await LocalStorage.getItemPromise(key);
    // Set while the storage was being read: the newer value wins.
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

  /** Completes when the device has stored the value, and fails when it could not. */
  setWithResult(key: string, value: object | null): Promise<void> {
    cacheMap.set(key, value);
    return LocalStorage.setItemPromise(key, JSON.stringify(value));
  },
};
