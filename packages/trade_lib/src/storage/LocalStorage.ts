import { catchError, defer, map, type Observable, of } from 'rxjs';
import { isFlag, isObject } from '../checks/fromOutside';
import { getTradeDependencyInstance } from '../registry/DataRetriver';
import type { StorageAdapter } from '../registry/TradeDependency';

/**
 * Starts writing to the storage without waiting for the end. A failure must not stop the caller, so
 * it is ignored.
 */
async function ignoreFailure(write: () => Promise<unknown>): Promise<void> {
  try {
    await write();
  } catch {}
}

function parseJson<T>(text: string, fallback: T): T {
  try {
    return JSON.parse(text);
  } catch {
    return fallback;
  }
}

/** The app's key-value storage. Values are read through streams that emit once. */
export class LocalStorage {
  readonly localStorageObj: StorageAdapter = getTradeDependencyInstance().getLocalStorage();

  setItem(key: string, value: string): void {
    ignoreFailure(() => this.localStorageObj.setItem(key, value));
  }

  getItem(key: string): Observable<string | null | undefined> {
    return defer(() => this.localStorageObj.getItem(key));
  }

  removeItem(key: string): void {
    ignoreFailure(() => this.localStorageObj.removeItem(key));
  }

  setObjectByKeyString(key: string, value: unknown): void {
    this.setObject(key, value);
  }

  /** Like `getObject`, but the default may be a JSON text. */
  getObjectByKeyString<T>(key: string, fallback: T | string): Observable<T | string> {
    const parsedFallback = typeof fallback === 'string' ? parseJson(fallback, fallback) : fallback;
    return this.getObject(key, parsedFallback);
  }

  get(key: string): Observable<string | null>;
  get<T>(key: string, fallback: T): Observable<string | T>;
  get<T>(key: string, fallback: T | null = null): Observable<string | T | null> {
    return this.getItem(key).pipe(
      map((text) => text ?? fallback),
      catchError(() => of(fallback)),
    );
  }

  set(key: string, value: string): void {
    this.setItem(key, value);
  }

  getObject<T>(key: string, fallback: T): Observable<T> {
    return this.get(key).pipe(
      map((text) => (text === null ? fallback : parseJson(text, fallback))),
    );
  }

  /** Stores booleans, records and lists. Any other value removes the stored one. */
  setObject(key: string, value: unknown): void {
    if (isFlag(value) || isObject(value)) {
      this.setItem(key, JSON.stringify(value));
    } else {
      this.removeItem(key);
    }
  }
}

let instance: LocalStorage | undefined;

export function getLocalStorage(): LocalStorage {
  instance ??= new LocalStorage();
  return instance;
}
