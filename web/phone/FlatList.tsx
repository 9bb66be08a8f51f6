import { useEffect, useEffectEvent, useRef } from 'react';
import type { CellRendererProps, LayoutChangeEvent } from 'react-native';
import { View, FlatList as WebFlatList } from 'react-native-web';
import { hasLayout } from './useElementLayout';

/**
 * A row that reports its size and its position. Browsers only report when a view's size changes,
 * not when the view moves: after a row above is removed or shrinks, a list would expect the other
 * rows at their old positions and treat visible rows as hidden. react-native-web also measures each
 * row from the page's corner, which takes longer than rendering the row.
 */
const Cell = <Item,>({
  cellKey: _cellKey,
  index,
  item: _item,
  onLayout,
  ...view
}: CellRendererProps<Item>) => {
  const cell = useRef<View>(null);
  const lastPosition = useRef('');

  const reportLayout = useEffectEvent(() => {
    if (!(cell.current instanceof HTMLElement) || !hasLayout(cell.current)) return;
    const { offsetLeft: x, offsetTop: y, offsetWidth: width, offsetHeight: height } = cell.current;
    const position = `${index} ${y} ${height}`;
    if (lastPosition.current === position) return;
    lastPosition.current = position;
    onLayout?.({ nativeEvent: { layout: { x, y, width, height } } } as LayoutChangeEvent);
  });

  // biome-ignore lint/correctness/useExhaustiveDependencies: a row with another index has moved
  useEffect(() => {
    const row = cell.current;
    if (!(row instanceof HTMLElement)) return undefined;
    const observer = new ResizeObserver(() => reportLayout());
    observer.observe(row);
    // Observes the parent, too: when a row moves, the height of all rows together changes.
    if (row.parentElement) observer.observe(row.parentElement);
    return () => observer.disconnect();
  }, [index]);

  return <View {...view} ref={cell} />;
};

/** The list of react-native-web, with rows that report their positions. */
export class FlatList<Item> extends WebFlatList<Item> {
  static defaultProps = { CellRendererComponent: Cell };
}
