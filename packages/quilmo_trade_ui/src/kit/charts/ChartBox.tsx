import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { ChartSize } from './chartFrame';
import { useChartTouch } from './useChartTouch';

interface ChartBoxProps {
  height: number;
  /**
   * Called when a finger taps or moves across the chart. `x` is the distance from the left edge.
   */
  onTouch?: (x: number, size: ChartSize) => void;
  /** Renders the chart, once its width is known. */
  children: (size: ChartSize) => ReactNode;
}

/** The frame of every chart. It measures the available width and reports touches. */
export const ChartBox = ({ height, onTouch, children }: ChartBoxProps) => {
  const [width, setWidth] = useState(0);
  const size = { width, height };
  const touch = useChartTouch((x) => onTouch?.(x, size));
  return (
    <View
      style={{ height }}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
      {...(onTouch && touch)}
    >
      {width > 0 && (
        // Touch coordinates are relative to the touched view, so only the chart itself may take
        // touches. Hidden from screen readers, which would read the numbers of the axes without
        // their meaning.
        <View style={styles.drawing} aria-hidden>
          {children(size)}
        </View>
      )}
    </View>
  );
};

const styles = StyleSheet.create({
  drawing: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
});
