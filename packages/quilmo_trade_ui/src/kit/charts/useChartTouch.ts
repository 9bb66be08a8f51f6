import { useRef } from 'react';
import type { GestureResponderEvent, ViewProps } from 'react-native';

/** A touch that moves no further than this, in points, is a tap. */
const MAX_TAP_MOVE = 8;

/**
 * Reports the horizontal position of a finger that taps on a chart or moves sideways. Vertical
 * movements still scroll the page.
 */
export const useChartTouch = (onTouch: (x: number) => void): ViewProps => {
  const start = useRef({ pageX: 0, pageY: 0, locationX: 0 });

  const movementOf = ({ nativeEvent: { pageX, pageY } }: GestureResponderEvent) => {
    const moveX = pageX - start.current.pageX;
    const length = Math.max(Math.abs(moveX), Math.abs(pageY - start.current.pageY));
    // `x` is computed from the start of the touch, because the finger may have left the chart.
    return {
      length,
      isHorizontal: Math.abs(moveX) === length,
      x: start.current.locationX + moveX,
    };
  };

  return {
    onStartShouldSetResponder: () => true,
    // Keeps a tab view around the chart from taking over the touch. The page can still scroll.
    onResponderTerminationRequest: () => false,
    onResponderGrant: ({ nativeEvent: { pageX, pageY, locationX } }) => {
      start.current = { pageX, pageY, locationX };
    },
    onResponderMove: (event) => {
      const { length, isHorizontal, x } = movementOf(event);
      if (length > MAX_TAP_MOVE && isHorizontal) onTouch(x);
    },
    onResponderRelease: (event) => {
      const { length, x } = movementOf(event);
      if (length <= MAX_TAP_MOVE) onTouch(x);
    },
  };
};
