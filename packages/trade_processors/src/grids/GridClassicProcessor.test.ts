/*
 * Tests how the inputs of a classic grid become a request, an error or the figures in the form.
 * Each case changes a few inputs of one shared, valid form and runs the real hook with them; its
 * result is then compared directly or handed to the processor's functions. Expected requests are
 * described the same way, as changes to one shared request. Nothing waits for an answer, so a
 * query has to reply at once to count, and cases about slow or failing services replace it with a
 * stream that stays silent or throws.
 */
import type { GRID_TREND, GRID_TYPE, GridProParam } from '@kestrelvane/trade_lib';
import { renderHook } from '@testing-library/react';
import { NEVER, of, throwError } from 'rxjs';
import { describe, expect, it } from 'vitest';
import { formAPI } from '../__fixtures__/formAPI';
import { $st, btcUsdt } from '../__fixtures__/forms';
import { GridClassicProcessor } from './GridClassicProcessor';
import type { GridQueries } from './GridQueries';
import type { UserParams } from './UserParams';

const tradeAPI: GridQueries = {
  ...formAPI,
  // Both minimums have more digits than the pair allows, which makes the rounding visible: 250.001
  // has to appear as 250.01 and 0.0100001 as 0.01001. Rounding down would suggest an investment
  // that is below the minimum.
  checkGridOrderCanCreate: () =>
    of({ result: true, min_base_investment: '0.0100001', min_quote_investment: 250.001 }),
};

/** The inputs for a grid with eleven lines from 20000 to 30000 and the price at the middle line. */
const form = {
  earnCoin: 'USDT',
  trend: 'long' as GRID_TREND,
  top: '30000',
  bottom: '20000',
  count: '11',
  invest: '1000',
  /** The slider's position. Above 0 it determines the investment in place of `invest`. */
  slider: 0,
  gridType: 'arithmetic' as GRID_TYPE,
  base: '1',
  quote: '5000',
  useAllCoins: false,
  trigger: '',
  stopLoss: '',
  takeProfit: '',
  price: '25000',
  botType: 'grid_v3' as GridProParam['type'],
  openPriceLimit: '',
  tradeAPI,
};
type Form = typeof form;

function paramsOf(changes: Partial<Form>): UserParams {
  const now = { ...form, ...changes };
  // The inputs are positional and many of them are strings, so two swapped neighbours would still
  // compile. The 150 is the maximum number of grids, on which the cases with 151 lines rely, and
  // the last 1 is the refresh key.
  const inputs: Parameters<typeof GridClassicProcessor.useUserParams> = [
    now.earnCoin,
    now.earnCoin,
    now.trend,
    now.top,
    now.bottom,
    now.count,
    now.invest,
    now.slider,
    now.gridType,
    150,
    now.base,
    now.quote,
    now.useAllCoins,
    now.trigger,
    now.stopLoss,
    now.takeProfit,
    now.price,
    btcUsdt,
    'quilmo.v2',
    now.tradeAPI,
    now.botType,
    now.slider > 0 ? 'slider' : 'text',
    now.openPriceLimit,
    1,
  ];
  return renderHook(() => GridClassicProcessor.useUserParams(...inputs)).result.current;
}

const requestOf = (changes: Partial<Form>) =>
  GridClassicProcessor.getCreateOrderRequest(paramsOf(changes), $st);

/**
 * A form that earns USDT puts its whole investment on the quote side. `open_price` remains the
 * current price of 25000 even in the case with a trigger price, since that case doesn't replace
 * it.
 */
const request: GridProParam = {
  base: 'BTC',
  quote: 'USDT',
  type: 'grid_v3',
  top: '30000',
  bottom: '20000',
  row: 11,
  grid_type: 'arithmetic',
  earn_coin: 'USDT',
  trend: 'long',
  base_total_investment: '0',
  quote_total_investment: '1000',
  loss_stop: '',
  profit_stop: '',
  condition: '',
  condition_direction: undefined,
  open_position_buy_limit: undefined,
  open_position_sell_limit: undefined,
  open_price: '25000',
  leverage: '1',
};

/**
 * At the price of 25000 these 0.04 coins are worth 1000 USDT, as much as the investment of the
 * shared form. That is why both have the same fraction of base coins further down.
 */
const shortGrid = {
  botType: 'short_grid',
  earnCoin: 'BTC',
  trend: 'short',
  invest: '0.04',
} as const;

