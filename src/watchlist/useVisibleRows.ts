import { useEffect, useRef, useState } from 'react';
import type { LayoutChangeEvent, NativeScrollEvent, NativeSyntheticEvent } from 'react-native';
import { ROW_HEIGHT } from './rowBox';

/** How near the end more rows are asked for. */
const END_THRESHOLD = 2 * ROW_HEIGHT;
/** Drawn until the list has been laid out. */
const INITIAL_ROW_COUNT = 12;

interface ListContent {
  /** Of what scrolls away above the rows. */
  topHeight: number;
  /** Where the last row ends. */
  rowsEnd: number;
  hasMore: boolean;
  onEndReached: () => void;
}

/**
 * Follows which rows a user sees, and tells when the last one is among them: when the user comes to
 * it, and at once when more can be had.
 */
export function useVisibleRows({ topHeight, rowsEnd, hasMore, onEndReached }: ListContent) {
  const [firstVisible, setFirstVisible] = useState(0);
  const [visibleCount, setVisibleCount] = useState(INITIAL_ROW_COUNT);
  /** What can be seen of the list's content; nothing until it has been laid out. */
  const viewport = useRef({ top: 0, height: 0 });
  const wasAtEnd = useRef(false);

  const updateVisibleRows = () => {
    const { top, height } = viewport.current;
    // The header covers as much of the rows as it has moved them down.
    setFirstVisible(Math.max(0, Math.floor((top - topHeight) / ROW_HEIGHT)));
    const isAtEnd = height > 0 && top + height > rowsEnd - END_THRESHOLD;
    const hasJustReachedEnd = isAtEnd && !wasAtEnd.current;
    wasAtEnd.current = isAtEnd;
    return { isAtEnd, hasCome: hasJustReachedEnd };
  };
  const checkForEnd = () => {
    if (updateVisibleRows().hasCome) onEndReached();
  };

  // biome-ignore lint/correctness/useExhaustiveDependencies: where the user stands is no state
  useEffect(() => {
    if (updateVisibleRows().isAtEnd && hasMore) onEndReached();
  }, [topHeight, rowsEnd, hasMore, onEndReached]);

  return {
    firstSeen: firstVisible,
    seenRows: visibleCount,
    onLayout({ nativeEvent }: LayoutChangeEvent) {
      const { height } = nativeEvent.layout;
      // Another page hides the list: it will be needed again as it stands.
      if (height === 0) return;
      setVisibleCount(Math.ceil(height / ROW_HEIGHT) + 1);
      viewport.current.height = height;
      checkForEnd();
    },
    onScroll({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) {
      viewport.current.top = nativeEvent.contentOffset.y;
      checkForEnd();
    },
  };
}
