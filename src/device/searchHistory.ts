import { isText, listOf } from '@kestrelvane/trade_lib';
import { filter, map, type Observable } from 'rxjs';
import { LocalStorage } from './LocalStorage';
import { LocalStorageKey } from './storageKeys';

const readSearchHistory = (stored: unknown): string[] => listOf(stored, 'data', isText);

/** Puts the term first in the search history. */
export function addSearchHistoryIfNeed(term: string): void {
  if (!term.trim()) return;
  LocalStorage.getObject(LocalStorageKey.KEY_SEARCH_HISTORY).subscribe((stored) => {
    const others = readSearchHistory(stored).filter((earlier) => earlier !== term);
    LocalStorage.setObject(LocalStorageKey.KEY_SEARCH_HISTORY, { data: [term, ...others] });
  });
}

/** Emits the searched terms, newest first. Completes without a value if no term was ever stored. */
export const getSearchHistory = (): Observable<string[]> =>
  LocalStorage.getObject(LocalStorageKey.KEY_SEARCH_HISTORY).pipe(
    filter((stored) => stored !== null),
    map(readSearchHistory),
  );

export function clearSearchHistory(): void {
  LocalStorage.setObject(LocalStorageKey.KEY_SEARCH_HISTORY, { data: [] });
}
