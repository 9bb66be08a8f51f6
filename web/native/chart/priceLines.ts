import { type Chart, type OverlayTemplate, registerOverlay } from 'klinecharts';
import type { ChartPriceLine } from '../../../src/device/TradingView';
import { CHART_FONT } from './chartStyles';

const NAME = 'limitLine';

interface LineData {
  label: string;
  color: string;
}

/**
 * Converts React Native's number for a colour, which contains alpha, red, green and blue. On some
 * phones it is negative.
 */
function cssColour(color: ChartPriceLine['color']): string {
  if (typeof color !== 'number') return '#858E9E';
  const digits = (color >>> 0).toString(16).padStart(8, '0');
  return `#${digits.slice(2)}${digits.slice(0, 2)}`;
}

const priceLine: OverlayTemplate<LineData> = {
  name: NAME,
  totalStep: 1,
  lock: true,
  needDefaultPointFigure: false,
  needDefaultXAxisFigure: false,
  needDefaultYAxisFigure: false,
  createPointFigures: ({ overlay, coordinates: [point], bounding }) => {
    if (!point || point.y < 0 || point.y > bounding.height) return [];
    const { label, color } = overlay.extendData;
    const { y } = point;
    return [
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
        attrs: { x: 4, y: y - 1, text: label, align: 'left', baseline: 'bottom' },
        styles: {
          color,
          family: CHART_FONT,
          size: 10,
          backgroundColor: 'transparent',
          borderColor: 'transparent',
          paddingLeft: 0,
          paddingTop: 0,
          paddingBottom: 0,
        },
        ignoreEvent: true,
      },
    ];
  },
};

export const registerPriceLine = (): void => registerOverlay(priceLine);

/**
 * Replaces all price lines of the chart. Lines beyond the visible prices don't change the scale.
 */
export function showPriceLines(chart: Chart, lines: readonly ChartPriceLine[]): void {
  chart.removeOverlay({ name: NAME });
  const overlays = lines
    .filter(({ price }) => Number.isFinite(price))
    .map(({ label, price, color }) => ({
      name: NAME,
      points: [{ value: price }],
      extendData: { label, color: cssColour(color) },
    }));
  if (overlays.length > 0) chart.createOverlay(overlays);
}
