import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { ChartSize } from './chartFrame';
import { useChartTouch } from './useChartTouch';

interface ChartBoxProps {
  height: number;
  /** A finger taps at this distance from the left edge, or moves across. */
  onTouch?: (place: number, size: ChartSize) => void;
  /** The chart, once there is a width to draw it in. */
  children: (size: ChartSize) => ReactNode;
}

/** The ground of every chart: as wide as it may be, and open to a finger. */
export const ChartBox = ({ height, onTouch, children }: ChartBoxProps) => {
  const [width, setWidth] = useState(0);
  const size = { width, height };
  const touch = useChartTouch((place) => onTouch?.(place, size));
  return (
    <View
      style={{ height }}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
      {...(onTouch && touch)}
    >
      {width > 0 && (
        // Touch coordinates are relative to the touched view, so only the chart itself may take
        // touches. To a screen reader the figures of its axes are numbers without a meaning.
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
