import { removeOpenDialogs, useAppSheet as useTradeSheet } from '@kestrelvane/quilmo_trade_ui';
import { isRefusal, requestWithRetry } from '@kestrelvane/trade_lib';
import { useEffect, useEffectEvent } from 'react';
import { AppState } from 'react-native';
import {
  catchError,
  concatMap,
  defer,
  EMPTY,
  filter,
  forkJoin,
  type Observable,
  of,
  repeat,
  retry,
  take,
  timer,
} from 'rxjs';
import { watchUser } from '../account/watchUser';
import { foregroundEvents, nextForeground } from '../device/appForeground';
import { syncKeyInfoListFromServer, updateKeyInfoListFromLocal } from '../keys/keyInfoList';
import { updateTradeSelectedInfo } from '../keys/tradeSelection';
import {
  syncFavoriteSymbolListFromServer,
  updateFavoriteSymbolListFromLocal,
} from '../markets/favouriteSymbols';
import { loadDataProviders } from '../markets/loadDataProviders';
import { useAppSheet } from '../navigation/AppSheet';
import { useAccountInfo } from '../store/accountSlice';
import { useKeyInfoList } from '../store/keyInfoSlice';
import { openedFromOutside } from './openFromOutside';

/** The screens that are open first need the connection more. */
const PREFETCH_DELAY = 3000;

const ignore = () => {};

/** A service that says no so often won't change its mind soon. */
const MAX_REFUSALS = 3;

/** Who comes back later than this may have changed the lists on another device. */
const FRESH_MS = 600_000;

/**
 * An app that starts without a connection would show old lists, or on a new device none, until its
 * next start: so it asks until it hears, but never in the background, and a service that refuses
 * only now and then. What runs when the user changes runs to its end, but nothing is asked anew for
 * them.
 */
function syncForCurrentUser(name: string, sync: () => Observable<unknown>): void {
  const isSameUser = watchUser();
  let refusals = 0;
  const ask = () => (isSameUser() ? sync() : EMPTY);
  requestWithRetry(
    () => (AppState.currentState === 'background' ? nextForeground.pipe(concatMap(ask)) : ask()),
    {
      name,
      retryIf: (error) => {
        refusals = isRefusal(error) ? refusals + 1 : 0;
        return refusals < MAX_REFUSALS;
      },
    },
  )
    .pipe(
      retry({ delay: () => nextForeground }),
      repeat({
        delay: () => {
          const syncedAt = Date.now();
          return foregroundEvents.pipe(
            filter(() => Date.now() - syncedAt > FRESH_MS),
            take(1),
            filter(isSameUser),
          );
        },
      }),
    )
    .subscribe();
}

/** What the device remembers shows at once; the server's list takes its place. */
export function useKeyInfoListUpdateEffect(): void {
  const { isInitialized, userId } = useAccountInfo();
  useEffect(() => {
    if (!isInitialized) return;
    updateKeyInfoListFromLocal(userId).catch(ignore);
    if (userId) syncForCurrentUser('keys', () => syncKeyInfoListFromServer(userId));
  }, [isInitialized, userId]);
}

export function useFavoriteSymbolListUpdateEffect(): void {
  const { isInitialized, userId } = useAccountInfo();
  useEffect(() => {
    if (!isInitialized) return;
    updateFavoriteSymbolListFromLocal(userId).catch(ignore);
    if (userId) syncForCurrentUser('favourites', () => syncFavoriteSymbolListFromServer(userId));
  }, [isInitialized, userId]);
}

/** Each list of keys may lack the selected one, or bring the first. */
export function useTradeSelectedInfoUpdateEffect(): void {
  const list = useKeyInfoList();
  useEffect(() => {
    if (list.isInitialized) updateTradeSelectedInfo(list.keyInfos);
  }, [list]);
}

/** Has the pairs of the user's exchanges at hand before a screen asks for them. */
export function useExchangeSymbolUpdateEffect(): void {
  const { keyInfos } = useKeyInfoList();
  useEffect(() => {
    if (keyInfos.length === 0) return;
    const exchanges = [...new Set(keyInfos.map(({ exchange }) => exchange))];
    const prefetch = timer(PREFETCH_DELAY)
      .pipe(
        concatMap(loadDataProviders),
        concatMap((providers) =>
          forkJoin(
            exchanges.map((exchange) =>
              defer(() => providers.getFakeProvider(exchange).getExchangeSymbols()).pipe(
                catchError(() => of(null)),
              ),
            ),
          ),
        ),
      )
      .subscribe();
    return () => prefetch.unsubscribe();
  }, [keyInfos]);
}

/**
 * Takes away the sheets and dialogs that are open. What a user has begun in them ends with the
 * sign-in, and must not cover the way to a new one, nor a page that a notification or a link opens.
 * Who signs in keeps what is open.
 */
export function useClearScreenEffect(): void {
  const { userId } = useAccountInfo();
  const sheet = useAppSheet();
  const tradeSheet = useTradeSheet();
  const clear = useEffectEvent(() => {
    sheet.dismiss();
    tradeSheet.dismissAll();
    removeOpenDialogs();
  });
  useEffect(() => {
    if (!userId) return;
    return () => clear();
  }, [userId]);
  useEffect(() => {
    const openings = openedFromOutside.subscribe(() => clear());
    return () => openings.unsubscribe();
  }, []);
}
