import { useCallback, useLayoutEffect } from 'react';
import { useVariable } from './useVariable';

/** A function that never changes and runs the latest `action`, so that memoised buttons stay as they are. */
export const useLatestAction = (action: () => void): (() => void) => {
  const [latest, setLatest] = useVariable(action);
  useLayoutEffect(() => setLatest(action));
  return useCallback(() => latest.current(), [latest]);
};
