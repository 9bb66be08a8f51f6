/*
 * Checks the form of a futures grid from its inputs to the request or the validation error, and
 * the margin rules on which its liquidation price rests. `paramsOf` runs the form's hook on a
 * shared set of inputs with a few changes, and `requestOrError` passes its result on to the
 * request builder. The position at each grid line and the maintenance margin rates are also tested
 * directly, so a wrong liquidation price can be traced to its source. One group of numbers runs
 * through the cases: a balance of 389 at leverage 5 allows an investment of 1945, which is one
 * coin for each of the 20 grids.
 */
import {
  checkMarketSupportFutureTrade,
  type GRID_TREND,
  type GridProParam,
  MARKET_ORDER_SUPPORT_DESC,
  SafeDecimal,
} from '@kestrelvane/trade_lib';
import { act, renderHook } from '@testing-library/react';
import { NEVER, throwError } from 'rxjs';
import { describe, expect, it, onTestFinished, vi } from 'vitest';
import { formAPI } from '../__fixtures__/formAPI';
import { $st, btcUsdt } from '../__fixtures__/forms';
import { createPriceLadder } from '../grids/priceLadder';
import { ByBitFutureMarginCalculator } from './ByBitFutureMarginCalculator';
import { FTXFutureMarginCalculator } from './FTXFutureMarginCalculator';
import { type FutureGridUserParams, GridFutureProcessor } from './GridFutureProcessor';
import { getGridsEachAverageOpenPriceAndPositions } from './gridPositions';
import { MXCFutureMarginCalculator } from './MXCFutureMarginCalculator';
import { useMarginCalculator } from './marginCalculators';

/** The inputs for a grid with 21 lines from 90 to 110 and the price at the middle line. */
const form = {
  trend: 'long' as GRID_TREND,
  top: '110',
  bottom: '90',
  invest: '1945',
  quote: '389',
  trigger: '',
  stopLoss: '',
  market: 'bybit',
  leverage: 5,
  symbol: btcUsdt,
};
type Form = typeof form;

/**
 * Runs the hook with 21 lines, an opening price of 100 and no base coins. The API is given the
 * same market as the form, so a case changes both by naming one market.
 */
function paramsOf(changes: Partial<Form>, tradeAPI = formAPI): FutureGridUserParams {
  const now = { ...form, ...changes };
  const inputs: Parameters<typeof GridFutureProcessor.useUserParams> = [
    now.trend,
    now.top,
    now.bottom,
    '21',
    now.invest,
    0,
    'arithmetic',
    '0',
    now.quote,
    now.trigger,
    now.stopLoss,
    '',
    '100',
    now.symbol,
    now.market,
    { ...tradeAPI, market: now.market },
    'future_grid',
    now.leverage,
    'text',
    '',
  ];
  // The inputs are built outside the render: another `tradeAPI` object in the next render would
  // start its requests again.
  return renderHook(() => GridFutureProcessor.useUserParams(...inputs)).result.current;
}

/**
 * Returns the request, or whatever was thrown. Validation errors are thrown as plain strings, so
 * the cases can compare them with `toBe`; any other error is returned too and fails the
 * comparison.
 */
const requestOrError = (changes: Partial<Form>, tradeAPI = formAPI) => {
  try {
    return GridFutureProcessor.getCreateOrderRequest(paramsOf(changes, tradeAPI), $st);
  } catch (validationError) {
    return validationError;
  }
};

const contracts = {
  ...btcUsdt,
  contractSize: 0.0001,
  maintenanceMarginRate: '0.01',
  riskBaseVol: 1000000,
  riskIncrVol: 500000,
  riskIncrMmr: 0.01,
};

