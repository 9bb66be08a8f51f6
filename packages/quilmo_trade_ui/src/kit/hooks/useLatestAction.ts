import { useCallback, useLayoutEffect, useRef } from 'react';

/**
 * Returns a function that always runs the latest `action`. The function itself never changes, so
 * memoised buttons that get it don't re-render.
 */
export function useLatestAction<Args extends readonly unknown[]>(action: (...args: Args) => void) {
  const latest = useRef(action);
  useLayoutEffect(() => {
    latest.current = action;
  });
  return useCallback((...args: Args): void => latest.current(...args), []);
}
