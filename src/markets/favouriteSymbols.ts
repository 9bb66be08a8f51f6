import {
  ExchangeID,
  isRecord,
  isRecordWith,
  isText,
  postAsUser,
  requestWithRetry,
} from '@kestrelvane/trade_lib';
import {
  catchError,
  concatMap,
  defer,
  EMPTY,
  firstValueFrom,
  forkJoin,
  map,
  merge,
  type Observable,
  of,
  tap,
  timer,
} from 'rxjs';
import { getHostConfig } from '../device/HostConfigManager';
import { LocalStorage } from '../device/LocalStorage';
import { getFavoriteSymbols } from '../device/nativeHelpers';
import { LocalStorageKey } from '../device/storageKeys';
import type { FavoriteSymbol } from '../store/AppStoreState';
import { acceptOnlyNewer } from '../store/acceptOnlyNewer';
import { TYPE_FAVORITE_SYMBOL_LIST_UPDATE } from '../store/actionTypes';
import { dispatch, getStore } from '../store/dispatch';
import { signedInUserId } from '../store/signedInUserId';

/** Storage key that is "true" once signed-out users have got their first favourites. */
const SEEDED_KEY = 'key_old_favorite_inited';

/**
 * Delay before favourites are uploaded to a new account: the services need this time to set it up.
 */
const UPLOAD_DELAY_MS = 520;

const defaultFavourites: FavoriteSymbol[] = ['BTC', 'ETH', 'ADA', 'BNB', 'DOGE', 'SOL'].map(
  (base) => ({ exchange: ExchangeID.BINANCE, base, quote: 'USDT' }),
);

export const isSamePair = (a: FavoriteSymbol, b: FavoriteSymbol): boolean =>
  a.exchange === b.exchange && a.base === b.base && a.quote === b.quote;

const isFavoriteSymbol = isRecordWith<FavoriteSymbol>({
  exchange: isText,
  base: isText,
  quote: isText,
});

/** Storage key of a user's favourites. While nobody is signed in, `userId` is an empty text. */
const storageKeyOf = (userId: string) => `${LocalStorageKey.KEY_FAVORITE_SYMBOL_LIST}_${userId}`;

async function readStoredList(userId: string): Promise<FavoriteSymbol[] | undefined> {
  const stored = await firstValueFrom(LocalStorage.getObject(storageKeyOf(userId)));
  return isRecord(stored) && Array.isArray(stored.data)
    ? stored.data.filter(isFavoriteSymbol)
    : undefined;
}

/** Favourites of visitors who aren't signed in belong to the user "". */
const currentUserId = () => signedInUserId() ?? '';

/**
 * Puts a user's favourites into the store, from which the screens read them. Does nothing when
 * another user has signed in meanwhile.
 */
function showList(userId: string, favoriteSymbols: FavoriteSymbol[]): void {
  if (currentUserId() !== userId) return;
  dispatch(TYPE_FAVORITE_SYMBOL_LIST_UPDATE, { userId, favoriteSymbols });
}

const favouritesState = () => getStore().getState().favoriteSymbolList;

/**
 * The user's favourites in the store; undefined right after signing in or out, until they have been
 * loaded.
 */
function loadedList(userId: string): FavoriteSymbol[] | undefined {
  const state = favouritesState();
  return state.isInitialized && state.userId === userId ? state.favoriteSymbols : undefined;
}

/**
 * When a user has signed out, empties the favourites on the screens until those of the next user
 * have been loaded.
 */
function clearFormerUsersList(): void {
  const { userId } = favouritesState();
  if (userId && userId !== currentUserId()) {
    dispatch(TYPE_FAVORITE_SYMBOL_LIST_UPDATE, { userId, favoriteSymbols: [] });
  }
}

function saveList(userId: string, favoriteSymbols: FavoriteSymbol[]): void {
  LocalStorage.setObject(storageKeyOf(userId), { data: favoriteSymbols });
  showList(userId, favoriteSymbols);
}

/**
 * How many favourites were added or removed since the app's start. If the number changes during a
 * request for the server's list, the response may be outdated.
 */
let changeCount = 0;

/** Adds a pair at the end of the current user's favourites, or removes it from them. */
export async function updateData(entry: FavoriteSymbol, add: boolean): Promise<FavoriteSymbol[]> {
  changeCount += 1;
  const userId = currentUserId();
  const stored = loadedList(userId) ? undefined : await readStoredList(userId);
  // Prefers the favourites in the store: they may have been loaded while this function read the
  // device's storage.
  const own = loadedList(userId) ?? stored ?? [];
  const others = own.filter((pair) => !isSamePair(pair, entry));
  const favoriteSymbols = add ? [...others, entry] : others;
  saveList(userId, favoriteSymbols);
  return favoriteSymbols;
}

