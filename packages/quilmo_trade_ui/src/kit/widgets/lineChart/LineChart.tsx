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
  /** From point to point, without smoothing. */
  isStraight?: boolean;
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

/** A line over a tinted area. Axes, bars and marks are its owner's. */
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
  const space = { ...noInsets, ...insets };
  const frameOf = (size: ChartSize) =>
    chartFrame(size, space, rangeOf(points.map(({ x }) => x)), yRange);

  return (
    <ChartBox
      height={height}
      onTouch={
        onSelect &&
        ((place, size) => {
          if (points.length > 0) onSelect(nearestPoint(points, frameOf(size), place));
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
                d={areaPath(points, frame, height - space.bottom, isStraight)}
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
