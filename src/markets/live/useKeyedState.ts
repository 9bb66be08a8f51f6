import { startTransition, useCallback, useState } from 'react';

/**
 * State that belongs to `key`: with another key it begins anew in the same drawing, and what still
 * arrives for the former one is dropped. Changes are drawn in pieces, so that a long list of prices
 * holds up neither a finger nor a frame.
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
