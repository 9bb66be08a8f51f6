import { memo, type ReactElement, useSyncExternalStore } from 'react';
import { ROW_HEIGHT } from './rowBox';
import type { Viewport } from './Viewport';

interface SeenRowProps<Item> {
  viewport: Viewport;
  /** Of the row, in the list's content. */
  top: number;
  item: Item;
  index: number;
  renderRow: (item: Item, index: number) => ReactElement;
}

interface DrawnRowProps {
  isSeen: boolean;
  draw: () => ReactElement;
}

const DrawnRow = memo(
  ({ draw }: DrawnRowProps) => draw(),
  (_, { isSeen }) => !isSeen,
);

/**
 * A row works only while it can be seen: those that the list draws ahead stay as they are, however
 * prices move, and catch up when they come into view.
 */
export function SeenRow<Item>({ viewport, top, item, index, renderRow }: SeenRowProps<Item>) {
  const isSeen = useSyncExternalStore(viewport.subscribe, () =>
    viewport.shows(top, top + ROW_HEIGHT),
  );
  return <DrawnRow isSeen={isSeen} draw={() => renderRow(item, index)} />;
}
