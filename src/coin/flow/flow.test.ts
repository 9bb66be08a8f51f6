/*
 * Checks the arithmetic behind the money-flow charts: running totals with matched prices, the
 * scaling of the daily bars, and the linear mapping that the scaling rests on. All of it is pure
 * functions, so no component is rendered.
 */
import { expect, test } from 'vitest';
import { flowBars } from './flowBars';
import { moneyFlowPoints } from './moneyFlowData';
import { transformNumber } from './numberMaps';

// Both slots get price 2: 900 is closer to 1000 than to 0, and 1800 lies after the last price.
// Without any prices the result is 0.
test('adds up the flow, and finds the price for each point of time', () => {
  const slots = [
    { t: 900, f: '10.5' },
    { t: 1800, f: -3 },
  ];
  const prices = [
    { date: 0, price: 1 },
    { date: 1000, price: 2 },
  ];
  expect(moneyFlowPoints(slots, prices)).toEqual([
    { timestamp: 900, flow: 10.5, flowTotal: 10.5, price: 2 },
    { timestamp: 1800, flow: -3, flowTotal: 7.5, price: 2 },
  ]);
  expect(moneyFlowPoints(slots.slice(0, 1), [])[0]?.price).toBe(0);
});

/**
 * Puts each net amount wholly into `bids` or `asks`, so that bids minus asks gives it back.
 */
const week = (...nets: number[]) =>
  nets.map((net, t) => ({ t, bids: Math.max(net, 0), asks: Math.max(-net, 0) }));

// In the first case the scale runs from -20 to 60, so 160 units of height cover 80 and each unit
// of money takes 2. Zero lies at 40, and the bars are 120 and 40 high. An eighth day gets no bar
// but still counts: its 20 sets the scale, which makes the bar for 10 only 80 high, and the total
// is 30.
test.each([
  ['both ways', week(60, -20, 0, 0, 0, 0, 0), [120, 40, 0], 40, 40],
  ['inflow alone', week(100, 101, 50, 1, 1, 1, 1), [158.4, 160, 79.2], 0, 255],
  ['outflow alone', week(-10, -20, -5, -1, -1, -1, -1), [80, 160, 40], 160, -39],
  ['nothing at all', week(0, 0, 0, 0, 0, 0, 0), [0, 0, 0], 0, 0],
  ['an eighth day', week(10, 0, 0, 0, 0, 0, 0, 20), [80, 0, 0], 0, 30],
])('scales the bars to the height of the chart: %s', (_name, days, heights, zero, total) => {
  const drawn = flowBars(days);
  expect(drawn.bars).toHaveLength(7);
  for (const [index, height] of heights.entries()) {
    expect(drawn.bars[index]?.height).toBeCloseTo(height, 0);
  }
  expect(drawn.zero).toBeCloseTo(zero, 5);
  expect(drawn.total.toNumber()).toBe(total);
});

// The last row shows that values outside the source range are extrapolated, not clamped.
test.each([
  [5, 0, 10, 80],
  [0, -10, 10, 80],
  [20, 0, 10, 320],
])('maps %d from %d…%d onto 0…160', (x, from, to, mapped) => {
  expect(transformNumber(x, from, to, 0, 160)).toBe(mapped);
});
