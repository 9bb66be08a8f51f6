import { useEffect, useEffectEvent, useRef } from 'react';
import type { CellRendererProps, LayoutChangeEvent } from 'react-native';
import { View, FlatList as WebFlatList } from 'react-native-web';

/**
 * Browsers tell a view's new size, but never that it has moved, and a list has to know both: after
 * a row above has gone or shrunk, it would go on looking for the others where they were, and take
 * rows that can be seen for hidden ones. The toolkit would also measure each row from the page's
 * corner, which takes longer than to draw it.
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
    if (!(cell.current instanceof HTMLElement)) return;
    const { offsetLeft: x, offsetTop: y, offsetWidth: width, offsetHeight: height } = cell.current;
    const position = `${index} ${y} ${height}`;
    if (lastPosition.current === position) return;
    lastPosition.current = position;
    onLayout?.({ nativeEvent: { layout: { x, y, width, height } } } as LayoutChangeEvent);
  });

  // biome-ignore lint/correctness/useExhaustiveDependencies: a row with another number has moved
  useEffect(() => {
    const row = cell.current;
    if (!(row instanceof HTMLElement)) return undefined;
    const observer = new ResizeObserver(() => reportLayout());
    observer.observe(row);
    // Whatever moves a row makes all rows together higher or lower.
    if (row.parentElement) observer.observe(row.parentElement);
    return () => observer.disconnect();
  }, [index]);

  return <View {...view} ref={cell} />;
};

/** The toolkit's own list, with rows that tell where they are. */
export class FlatList<Item> extends WebFlatList<Item> {
  static defaultProps = { CellRendererComponent: Cell };
}
