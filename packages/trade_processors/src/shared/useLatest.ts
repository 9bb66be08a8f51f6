import { type RefObject, useEffect, useRef } from 'react';

/**
 * The newest value for work that begins later, and that must not begin again whenever the value
 * changes: the price of a pair, while a question about its grid is on its way.
 */
export function useLatest<T>(value: T): Readonly<RefObject<T>> {
  const latest = useRef(value);
  useEffect(() => {
    latest.current = value;
  });
  return latest;
}
