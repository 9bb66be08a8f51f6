import { useEffect, useMemo, useRef, useState } from 'react';

/**
 * The order stays frozen for this long after a touch: a browser reports a tap slightly after the
 * finger has left the screen.
 */
const TAP_DELAY_MS = 300;

/**
 * Keeps the order of the rows while a finger or a mouse button presses the list. Otherwise, new
 * prices could sort the rows again right before a tap, which would then open the wrong row, or
 * during a click, which would then open none.
 */
export function useFrozenOrder<Item>(items: readonly Item[], keyOf: (item: Item) => string) {
  /** The index of each row when the press began; undefined while nobody presses the list. */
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
      .map((item, index) => ({ item, frozenIndex: frozenIndexes.get(keyOf(item)) ?? index }))
      .sort((a, b) => a.frozenIndex - b.frozenIndex)
      .map(({ item }) => item);
  }, [items, frozenIndexes, keyOf]);

  const pressHandlers = {
    onTouchStart: freeze,
    onTouchEnd: unfreezeAfterTap,
    onTouchCancel: unfreezeAfterTap,
    // Only browsers call these. A press that opens a context menu may never report its end.
    onMouseDown: ({ button, ctrlKey }: { button: number; ctrlKey: boolean }) => {
      if (button === 0 && !ctrlKey) freeze();
    },
    onMouseUp: unfreezeAfterTap,
    onMouseLeave: unfreezeAfterTap,
  };
  return [orderedItems, pressHandlers] as const;
}
