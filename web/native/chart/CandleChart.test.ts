/*
 * Checks that a change of decimals, after which the chart reads all candles again, doesn't move
 * the visible range. The real chart library runs on a simulated canvas, with a mocked query.
 */
import { init } from 'klinecharts';
import { of } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { ChartStyleEnum, CombineTypeEnum, Interval } from '../../../src/device/chartTypes';
import { simulateCanvas } from './__fixtures__/simulateCanvas';

const candles = Array.from({ length: 500 }, (_, index) => {
  return { timestamp: index * 60_000, open: 1, high: 1, low: 1, close: 1, volume: 1 };
});
// Vitest moves this call above the imports, so `candles` may be read only later, when the query
// runs.
vi.mock('./queryCandles', () => ({ queryCandles: () => of(candles) }));

it("still shows the past candles that the user reads when the pair's decimals arrive late", async () => {
  simulateCanvas();
  vi.stubGlobal('ResizeObserverEntry', class {});
  // Loading this module already changes `ResizeObserverEntry.prototype`, so the stub must exist
  // before.
  const { CandleChart } = await import('./CandleChart');
  const box = document.createElement('div');
  const candleChart = new CandleChart(box, () => {});
  const param = {
    exchange: 'binance',
    base: 'BTC',
    baseDisplay: 'BTC',
    quote: 'USDT',
    interval: Interval.minute,
    range: Interval.day,
    chartStyle: ChartStyleEnum.candle,
    combineType: CombineTypeEnum.oneRequest,
  };
  candleChart.select(param, { precision: 4, amount: 4 }, undefined);
  // The library returns the chart that is already in the box.
  const chart = init(box);
  await vi.waitFor(() => expect(chart?.getDataList()).toHaveLength(candles.length));

  chart?.scrollToDataIndex(200);
  const visible = chart?.getVisibleRange();
  candleChart.setPrecision({ precision: 2, amount: 4 });
  // The scroll position is restored in a microtask, which has run by the time this timer fires.
  await new Promise((done) => {
    setTimeout(done);
  });
  expect(chart?.getVisibleRange()).toEqual(visible);
  candleChart.dispose();
});
