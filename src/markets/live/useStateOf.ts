import { startTransition, useCallback, useState } from 'react';

/**
 * State that belongs to `key`: with another key it begins anew in the same drawing, and what still
 * arrives for the former one is dropped. Changes are drawn in pieces, so that a long list of prices
 * holds up neither a finger nor a frame.
 */
export function useStateOf<T>(key: string, begin: () => T) {
  const [held, setHeld] = useState(() => ({ key, value: begin() }));
  let current = held;
  if (held.key !== key) {
    current = { key, value: begin() };
    setHeld(current);
  }

  const change = useCallback(
    (next: (value: T) => T) =>
      startTransition(() =>
        setHeld((before) => {
          if (before.key !== key) return before;
          const value = next(before.value);
          return value === before.value ? before : { key, value };
        }),
      ),
    [key],
  );
  return [current.value, change] as const;
}
