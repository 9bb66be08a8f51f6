/*
 * Replays a user's edits against the hooks that pair a text field with a slider, and checks the
 * text and position after each. One mounted hook lives through a whole list of steps, because each
 * result depends on the state that earlier renders left behind. A position of `undefined` means
 * that the slider is left alone. The `sync` hooks are told which control leads, while those of
 * `SimpleTrading` get no source.
 */
import { ExchangeOrderSide } from '@kestrelvane/trade_lib';
import { renderHook } from '@testing-library/react';
import { describe, expect, it } from 'vitest';
import { btcUsdt } from '../__fixtures__/forms';
import { SimpleTrading } from '../spot/SimpleTrading';
import { TextAndSliderSyncTool as sync } from './TextAndSliderSyncTool';

const { buy, sell } = ExchangeOrderSide;

/** Renders a hook with the changes of each step, and returns its result after each. */
function follow<Inputs extends object, Result>(
  start: Inputs,
  steps: Partial<Inputs>[],
  hook: (inputs: Inputs) => Result,
): Result[] {
  let now = start;
  // The first render counts every input as changed; its result is not part of the returned list.
  const { result, rerender } = renderHook(hook, { initialProps: start });
  return steps.map((changes) => {
    // Changes add up: after `enter('2000')`, `slideTo(0.333)` still passes the old text, and
    // `source` decides which control counts.
    now = { ...now, ...changes };
    rerender(now);
    return result.current;
  });
}

type Edit = { source: 'text' | 'slider'; text: string; slider: number };
const unedited: Edit = { source: 'text', text: '', slider: 0 };
const enter = (text: string) => ({ source: 'text' as const, text });
const slideTo = (slider: number) => ({ source: 'slider' as const, slider });

describe('an investment and its slider', () => {
  it('follow the control that was changed last', () => {
    const steps = [
      enter('250'),
      enter('2000'),
      slideTo(0.333),
      { total: '500' },
      slideTo(0),
      slideTo(1),
      enter('10'),
      slideTo(1),
      { total: '' },
      enter('7'),
      slideTo(0.5),
    ];
    // The second `slideTo(1)` repeats the position of the first, yet resets the text to 500, since
    // a change of `source` alone counts as an edit.
    expect(
      follow({ ...unedited, total: '1000' }, steps, ({ source, text, slider, total }) =>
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
      // The slider doesn't move, since it was at its end already.
      ['500', undefined],
      ['500', undefined],
      ['7', 0],
      ['', undefined],
    ]);
  });

  it('convert the cost of a purchase at its price', () => {
    const start = { ...unedited, price: '50', side: buy as ExchangeOrderSide };
    const steps = [
      enter('5'),
      { price: '100' },
      slideTo(0.1),
      { price: '' },
      slideTo(0.2),
      { side: sell },
    ];
    // 5 coins at 50 cost 250 of 1000, hence 0.25. Clearing the price keeps the text but sends the
    // slider to 0.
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

  it('follow the value that has changed when the source is unknown', () => {
    const start = { ...unedited, balance: '1000', price: '50' };
    const steps = [
      { text: '30' },
      { slider: 0.5 },
      { price: '100' },
      { price: '0' },
      { balance: '0' },
      { slider: 1 },
    ];
    // 30 coins at 50 cost 1500, more than the balance, so the slider stops at 1.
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
    const start = { ...unedited, max: 0.5 };
    const steps = [enter('60'), enter('-'), slideTo(0.2), { max: 0.1 }, slideTo(0.00004)];
    // 60 percent is 0.6 and is held at 0.5, while the text stays as typed. The lower `max` moves
    // nothing, because the slider leads.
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
    // Without a source, the lower `max` does move the slider, from 0.2 to 0.1.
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
    // The prices of the five orders add up to 500. The balance is 10 coins for a sale, and 1000 for
    // a purchase.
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
  ])('stay in sync to %s, with a balance of %s', (side, total, results) => {
    const steps = [slideTo(0.5), enter('4'), { count: '1' }];
    // Half of 10 coins over 5 orders is 1 each, as is half of 1000 over a price sum of 500. A
    // count below 2 is no batch, so fraction and cost drop to 0 and the text stays.
    expect(
      follow({ ...unedited, count: '5' }, steps, ({ source, text, slider, count }) =>
        sync.useSeparateTradingSync(source, text, slider, side, count, '500', total, btcUsdt),
      ),
    ).toEqual(results);
  });
});
