import { memo, type ReactElement } from 'react';
import { type RefreshControlProps, ScrollView, StyleSheet, View } from 'react-native';
import { rowContainment } from './rowContainment';
import { HEADER_HEIGHT, ROW_HEIGHT } from './rowStyles';
import { useFrozenOrder } from './useFrozenOrder';
import { useVisibleRows } from './useVisibleRows';

/**
 * The number of rows that are rendered above and below the visible ones, so that fast scrolling
 * shows no gaps.
 */
const EXTRA_ROWS = 8;

interface RowListProps<Item> {
  items: readonly Item[];
  keyOf: (item: Item) => string;
  renderRow: (item: Item, index: number) => ReactElement;
  /** The header of the list, which stays at the top while the rows scroll. */
  header?: ReactElement;
  /** The content above the header, which scrolls away with the rows. */
  top?: { element: ReactElement; height: number };
  footer: ReactElement;
  refreshControl: ReactElement<RefreshControlProps>;
  hasMore?: boolean;
  onEndReached?: () => void;
}

interface RowProps {
  isVisible: boolean;
  draw: () => ReactElement;
}

/**
 * A row that renders only while it is visible. Rows outside the screen ignore new prices, and
 * update when they scroll into view.
 */
const Row = memo(
  ({ draw }: RowProps) => draw(),
  (_, { isVisible }) => !isVisible,
);

const nothing = () => {};

/**
 * A long list of rows with the same height, below a sticky header. Rows have absolute positions, so
 * that only those near the screen are rendered, and no row affects the layout of the others.
 */
export function RowList<Item>({
  items,
  keyOf,
  renderRow,
  header,
  top,
  footer,
  refreshControl,
  hasMore = false,
  onEndReached = nothing,
}: RowListProps<Item>) {
  const topHeight = top?.height ?? 0;
  const { firstVisible, visibleCount, onLayout, onScroll } = useVisibleRows({
    topHeight,
    rowsEnd: topHeight + (header ? HEADER_HEIGHT : 0) + items.length * ROW_HEIGHT,
    hasMore: hasMore && items.length > 0,
    onEndReached,
  });
  const [orderedItems, pressHandlers] = useFrozenOrder(items, keyOf);

  const from = Math.max(0, Math.min(firstVisible, items.length - visibleCount) - EXTRA_ROWS);
  const to = firstVisible + visibleCount + EXTRA_ROWS;
  return (
    <ScrollView
      refreshControl={refreshControl}
      stickyHeaderIndices={[1]}
      scrollEventThrottle={16}
      onLayout={onLayout}
      onScroll={onScroll}
    >
      <View>{top?.element}</View>
      <View>{header}</View>
      <View style={{ height: items.length * ROW_HEIGHT }} {...pressHandlers}>
        {orderedItems.slice(from, to).map((item, offset) => {
          const index = from + offset;
          return (
            <View key={keyOf(item)} style={[styles.row, { top: index * ROW_HEIGHT }]}>
              <Row
                isVisible={index >= firstVisible && index < firstVisible + visibleCount}
                draw={() => renderRow(item, index)}
              />
            </View>
          );
        })}
      </View>
      {footer}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  row: { ...rowContainment, position: 'absolute', left: 0, right: 0, height: ROW_HEIGHT },
});
