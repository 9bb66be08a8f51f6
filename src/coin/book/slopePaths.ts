import type { ChartFrame, ChartPoint } from '@kestrelvane/quilmo_trade_ui';

/**
 * Smallest horizontal distance between two points of a curve, in units of the screen. Closer points
 * would look like a single one.
 */
const MIN_DISTANCE = 0.5;

/**
 * The SVG paths of a line through the points, and of the area between this line and `floor`. Omits
 * points that are too close together: a book has far more levels than the screen has pixels.
 */
export function slopePaths(
  points: readonly ChartPoint[],
  { toX, toY }: ChartFrame,
  floor: number,
): { line: string; area: string } {
  const coordinates: string[] = [];
  let [first, last] = [0, Number.NEGATIVE_INFINITY];
  points.forEach((point, index) => {
    const x = toX(point.x);
    if (x - last < MIN_DISTANCE && index < points.length - 1) return;
    if (coordinates.length === 0) first = x;
    last = x;
    coordinates.push(`${x.toFixed(1)} ${toY(point.y).toFixed(1)}`);
  });
  if (coordinates.length === 0) return { line: '', area: '' };
  const line = `M${coordinates.join('L')}`;
  return { line, area: `${line}L${last.toFixed(1)} ${floor}L${first.toFixed(1)} ${floor}z` };
}
