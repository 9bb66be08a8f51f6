import { useCallback, useRef } from 'react';
import { useLatestAction } from './useLatestAction';

/** Returns a function that runs `action` on its first call only. It is the same in each render. */
export function useOnce<Args extends readonly unknown[]>(action: (...args: Args) => void) {
  const isDone = useRef(false);
  const run = useLatestAction(action);
  return useCallback(
    (...args: Args): void => {
      if (isDone.current) return;
      isDone.current = true;
      run(...args);
    },
    [run],
  );
}
