import { parseJson } from './storedValue';

/**
 * Reads a record that this window has saved. It can have any shape, as in `LocalStorage`. Undefined in
 * browsers that are set to store nothing.
 */
export function readWindowValue(key: string): unknown {
  try {
    return parseJson(sessionStorage.getItem(key) ?? '');
  } catch {
    return undefined;
  }
}

export function saveWindowValue(key: string, record: object): void {
  try {
    sessionStorage.setItem(key, JSON.stringify(record));
  } catch {}
}
