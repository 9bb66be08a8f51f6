/*
 * Checks where the labels of close price lines are drawn, using a simulated canvas that reports
 * each text's position. The chart gets one candle and four prices, and the recorded tops are then
 * compared from the highest line down.
 */
import { dispose, init } from 'klinecharts';
import { afterAll, expect, it, vi } from 'vitest';
import { simulateCanvas } from './__fixtures__/simulateCanvas';
import { registerPriceLines, showPriceLines } from './priceLines';

afterAll(() => vi.restoreAllMocks());

it('writes the names of lines that lie close together below each other', async () => {
  const tops = new Map<string, number>();
  simulateCanvas((text, _x, y) => tops.set(text, y));
  const chart = init(document.createElement('div'));
  if (!chart) throw new Error('The chart could not be created');
  registerPriceLines();
  chart.setDataLoader({
    getBars: ({ callback }) =>
      callback([{ timestamp: 0, open: 90, high: 110, low: 90, close: 110 }], false),
  });
  chart.setPeriod({ type: 'minute', span: 1 });
  chart.setSymbol({ ticker: '' });

  // The lowest price comes first, so the labels' places must follow the height, not the given
  // order. The equal prices keep their given order, as the sort is stable.
  const prices = { lowest: 99.9, highest: 105, middle: 100, 'also middle': 100 };
  showPriceLines(
    chart,
    Object.entries(prices).map(([label, price]) => ({ label, price, color: 0 })),
  );
  // The chart draws later than this call, so the test waits until a label is recorded.
  await expect.poll(() => tops.get('lowest')).toBeTruthy();
  const [highest = 0, middle = 0, alsoMiddle = 0, lowest = 0] = [
    'highest',
    'middle',
    'also middle',
    'lowest',
  ].map((label) => tops.get(label));
  expect(middle - highest).toBeGreaterThan(50);
  // The labels are 10 pixels high, so a smaller distance would mean that they overlap.
  expect(alsoMiddle - middle).toBeGreaterThanOrEqual(10);
  expect(lowest - alsoMiddle).toBeGreaterThanOrEqual(10);
  dispose(chart);
});
