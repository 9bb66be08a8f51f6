/*
 * Checks where the decimals of a pair come from, and how prices and amounts are rounded to them.
 */
import { SafeDecimal } from '@kestrelvane/trade_lib';
import { expect, it } from 'vitest';
import { btcUsdt } from '../__fixtures__/forms';
import { NumberTradeUtils as utils } from './NumberTradeUtils';

const unlisted = { getSymbol: () => undefined };
const listed = { getSymbol: () => ({ ...btcUsdt, precision: 3, amount: 1 }) };

// Each row removes one more source of decimals. A precision of 0 falls through to the list, which
// gives 3 decimals: 1.234. The last price keeps all its 8 decimals.
it.each([
  ['its own decimals', unlisted, { precision: 1, amount: 2 }, 'USDT', '1.2', '1.23'],
  ['the decimals in the exchange’s list', listed, { precision: 0 }, 'USDT', '1.234', '1.2'],
  ['the default decimals for prices in money', unlisted, {}, 'USDT', '1.2345', '1.2345'],
  ['the default decimals for prices in coins', unlisted, {}, 'ETH', '1.23456789', '1.2345'],
])('rounds prices and amounts to %s', (_, api, decimals, quote, price, amount) => {
  const pair = { base: 'BTC', quote, ...decimals };
  expect(utils.toPriceBySymbol(api, 1.23456789, pair)).toBe(price);
  expect(utils.toAmountBySymbol(api, '1.23456789', pair)).toBe(amount);
});

it('keeps trailing zeros only in texts, and rounds in the given direction', () => {
  expect(utils.toPriceBySymbol(unlisted, 1.5, btcUsdt)).toBe('1.50');
  expect(utils.toPriceNumBySymbol(unlisted, '', btcUsdt)).toBe(0);
  // Rounding down, the default, would give 0.12345.
  expect(utils.toAmountNumBySymbol(unlisted, 0.123451, btcUsdt, SafeDecimal.ROUND_UP)).toBe(
    0.12346,
  );
});
