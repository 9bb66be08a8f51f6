/*
 * Tests the form for grids on borrowed coins, with its two kinds of loan. With leverage, the
 * investment already includes the debt; with a pledge, the user's own coins secure a debt in the
 * other coin. Cases change a few inputs of one shared form, run the real hook, and then look at
 * the amounts shown, the request, the errors, or how close a stop may come to the liquidation
 * price.
 */
import type { GRID_TREND, GridProParam } from '@kestrelvane/trade_lib';
import { renderHook } from '@testing-library/react';
import { NEVER } from 'rxjs';
import { describe, expect, it } from 'vitest';
import { formAPI } from '../__fixtures__/formAPI';
import { $st, btcUsdt } from '../__fixtures__/forms';
import { GridLeverageProcessor, type LeverageUserParams } from './GridLeverageProcessor';

/**
 * With leverage 3, the balance of 100 allows a debt of 200 and thus an investment of up to 300.
 */
const form = {
  earnCoin: 'USDT',
  trend: 'long' as GRID_TREND,
  top: '30000',
  bottom: '20000',
  invest: '100',
  quote: '100',
  trigger: '',
  stopLoss: '',
  botType: 'leverage_grid' as GridProParam['type'],
  leverage: 3,
};
type Form = typeof form;

/**
 * The API is a separate argument, so that a case can withhold the loan terms without touching the
 * inputs. The grid has eleven lines, a current price of 25000 and a balance of 1 base coin
 * throughout.
 */
function paramsOf(changes: Partial<Form>, tradeAPI = formAPI): LeverageUserParams {
  const now = { ...form, ...changes };
  const inputs: Parameters<typeof GridLeverageProcessor.useUserParams> = [
    now.earnCoin,
    now.earnCoin,
    now.trend,
    now.top,
    now.bottom,
    '11',
    now.invest,
    0,
    'arithmetic',
    '1',
    now.quote,
    now.trigger,
    now.stopLoss,
    '',
    '25000',
    btcUsdt,
    'quilmo.v2',
    tradeAPI,
    now.botType,
    now.leverage,
    'text',
    '',
  ];
  return renderHook(() => GridLeverageProcessor.useUserParams(...inputs)).result.current;
}

const loan = { botType: 'loan_grid', leverage: 2 } as const;
/**
 * Here the leverage multiplies the pledge: 0.5 coins are worth 12500 at 25000, and twice that is
 * the debt of 25000. The investment of 0.5 remains entirely the user's own.
 */
const pledgedCoins = { ...loan, earnCoin: 'BTC', invest: '0.5' };
const pledgedMoney = { ...loan, trend: 'short' as const, invest: '100' };

