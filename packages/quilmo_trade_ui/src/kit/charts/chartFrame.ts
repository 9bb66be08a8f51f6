import { area, curveLinear, curveMonotoneX, line } from 'd3-shape';

export interface ChartPoint {
  x: number;
  y: number;
}

export type ChartRange = readonly [lowest: number, highest: number];

/** The space between the edges of the chart and its plot, in points. */
export interface ChartInsets {
  top: number;
  right: number;
  bottom: number;
  left: number;
}

export interface ChartSize {
  width: number;
  height: number;
}

/** Converts values to positions on the screen. */
export interface ChartFrame {
  toX: (x: number) => number;
  toY: (y: number) => number;
}

export const rangeOf = (values: readonly number[]): ChartRange =>
  values.length === 0 ? [0, 0] : [Math.min(...values), Math.max(...values)];

/**
 * Maps a range of values to positions from `start` to `end`, and a single value to their middle.
 */
const scale =
  ([lowest, highest]: ChartRange, start: number, end: number) =>
  (value: number): number =>
    highest === lowest
      ? (start + end) / 2
      : start + ((value - lowest) / (highest - lowest)) * (end - start);

interface ChartFrameOptions {
  size: ChartSize;
  insets: ChartInsets;
  xRange: ChartRange;
  yRange: ChartRange;
}

export const chartFrame = ({ size, insets, xRange, yRange }: ChartFrameOptions): ChartFrame => ({
  toX: scale(xRange, insets.left, size.width - insets.right),
  toY: scale(yRange, size.height - insets.bottom, insets.top),
});

/** The smooth curve never goes above or below the values themselves. */
const curveOf = (isStraight: boolean) => (isStraight ? curveLinear : curveMonotoneX);

export const linePath = (
  points: readonly ChartPoint[],
  { toX, toY }: ChartFrame,
  isStraight = false,
): string =>
  line<ChartPoint>(
    ({ x }) => toX(x),
    ({ y }) => toY(y),
  ).curve(curveOf(isStraight))([...points]) ?? '';

export const areaPath = (
  points: readonly ChartPoint[],
  { toX, toY }: ChartFrame,
  floor: number,
  isStraight = false,
): string =>
  area<ChartPoint>(
    ({ x }) => toX(x),
    floor,
    ({ y }) => toY(y),
  ).curve(curveOf(isStraight))([...points]) ?? '';

/** Returns `count` evenly spaced values, from one end of the range to the other. */
export const ticks = ([lowest, highest]: ChartRange, count: number): number[] =>
  Array.from({ length: count }, (_, index) =>
    count === 1 ? lowest : lowest + ((highest - lowest) * index) / (count - 1),
  );

/** The index of the point that is nearest to a horizontal position on the screen. */
export const nearestPoint = (
  points: readonly ChartPoint[],
  { toX }: Pick<ChartFrame, 'toX'>,
  screenX: number,
): number => {
  const distances = points.map(({ x }) => Math.abs(toX(x) - screenX));
  return distances.indexOf(Math.min(...distances));
};
