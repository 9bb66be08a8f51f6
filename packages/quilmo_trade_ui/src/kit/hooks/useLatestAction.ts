import { useCallback, useLayoutEffect } from 'react';
import { useVariable } from './useVariable';

/**
 * Returns a function that always runs the latest `action`. The function itself never changes, so
 * memoised buttons that get it don't re-render.
 */
export const useLatestAction = (action: () => void): (() => void) => {
  const [latest, setLatest] = useVariable(action);
  useLayoutEffect(() => setLatest(action));
  return useCallback(() => latest.current(), [latest]);
};
