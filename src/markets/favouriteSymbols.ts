import { ExchangeID, isRecord, isRecordWith, isText, postAsUser } from '@kestrelvane/trade_lib';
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
import { acceptOnlyNewer } from '../store/acceptOnlyNewer';
import { TYPE_FAVORITE_SYMBOL_LIST_UPDATE } from '../store/actionTypes';
import { dispatch, getStore } from '../store/dispatch';
import type { FavoriteSymbol } from '../store/favoriteSymbolSlice';

/** Set once the list of the signed-out user has been filled for the first time. */
const SEEDED_KEY = 'key_old_favorite_inited';

/** Lets the new account settle at the services. */
const UPLOAD_DELAY = 520;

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

/** The signed-out list has the empty user id. */
const storageKeyOf = (userId: string) => `${LocalStorageKey.KEY_FAVORITE_SYMBOL_LIST}_${userId}`;

async function readStoredList(userId: string): Promise<FavoriteSymbol[] | undefined> {
  const stored = await firstValueFrom(LocalStorage.getObject(storageKeyOf(userId)));
  return isRecord(stored) && Array.isArray(stored.data)
    ? stored.data.filter(isFavoriteSymbol)
    : undefined;
}

const signedInUserId = () => getStore().getState().accountInfo.userId ?? '';

/** Meanwhile another user may have come: their list stays. */
function showList(userId: string, favoriteSymbols: FavoriteSymbol[]): void {
  if (signedInUserId() !== userId) return;
  dispatch(TYPE_FAVORITE_SYMBOL_LIST_UPDATE, { userId, favoriteSymbols });
}

const heldList = () => getStore().getState().favoriteSymbolList;

/** The user's list, once the store holds it: right after signing in or out it doesn't. */
function shownList(userId: string): FavoriteSymbol[] | undefined {
  const held = heldList();
  return held.isInitialized && held.userId === userId ? held.favoriteSymbols : undefined;
}

/** The favourites of a user who has left go at once. */
function dropFormerList(): void {
  const { userId } = heldList();
  if (userId && userId !== signedInUserId()) {
    dispatch(TYPE_FAVORITE_SYMBOL_LIST_UPDATE, { userId, favoriteSymbols: [] });
  }
}

function keepList(userId: string, favoriteSymbols: FavoriteSymbol[]): void {
  LocalStorage.setObject(storageKeyOf(userId), { data: favoriteSymbols });
  showList(userId, favoriteSymbols);
}

/** Stars set or taken away in this run. */
let changes = 0;

/** Adds a pair at the end of the present user's list, or takes it out. */
export async function updateData(entry: FavoriteSymbol, add: boolean): Promise<FavoriteSymbol[]> {
  changes += 1;
  const userId = signedInUserId();
  const stored = shownList(userId) ? undefined : await readStoredList(userId);
  // Read again: the list may have come meanwhile.
  const own = shownList(userId) ?? stored ?? [];
  const others = own.filter((pair) => !isSamePair(pair, entry));
  const favoriteSymbols = add ? [...others, entry] : others;
  keepList(userId, favoriteSymbols);
  return favoriteSymbols;
}

/** The first list of a signed-out user: what the app's earlier native version kept comes first. */
async function seedSignedOutList(): Promise<FavoriteSymbol[]> {
  const earlier = await getFavoriteSymbols();
  const stored = (await readStoredList('')) ?? [];
  const later = stored.filter((pair) => !earlier.some((other) => isSamePair(pair, other)));
  const known = [...earlier, ...later];
  const list = known.length > 0 ? known : defaultFavourites;
  LocalStorage.set(SEEDED_KEY, 'true');
  keepList('', list);
  return list;
}

/** Puts the user's favourites, as the device remembers them, into the store. */
export async function updateFavoriteSymbolListFromLocal(userId = ''): Promise<FavoriteSymbol[]> {
  dropFormerList();
  const before = heldList();
  if (!userId && (await firstValueFrom(LocalStorage.get(SEEDED_KEY))) !== 'true') {
    return seedSignedOutList();
  }
  const list = (await readStoredList(userId)) ?? (userId ? undefined : defaultFavourites);
  // A new device knows nothing of the user yet; the server's list will fill it.
  if (!list) return [];
  // A list that the server, or a star, has brought meanwhile is newer.
  if (heldList() === before) showList(userId, list);
  return list;
}

const post = <Answer>(operation: 'list' | 'add' | 'cancel', entry?: FavoriteSymbol) =>
  defer(() =>
    postAsUser<Answer>(`${getHostConfig().tradeServiceHost}/user/collect/${operation}`, entry),
  );

export const saveFavourite = (entry: FavoriteSymbol, add: boolean): Observable<unknown> =>
  post(add ? 'add' : 'cancel', entry);

/** Average prices and former markets, which earlier versions of the app could mark. */
const isOutdated = ({ exchange, base }: FavoriteSymbol): boolean =>
  exchange === 'average' ||
  exchange === 'kvavg' ||
  exchange === ExchangeID.QUILMO ||
  (exchange === ExchangeID.QUILMOV2 && base.endsWith('.SWAP'));

function cancelAll(entries: readonly FavoriteSymbol[]): void {
  merge(
    ...entries.map((entry) => saveFavourite(entry, false).pipe(catchError(() => EMPTY))),
  ).subscribe();
}

/** A list that was on its way while a star changed may not know of it: the next one does. */
const fetchList = (userId: string): Observable<FavoriteSymbol[]> =>
  defer(() => {
    const before = changes;
    return post<FavoriteSymbol[] | null | undefined>('list').pipe(
      concatMap((entries) =>
        changes === before || signedInUserId() !== userId ? of(entries ?? []) : fetchList(userId),
      ),
    );
  });

/** Takes over the favourites that the server keeps for the user. */
export function syncFavoriteSymbolListFromServer(userId: string): Observable<FavoriteSymbol[]> {
  return defer(() => {
    const isNewest = acceptOnlyNewer(storageKeyOf(userId));
    return fetchList(userId).pipe(
      map((entries) => entries.filter(isFavoriteSymbol)),
      tap((entries) => cancelAll(entries.filter(isOutdated))),
      map((entries) => entries.filter((entry) => !isOutdated(entry))),
      tap((list) => {
        if (isNewest()) keepList(userId, list);
      }),
    );
  });
}

/** Gives a new account the favourites that the user had before signing up. */
export function syncLocalFavoriteSymbolToServer(userId: string): void {
  timer(UPLOAD_DELAY)
    .pipe(
      concatMap(() => readStoredList('')),
      // The requests go out in the name of whoever is signed in.
      concatMap((list = []) => (signedInUserId() === userId ? [list] : EMPTY)),
      concatMap((list) =>
        list.length > 0 ? forkJoin(list.map((entry) => saveFavourite(entry, true))) : [list],
      ),
      concatMap(() => syncFavoriteSymbolListFromServer(userId)),
    )
    .subscribe({ error: (failure) => console.error('favourites of a new account', failure) });
}