// The margin rate moves the price: an investment of 2,500,000 raises bybit's rate from 0.005 to
// 0.015, and the long grid's liquidation price from 78.29 to 79.26. The text is empty where no
// price can be estimated, without an investment, and when top and bottom are equal.
describe('the liquidation price of a futures grid', () => {
  // The expected prices were calculated line by line with exact fractions.
  it.each<[string, Partial<Form>, string, string]>([
    ['bybit', {}, '78.29', '122.78'],
    ['bybit', { trigger: '105' }, '79.7', '126.37'],
    ['bybit', { invest: '2500000', quote: '500000' }, '79.26', '121.75'],
    ['bitget', {}, '78.24', '122.61'],
    ['mxc', { symbol: contracts }, '79.75', '124.32'],
    // On FTX the whole balance backs the position, not only its own margin.
    ['ftx', {}, '89.47', '110.55'],
    ['binance', {}, '78.12', '122.81'],
    ['binance', { invest: '200000', quote: '40000' }, '78.44', '121.94'],
    ['okex', {}, '', ''],
    ['bybit', { invest: '' }, '', ''],
    ['bybit', { top: '90' }, '', ''],
  ])('on %s with %j is %s for a long grid, %s for a short one', (market, changes, long, short) => {
    expect(paramsOf({ ...changes, market }).liquidation_price).toBe(long);
    expect(paramsOf({ ...changes, market, trend: 'short' }).liquidation_price).toBe(short);
  });

  // Each row holds the line's price, the average price and the coins held there. At 95 a long grid
  // holds (95 + 2 × 100) ÷ 3 = 98.33 on average, at 90 it holds 385 ÷ 4 = 96.25. The short grid
  // mirrors this with 415 ÷ 4 = 103.75 at its top. At the line where nothing is held, the opening
  // price stands as the average.
  it.each<[GRID_TREND, number[][]]>([
    [
      'long',
      [
        [90, 96.25, 4],
        [95, 98.33333333, 3],
        [100, 100, 2],
        [105, 100, 1],
        [110, 100, 0],
      ],
    ],
    [
      'short',
      [
        [110, 103.75, 4],
        [105, 101.66666667, 3],
        [100, 100, 2],
        [95, 100, 1],
        [90, 100, 0],
      ],
    ],
  ])('follows from the position of a %s grid at each line', (trend, lines) => {
    // The investment buys one coin for each grid: 90 + 95 + 2 × 100.
    const ladder = createPriceLadder(110, 90, 5, 'arithmetic');
    const plan = {
      ladder,
      trend,
      invest: '385',
      openPrice: '100',
      leverage: 5,
      fee: 0,
      earnAvailable: '',
    };
    // Rounding to 8 places makes repeating fractions such as 295 ÷ 3 comparable.
    expect(
      [...getGridsEachAverageOpenPriceAndPositions(plan, btcUsdt)].map(
        ({ gridPrice, avgPrice, position }) =>
          [gridPrice, avgPrice, position].map((value) => value.toDecimalPlaces(8).toNumber()),
      ),
    ).toEqual(lines);
  });
});

it('knows the margin rules of every exchange that offers futures grids', () => {
  const calculatorOf = (market: string) =>
    renderHook(() => useMarginCalculator(formAPI, market, btcUsdt)).result.current.calculator;
  // The markets come from the library's own table, so one that gains futures support without a
  // calculator here is named in the failure.
  const markets = Object.keys(MARKET_ORDER_SUPPORT_DESC).filter(checkMarketSupportFutureTrade);
  expect(markets.filter((market) => !calculatorOf(market))).toEqual([]);
});

it('does not wait for the margin rules of an exchange for ever', () => {
  // The clock has to be replaced before the hook renders, or its timers would run in real time.
  // The restoring callback runs even if an expectation fails.
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const api = { requestBinanceLeverageConfigures: () => throwError(() => 'offline') };
  const { result } = renderHook(() => useMarginCalculator(api, 'binance', btcUsdt));
  // The request has already failed by now, yet the hook still counts as loading. Only after the
  // simulated minute does it give up.
  expect(result.current.isLoading).toBe(true);
  act(() => vi.advanceTimersByTime(60_000));
  expect(result.current.isLoading).toBe(false);
});

