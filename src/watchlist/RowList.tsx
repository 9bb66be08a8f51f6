import { memo, type ReactElement, useEffect, useRef, useState } from 'react';
import {
  type LayoutChangeEvent,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  type RefreshControlProps,
  ScrollView,
  StyleSheet,
  View,
} from 'react-native';
import { ROW_HEIGHT, rowBox } from './rowBox';

export const HEADER_HEIGHT = 24;

/** How near the end more rows are asked for. */
const NEAR_THE_END = 2 * ROW_HEIGHT;
/** Drawn beyond either edge of the screen, so that a quick finger finds them there. */
const ROWS_AHEAD = 8;
/** Drawn until the list has been laid out. */
const FIRST_ROWS = 12;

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
  isSeen: boolean;
  draw: () => ReactElement;
}

/**
 * A row works only while it can be seen: those that are drawn ahead stay as they are, however
 * prices move, and catch up when they come into view.
 */
const Row = memo(
  ({ draw }: RowProps) => draw(),
  (_, { isSeen }) => !isSeen,
);

const nothing = () => {};

/** Tells when the user has come to the last row, or already stands there when more can be had. */
function useEndReached(rowsEnd: number, hasMore: boolean, onEndReached: () => void) {
  /** What the user sees of the list's content; nothing until it has been laid out. */
  const view = useRef({ top: 0, height: 0 });
  const wasAtEnd = useRef(false);
  const isAtEnd = () => {
    const { top, height } = view.current;
    return height > 0 && top + height > rowsEnd - NEAR_THE_END;
  };

  // biome-ignore lint/correctness/useExhaustiveDependencies: where the user stands is no state
  useEffect(() => {
    wasAtEnd.current = isAtEnd();
    if (wasAtEnd.current && hasMore) onEndReached();
  }, [rowsEnd, hasMore, onEndReached]);

  return {
    resize(height: number) {
      view.current.height = height;
    },
    move(top: number) {
      view.current.top = top;
      const atEnd = isAtEnd();
      if (atEnd && !wasAtEnd.current) onEndReached();
      wasAtEnd.current = atEnd;
    },
  };
}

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
  const [firstSeen, setFirstSeen] = useState(0);
  const [seenRows, setSeenRows] = useState(FIRST_ROWS);
  const rowsEnd = topHeight + (header ? HEADER_HEIGHT : 0) + items.length * ROW_HEIGHT;
  const view = useEndReached(rowsEnd, hasMore && items.length > 0, onEndReached);

  const onLayout = ({ nativeEvent: { layout } }: LayoutChangeEvent) => {
    setSeenRows(Math.ceil(layout.height / ROW_HEIGHT) + 1);
    view.resize(layout.height);
  };
  const onScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    const { y } = nativeEvent.contentOffset;
    // The header covers as much of the rows as it has moved them down.
    setFirstSeen(Math.max(0, Math.floor((y - topHeight) / ROW_HEIGHT)));
    view.move(y);
  };

  const from = Math.max(0, Math.min(firstSeen, items.length - seenRows) - ROWS_AHEAD);
  const to = firstSeen + seenRows + ROWS_AHEAD;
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
      <View style={{ height: items.length * ROW_HEIGHT }}>
        {items.slice(from, to).map((item, place) => {
          const index = from + place;
          return (
            <View key={keyOf(item)} style={[styles.place, { top: index * ROW_HEIGHT }]}>
              <Row
                isSeen={index >= firstSeen && index < firstSeen + seenRows}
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
