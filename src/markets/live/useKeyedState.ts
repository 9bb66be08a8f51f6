import { startTransition, useCallback, useState } from 'react';

/**
 * State that belongs to `key`. When the key changes, the state is reset during the same render, and
 * later updates for the previous key are ignored. Updates are transitions, so that rendering a long
 * list of prices doesn't block touches or animations.
 */
export function useKeyedState<T>(key: string, createInitial: () => T) {
  const [state, setState] = useState(() => ({ key, value: createInitial() }));
  let current = state;
  if (state.key !== key) {
    current = { key, value: createInitial() };
    setState(current);
  }

  const update = useCallback(
    (next: (value: T) => T) =>
      startTransition(() =>
        setState((before) => {
          if (before.key !== key) return before;
          const value = next(before.value);
          return value === before.value ? before : { key, value };
        }),
      ),
    [key],
  );
  return [current.value, update] as const;
}