describe('the request of a grid', () => {
  // In the case without limits, the grid is worth 0.05 × 25000 + 1100 = 2350. Twice the fee of
  // 0.001 on that is 4.7, which gives 1104.7 in money. In coins it is 4.7 ÷ 25000 = 0.000188,
  // rounded up to 0.00019. The short grid may first sell down to 25000 × 0.99 = 24750. With both
  // coins, the open price limit is expected to leave no trace in the request. The slider selects
  // 0.01 of the balance of 1 coin, hence the same quantity as the typed one.
  it.each<[string, Partial<Form>, Partial<GridProParam>]>([
    ['with the inputs unchanged', {}, {}],
    // The investments are the coins that the grid needs, and twice the fees.
    [
      'of both coins, before the limits of its orders are known',
      {
        useAllCoins: true,
        invest: '0.01',
        tradeAPI: { ...tradeAPI, queryTradeLimit: () => NEVER },
      },
      {
        per_volume: '0.01',
        base_total_investment: '0.05019',
        quote_total_investment: '1104.7',
      },
    ],
    [
      'that begins at a higher price, and must not buy far above it',
      {
        trigger: '25012.51',
        openPriceLimit: '0.05',
      },
      {
        condition: '25012.51',
        condition_direction: '1',
        // The highest price for the first purchase is 25012.51 × 1.05 = 26263.1355, rounded down.
        open_position_buy_limit: '26263.13',
      },
    ],
    [
      'with prices of 0, which count as empty',
      { trigger: '0', stopLoss: '0', takeProfit: '0.0' },
      {},
    ],
    [
      'with its stops just outside',
      { takeProfit: '30000.01', stopLoss: '19999.99' },
      {
        profit_stop: '30000.01',
        loss_stop: '19999.99',
      },
    ],
    [
      'that earns the coin',
      { ...shortGrid, openPriceLimit: '0.01' },
      {
        type: 'short_grid',
        earn_coin: 'BTC',
        trend: 'short',
        base_total_investment: '0.04',
        quote_total_investment: '0',
        open_position_sell_limit: '24750',
      },
    ],
    // The grid has 5 lines above the price, and 5 below whose prices add up to 110000. The base
    // investment is 0.05 and twice the smallest order, the quote investment 1100 and twice the
    // smallest cost.
    [
      'of both coins',
      { useAllCoins: true, invest: '0.01', openPriceLimit: '0.05' },
      {
        per_volume: '0.01',
        base_total_investment: '0.052',
        quote_total_investment: '1110',
      },
    ],
    [
      'of both coins, with the quantity that the slider selects',
      { useAllCoins: true, invest: '', slider: 0.01 },
      {
        per_volume: '0.01',
        base_total_investment: '0.052',
        quote_total_investment: '1110',
      },
    ],
  ])('%s', (_, changes, block) => {
    // `toEqual` treats a field that is `undefined` like an absent one, so the conditions and
    // limits of the shared request need not exist as keys.
    expect(requestOf(changes)).toEqual({ ...request, ...block });
  });

  it.each<[string, Partial<Form>]>([
    ['trade_params_not_fill_enough', { count: '' }],
    ['trade_query_ticker_error', { price: '' }],
    [
      'trade_error_query_fee {"error":"not back"}',
      {
        tradeAPI: { ...tradeAPI, queryQuilmoFeeRate: () => NEVER },
      },
    ],
    ['grid_count_range_wrong {"min":2,"max":150}', { count: '1' }],
    ['grid_count_range_wrong {"min":2,"max":150}', { count: '151' }],
    ['grid_row_wrong', { ...shortGrid, count: '151' }],
    ['gird_price_range_error', { bottom: '30000' }],
    ['grid_bullish_take_profit_error', { takeProfit: '30000' }],
    ['grid_bullish_stop_loss_error', { stopLoss: '20000' }],
    ['grid_bealish_take_profit_error', { ...shortGrid, takeProfit: '20000' }],
    ['grid_bealish_stop_loss_error', { ...shortGrid, stopLoss: '30000' }],
    ['trade_error_condition_need_greater_than {"rate":"0.05%"}', { trigger: '25012.5' }],
    ['trade_error_condition_need_less_than {"rate":"0.05%"}', { trigger: '24987.5' }],
    ['trade_error_low_cost {"cost":"250.01 USDT"}', { invest: '250' }],
    ['trade_error_low_amount {"amount":"0.01001 BTC"}', { ...shortGrid, invest: '0.01' }],
    ['trade_error_low_amount {"amount":"0.001 BTC"}', { useAllCoins: true, invest: '0.0009' }],
    ['trade_error_balance_not_enough', { invest: '5000.01' }],
    ['trade_error_balance_not_enough', { invest: '0.01', useAllCoins: true, base: '0.05199' }],
    ['trade_error_balance_not_enough', { invest: '0.01', useAllCoins: true, quote: '1109.99' }],
    // A grid of two lines that are only 10 apart earns less than its fees.
    ['grid_error_profit_per_grid_is_zero', { bottom: '29990', count: '2' }],
  ])('fails with %s', (message, changes) => {
    // A text given to `toThrow` has to occur somewhere in the message. Expected texts consist of a
    // translation key and its values as JSON, so they don't depend on any wording.
    expect(() => requestOf(changes)).toThrow(message);
  });
});

