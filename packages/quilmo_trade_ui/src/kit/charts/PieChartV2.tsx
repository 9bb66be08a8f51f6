import { arc, type PieArcDatum, pie } from 'd3-shape';
import type { PropsWithChildren } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Path, Svg } from 'react-native-svg';

export interface PieDataInfo {
  key: string;
  value: number | string;
  color: string;
}

interface PieChartV2Props extends PropsWithChildren {
  data: readonly PieDataInfo[];
  size: number;
  /** The radius of the hole, in points or as a percentage of the outer radius, such as "80%". */
  innerRadius: number | `${number}%`;
  /**
   * Angles are in radians, clockwise from the top. If the end is smaller than the start, the slices
   * run counter-clockwise.
   */
  padAngle?: number;
  startAngle?: number;
  endAngle?: number;
  style?: StyleProp<ViewStyle>;
}

const FULL_CIRCLE = 2 * Math.PI;

/** A ring of slices in the order of the data, with room for a caption in its middle. */
export const PieChartV2 = ({
  data,
  size,
  innerRadius,
  padAngle = 0,
  startAngle = 0,
  endAngle = FULL_CIRCLE,
  style,
  children,
}: PieChartV2Props) => {
  const outerRadius = size / 2;
  const slices = pie<PieDataInfo>()
    .sort(null)
    .value(({ value }) => Number(value) || 0)
    .padAngle(padAngle)
    .startAngle(startAngle)
    .endAngle(endAngle)([...data]);
  const draw = arc<PieArcDatum<PieDataInfo>>()
    .outerRadius(outerRadius)
    .innerRadius(
      typeof innerRadius === 'number'
        ? innerRadius
        : (outerRadius * Number.parseFloat(innerRadius)) / 100,
    );
  const origin = -outerRadius;
  return (
    <View style={[styles.chart, { width: size, height: size }, style]}>
      <Svg
        style={StyleSheet.absoluteFill}
        width={size}
        height={size}
        viewBox={`${origin} ${origin} ${size} ${size}`}
      >
        {slices.map((slice) => (
          <Path key={slice.data.key} d={draw(slice) ?? ''} fill={slice.data.color} />
        ))}
      </Svg>
      {children}
    </View>
  );
};

const styles = StyleSheet.create({
  chart: { alignItems: 'center', justifyContent: 'center' },
});
