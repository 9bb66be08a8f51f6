import type { ReactElement } from 'react';
import { useEffect, useMemo, useRef, useState } from 'react';
import {
  type LayoutChangeEvent,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  type RefreshControlProps,
  SectionList,
} from 'react-native';
import { ROW_HEIGHT } from './rowBox';
import { SeenRow } from './SeenRow';
import { Viewport } from './Viewport';

export const HEADER_HEIGHT = 24;

/** How near the end more rows are asked for. */
const NEAR_THE_END = 2 * ROW_HEIGHT;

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

/**
 * Tells when the user has come to the last row, or already stands there when more can be had. The
 * list's own event is lost when its last rows are drawn after the last scroll.
 */
function useEndReached(
  viewport: Viewport,
  rowsEnd: number,
  hasMore: boolean,
  onEndReached: () => void,
) {
  const wasAtEnd = useRef(false);
  const isAtEnd = () => viewport.reaches(rowsEnd - NEAR_THE_END);

  // biome-ignore lint/correctness/useExhaustiveDependencies: where the user stands is no state
  useEffect(() => {
    wasAtEnd.current = isAtEnd();
    if (wasAtEnd.current && hasMore) onEndReached();
  }, [rowsEnd, hasMore, onEndReached]);

  return {
    onLayout: ({ nativeEvent }: LayoutChangeEvent) =>
      viewport.move({ height: nativeEvent.layout.height }),
    onScroll: ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
      viewport.move({ top: nativeEvent.contentOffset.y });
      const atEnd = isAtEnd();
      if (atEnd && !wasAtEnd.current) onEndReached();
      wasAtEnd.current = atEnd;
    },
  };
}

const nothing = () => {};

/** A long list of rows of one height below a header that stays. It draws little beyond what shows. */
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
  const sections = useMemo(() => [{ data: items }], [items]);
  const headerHeight = header ? HEADER_HEIGHT : 0;
  const topOf = (row: number) => topHeight + headerHeight + row * ROW_HEIGHT;
  const rowsEnd = topOf(items.length);
  const [viewport] = useState(() => new Viewport());
  const moves = useEndReached(viewport, rowsEnd, hasMore && items.length > 0, onEndReached);

  /** Position 0 is the header's, and behind the last row stands an empty place. */
  const getItemLayout = (_: unknown, index: number) => ({
    index,
    length: index === 0 ? headerHeight : index > items.length ? 0 : ROW_HEIGHT,
    offset: index === 0 ? topHeight : topOf(index - 1),
  });

  return (
    <SectionList
      sections={sections}
      keyExtractor={keyOf}
      renderItem={({ item, index }) => (
        <SeenRow
          viewport={viewport}
          top={topOf(index)}
          item={item}
          index={index}
          renderRow={renderRow}
        />
      )}
      renderSectionHeader={() => header ?? null}
      stickySectionHeadersEnabled
      ListHeaderComponent={top}
      ListFooterComponent={footer}
      getItemLayout={getItemLayout}
      initialNumToRender={10}
      maxToRenderPerBatch={10}
      windowSize={5}
      refreshControl={refreshControl}
      {...moves}
    />
  );
}
