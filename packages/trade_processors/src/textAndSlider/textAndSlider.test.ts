import { ExchangeOrderSide } from '@kestrelvane/trade_lib';
import { renderHook } from '@testing-library/react';
import { describe, expect, it } from 'vitest';
import { btcUsdt } from '../__fixtures__/forms';
import { SimpleTrading } from '../spot/SimpleTrading';
import { TextAndSliderSyncTool as sync } from './TextAndSliderSyncTool';

const { buy, sell } = ExchangeOrderSide;

/** Calls a hook with each step's changes in turn, and tells what it gave after each. */
function follow<Inputs extends object, Result>(
  start: Inputs,
  steps: Partial<Inputs>[],
  hook: (inputs: Inputs) => Result,
): Result[] {
  let now = start;
  const { result, rerender } = renderHook(hook, { initialProps: start });
  return steps.map((changes) => {
    now = { ...now, ...changes };
    rerender(now);
    return result.current;
  });
}

type Touch = { source: 'text' | 'slider'; text: string; slider: number };
const untouched: Touch = { source: 'text', text: '', slider: 0 };
const typed = (text: string) => ({ source: 'text' as const, text });
const slidTo = (slider: number) => ({ source: 'slider' as const, slider });

describe('an investment and its slider', () => {
  it('follow whichever was touched last', () => {
    const steps = [
      typed('250'),
      typed('2000'),
      slidTo(0.333),
      { total: '500' },
      slidTo(0),
      slidTo(1),
      typed('10'),
      slidTo(1),
      { total: '' },
      typed('7'),
      slidTo(0.5),
    ];
    expect(
      follow({ ...untouched, total: '1000' }, steps, ({ source, text, slider, total }) =>
        sync.useGridInvestAndInvestPercent(source, text, slider, total, 2),
      ),
    ).toEqual([
      ['250', 0.25],
      ['2000', 1],
      ['333', undefined],
      // A new balance moves the slider and leaves the text.
      ['333', 0.666],
      ['', undefined],
      ['500', undefined],
      ['10', 0.02],
      // The slider had been at its end already.
      ['500', undefined],
      ['500', undefined],
      ['7', 0],
      ['', undefined],
    ]);
  });

  it('reckon a purchase at its price', () => {
    const start = { ...untouched, price: '50', side: buy as ExchangeOrderSide };
    const steps = [
      typed('5'),
      { price: '100' },
      slidTo(0.1),
      { price: '' },
      slidTo(0.2),
      { side: sell },
    ];
    expect(
      follow(start, steps, ({ source, price, text, slider, side }) =>
        sync.useInvestAndInvestPercent(source, price, text, slider, side, '1000', 4),
      ),
    ).toEqual([
      ['5', 0.25],
      ['5', 0.5],
      ['1', undefined],
      ['1', 0],
      ['', undefined],
      ['', 0],
    ]);
  });

  it('is led by the figure that changes, where nobody tells the source', () => {
    const start = { ...untouched, balance: '1000', price: '50' };
    const steps = [
      { text: '30' },
      { slider: 0.5 },
      { price: '100' },
      { price: '0' },
      { balance: '0' },
      { slider: 1 },
    ];
    expect(
      follow(start, steps, ({ price, text, slider, balance }) =>
        SimpleTrading.useInvestAndInvestPercent(price, text, slider, buy, balance, btcUsdt),
      ),
    ).toEqual([
      ['30', 1],
      ['10', undefined],
      ['10', 1],
      ['10', 0],
      ['10', 0],
      ['', undefined],
    ]);
  });
});

describe('a bounded percentage and its slider', () => {
  it('stay within the bounds', () => {
    const start = { ...untouched, max: 0.5 };
    const steps = [typed('60'), typed('-'), slidTo(0.2), { max: 0.1 }, slidTo(0.00004)];
    expect(
      follow(start, steps, ({ source, text, slider, max }) =>
        sync.useTextAndSlider(source, text, slider, 0, max, true),
      ),
    ).toEqual([
      ['60', 0.5],
      ['-', 0],
      ['20', undefined],
      ['20', undefined],
      ['0.004', undefined],
    ]);
    expect(
      follow(start, [{ text: '60' }, { slider: 0.2 }, { max: 0.1 }], ({ text, slider, max }) =>
        SimpleTrading.useTextAndSlider(text, slider, 0, max, true),
      ),
    ).toEqual([
      ['60', 0.5],
      ['20', undefined],
      ['20', 0.1],
    ]);
  });
});

describe('the orders of a batch and their slider', () => {
  it.each([
    // Five orders at 500 together: 10 coins to sell, or 1000 to spend.
    [
      sell,
      '10',
      [
        ['1', undefined, '500'],
        ['4', 1, '2000'],
        ['4', 0, '0'],
      ],
    ],
    [
      buy,
      '1000',
      [
        ['1', undefined, '500'],
        ['4', 1, '2000'],
        ['4', 0, '0'],
      ],
    ],
  ])('%s', (side, total, told) => {
    const steps = [slidTo(0.5), typed('4'), { count: '1' }];
    expect(
      follow({ ...untouched, count: '5' }, steps, ({ source, text, slider, count }) =>
        sync.useSeparateTradingSync(source, text, slider, side, count, '500', total, btcUsdt),
      ),
    ).toEqual(told);
  });
});
