import {
  concatMap,
  defer,
  filter,
  isObservable,
  map,
  merge,
  NEVER,
  type Observable,
  of,
  race,
  tap,
} from 'rxjs';
import { LogLevel } from '../enums/hostEnums';
import { ErrorGenerate } from '../errors/ErrorGenerate';
import { getTradeDependencyInstance } from '../registry/DataRetriver';
import { getLocalStorage } from './LocalStorage';

type ValueOf<T> = T[keyof T];

export const EXPIRED_TYPE = {
  /** Stored answers are used, however old they are. */
  NEVER: 'never',
  /** Stored answers are never used. */
  NONE: 'none',
} as const;
export type EXPIRED_TYPE = ValueOf<typeof EXPIRED_TYPE>;

export interface DataCacheOptions<T> {
  dataKey: string;
  refresh: () => Observable<T>;
  /**
   * The id of the key for which the answer is loaded. Stored answers that belong to another key are
   * ignored.
   */
  keyId?: string;
  expireTime?: EXPIRED_TYPE;
  /** The copy in memory. Return `NEVER` when there is none: any other value is emitted. */
  memoryCache?: () => T | Observable<T>;
}

interface StoredAnswer<T> {
  /**
   * The id of the key to which the answer belongs. An answer without this id is valid for every
   * key.
   */
  keyId?: string;
  timestamp: number;
  data: T;
}

function logInfo(tag: string, message: string): void {
  getTradeDependencyInstance().log(LogLevel.LEVEL_INFO, tag, message);
}

/**
 * Loads the stored answer. If there is none, the stream neither emits nor completes, so that it
 * can't win a race.
 */
function storedCopy<T>({ dataKey, keyId, expireTime }: DataCacheOptions<T>): Observable<T> {
  return defer(() => {
    const start = Date.now();
    return getLocalStorage()
      .getObject<StoredAnswer<T> | null>(dataKey, null)
      .pipe(
        concatMap((stored) => {
          logInfo(`${dataKey}_local_interval`, `request time interval ${Date.now() - start}`);
          const isUsable =
            !!stored?.data &&
            (stored.keyId === undefined || stored.keyId === keyId) &&
            expireTime !== EXPIRED_TYPE.NONE;
          logInfo(`${dataKey}_local`, `cacheResult: ${isUsable ? 1 : 0}`);
          return isUsable ? of(stored.data) : NEVER;
        }),
      );
  });
}

function memoryCopy<T>({ memoryCache }: DataCacheOptions<T>): Observable<T> {
  if (!memoryCache) return NEVER;
  return defer(() => {
    const copy = memoryCache();
    return isObservable(copy) ? copy : of(copy);
  });
}

function networkAnswer<T>({ dataKey, keyId, refresh }: DataCacheOptions<T>): Observable<T> {
  return defer(() => {
    const start = Date.now();
    return refresh().pipe(
      map((data, index) => {
        if (index === 0) logInfo(`${dataKey}_network`, `request time cost: ${Date.now() - start}`);
        const answer: StoredAnswer<T> = { keyId, timestamp: Date.now(), data };
        getLocalStorage().setObject(dataKey, answer);
        return data;
      }),
    );
  });
}

/** Emits the cached copy first, then the fresh answer. Without a copy it never completes. */
export function getDataWithCache<T>(options: DataCacheOptions<T>): Observable<T> {
  if (!options?.dataKey || !options.refresh) {
    throw ErrorGenerate.generateError(-1, 'Invalid param');
  }
  return defer(() => {
    let isFresh = false;
    return merge(
      race(storedCopy(options), memoryCopy(options)).pipe(
        // A slow storage must not replace fresh data with old.
        filter(() => !isFresh),
      ),
      networkAnswer(options).pipe(
        tap(() => {
          isFresh = true;
        }),
      ),
    );
  });
}

/** Emits only from the source that answers first. A late network answer isn't stored either. */
export function getDataWithCacheRace<T>(options: DataCacheOptions<T>): Observable<T> {
  return race(storedCopy(options), memoryCopy(options), networkAnswer(options));
}
