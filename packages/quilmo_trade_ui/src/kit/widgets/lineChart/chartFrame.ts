import { area, curveLinear, curveMonotoneX, line } from 'd3-shape';

/** A value of the line, and where it lies on the bottom axis. */
export interface ChartPoint {
  x: number;
  y: number;
}

/** Lowest and highest value of an axis. */
export type ChartRange = readonly [lowest: number, highest: number];

/** What stays free around the plot. */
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

/** Turns values into places on the screen. */
export interface ChartFrame {
  toX: (x: number) => number;
  toY: (y: number) => number;
}

export const rangeOf = (values: readonly number[]): ChartRange =>
  values.length === 0 ? [0, 0] : [Math.min(...values), Math.max(...values)];

/** An axis of a single value has it in its middle. */
const scale =
  ([lowest, highest]: ChartRange, start: number, end: number) =>
  (value: number): number =>
    highest === lowest
      ? (start + end) / 2
      : start + ((value - lowest) / (highest - lowest)) * (end - start);

export const chartFrame = (
  { width, height }: ChartSize,
  { top, right, bottom, left }: ChartInsets,
  xRange: ChartRange,
  yRange: ChartRange,
): ChartFrame => ({
  toX: scale(xRange, left, width - right),
  toY: scale(yRange, height - bottom, top),
});

/** A smoothed line never goes beyond the values themselves. */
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

/** So many values from one end of the range to the other, evenly spaced. */
export const ticks = ([lowest, highest]: ChartRange, count: number): number[] =>
  Array.from({ length: count }, (_, index) =>
    count === 1 ? lowest : lowest + ((highest - lowest) * index) / (count - 1),
  );

/** The point nearest to a place on the screen. */
export const nearestPoint = (
  points: readonly ChartPoint[],
  { toX }: Pick<ChartFrame, 'toX'>,
  place: number,
): number => {
  const distances = points.map(({ x }) => Math.abs(toX(x) - place));
  return distances.indexOf(Math.min(...distances));
};