describe('what the form shows', () => {
  // The profits are 0.03244 and 0.04795 before they are rounded to four digits. A "-" counts as an
  // empty input. The balance of 249.999 is rounded down to 249.99; an investment of 250 is then
  // both above the balance and below the minimum, and "large" has to win. With both coins, the
  // minimum and the balance are quantities of the base coin, not money.
  it.each<[string, Partial<Form>, Partial<UserParams>]>([
    [
      'the whole grid',
      {},
      {
        // The highest grid earns (30000 × 0.999 − 29000 × 1.001) ÷ 29000, and the lowest one (21000
        // × 0.999 − 20000 × 1.001) ÷ 20000.
        profitPerGrid: [0.0324, 0.048],
        minInvest: '250.01',
        totalAvailable: '5000',
        investPercent: 0.2,
        investState: { state: 'normal', min: '250.01', max: '5000' },
        fee: '0.001',
        feeError: '',
        emptyErrors: [],
      },
    ],
    [
      'only which inputs are missing',
      { top: '', bottom: '-', count: '', invest: '' },
      {
        profitPerGrid: undefined,
        minInvest: '',
        investState: { state: 'normal', min: '', max: '5000' },
        emptyErrors: [
          'grid_order_low',
          'grid_order_high',
          'gird_row_count',
          'trading_total_investment',
        ],
      },
    ],
    [
      'an investment below the minimum',
      { invest: '250' },
      { investState: { state: 'small', min: '250.01', max: '5000' } },
    ],
    [
      'an investment of the whole balance',
      { invest: '5000' },
      {
        investPercent: 1,
        investState: { state: 'normal', min: '250.01', max: '5000' },
      },
    ],
    [
      'an investment above a balance that is below the minimum',
      { invest: '250', quote: '249.999' },
      {
        investState: { state: 'large', min: '250.01', max: '249.99' },
      },
    ],
    [
      'both coins',
      { useAllCoins: true, invest: '' },
      {
        minInvest: '0.001',
        totalAvailable: '1',
        needBase: '',
        emptyErrors: ['trade_grid_per_volume'],
      },
    ],
    [
      'the reason for a missing fee',
      {
        tradeAPI: { ...tradeAPI, queryQuilmoFeeRate: () => throwError(() => 'closed') },
      },
      { fee: '', feeError: 'not back', profitPerGrid: undefined },
    ],
  ])('%s', (_, changes, shown) => {
    // Only the listed fields are compared, but a listed array has to match completely:
    // `emptyErrors: []` demands that no input is reported as missing.
    expect(paramsOf(changes)).toMatchObject(shown);
  });

  it.each<[string, Partial<Form>]>([
    // The grid first holds 5 of its quantities in base coins, and money that is worth 4.4
    // quantities: the fraction is about 5 ÷ 9.4.
    ['0.5318', {}],
    ['0.5318', shortGrid],
    ['0.5317', { useAllCoins: true, invest: '0.01' }],
    // With a price above the grid, only the reserve for fees is held in base coins; with a price
    // below it, everything but the reserve.
    ['0.0021', { price: '31000' }],
    ['0.998', { price: '19000' }],
    // The trigger price replaces the current price, since the bot starts there.
    ['0.5318', { price: '31000', trigger: '25000' }],
    ['0', { count: '' }],
  ])('holds %s of its value in base coins at first, with %j', (fraction, changes) => {
    // The result is text with at most four digits, so `toBe` also fixes its rounding. A form
    // without a count has no grid to calculate, and gives "0" instead of an error.
    expect(GridClassicProcessor.calculateBasePercentage(paramsOf(changes))).toBe(fraction);
  });
});
