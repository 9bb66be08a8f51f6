import { type RefObject, useEffect, useRef } from 'react';

/**
 * A ref to the newest value, for effects and requests that read it but must not run again when it
 * changes. Example: a new price must not repeat a request about a grid.
 */
export function useLatest<T>(value: T): Readonly<RefObject<T>> {
  const latest = useRef(value);
  useEffect(() => {
    latest.current = value;
  });
  return latest;
}