/**
 * Sets the first favourites of signed-out users: those of the app's earlier native version, then
 * those stored on the device. Without any, popular pairs are used.
 */
async function seedSignedOutList(): Promise<FavoriteSymbol[]> {
  const earlier = await getFavoriteSymbols();
  const stored = (await readStoredList('')) ?? [];
  const later = stored.filter((pair) => !earlier.some((other) => isSamePair(pair, other)));
  const known = [...earlier, ...later];
  const list = known.length > 0 ? known : defaultFavourites;
  LocalStorage.set(SEEDED_KEY, 'true');
  saveList('', list);
  return list;
}

/** True also if the device can't read its storage: the first favourites would replace the user's. */
const isSeeded = async () =>
  (await LocalStorage.getItemPromise(SEEDED_KEY).catch(() => 'true')) === 'true';

export async function updateFavoriteSymbolListFromLocal(userId = ''): Promise<FavoriteSymbol[]> {
  clearFormerUsersList();
  const stateBefore = favouritesState();
  if (!userId && !(await isSeeded())) return seedSignedOutList();
  const list =
    (await readStoredList(userId)) ??
    loadedList(userId) ??
    (userId ? undefined : defaultFavourites);
  // A new device has stored no favourites of this user yet: those on the server will follow.
  if (!list) return [];
  // Shows the stored favourites only if the store hasn't changed meanwhile: the server or a tap on
  // a star may have set newer ones.
  if (favouritesState() === stateBefore) showList(userId, list);
  return list;
}

const postFavourites = <Answer>(operation: 'list' | 'add' | 'cancel', entry?: FavoriteSymbol) =>
  defer(() =>
    postAsUser<Answer>(`${getHostConfig().tradeServiceHost}/user/collect/${operation}`, entry, {
      mayBeSentTwice: true,
    }),
  );

export const addFavourite = (entry: FavoriteSymbol): Observable<unknown> =>
  postFavourites('add', entry);

export const removeFavourite = (entry: FavoriteSymbol): Observable<unknown> =>
  postFavourites('cancel', entry);

/**
 * Whether earlier versions of the app offered this favourite, but the app no longer does: average
 * prices and closed markets.
 */
const isRemovedMarket = ({ exchange, base }: FavoriteSymbol): boolean =>
  exchange === 'average' ||
  exchange === 'kvavg' ||
  exchange === ExchangeID.QUILMO ||
  (exchange === ExchangeID.QUILMOV2 && base.endsWith('.SWAP'));

function removeAll(entries: readonly FavoriteSymbol[]): void {
  merge(
    ...entries.map((entry) => removeFavourite(entry).pipe(catchError(() => EMPTY))),
  ).subscribe();
}

/**
 * Fetches the user's favourites from the server. Fetches them again if one was changed meanwhile,
 * because the response may not include the change.
 */
const fetchList = (userId: string): Observable<FavoriteSymbol[]> =>
  defer(() => {
    const countBefore = changeCount;
    return postFavourites<FavoriteSymbol[] | null | undefined>('list').pipe(
      concatMap((entries) => {
        const isOutdated = changeCount !== countBefore;
        const isSameUser = currentUserId() === userId;
        if (isOutdated && isSameUser) return fetchList(userId);
        return of(entries ?? []);
      }),
    );
  });

/** Replaces the user's favourites on the device with those on the server. */
export function syncFavoriteSymbolListFromServer(userId: string): Observable<FavoriteSymbol[]> {
  return defer(() => {
    const isNewest = acceptOnlyNewer(storageKeyOf(userId));
    return fetchList(userId).pipe(
      map((entries) => entries.filter(isFavoriteSymbol)),
      tap((entries) => removeAll(entries.filter(isRemovedMarket))),
      map((entries) => entries.filter((entry) => !isRemovedMarket(entry))),
      tap((list) => {
        if (isNewest()) saveList(userId, list);
      }),
    );
  });
}

/**
 * Adds a favourite to a new account. Never fails, so that a rejected one doesn't stop the others.
 * Sends nothing if another user has signed in: the request would change their list.
 */
const copyFavourite = (entry: FavoriteSymbol, userId: string): Observable<unknown> =>
  requestWithRetry(() => (currentUserId() === userId ? addFavourite(entry) : EMPTY), {
    name: 'copy favourite',
    maxRetryCount: 2,
  }).pipe(catchError(() => of(undefined)));

/** Uploads the favourites that the user had before signing up to the new account. */
export function syncLocalFavoriteSymbolToServer(userId: string): void {
  timer(UPLOAD_DELAY_MS)
    .pipe(
      concatMap(() => readStoredList('')),
      concatMap((list = []) => forkJoin(list.map((entry) => copyFavourite(entry, userId)))),
      concatMap(() => syncFavoriteSymbolListFromServer(userId)),
    )
    .subscribe({ error: (failure) => console.error('favourites of a new account', failure) });
}
