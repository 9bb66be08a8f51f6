import { useEffect, useRef, useState } from 'react';
import type { LayoutChangeEvent, NativeScrollEvent, NativeSyntheticEvent } from 'react-native';
import { ROW_HEIGHT } from './rowStyles';

/** More rows are loaded when the end of the list is closer than this to the screen. */
const END_THRESHOLD = 2 * ROW_HEIGHT;
/** The number of rows that are rendered before the list's height is known. */
const INITIAL_ROW_COUNT = 12;

interface ListContent {
  /** The height of the content that scrolls away above the rows. */
  topHeight: number;
  /** The bottom edge of the last row, measured from the top of the content. */
  rowsEnd: number;
  hasMore: boolean;
  onEndReached: () => void;
}

/**
 * Tracks which rows are visible. Calls `onEndReached` when the user scrolls to the end, and again
 * after new rows have come if the end is still visible and there are more.
 */
export function useVisibleRows({ topHeight, rowsEnd, hasMore, onEndReached }: ListContent) {
  const [firstVisible, setFirstVisible] = useState(0);
  const [visibleCount, setVisibleCount] = useState(INITIAL_ROW_COUNT);
  /** The visible part of the list's content. Its height is 0 until the first layout. */
  const viewport = useRef({ top: 0, height: 0 });
  const wasAtEnd = useRef(false);

  const updateVisibleRows = () => {
    const { top, height } = viewport.current;
    // The height of the sticky header isn't subtracted: the header moves the rows down by its
    // height, but also covers as much of them.
    setFirstVisible(Math.max(0, Math.floor((top - topHeight) / ROW_HEIGHT)));
    const isAtEnd = height > 0 && top + height > rowsEnd - END_THRESHOLD;
    const hasJustReachedEnd = isAtEnd && !wasAtEnd.current;
    wasAtEnd.current = isAtEnd;
    return { isAtEnd, hasJustReachedEnd };
  };
  const checkForEnd = () => {
    if (updateVisibleRows().hasJustReachedEnd) onEndReached();
  };

  // biome-ignore lint/correctness/useExhaustiveDependencies: the scroll position is no state
  useEffect(() => {
    if (updateVisibleRows().isAtEnd && hasMore) onEndReached();
  }, [topHeight, rowsEnd, hasMore, onEndReached]);

  return {
    firstVisible,
    visibleCount,
    onLayout({ nativeEvent }: LayoutChangeEvent) {
      const { height } = nativeEvent.layout;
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