describe('the maintenance margin rate', () => {
  const decimal = (value: number) => new SafeDecimal(value);

  // The first step begins just above 1,000,000. At 2,500,000 the excess of 1,500,000 counts as two
  // steps: 0.005 + 2 × 0.005 = 0.015.
  it.each([
    [1000000, 0.005],
    [1000000.01, 0.01],
    [2500000, 0.015],
    // The margin rate of this position has grown in a billion steps. A loop over them would freeze
    // the app.
    [1e15, 5000000],
  ])('on bybit for a position worth %d: %d', (value, rate) => {
    const calculator = new ByBitFutureMarginCalculator(btcUsdt);
    // One coin at a price of `value` makes the position worth exactly that value.
    expect(calculator.getMaintenanceMarginRate(decimal(1), decimal(value)).toNumber()).toBe(rate);
  });

  // Without a contract size the rate is 0. A negative step stops the growth, so the pair's own
  // rate of 0.01 remains.
  it.each([
    [{}, 0.02],
    [{ contractSize: undefined }, 0],
    [{ riskIncrVol: -1 }, 0.01],
  ])('on mxc for a pair with %j: %d', (fields, rate) => {
    const calculator = new MXCFutureMarginCalculator({ ...contracts, ...fields });
    expect(calculator.getMaintenanceMarginRate(decimal(1.2), decimal(100)).toNumber()).toBe(rate);
  });

  // Leverage 7 falls into tier 10: 0.1 × 0.6 = 0.06. Tier 50 gives 0.02 × 0.6 = 0.012, until
  // 10,000 BTC raise the initial rate to 0.2 and the result to 0.12. The unlisted coin has no such
  // growth. Leverage 150 exceeds the last tier and is treated as tier 1.
  it.each([
    ['BTC.SWAP', 20, 7, 0.06],
    ['BTC.SWAP', 20, 20, 0.03],
    ['BTC.SWAP', 20, 21, 0.012],
    ['BTC.SWAP', 10000, 21, 0.12],
    ['NEW.SWAP', 10000, 21, 0.012],
    ['BTC.SWAP', 20, 150, 0.6],
  ])('on ftx for %s, %d coins at leverage %d: %d', (base, position, leverage, rate) => {
    const calculator = new FTXFutureMarginCalculator({ ...btcUsdt, base });
    expect(
      calculator.getMaintenanceMarginRate(decimal(position), decimal(1), leverage).toNumber(),
    ).toBe(rate);
  });
});

