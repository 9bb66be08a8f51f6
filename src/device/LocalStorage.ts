import { catchError, defer, map, type Observable, of } from 'rxjs';
import { openStorage } from './openStorage';
import { parseJson, toStoredText } from './storedValue';

const storage = openStorage('kestrelvane');

const logFailure = (error: unknown) => console.error('local storage', error);

function setItemPromise(key: string, text: string): Promise<void> {
  return storage.setItem(key, text);
}

function setItem(key: string, text: string): void {
  setItemPromise(key, text).catch(logFailure);
}

function removeItem(key: string): void {
  storage.removeItem(key).catch(logFailure);
}

function getItemPromise(key: string): Promise<string | null> {
  return storage.getItem(key);
}

function getItem(key: string): Observable<string | null> {
  return defer(() => getItemPromise(key));
}

function get(key: string): Observable<string | null>;
function get<Fallback>(key: string, fallback: Fallback): Observable<string | Fallback>;
function get(key: string, fallback: unknown = null): Observable<unknown> {
  return getItem(key).pipe(
    map((text) => text ?? fallback),
    catchError(() => of(fallback)),
  );
}

/** Stores a record, a list or a flag; any other value removes the key. */
function setObject(key: string, value: unknown): void {
  const text = toStoredText(value);
  if (text === null) removeItem(key);
  else setItem(key, text);
}

/**
 * Reads a stored record, list or flag. Stored data can have any shape: check it before use (see
 * `storedValue`).
 */
function getObject(key: string, fallback: unknown = null): Observable<unknown> {
  return get(key).pipe(
    map((text) => {
      const value = text === null ? undefined : parseJson(text);
      return value === undefined ? fallback : value;
    }),
  );
}

/**
 * The app's key-value storage of texts. Only `setItemPromise` waits for the write and reports a
 * failure.
 */
export const LocalStorage = {
  setItem,
  setItemPromise,
  getItemPromise,
  getItem,
  removeItem,
  get,
  set: setItem,
  getObject,
  setObject,
};
