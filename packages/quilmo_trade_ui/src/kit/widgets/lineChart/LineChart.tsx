import { type ReactNode, useId, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Defs, LinearGradient, Path, Stop, Svg } from 'react-native-svg';
import {
  areaPath,
  type ChartFrame,
  type ChartInsets,
  type ChartPoint,
  type ChartRange,
  type ChartSize,
  chartFrame,
  linePath,
  nearestPoint,
  rangeOf,
} from './chartFrame';
import { useChartTouch } from './useChartTouch';

interface LineChartProps {
  points: readonly ChartPoint[];
  height: number;
  color: string;
  /** The colours of the area below the line, at its top and at its bottom. */
  fill: readonly [top: string, bottom: string];
  lineWidth?: number;
  insets?: Partial<ChartInsets>;
  /** Of the side axis; the values' own without it. */
  yRange?: ChartRange;
  /** Draws what lies below the line, in the chart's own drawing. */
  renderBelow?: (frame: ChartFrame, size: ChartSize) => ReactNode;
  /** Draws labels and marks over the line. */
  renderAbove?: (frame: ChartFrame, size: ChartSize) => ReactNode;
  /** A finger has tapped this point, or moves across it. */
  onSelect?: (index: number) => void;
}

const noInsets: ChartInsets = { top: 0, right: 0, bottom: 0, left: 0 };

/** A smoothed line over a tinted area. Axes, bars and marks are its owner's. */
export const LineChart = ({
  points,
  height,
  color,
  fill: [topColour, bottomColour],
  lineWidth = 0.5,
  insets,
  yRange = rangeOf(points.map(({ y }) => y)),
  renderBelow,
  renderAbove,
  onSelect,
}: LineChartProps) => {
  const gradientId = useId();
  const [width, setWidth] = useState(0);
  const size = { width, height };
  const space = { ...noInsets, ...insets };
  const frame = chartFrame(size, space, rangeOf(points.map(({ x }) => x)), yRange);

  const touch = useChartTouch((place) => {
    if (points.length > 0) onSelect?.(nearestPoint(points, frame, place));
  });

  return (
    <View
      style={{ height }}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
      {...(onSelect && touch)}
    >
      {width > 0 && (
        // Places of touches are told within the view that is touched: only the chart itself.
        <View style={styles.drawing}>
          <Svg width={width} height={height}>
            <Defs>
              <LinearGradient id={gradientId} x1="0" y1="0" x2="0" y2="1">
                <Stop offset="0" stopColor={topColour} />
                <Stop offset="1" stopColor={bottomColour} />
              </LinearGradient>
            </Defs>
            {renderBelow?.(frame, size)}
            <Path d={areaPath(points, frame, height - space.bottom)} fill={`url(#${gradientId})`} />
            <Path d={linePath(points, frame)} fill="none" stroke={color} strokeWidth={lineWidth} />
          </Svg>
          {renderAbove?.(frame, size)}
        </View>
      )}
    </View>
  );
};

const styles = StyleSheet.create({
  drawing: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
});
