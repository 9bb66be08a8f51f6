import { useEffect, useMemo, useRef, useState } from 'react';

/** A browser tells of a tap a little after the finger has gone. */
const TAP_DELAY_MS = 300;

/**
 * Rows that prices bring into a new order wait with it while a finger rests on them or moves them:
 * it would open another one than it has touched.
 */
export function useFrozenOrder<Item>(items: readonly Item[], keyOf: (item: Item) => string) {
  /** Where each row was when the finger came down. */
  const [frozenIndexes, setFrozenIndexes] = useState<ReadonlyMap<string, number>>();
  const unfreezeTimer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(unfreezeTimer.current), []);

  const freeze = () => {
    clearTimeout(unfreezeTimer.current);
    setFrozenIndexes(
      (before) => before ?? new Map(items.map((item, index) => [keyOf(item), index])),
    );
  };
  const unfreezeAfterTap = () => {
    clearTimeout(unfreezeTimer.current);
    unfreezeTimer.current = setTimeout(() => setFrozenIndexes(undefined), TAP_DELAY_MS);
  };

  const orderedItems = useMemo(() => {
    if (!frozenIndexes) return items;
    return items
      .map((item, index) => ({ item, place: frozenIndexes.get(keyOf(item)) ?? index }))
      .sort((a, b) => a.place - b.place)
      .map(({ item }) => item);
  }, [items, frozenIndexes, keyOf]);

  return [
    orderedItems,
    { onTouchStart: freeze, onTouchEnd: unfreezeAfterTap, onTouchCancel: unfreezeAfterTap },
  ] as const;
}
