import { memo, type ReactElement } from 'react';
import { type RefreshControlProps, ScrollView, StyleSheet, View } from 'react-native';
import { ROW_HEIGHT, rowBox } from './rowBox';
import { useFrozenOrder } from './useFrozenOrder';
import { useVisibleRows } from './useVisibleRows';

export const HEADER_HEIGHT = 24;

/** Rows drawn beyond either edge of the screen, so that fast scrolling finds them ready. */
const EXTRA_ROWS = 8;

interface RowListProps<Item> {
  items: readonly Item[];
  keyOf: (item: Item) => string;
  renderRow: (item: Item, index: number) => ReactElement;
  /** Stays at the top while the rows scroll. Absent: the list has none. */
  header?: ReactElement;
  /** Scrolls away with the rows. */
  top?: ReactElement;
  topHeight?: number;
  footer: ReactElement;
  refreshControl: ReactElement<RefreshControlProps>;
  /** Whether the end is only that of what has come so far. */
  hasMore?: boolean;
  onEndReached?: () => void;
}

interface RowProps {
  isVisible: boolean;
  draw: () => ReactElement;
}

/**
 * A row works only while it can be seen: those that are drawn ahead stay as they are, however
 * prices move, and catch up when they come into view.
 */
const Row = memo(
  ({ draw }: RowProps) => draw(),
  (_, { isVisible: isSeen }) => !isSeen,
);

const nothing = () => {};

/**
 * A long list of rows of one height below a header that stays. Each row has a place of its own, so
 * that only those near the screen are drawn and none moves another.
 */
export function RowList<Item>({
  items,
  keyOf,
  renderRow,
  header,
  top,
  topHeight = 0,
  footer,
  refreshControl,
  hasMore = false,
  onEndReached = nothing,
}: RowListProps<Item>) {
  const { firstSeen, seenRows, onLayout, onScroll } = useVisibleRows({
    topHeight,
    rowsEnd: topHeight + (header ? HEADER_HEIGHT : 0) + items.length * ROW_HEIGHT,
    hasMore: hasMore && items.length > 0,
    onEndReached,
  });
  const [orderedItems, touchHandlers] = useFrozenOrder(items, keyOf);

  const from = Math.max(0, Math.min(firstSeen, items.length - seenRows) - EXTRA_ROWS);
  const to = firstSeen + seenRows + EXTRA_ROWS;
  return (
    <ScrollView
      refreshControl={refreshControl}
      stickyHeaderIndices={[1]}
      scrollEventThrottle={16}
      onLayout={onLayout}
      onScroll={onScroll}
    >
      <View>{top}</View>
      <View>{header}</View>
      <View style={{ height: items.length * ROW_HEIGHT }} {...touchHandlers}>
        {orderedItems.slice(from, to).map((item, offset) => {
          const index = from + offset;
          return (
            <View key={keyOf(item)} style={[styles.place, { top: index * ROW_HEIGHT }]}>
              <Row
                isVisible={index >= firstSeen && index < firstSeen + seenRows}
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
  place: { ...rowBox, position: 'absolute', left: 0, right: 0 },
});
