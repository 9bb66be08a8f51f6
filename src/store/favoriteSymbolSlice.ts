import type { AppAction } from './AppAction';
import { TYPE_FAVORITE_SYMBOL_LIST_UPDATE } from './actionTypes';
import { useAppSelector } from './useAppSelector';

export interface FavoriteSymbol {
  exchange: string;
  base: string;
  quote: string;
}

export interface FavoriteSymbolList {
  isInitialized: boolean;
  /** The id of the user whose favourites these are; empty when nobody is signed in. */
  userId: string;
  favoriteSymbols: FavoriteSymbol[];
}

export function favoriteSymbolListReducer(
  state: FavoriteSymbolList = { isInitialized: false, userId: '', favoriteSymbols: [] },
  action: AppAction,
): FavoriteSymbolList {
  return action.type === TYPE_FAVORITE_SYMBOL_LIST_UPDATE
    ? { ...action.data, isInitialized: true }
    : state;
}

export const useFavoriteSymbolList = () => useAppSelector((state) => state.favoriteSymbolList);

export function useIsFavorite(exchange: string, base: string, quote: string): boolean {
  return useAppSelector((state) =>
    state.favoriteSymbolList.favoriteSymbols.some(
      (pair) => pair.exchange === exchange && pair.base === base && pair.quote === quote,
    ),
  );
}
