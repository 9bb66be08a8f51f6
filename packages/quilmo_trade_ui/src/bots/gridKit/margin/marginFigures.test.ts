/*
 * Checks the margin arithmetic with numbers that can be worked out by hand: the level before and
 * after a transfer, and the amount that can be withdrawn. `botOf` puts the changes of a test over
 * one common set of figures and builds the order and its grid from them. `level` rounds to two
 * decimals, so that results can be compared as text.
 */
import { getGridInnerOrder, NumberCommonUtils } from '@kestrelvane/trade_lib';
import { expect, it } from 'vitest';
import { gridBot } from '../__fixtures__/gridBot';
import { marginLevel, withdrawableMargin } from './marginFigures';

/**
 * At the default price of 20000, 0.1 BTC and 1000 USDT are worth 3000 USDT. The debt is the loan
 * plus the interest, 1900 + 100 = 2000 USDT.
 */
const borrowed = {
  base_amount: '0.1',
  quote_amount: '1000',
  loan_amount: '1900',
  interest_amount: '100',
  loan_coin: 'USDT',
  quote_margin: '1000',
  liquidate_price: '15000',
};
const botOf = (type: string, data: object = {}, latest = 20000) => {
  const order = gridBot(type, { ...borrowed, ...data });
  const grid = getGridInnerOrder(order);
  if (!grid) throw new Error(`${type} is no grid`);
  return { order, grid, latest };
};
const level = (...bot: Parameters<typeof marginLevel>) =>
  NumberCommonUtils.toFix(marginLevel(...bot), 2);

it('divides the holdings of a bot by its debt, before and after a transfer', () => {
  const bot = botOf('leverage_grid');
  // 3000 / 2000 = 1.50, 3500 / 2000 = 1.75 and 2600 / 2000 = 1.30. The last is the safe level
  // here, which is why 400 can be withdrawn although the margin is 1000.
  expect([level(bot), level(bot, 500), level(bot, -400)]).toEqual(['1.50', '1.75', '1.30']);
  expect(withdrawableMargin(bot).toNumber()).toBe(400);
});

it('counts the margin of a short bot in the coin that the bot has borrowed', () => {
  // Holdings of 0.3 BTC and 1,000 USDT are worth 0.35 BTC; the debt is 0.2 BTC.
  const bot = botOf('short_leverage_grid', {
    loan_coin: 'BTC',
    loan_amount: '0.19',
    interest_amount: '0.01',
    base_amount: '0.3',
    base_margin: '0.08',
  });
  // 0.35 / 0.2 = 1.75, and with 0.05 BTC more, 0.4 / 0.2 = 2.00.
  expect([level(bot), level(bot, 0.05)]).toEqual(['1.75', '2.00']);
  // A safe margin level needs 0.26 BTC, so 0.09 BTC could go, but the margin is only 0.08 BTC.
  expect(withdrawableMargin(bot).toNumber()).toBe(0.08);
  // At 50000, the 1000 USDT are worth only 0.02 BTC. The spare amount, 0.32 - 0.26 = 0.06, is now
  // below the margin of 0.08 and becomes the limit.
  expect(withdrawableMargin({ ...bot, latest: 50000 }).toNumber()).toBe(0.06);
});

it('gives level 0 to bots without a debt and to futures positions', () => {
  // Dividing by a debt of 0 has no useful result, so the level is fixed at 0, whatever is added.
  expect(level(botOf('leverage_grid', { loan_amount: '0', interest_amount: '0' }), 100)).toBe(
    '0.00',
  );
  expect(level(botOf('future_grid'))).toBe('0.00');
});