describe('the form of a futures grid', () => {
  // The investment splits into a margin of 1945 ÷ 5 = 389 and a debt of 1556. The lowest step
  // earns the most: (91 − 90 − 181 × 0.0004) ÷ 90 = 0.0103.
  it.each<[string, Partial<Form>, Partial<FutureGridUserParams>]>([
    [
      'a position',
      {},
      {
        earnInvest: '389',
        debtInvest: '1556',
        totalAvailable: '1945',
        // A minimum of 50.003 is rounded up to 5 × 10.01, since 10.01 is the smallest margin with
        // two decimals that covers it.
        minInvest: '50.05',
        investState: { state: 'normal', min: '50.05', max: '1945' },
        fee: '0.0004',
        calculateFee: '0.0004',
        // The highest step earns (110 − 109 − 219 × 0.0004) ÷ 109.
        profitPerGrid: [0.0084, 0.0103],
        debt_rate: '0.0123457%',
        minLeverage: 2,
        maxLeverage: 5,
        isFullPosition: false,
      },
    ],
    [
      'an investment above the balance',
      { invest: '1945.01' },
      {
        investState: { state: 'large', min: '50.05', max: '1945' },
      },
    ],
    [
      'nothing yet',
      { invest: '' },
      {
        earnInvest: '',
        debtInvest: '',
        emptyErrors: ['trading_total_investment'],
      },
    ],
    ['a fixed fee', { market: 'bitget' }, { fee: '0.0006', calculateFee: '0.0006' }],
    [
      'an exchange with caps',
      { market: 'binance' },
      {
        calculateFee: '0.0004',
        exchangeLeverageMaxRate: 20,
        exchangeLeverageMaxPosition: 250000,
      },
    ],
  ])('shows %s', (_, changes, shown) => {
    expect(paramsOf(changes)).toMatchObject(shown);
  });

  it('sends only the margin as the investment', () => {
    // `satisfies` lets the compiler reject a misspelt or wrongly typed field in the expected
    // object.
    expect(requestOrError({})).toMatchObject({
      type: 'future_grid',
      earn_coin: 'USDT',
      leverage: '5',
      base_total_investment: '0',
      quote_total_investment: '389',
    } satisfies Partial<GridProParam>);
  });

  // At leverage 5 the range may reach a fifth of the price to either side, from 80 to 120. Each
  // case breaks one rule and keeps the others: the balance of 60,000 covers 300,000 at leverage 5,
  // so only the exchange's cap of 250,000 is exceeded. On ftx a bottom of 85 is within the range,
  // but the liquidation price is not below it.
  it.each<[string, Partial<Form>]>([
    ['trade_error_low_cost {"cost":"50.05 USDT"}', { invest: '50.04' }],
    ['trade_error_balance_not_enough', { invest: '1945.01' }],
    ['gird_future_leverage_rate_greater_than_max {"max":20}', { market: 'binance', leverage: 21 }],
    [
      'EXCEED_MAX_POSITION {"max":250000}',
      {
        market: 'binance',
        invest: '250000.01',
        quote: '60000',
      },
    ],
    ['grid_future_low_bottom {"min":"80"}', { bottom: '79.99' }],
    // The exchange accepts no price below 0.80001 times the present one.
    [
      'grid_future_low_bottom {"min":"80.01"}',
      { bottom: '80', symbol: { ...btcUsdt, multiplierDown: 0.80001 } },
    ],
    ['grid_future_high_top {"max":"120"}', { bottom: '80', top: '120.01' }],
    ['grid_future_high_top {"max":"120"}', { trend: 'short', top: '120.01' }],
    ['grid_future_low_bottom {"min":"80"}', { trend: 'short', top: '120', bottom: '79.99' }],
    // The highest allowed top is 30000 × 4 ÷ 3. Multiplying by the rounded factor 1.333… instead
    // would miss 40000.
    [
      'grid_future_high_top {"max":"40000"}',
      {
        trend: 'short',
        trigger: '30000',
        bottom: '29000',
        top: '40000.01',
        leverage: 3,
        quote: '1000',
      },
    ],
    ['grid_future_high_top {"max":"105"}', { symbol: { ...btcUsdt, multiplierUp: 1.05 } }],
    ['liquidation_price_need_less_than_bottom', { market: 'ftx', bottom: '85' }],
    ['liquidation_price_need_greater_than_top', { market: 'ftx', trend: 'short', top: '111' }],
  ])('shows the error %s', (message, changes) => {
    expect(requestOrError(changes)).toBe(message);
  });

  // The limits are binance's liquidation prices from above, 78.12 and 122.81. A stop loss equal to
  // them is already too late; one hundredth before is accepted.
  it.each<[GRID_TREND, reached: string, tooLate: string, message: string]>([
    ['long', '78.13', '78.12', 'grid_bullish_stop_loss_error_liquidation'],
    ['short', '122.8', '122.81', 'grid_bealish_stop_loss_error_liquidation'],
  ])('lets a %s position stop only before its liquidation', (trend, reached, tooLate, message) => {
    const binance = { market: 'binance', trend };
    expect(requestOrError({ ...binance, stopLoss: reached })).toMatchObject({ loss_stop: reached });
    expect(requestOrError({ ...binance, stopLoss: tooLate })).toBe(
      `${message} {"price":"${tooLate}","quote":"USDT"}`,
    );
    // The request never answers, so the liquidation price stays unknown. Even a stop loss that
    // would be accepted is then refused until the margin rules arrive.
    const slowAPI = { ...formAPI, requestBinanceLeverageConfigures: () => NEVER };
    expect(requestOrError({ ...binance, stopLoss: reached }, slowAPI)).toBe(
      'grid_liquidation_price_loading',
    );
    // Of this exchange, no liquidation price is ever known.
    const okex = { market: 'okex', trend };
    expect(requestOrError({ ...okex, stopLoss: tooLate })).toMatchObject({ loss_stop: tooLate });
  });

  it('may reach any top without leverage, except where the exchange limits prices', () => {
    // At leverage 1 the investment may not exceed the balance itself, hence 389.
    const wide = { leverage: 1, invest: '389', bottom: '50', top: '1000' };
    expect(requestOrError(wide)).toMatchObject({ top: '1000' });
    // The exchange's own limit still holds without leverage: 100 × 1.05 = 105.
    expect(requestOrError({ ...wide, symbol: { ...btcUsdt, multiplierUp: 1.05 } })).toBe(
      'grid_future_high_top {"max":"105"}',
    );
  });

  it('is accepted on an exchange for which no liquidation price can be estimated', () => {
    // The empty liquidation price must not be compared with the top, or no short grid could be
    // created on this exchange.
    expect(requestOrError({ market: 'okex', trend: 'short' })).toMatchObject({ leverage: '5' });
  });
});