describe('a grid on borrowed coins', () => {
  // An investment of 100 with leverage 3 is one third the user's own. That part is rounded up to
  // 33.34 and the debt down to 66.66, so they still add up to 100. The same holds for 0.33334 and
  // 0.66666 coins. The debt against pledged money is 100 × 2, converted at the trigger price
  // because the grid starts there. What is missing is named differently for leverage and for a
  // pledge.
  it.each<[string, Partial<Form>, Partial<LeverageUserParams>]>([
    [
      'leverage',
      {},
      {
        debtCoin: 'USDT',
        debtAvailable: '200',
        totalAvailable: '300',
        earnInvest: '33.34',
        debtInvest: '66.66',
        // The interest is 0.000123 a day, rounded up.
        debt_rate: '0.013%',
        liquidation_bar: '1.1',
      },
    ],
    [
      'leverage that is lost at a round price',
      { invest: '200', trigger: '20100' },
      // The liquidation price is 1.1 times the debt of 133.33, divided by the coins that 200 buys
      // at 20100.
      { liquidation_price: '14740' },
    ],
    [
      'leverage on the coin',
      { earnCoin: 'BTC', trend: 'short', invest: '1' },
      {
        debtCoin: 'BTC',
        debtAvailable: '2',
        totalAvailable: '3',
        earnInvest: '0.33334',
        debtInvest: '0.66666',
      },
    ],
    [
      'money against pledged coins',
      pledgedCoins,
      {
        debtCoin: 'USDT',
        debtAvailable: '50000',
        totalAvailable: '1',
        earnInvest: '0.5',
        debtInvest: '25000',
      },
    ],
    [
      'coins against pledged money, at the trigger price',
      { ...pledgedMoney, trigger: '20100' },
      {
        debtCoin: 'BTC',
        // The debt is 200 ÷ 20100 coins.
        debtAvailable: '0.00995',
        debtInvest: '0.00995',
        totalAvailable: '100',
      },
    ],
    [
      'nothing yet',
      { invest: '' },
      {
        earnInvest: '',
        debtInvest: '',
        liquidation_price: '',
        emptyErrors: ['trade_leverage_invest'],
      },
    ],
    [
      'nothing yet against a pledge',
      { ...loan, invest: '-' },
      {
        emptyErrors: ['trade_pledge_invest'],
      },
    ],
  ])('%s', (_, changes, shown) => {
    expect(paramsOf(changes)).toMatchObject(shown);
  });

  it.each<[string, Partial<Form>, Partial<GridProParam>]>([
    [
      'leverage',
      {},
      {
        leverage: '3',
        base_total_investment: '0',
        quote_total_investment: '33.34',
      },
    ],
    [
      'a pledge',
      pledgedCoins,
      {
        type: 'loan_grid',
        leverage: '2',
        base_total_investment: '0.5',
        quote_total_investment: '0',
      },
    ],
  ])('sends only the user’s own part of the investment for %s', (_, changes, block) => {
    // The request contains 33.34 instead of the 100 that was entered, because the service gets the
    // leverage as well. Sending the full investment would count the borrowed part as the user's
    // own.
    const request = GridLeverageProcessor.getCreateOrderRequest(paramsOf(changes), $st);
    expect(request).toMatchObject(block);
  });

  // The starting price has to lie strictly inside the grid: a top or bottom equal to the current
  // price of 25000 fails, and so does a trigger price equal to the top. The last case exceeds the
  // 100 × 3 = 300 that is available by one cent.
  it.each<[string, Partial<Form>]>([
    ['grid_error_current_price_not_in_range', { top: '25000' }],
    ['grid_error_triggle_price_not_in_range', { trigger: '30000' }],
    ['grid_error_current_price_not_in_range', { ...pledgedMoney, bottom: '25000' }],
    ['trade_error_balance_not_enough', { invest: '300.01' }],
  ])('shows the error %s', (message, changes) => {
    expect(() => GridLeverageProcessor.getCreateOrderRequest(paramsOf(changes), $st)).toThrow(
      message,
    );
  });

  // Each pair of prices is one cent apart, with the liquidation price as the first one refused. A
  // long grid is liquidated when the price falls, so its stop has to be higher; for a short grid
  // it has to be lower. Equality counts as too late.
  it.each<[string, Partial<Form>, reached: string, tooLate: string]>([
    ['a leveraged grid', {}, '17233.34', '17233.33'],
    [
      'a reverse leveraged grid',
      { earnCoin: 'BTC', trend: 'short', invest: '1', botType: 'short_leverage_grid' },
      '35541.57',
      '35541.58',
    ],
    ['a long margin grid', pledgedCoins, '17585.04', '17585.03'],
    ['a short margin grid', pledgedMoney, '35058.01', '35058.02'],
  ])('lets %s stop only before its liquidation', (_, changes, reached, tooLate) => {
    const request = (stopLoss: string, tradeAPI = formAPI) =>
      GridLeverageProcessor.getCreateOrderRequest(
        paramsOf({ ...changes, stopLoss }, tradeAPI),
        $st,
      );
    expect(request(reached)).toMatchObject({ loss_stop: reached });
    // These spellings are part of the translation keys, so they have to match them exactly.
    const side = changes.trend === 'short' ? 'bealish' : 'bullish';
    expect(() => request(tooLate)).toThrow(
      `grid_${side}_stop_loss_error_liquidation {"price":"${tooLate}","quote":"USDT"}`,
    );
    // Without its loan terms, the liquidation price isn't known yet.
    const slowAPI = { ...formAPI, queryLeverageTradeInfo: () => NEVER };
    // This stop was accepted above, so the missing loan terms are the one reason for the error.
    // Without a stop there is nothing to compare, and the request goes through.
    expect(() => request(reached, slowAPI)).toThrow('grid_liquidation_price_loading');
    expect(request('', slowAPI)).toMatchObject({ loss_stop: '' });
  });

  it('shows no liquidation price before its loan terms are known', () => {
    const api = { ...formAPI, queryLeverageTradeInfo: () => NEVER };
    // Shows that these inputs do give a price once the terms are there. Otherwise the empty text
    // in the next check could have another cause.
    expect(paramsOf({ invest: '200' }).liquidation_price).not.toBe('');
    expect(paramsOf({ invest: '200' }, api).liquidation_price).toBe('');
  });

  // A pair without loan terms gives an empty list, not `undefined`.
  it.each([
    ['BTC', [2, 3, 5]],
    ['ETH', []],
  ])('for %s, offers the leverages %j', (base, rates) => {
    const { result } = renderHook(() =>
      GridLeverageProcessor.useLeverageRates(base, 'USDT', formAPI),
    );
    expect(result.current).toEqual(rates);
  });
});
