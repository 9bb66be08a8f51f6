import { useEffect, useEffectEvent, useRef } from 'react';
import type { CellRendererProps, LayoutChangeEvent } from 'react-native';
import { View, FlatList as WebFlatList } from 'react-native-web';

/**
 * Browsers tell a view's new size, but never that it has moved, and a list has to know both: after
 * a row above has gone or shrunk, it would go on looking for the others where they were, and take
 * rows that can be seen for hidden ones.
 */
const Cell = <Item,>({
  cellKey: _cellKey,
  index,
  item: _item,
  onLayout,
  ...view
}: CellRendererProps<Item>) => {
  const cell = useRef<View>(null);
  const told = useRef<LayoutChangeEvent>(null);

  const tell = (event: LayoutChangeEvent) => {
    told.current = event;
    onLayout?.(event);
  };
  const tellMove = useEffectEvent(() => {
    const event = told.current;
    if (!event || !(cell.current instanceof HTMLElement)) return;
    const { layout } = event.nativeEvent;
    const y = cell.current.offsetTop;
    if (y === layout.y) return;
    tell({ ...event, nativeEvent: { ...event.nativeEvent, layout: { ...layout, y } } });
  });

  // biome-ignore lint/correctness/useExhaustiveDependencies: a row with another number has moved
  useEffect(() => {
    const rows = cell.current instanceof HTMLElement && cell.current.parentElement;
    if (!rows) return undefined;
    // Whatever moves a row makes all rows together higher or lower. The first look comes by itself.
    const observer = new ResizeObserver(() => tellMove());
    observer.observe(rows);
    return () => observer.disconnect();
  }, [index]);

  return <View {...view} ref={cell} onLayout={tell} />;
};

/** The toolkit's own list, with rows that tell where they are. */
export class FlatList<Item> extends WebFlatList<Item> {
  static defaultProps = { CellRendererComponent: Cell };
}
