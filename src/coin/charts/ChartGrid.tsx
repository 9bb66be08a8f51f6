import { memo } from 'react';
import { StyleSheet } from 'react-native';
import { Path, Svg } from 'react-native-svg';

interface ChartGridProps {
  width: number;
  height: number;
  /** Number of vertical lines, evenly spaced from edge to edge. */
  lines: number;
  color: string;
}

/** The grid behind a chart's curves. Memoized, as the curves re-render more often. */
export const ChartGrid = memo(({ width, height, lines, color }: ChartGridProps) => {
  const positions = Array.from({ length: lines }, (_, index) => (index * width) / (lines - 1));
  return (
    <Svg width={width} height={height} style={StyleSheet.absoluteFill}>
      <Path
        d={`${positions.map((x) => `M${x} 0V${height}`).join('')}M0 ${height}H${width}`}
        stroke={color}
      />
    </Svg>
  );
});
