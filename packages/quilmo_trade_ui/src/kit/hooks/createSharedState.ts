import { useSyncExternalStore } from 'react';

/** State that plain functions can update. Components that read it by `useValue` re-render. */
export const createSharedState = <Value>(initial: Value) => {
  let value = initial;
  const listeners = new Set<() => void>();
  const subscribe = (listener: () => void) => {
    listeners.add(listener);
    return () => {
      listeners.delete(listener);
    };
  };
  const get = () => value;
  return {
    update(next: (last: Value) => Value) {
      value = next(value);
      for (const listener of listeners) listener();
    },
    useValue: () => useSyncExternalStore(subscribe, get),
  };
};
