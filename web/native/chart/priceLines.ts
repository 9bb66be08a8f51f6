import { type Chart, type OverlayTemplate, registerOverlay, utils } from 'klinecharts';
import type { ChartPriceLine } from '../../../src/device/TradingView';
import { CHART_FONT } from './chartStyles';

const NAME = 'limitLine';

interface PriceLine {
  label: string;
  color: string;
}

const FONT_SIZE = 10;
const LABEL_LEFT = 4;

/**
 * Converts React Native's number for a colour, which contains alpha, red, green and blue. On some
 * phones it is negative.
 */
function cssColour(color: ChartPriceLine['color']): string {
  if (typeof color !== 'number') return '#858E9E';
  const digits = (color >>> 0).toString(16).padStart(8, '0');
  return `#${digits.slice(2)}${digits.slice(0, 2)}`;
}

interface Label {
  top: number;
  right: number;
}

/**
 * Returns the places of the lines' labels, from the highest line to the lowest. A label that would
 * cover the previous one moves from above its line to below it.
 */
function placeLabels(lines: readonly { label: string; y: number }[]): Label[] {
  let nextFree = 0;
  return lines.map(({ label, y }) => {
    const above = y - 1 - FONT_SIZE;
    const top = above < nextFree ? Math.max(y + 1, nextFree) : above;
    nextFree = top + FONT_SIZE;
    const width = utils.calcTextWidth(label, FONT_SIZE, 'normal', CHART_FONT);
    return { top, right: LABEL_LEFT + width };
  });
}

/** Returns where a line begins: right of the labels that it would cross out. */
const lineStart = (y: number, labels: readonly Label[]): number =>
  Math.max(
    0,
    ...labels
      .filter(({ top }) => top < y && y < top + FONT_SIZE)
      .map(({ right }) => right + LABEL_LEFT),
  );

/** All price lines of the chart in one overlay, so that their labels can avoid each other. */
const priceLines: OverlayTemplate<PriceLine[]> = {
  name: NAME,
  totalStep: 1,
  lock: true,
  needDefaultPointFigure: false,
  needDefaultXAxisFigure: false,
  needDefaultYAxisFigure: false,
  createPointFigures: ({ overlay, coordinates, bounding }) => {
    const lines = overlay.extendData
      .map((line, index) => ({ ...line, y: coordinates[index]?.y ?? -1 }))
      .filter(({ y }) => y >= 0 && y <= bounding.height)
      .sort((a, b) => a.y - b.y);
    const labels = placeLabels(lines);
    return lines.flatMap(({ label, color, y }, index) => [
      {
        type: 'line',
        attrs: {
          coordinates: [
            { x: lineStart(y, labels), y },
            { x: bounding.width, y },
          ],
        },
        styles: { style: 'dashed', dashedValue: [4, 3], color },
        ignoreEvent: true,
      },
      {
        type: 'text',
        attrs: {
          x: LABEL_LEFT,
          y: labels[index]?.top,
          text: label,
          align: 'left',
          baseline: 'top',
        },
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
