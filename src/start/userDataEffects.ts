import { isRefusal, requestWithRetry } from '@kestrelvane/trade_lib';
import { useEffect } from 'react';
import { AppState } from 'react-native';
import {
  catchError,
  concat,
  concatMap,
  defer,
  EMPTY,
  filter,
  type Observable,
  repeat,
  retry,
  take,
  timer,
} from 'rxjs';
import { watchUser } from '../account/watchUser';
import { foregroundEvents, nextForeground } from '../device/appForeground';
import { syncKeyInfoListFromServer, updateKeyInfoListFromLocal } from '../keys/keyInfoList';
import { keysOutdated } from '../keys/keysOutdated';
import { updateTradeSelectedInfo } from '../keys/tradeSelection';
import {
  syncFavoriteSymbolListFromServer,
  updateFavoriteSymbolListFromLocal,
} from '../markets/favouriteSymbols';
import { loadDataProviders } from '../markets/loadDataProviders';
import { useAccountInfo } from '../store/accountSlice';
import { useKeyInfoList } from '../store/keyInfoSlice';

/**
 * The delay before the pairs of the user's exchanges are loaded in advance: the open screens need
 * the connection first.
 */
const PREFETCH_DELAY_MS = 3000;

const ignore = () => {};

/**
 * After this many rejected requests in a row, the app sends the next one only when it returns to
 * the foreground.
 */
const MAX_REFUSALS = 3;

/**
 * When the app returns to the foreground, it loads the user's keys and favourites again if they are
 * older than this: another device may have changed them.
 */
const FRESH_MS = 600_000;

/**
 * Calls `sync`, which loads the user's keys or favourites, until it succeeds: otherwise an app that
 * starts offline would show old ones, or none on a new device, until its next start. No request is
 * sent while the app is in the background. Returns a function that ends this: a running request
 * still finishes, but no new one starts.
 */
function syncForCurrentUser(name: string, sync: () => Observable<unknown>): () => void {
  const isSameUser = watchUser();
  let isEnded = false;
  // Also checks the user: the store has the next one shortly before React ends this user's effects.
  const mayContinue = () => !isEnded && isSameUser();
  const syncUnlessEnded = () => (mayContinue() ? sync() : EMPTY);
  const syncInForeground = () =>
    AppState.currentState === 'background'
      ? nextForeground.pipe(concatMap(syncUnlessEnded))
      : syncUnlessEnded();

  let refusals = 0;
  const isWorthRetrying = (error: unknown) => {
    refusals = isRefusal(error) ? refusals + 1 : 0;
    return refusals < MAX_REFUSALS;
  };
  const whenOutdated = () => {
    const syncedAt = Date.now();
    return foregroundEvents.pipe(
      filter(() => Date.now() - syncedAt > FRESH_MS),
      take(1),
      filter(mayContinue),
    );
  };

  requestWithRetry(syncInForeground, { name, retryIf: isWorthRetrying })
    .pipe(retry({ delay: () => nextForeground }), repeat({ delay: whenOutdated }))
    .subscribe();
  return () => {
    isEnded = true;
  };
}

/**
 * Shows the stored keys at once, then replaces them with the server's list, and again whenever they
 * are outdated.
 */
export function useKeyInfoListUpdateEffect(): void {
  const { isInitialized, userId } = useAccountInfo();
  useEffect(() => {
    if (!isInitialized) return;
    updateKeyInfoListFromLocal(userId).catch(ignore);
    if (!userId) return;
    const startSync = () => syncForCurrentUser('keys', () => syncKeyInfoListFromServer(userId));
    let endSync = startSync();
    const subscription = keysOutdated.subscribe(() => {
      endSync();
      endSync = startSync();
    });
    return () => {
      subscription.unsubscribe();
      endSync();
    };
  }, [isInitialized, userId]);
}

export function useFavoriteSymbolListUpdateEffect(): void {
  const { isInitialized, userId } = useAccountInfo();
  useEffect(() => {
    if (!isInitialized) return;
    const showStored = () => updateFavoriteSymbolListFromLocal(userId).catch(ignore);
    showStored();
    if (userId) {
      return syncForCurrentUser('favourites', () => syncFavoriteSymbolListFromServer(userId));
    }
    // The favourites of visitors are only on the device, where another browser tab may have changed
    // them.
    const subscription = foregroundEvents.subscribe(showStored);
    return () => subscription.unsubscribe();
  }, [isInitialized, userId]);
}

/**
 * Updates the selected key and pair after each change of the list of keys: the new list may lack
 * the selected key, or contain the user's first one.
 */
export function useTradeSelectedInfoUpdateEffect(): void {
  const list = useKeyInfoList();
  useEffect(() => {
    if (list.isInitialized) updateTradeSelectedInfo(list.keyInfos);
  }, [list]);
}

/** Loads the pairs of the user's exchanges before a screen needs them. */
export function useExchangeSymbolUpdateEffect(): void {
  const { keyInfos } = useKeyInfoList();
  useEffect(() => {
    if (keyInfos.length === 0) return;
    const exchanges = [...new Set(keyInfos.map(({ exchange }) => exchange))];
    const subscription = timer(PREFETCH_DELAY_MS)
      .pipe(
        concatMap(loadDataProviders),
        concatMap((providers) =>
          // Loads one list after the other: on a slow line, all at once would time out.
          concat(
            ...exchanges.map((exchange) =>
              defer(() => providers.getFakeProvider(exchange).getExchangeSymbols()).pipe(
                catchError(() => EMPTY),
              ),
            ),
          ),
        ),
      )
      .subscribe();
    return () => subscription.unsubscribe();
  }, [keyInfos]);
}
