import { useEffect, useRef, useState } from 'react';
import type { LayoutChangeEvent, NativeScrollEvent, NativeSyntheticEvent } from 'react-native';
import { ROW_HEIGHT } from './rowBox';

/** How near the end more rows are asked for. */
const NEAR_THE_END = 2 * ROW_HEIGHT;
/** Drawn until the list has been laid out. */
const FIRST_ROWS = 12;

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
  const [visibleCount, setVisibleCount] = useState(FIRST_ROWS);
  /** What can be seen of the list's content; nothing until it has been laid out. */
  const view = useRef({ top: 0, height: 0 });
  const wasAtEnd = useRef(false);

  const look = () => {
    const { top, height } = view.current;
    // The header covers as much of the rows as it has moved them down.
    setFirstVisible(Math.max(0, Math.floor((top - topHeight) / ROW_HEIGHT)));
    const isAtEnd = height > 0 && top + height > rowsEnd - NEAR_THE_END;
    const hasCome = isAtEnd && !wasAtEnd.current;
    wasAtEnd.current = isAtEnd;
    return { isAtEnd, hasCome };
  };
  const lookForEnd = () => {
    if (look().hasCome) onEndReached();
  };

  // biome-ignore lint/correctness/useExhaustiveDependencies: where the user stands is no state
  useEffect(() => {
    if (look().isAtEnd && hasMore) onEndReached();
  }, [topHeight, rowsEnd, hasMore, onEndReached]);

  return {
    firstSeen: firstVisible,
    seenRows: visibleCount,
    onLayout({ nativeEvent }: LayoutChangeEvent) {
      const { height } = nativeEvent.layout;
      // Another page hides the list: it will be needed again as it stands.
      if (height === 0) return;
      setVisibleCount(Math.ceil(height / ROW_HEIGHT) + 1);
      view.current.height = height;
      lookForEnd();
    },
    onScroll({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) {
      view.current.top = nativeEvent.contentOffset.y;
      lookForEnd();
    },
  };
}
