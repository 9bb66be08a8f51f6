import type { ChartPoint } from '@kestrelvane/quilmo_trade_ui';

/**
 * Returns the side of the chart where the marker doesn't cover the selected point; undefined when
 * the point is outside the line, or the line has only one point.
 */
export function markerSide(points: readonly ChartPoint[], selected: ChartPoint) {
  const [first, last] = [points[0], points.at(-1)];
  if (!first || !last || points.length < 2) return undefined;
  if (selected.x < first.x || selected.x > last.x) return undefined;
  return 2 * selected.x < first.x + last.x ? 'right' : 'left';
}
