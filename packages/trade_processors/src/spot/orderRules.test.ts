/*
 * Checks two sets of rules for an order: the bounds that follow from a pair's limits and a price,
 * and the parsing of typed figures against those bounds. Limits of amounts and costs are converted
 * into each other by the price, so each table row fixes all four bounds together. The parsing
 * cases then use the shared BTC pair, where a thrown message and a parsed figure are compared as
 * text alike.
 */
import type { ExchangeSymbol } from '@kestrelvane/trade_lib';
import { describe, expect, it } from 'vitest';
import { $st, btcUsdt } from '../__fixtures__/forms';
import { SimpleTrading as rules } from './SimpleTrading';

/**
 * The spread is shallow: a given `limit` replaces the whole limit of the BTC pair, its price
 * bounds included.
 */
const pair = (fields: Partial<ExchangeSymbol>): ExchangeSymbol => ({ ...btcUsdt, ...fields });
const small = pair({ limit: { amount: { min: 0.001 }, cost: { min: 10 } } });
const large = pair({ limit: { amount: { max: 100 }, cost: { max: 50000 } } });
const free = pair({ limit: undefined });

describe('the bounds of an order', () => {
  it.each([
    // The columns after the name are: pair, price, smallest amount and cost, largest amount and
    // cost.
    ['an amount', small, 20000, 0.001, 20, undefined, undefined],
    ['a cost', small, 5000, 0.002, 10, undefined, undefined],
    ['a cost that needs rounding', small, 3000, 0.00334, 10, undefined, undefined],
    ['no price', small, 0, 0.001, 10, undefined, undefined],
    ['a largest cost', large, 1000, 0, 0, 50, 50000],
    ['a largest amount', large, 100, 0, 0, 100, 10000],
    ['a largest amount without a price', large, '', 0, 0, 100, 50000],
    ['no limits', free, 1000, undefined, undefined, undefined, undefined],
    // 0.01 × 35 is 0.35000000000000003 in binary figures, which would round up to 0.36.
    ['decimals', pair({ limit: { amount: { min: 0.01 } } }), 35, 0.01, 0.35, undefined, undefined],
  ])('from %s', (_, symbol, price, minAmount, minCost, maxAmount, maxCost) => {
    // The stricter limit wins in both units. With `small`, a price of 20000 turns 0.001 coins into
    // a cost of 20, which is above 10. At 3000, 10 ÷ 3000 = 0.00333… is rounded up to 0.00334,
    // since rounding down would fall below the minimum cost.
    expect([
      rules.getMinAmount(symbol, price),
      rules.getMinCost(symbol, price),
      rules.getMaxAmount(symbol, price),
      rules.getMaxCost(symbol, price),
    ]).toEqual([minAmount, minCost, maxAmount, maxCost]);
  });
});

describe('the figures of an order', () => {
  // Validation throws plain strings, so returning the caught value lets one column hold both
  // results and messages.
  const outcome = (parse: () => { toString(): string }) => {
    try {
      return parse().toString();
    } catch (validationError) {
      return validationError;
    }
  };

  it.each([
    ['', 'trade_error_input_price', false],
    ['0', 'trade_error_price_too_low {"price":"0.01"}', false],
    ['0.0199', '0.01', true],
    ['1000000.01', 'trade_error_price_too_high {"price":"1000000"}', false],
    ['1000000', '1000000', true],
  ])('price %j: %s', (price, result, isValid) => {
    // Figures are cut, not rounded to the nearest: 0.0199 becomes 0.01. Both limits belong to the
    // range, so exactly 1000000 passes.
    expect(outcome(() => rules.parsePriceSupportTrading(price, btcUsdt, $st))).toBe(result);
    expect(rules.checkPrice(price, btcUsdt)).toBe(isValid);
  });

  it.each([
    ['', 'trade_error_input_quantity'],
    // The minimum cost of an order is 5 USDT: at a price of 25000 this is 0.0002 BTC.
    ['0.000199', 'trade_error_low_amount {"amount":"0.0002 BTC"}'],
    ['0.00020999', '0.0002'],
    ['40', '40'],
    ['40.00001', 'trade_error_high_amount {"amount":"40 BTC"}'],
  ])('amount %j: %s', (amount, result) => {
    // The check uses the cut figure: 0.000199 becomes 0.00019 and is too small, while 0.00020999
    // becomes 0.0002 and just passes.
    expect(outcome(() => rules.parseAmountSupportTrading(amount, btcUsdt, 25000, $st))).toBe(
      result,
    );
  });

  it('rejects a figure that is rounded to 0, even for a pair without limits', () => {
    // `free` has no minimum that could reject the 0 first, so the separate check for zero has to
    // do it.
    const price = outcome(() => rules.parsePriceSupportTrading('0.009', free, $st));
    const amount = outcome(() => rules.parseAmountSupportTrading('0.000009', free, 25000, $st));
    expect([price, amount]).toEqual(['trade_error_input_price', 'trade_error_input_quantity']);
  });

  it.each([
    ['', 'no cost'],
    ['4.999', 'trade_error_low_cost {"cost":"5 USDT"}'],
    ['5.009', '5'],
    ['1000000.01', 'trade_error_high_cost {"cost":"1000000 USDT"}'],
  ])('cost %j: %s', (cost, result) => {
    // 4.999 is cut to 4.99 and misses the minimum of 5, though rounding to the nearest would have
    // let it pass.
    expect(outcome(() => rules.parseCostSupportTrading(cost, btcUsdt, 25000, $st))).toBe(result);
  });
});
