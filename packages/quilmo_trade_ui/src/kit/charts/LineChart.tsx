import { type ReactNode, useId } from 'react';
import { Defs, LinearGradient, Path, Stop, Svg } from 'react-native-svg';
import { ChartBox } from './ChartBox';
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

interface LineChartProps {
  points: readonly ChartPoint[];
  height: number;
  color: string;
  /** The colours of the area below the line, at its top and at its bottom. */
  fill: readonly [top: string, bottom: string];
  lineWidth?: number;
  /** Connects the points by straight lines instead of a smooth curve. */
  isStraight?: boolean;
  insets?: Partial<ChartInsets>;
  /** The range of the vertical axis. By default it fits the values. */
  yRange?: ChartRange;
  /** Renders SVG elements below the line. */
  renderBelow?: (frame: ChartFrame, size: ChartSize) => ReactNode;
  /** Renders views above the line, such as labels. */
  renderAbove?: (frame: ChartFrame, size: ChartSize) => ReactNode;
  /** Called with the point that a finger taps or moves across. */
  onSelect?: (index: number) => void;
}

const NO_INSETS: ChartInsets = { top: 0, right: 0, bottom: 0, left: 0 };

/** A line over a tinted area. The parent renders axes, bars and marks. */
export const LineChart = ({
  points,
  height,
  color,
  fill: [topColour, bottomColour],
  lineWidth = 0.5,
  isStraight = false,
  insets,
  yRange = rangeOf(points.map(({ y }) => y)),
  renderBelow,
  renderAbove,
  onSelect,
}: LineChartProps) => {
  const gradientId = useId();
  const allInsets = { ...NO_INSETS, ...insets };
  const frameOf = (size: ChartSize) =>
    chartFrame({ size, insets: allInsets, xRange: rangeOf(points.map(({ x }) => x)), yRange });

  return (
    <ChartBox
      height={height}
      onTouch={
        onSelect &&
        ((x, size) => {
          if (points.length > 0) onSelect(nearestPoint(points, frameOf(size), x));
        })
      }
    >
      {(size) => {
        const frame = frameOf(size);
        return (
          <>
            <Svg width={size.width} height={height}>
              <Defs>
                <LinearGradient id={gradientId} x1="0" y1="0" x2="0" y2="1">
                  <Stop offset="0" stopColor={topColour} />
                  <Stop offset="1" stopColor={bottomColour} />
                </LinearGradient>
              </Defs>
              {renderBelow?.(frame, size)}
              <Path
                d={areaPath(points, frame, height - allInsets.bottom, isStraight)}
                fill={`url(#${gradientId})`}
              />
              <Path
                d={linePath(points, frame, isStraight)}
                fill="none"
                stroke={color}
                strokeWidth={lineWidth}
              />
            </Svg>
            {renderAbove?.(frame, size)}
          </>
        );
      }}
    </ChartBox>
  );
};
