/*
 * Reads the stored search history whenever the screen gains focus and stops listening when it
 * loses focus or unmounts.
 */
import { useIsFocused } from '@react-navigation/native';
import { useCallback, useEffect, useState } from 'react';
import { clearSearchHistory, getSearchHistory } from '../../device/searchHistory';

/** The search history, newest first. All search pages share it. */
export function useSearchHistoryData() {
  const focused = useIsFocused();
  const [searchHistory, setHistory] = useState<string[]>([]);

  useEffect(() => {
    if (!focused) return;
    const subscription = getSearchHistory().subscribe(setHistory);
    return () => subscription.unsubscribe();
  }, [focused]);

  const deleteSearchHistory = useCallback(() => {
    clearSearchHistory();
    // Empties the shown list at once, without waiting for the next focus to read it again.
    setHistory([]);
  }, []);

  return { searchHistory, deleteSearchHistory };
}
