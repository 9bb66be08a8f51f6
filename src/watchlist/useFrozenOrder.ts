import { useEffect, useMemo, useRef, useState } from 'react';

/** A browser tells of a tap a little after the finger has gone. */
const TAP_DELAY = 300;

/**
 * Rows that prices bring into a new order wait with it while a finger rests on them or moves them:
 * it would open another one than it has touched.
 */
export function useFrozenOrder<Item>(items: readonly Item[], keyOf: (item: Item) => string) {
  /** Where each row was when the finger came down. */
  const [places, setPlaces] = useState<ReadonlyMap<string, number>>();
  const release = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(release.current), []);

  const hold = () => {
    clearTimeout(release.current);
    setPlaces((held) => held ?? new Map(items.map((item, index) => [keyOf(item), index])));
  };
  const letGo = () => {
    clearTimeout(release.current);
    release.current = setTimeout(() => setPlaces(undefined), TAP_DELAY);
  };

  const steady = useMemo(() => {
    if (!places) return items;
    return items
      .map((item, index) => ({ item, place: places.get(keyOf(item)) ?? index }))
      .sort((a, b) => a.place - b.place)
      .map(({ item }) => item);
  }, [items, places, keyOf]);

  return [steady, { onTouchStart: hold, onTouchEnd: letGo, onTouchCancel: letGo }] as const;
}
