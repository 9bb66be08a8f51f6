/*
 * Keeps the user's favourite pairs in the store and lets components read the list or ask about one
 * pair. Each update replaces the whole list.
 */
import type { AppAction } from './AppAction';
import type { FavoriteSymbolList } from './AppStoreState';
import { TYPE_FAVORITE_SYMBOL_LIST_UPDATE } from './actionTypes';
import { useAppSelector } from './useAppSelector';

export function favoriteSymbolListReducer(
  state: FavoriteSymbolList = { isInitialized: false, userId: '', favoriteSymbols: [] },
  action: AppAction,
): FavoriteSymbolList {
  // `isInitialized` tells an empty list that has arrived from the empty list at the start.
  return action.type === TYPE_FAVORITE_SYMBOL_LIST_UPDATE
    ? { ...action.data, isInitialized: true }
    : state;
}

export const useFavoriteSymbolList = () => useAppSelector((state) => state.favoriteSymbolList);

export function useIsFavorite(exchange: string, base: string, quote: string): boolean {
  // The selector returns a boolean, so a change to other favourites doesn't re-render the
  // component.
  return useAppSelector((state) =>
    state.favoriteSymbolList.favoriteSymbols.some(
      (pair) => pair.exchange === exchange && pair.base === base && pair.quote === quote,
    ),
  );
}
