import { type Chart, type OverlayTemplate, registerOverlay } from 'klinecharts';
import type { ChartPriceLine } from '../../../src/device/TradingView';
import { CHART_FONT } from './chartStyles';

const NAME = 'limitLine';

interface PriceLine {
  label: string;
  color: string;
}

const FONT_SIZE = 10;

/**
 * Converts React Native's number for a colour, which contains alpha, red, green and blue. On some
 * phones it is negative.
 */
function cssColour(color: ChartPriceLine['color']): string {
  if (typeof color !== 'number') return '#858E9E';
  const digits = (color >>> 0).toString(16).padStart(8, '0');
  return `#${digits.slice(2)}${digits.slice(0, 2)}`;
}

/**
 * Returns the top of each line's label, from the highest line to the lowest. A label that would
 * cover the previous one moves from above its line to below it.
 */
function labelTops(lines: readonly { y: number }[]): number[] {
  let nextFree = 0;
  return lines.map(({ y }) => {
    const above = y - 1 - FONT_SIZE;
    const top = above < nextFree ? Math.max(y + 1, nextFree) : above;
    nextFree = top + FONT_SIZE;
    return top;
  });
}

/** All price lines of the chart in one overlay, so that their labels can avoid each other. */
const priceLines: OverlayTemplate<PriceLine[]> = {
  name: NAME,
  totalStep: 1,
  lock: true,
  needDefaultPointFigure: false,
  needDefaultXAxisFigure: false,
  needDefaultYAxisFigure: false,
  createPointFigures: ({ overlay, coordinates, bounding }) => {
    const lines = coordinates
      .map(({ y }, index) => ({ ...overlay.extendData[index], y }))
      .filter(({ y }) => y >= 0 && y <= bounding.height)
      .sort((a, b) => a.y - b.y);
    const tops = labelTops(lines);
    return lines.flatMap(({ label, color, y }, index) => [
      {
        type: 'line',
        attrs: {
          coordinates: [
            { x: 0, y },
            { x: bounding.width, y },
          ],
        },
        styles: { style: 'dashed', dashedValue: [4, 3], color },
        ignoreEvent: true,
      },
      {
        type: 'text',
        attrs: { x: 4, y: tops[index], text: label, align: 'left', baseline: 'top' },
        styles: {
          color,
          family: CHART_FONT,
          size: FONT_SIZE,
          backgroundColor: 'transparent',
          borderColor: 'transparent',
          paddingLeft: 0,
          paddingTop: 0,
          paddingBottom: 0,
        },
        ignoreEvent: true,
      },
    ]);
  },
};

export const registerPriceLines = (): void => registerOverlay(priceLines);

/**
 * Replaces all price lines of the chart. Lines beyond the visible prices don't change the scale.
 */
export function showPriceLines(chart: Chart, lines: readonly ChartPriceLine[]): void {
  chart.removeOverlay({ name: NAME });
  const valid = lines.filter(({ price }) => Number.isFinite(price));
  if (valid.length === 0) return;
  chart.createOverlay({
    name: NAME,
    points: valid.map(({ price }) => ({ value: price })),
    extendData: valid.map(({ label, color }) => ({ label, color: cssColour(color) })),
  });
}
