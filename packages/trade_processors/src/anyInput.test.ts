/*
 * Feeds the order forms with random inputs and checks that no NaN or infinite figure reaches the
 * user or the request. An entry of `forms` draws its inputs once and returns a hook; the test
 * renders that hook, builds the request from what it shows, and searches both with brokenFigures.
 * A form may refuse the input, but only by throwing a text. The inputs come from a seeded
 * generator, so a failing run fails again with the same values as long as the order of draws stays
 * the same.
 */
import {
  createFakeAPI,
  ExchangeOrderSide,
  type ExchangeSymbol,
  FutureMarginType,
  GRID_TREND,
  GRID_TYPE,
  SmartRebalanceMode,
  SmartRebalanceSubType,
} from '@kestrelvane/trade_lib';
import { renderHook } from '@testing-library/react';
import { EMPTY } from 'rxjs';
import { expect, it } from 'vitest';
import { formAPI, futureAccount } from './__fixtures__/formAPI';
import { $st, btcUsdt } from './__fixtures__/forms';
import {
  CM_FSAGetOrderRequest,
  CM_FSArbitragingAppProcessor,
} from './arbitrage/CM_FSArbitragingAppProcessor';
import { CM_FSASupportCoins, CM_FSASupportQuotes } from './arbitrage/coinMarginedCoins';
import { FSArbitragingProcessor } from './arbitrage/FSArbitragingProcessor';
import { FutureManualProcessor } from './futures/FutureManualProcessor';
import { GridFutureProcessor } from './futures/GridFutureProcessor';
import { FutureManualTradeType } from './futures/manualOrderTypes';
import { GridClassicProcessor } from './grids/GridClassicProcessor';
import { GridLeverageProcessor } from './grids/GridLeverageProcessor';
import { GridOldProcessor } from './grids/GridOldProcessor';
import { GridInfinityProcessor } from './infinity/GridInfinityProcessor';
import { SeparateTradingProcessor } from './ladder/SeparateTradingProcessor';
import {
  type ReceiveCoinsSetter,
  SmartRebalanceProcessor,
} from './rebalance/SmartRebalanceProcessor';
import { MarketTradingProcessor } from './spot/MarketTradingProcessor';
import { SmartTradeMarketProcessor } from './spot/SmartTradeMarketProcessor';
import { SmartTradeProcessor } from './spot/SmartTradeProcessor';
import { TrailingBuySellProcessor } from './spot/TrailingBuySellProcessor';
import { SLProProcessor } from './stopLoss/SLProProcessor';
import { DCATradeUtils } from './timed/DCATradeUtils';
import { TWAPTradeUtils } from './timed/TWAPTradeUtils';

/**
 * Must be even: the median is read at index RUNS / 2, here 75, and an odd count would give a
 * fractional index that finds nothing.
 */
const RUNS = 150;
/** Users notice longer delays. A form takes a few milliseconds, 25 on a busy machine. */
const MAX_CALCULATION_MS = 100;

/** Texts that input fields accept, and texts that may be pasted. */
const texts = [
  '',
  '-',
  '.',
  '0',
  '0.0',
  '-5',
  '1e9',
  '1e999',
  '1,5',
  'abc',
  '1',
  '2',
  '5',
  '11',
  '100',
  '150',
  '1000',
  '99999999',
  '100.05',
  '20000',
  '25000',
  '30000',
  '0.00000000000000000001',
  '0.123456789012345678901234567890',
  '123456789012345678901234567890',
];

/** Random inputs, the same in every run of the test. */
function createRandomInputs(seed: number) {
  // The seed must be a positive integer below 2147483647. From 0 the state would stay 0, and pick
  // would return the first value every time.
  let state = seed;
  const next = () => {
    // The largest product, about 1.04e14, is below 2^53, so the arithmetic is exact and the
    // sequence is the same on any machine. Seed 20 gives 20 * 48271 = 965420, and so a first draw
    // of about 0.00045.
    state = (state * 48271) % 2147483647;
    return state / 2147483647;
  };
  // A draw is greater than 0 and less than 1, so the index stays below the length. With the 25
  // texts, a draw of 0.5 gives index 12, which is '5'.
  const pick = <T>(values: readonly T[]): T => values[Math.floor(next() * values.length)] as T;
  return {
    pick,
    text: () => pick(texts),
    number: () => pick([0, 1, 2.5, 100, 25000, 1e15]),
    // Covers both ends and a point between them. next() runs before pick draws, so this consumes
    // two draws even when an end is picked.
    slider: () => pick([0, 1, next()]),
    source: () => pick(['text', 'slider'] as const),
    flag: () => next() < 0.5,
    side: () => pick(Object.values(ExchangeOrderSide)),
    trend: () => pick(Object.values(GRID_TREND)),
    gridType: () => pick(Object.values(GRID_TYPE)),
  };
}
type RandomInputs = ReturnType<typeof createRandomInputs>;

/**
 * Variants of one pair: a complete one, one without limits and cost precision, and one with
 * whole-number prices and price multipliers. The forms get these shared objects themselves, so a
 * form that changed one would affect later runs.
 */
const pairs: ExchangeSymbol[] = [
  btcUsdt,
  { ...btcUsdt, limit: undefined, precisionCost: undefined },
  { ...btcUsdt, precision: 0, amount: 8, multiplierUp: 5, multiplierDown: 0.2 },
];

/**
 * Removes the APIs from the values that the arbitrage forms return, since the test checks only
 * figures.
 */
const withoutAPIs = { tradeAPI: undefined, futureAPI: undefined };
const tradeAPI = createFakeAPI('quilmo.v2');
const futureAPI = futureAccount();

const markets = ['binance', 'bybit', 'bitget', 'ftx', 'mxc', 'okex', 'quilmo.v2'];

/**
 * The forms by name. Each function picks random inputs and returns a hook, which gives the values
 * that the form shows and a function that builds the form's request.
 */
const forms: Record<
  string,
  (random: RandomInputs) => () => [shown: object, buildRequest: () => unknown]
> = {
  // All inputs are drawn here, outside the returned hook. React may call the hook several times
  // per run, and drawing inside it would hand the form new values on each render and shift the
  // later draws.
  classicGrid({ pick, text, slider, source, flag, trend, gridType }) {
    const symbol = pick(pairs);
    const inputs = [pick(['BTC', 'USDT']), 'X', trend(), text(), text(), text(), text()] as const;
    const funds = [slider(), gridType(), 1000, text(), text(), flag()] as const;
    const prices = [text(), text(), text(), text()] as const;
    const rest = [symbol, 'quilmo.v2', formAPI, pick(['grid_v3', 'short_grid'] as const)] as const;
    const last = [source(), pick(['', '0.05'])] as const;
    return () => {
      const shown = GridClassicProcessor.useUserParams(
        ...inputs,
        ...funds,
        ...prices,
        ...rest,
        ...last,
      );
      // The result is not searched for broken figures. The call runs while rendering, outside the
      // test's try block, so anything it throws fails the test.
      GridClassicProcessor.calculateBasePercentage(shown);
      // Left as a function, since a refusal throws: the test has to catch it, and calling it while
      // rendering would break the render.
      return [shown, () => GridClassicProcessor.getCreateOrderRequest(shown, $st)];
    };
  },
  leverageGrid({ pick, text, slider, source, trend, gridType }) {
    const inputs = [pick(['BTC', 'USDT']), 'X', trend(), text(), text(), text(), text()] as const;
    const rest = [slider(), gridType(), text(), text(), text(), text(), text(), text()] as const;
    const type = pick(['leverage_grid', 'loan_grid'] as const);
    const last = [pick(pairs), 'quilmo.v2', formAPI, type, pick([0, 1, 3]), source(), ''] as const;
    return () => {
      const shown = GridLeverageProcessor.useUserParams(...inputs, ...rest, ...last);
      return [shown, () => GridLeverageProcessor.getCreateOrderRequest(shown, $st)];
    };
  },
  futureGrid({ pick, text, slider, source, trend, gridType }) {
    const inputs = [trend(), text(), text(), text(), text(), slider(), gridType()] as const;
    const rest = [text(), text(), text(), text(), text(), text(), pick(pairs)] as const;
    const leverage = pick([0, 1, 5, 125]);
    const last = [pick(markets), formAPI, 'future_grid', leverage, source(), ''] as const;
    return () => {
      const shown = GridFutureProcessor.useUserParams(...inputs, ...rest, ...last);
      return [shown, () => GridFutureProcessor.getCreateOrderRequest(shown, $st)];
    };
  },
  oldGrid({ pick, text, number }) {
    const inputs = [text(), text(), text(), text(), number(), number(), text(), text()] as const;
    const last = [text(), pick(pairs), 'binance', formAPI, 'grid', $st] as const;
    return () => {
      const shown = GridOldProcessor.useUserParams(...inputs, ...last);
      return [shown, () => GridOldProcessor.getCreateOrderRequest(shown, $st)];
    };
  },
  smartTrade({ pick, text, number, slider, source, flag }) {
    const inputs = [text(), text(), text(), slider(), flag(), source(), text(), slider()] as const;
    const last = [source(), text(), number(), pick(pairs), 'smart_trade'] as const;
    // The latest price can be 0, so a division by it in the request would show up as a broken
    // figure.
    const ticker = { latest: number() };
    return () => {
      const shown = SmartTradeProcessor.useUserParams(...inputs, ...last);
      return [shown, () => SmartTradeProcessor.getCreateOrderRequest(shown, ticker, $st)];
    };
  },
  marketSmartTrade({ pick, text, number, slider, source }) {
    const inputs = [text(), slider(), source(), text(), number(), pick(pairs), text()] as const;
    const ticker = { latest: number() };
    return () => {
      const shown = SmartTradeMarketProcessor.useUserParams(...inputs, 'smart_trade');
      return [shown, () => SmartTradeMarketProcessor.getCreateOrderRequest(shown, ticker, $st)];
    };
  },
  trailingOrder({ pick, text, number, slider, source, side }) {
    const inputs = [side(), text(), text(), slider(), text(), source(), number()] as const;
    const last = [number(), pick(pairs), 'smart_trade'] as const;
    return () => {
      const shown = TrailingBuySellProcessor.useUserParams(...inputs, ...last);
      return [shown, () => TrailingBuySellProcessor.getCreateOrderRequest(shown, $st)];
    };
  },
  marketOrder({ pick, text, number, side }) {
    const inputs = [pick(markets), pick(pairs), number(), number(), side(), text()] as const;
    const last = [number(), text()] as const;
    return () => {
      const shown = MarketTradingProcessor.useUserParams(...inputs, ...last);
      return [shown, () => MarketTradingProcessor.getCreateOrderRequest(shown, $st)];
    };
  },
  futuresOrder({ pick, text, number, slider, source, flag, side }) {
    const type = pick(Object.values(FutureManualTradeType));
    const inputs = [side(), type, FutureMarginType.CROSS, pick([0, 5]), text(), text()] as const;
    const rest = [text(), slider(), source(), { position: pick([0, 3, -3]) }, number()] as const;
    const prices = [number(), pick(pairs), flag(), number(), number(), number(), number()] as const;
    const last = [flag(), $st, flag()] as const;
    return () => {
      const shown = FutureManualProcessor.useUserParams(...inputs, ...rest, ...prices, ...last);
      return [shown, () => FutureManualProcessor.getCreateOrderRequest(shown, $st)];
    };
  },
  ladder({ pick, text, number, slider, source, side, gridType }) {
    const inputs = [text(), text(), text(), text(), slider(), source(), gridType()] as const;
    const last = [side(), number(), number(), pick(pairs), 'limit', number(), text()] as const;
    return () => {
      const shown = SeparateTradingProcessor.useUserParams(...inputs, ...last);
      return [shown, () => SeparateTradingProcessor.getCreateOrderRequest(shown, $st)];
    };
  },
  infinityGrid({ pick, text, number, slider, source }) {
    const inputs = [text(), text(), text(), text(), slider(), source(), text()] as const;
    const funds = [number(), number(), pick(['quote', 'both'] as const), text()] as const;
    const last = [pick(pairs), 'quilmo.v2', formAPI, 'ig'] as const;
    return () => {
      const shown = GridInfinityProcessor.useUserParams(...inputs, ...funds, ...last);
      // This form is checked up to its local validation, so what is searched here is the result of
      // checkLocalError, not a request.
      return [shown, () => GridInfinityProcessor.checkLocalError(shown, $st)];
    };
  },
  arbitrage({ pick, text, number, slider, source }) {
    const inputs = [pick(['BTC', 'ETH']), 'USDT', text(), slider(), source(), text()] as const;
    // Both maps know only BTC. When the coin drawn above is ETH, neither has an entry, and the
    // form has to work without a pair.
    const maps = [
      new Map([['BTC_USDT', pick(pairs)]]),
      new Map([['BTC.SWAP_USDT', pick(pairs)]]),
    ] as const;
    // EMPTY completes without a value, so the form gets no data from this source and must show
    // valid figures without it.
    const terms = [() => EMPTY, text(), pick(['1', '2', '3'])] as const;
    const last = [String(number()), String(number()), tradeAPI, futureAPI] as const;
    return () => {
      const shown = FSArbitragingProcessor.useUserParams(
        ...inputs,
        'fsa',
        ...maps,
        ...terms,
        ...last,
      );
      // The overriding copy is for the search only. The request is built from `shown` itself,
      // which still has its APIs.
      return [
        { ...shown, ...withoutAPIs },
        () => FSArbitragingProcessor.getCreateOrderRequest(shown, $st),
      ];
    };
  },
  coinMarginedArbitrage({ pick, text, slider, source }) {
    const coins = [pick(CM_FSASupportCoins), pick(CM_FSASupportQuotes)] as const;
    const inputs = [text(), slider(), source(), text(), 'cm_fsa'] as const;
    const last = [
      new Map([['BTC_USDT', pick(pairs)]]),
      () => EMPTY,
      text(),
      tradeAPI,
      futureAPI,
    ] as const;
    return () => {
      const shown = CM_FSArbitragingAppProcessor(...coins, ...inputs, ...last);
      return [{ ...shown, ...withoutAPIs }, () => CM_FSAGetOrderRequest(shown, $st)];
    };
  },
  smartRebalance({ pick, text, slider, source, flag }) {
    const type = pick(Object.values(SmartRebalanceSubType));
    const inputs = ['smart_rebalance', type, text(), slider(), source(), text()] as const;
    const rule = [flag(), pick(Object.values(SmartRebalanceMode)), text()] as const;
    // The percentages are independent texts, so they need not add up to 100 or be numbers at all.
    // Every pair is a variant of BTC/USDT, so both rows hold the same coin.
    const coins = [text(), text()].map((percent, index) => ({
      index,
      percent,
      symbol: pick(pairs),
    }));
    // Hands over the coins synchronously, and the same array each time, so repeated calls give the
    // form nothing new.
    const fill: ReceiveCoinsSetter = (setCoins) => setCoins(coins);
    return () => {
      const shown = SmartRebalanceProcessor.useUserParams(...inputs, ...rule, undefined, fill);
      return [shown, () => SmartRebalanceProcessor.getCreateOrderRequest(shown, $st)];
    };
  },
  dca({ pick, text, number }) {
    // The interval and the decimals can both be 0, which reaches divisions by the interval and
    // rounding to whole units.
    const [each, balance, interval, decimals] = [
      text(),
      number(),
      pick([0, 600, 2592000]),
      pick([0, 8]),
    ];
    const limits = { cost: { min: text() }, amount: { min: text() } };
    return () => {
      const minCost = DCATradeUtils.useMinCost(limits, decimals);
      const perWeek = DCATradeUtils.useInvestPerWeek(interval, each, decimals);
      const error = DCATradeUtils.useError(each, interval, minCost, balance, decimals, $st);
      // The error is returned as a value, not thrown, so it is searched along with the shown
      // figures, and there is no request to build.
      return [{ minCost, perWeek, error }, () => undefined];
    };
  },
  twap({ pick, text, number, side }) {
    // A duration of 0 leaves no time to divide the total over, while 1e9 can make each share very
    // small.
    const [duration, total, decimals] = [pick([0, 600, 1e9]), text(), pick([0, 8])];
    const terms = [number(), number(), decimals, 'BTC', side(), $st] as const;
    return () => {
      const perTime = TWAPTradeUtils.useInvestPerTime(duration, total, decimals);
      const error = TWAPTradeUtils.useError(duration, total, ...terms);
      return [{ perTime, error }, () => undefined];
    };
  },
  stopLossPro({ pick, text, number, slider, side }) {
    const inputs = [side(), text(), text(), text(), slider(), number(), number()] as const;
    const last = [pick(pairs), 'stop_limit_pro', number()] as const;
    const price = text();
    return () => {
      const shown = SLProProcessor.useUserParams(...inputs, ...last);
      return [shown, () => SLProProcessor.getCreateOrderRequest(shown, price, $st)];
    };
  },
};

/** Lists each NaN and infinite figure with its path in the record. */
function brokenFigures(value: unknown, path = ''): string[] {
  // Numbers must be finite. For { shown: { a: [1, NaN] } } the path grows from '.shown' to
  // '.shown.a' to '.shown.a.1', and the result is ['.shown.a.1: NaN'].
  if (typeof value === 'number') return Number.isFinite(value) ? [] : [`${path}: ${value}`];
  // Figures may be formatted already, so a text such as 'NaN USDT' counts as broken too.
  if (typeof value === 'string') return /NaN|Infinity/.test(value) ? [`${path}: ${value}`] : [];
  if (typeof value !== 'object' || value === null) return [];
  // Also walks arrays, whose indexes serve as names. The walk does not track what it has visited,
  // so the values must not contain cycles.
  return Object.entries(value).flatMap(([name, inner]) => brokenFigures(inner, `${path}.${name}`));
}

it.each(Object.entries(forms))(
  '%s gives valid figures for any input, without a noticeable delay',
  (_, form) => {
    // A new generator for each form keeps its inputs independent of the other forms. Within a form
    // the runs continue one sequence, so changing the draws of an entry changes its later runs
    // too.
    const random = createRandomInputs(20);
    const times: number[] = [];
    for (let run = 0; run < RUNS; run += 1) {
      const useForm = form(random);
      // Starts after the inputs are drawn, so the time covers rendering, its effects and building
      // the request.
      const began = performance.now();
      const { result, unmount } = renderHook(useForm);
      const [shown, buildRequest] = result.current;
      let request: unknown;
      try {
        request = buildRequest();
      } catch (validationError) {
        // Refusals are thrown as texts. An Error, such as a TypeError from a bad calculation,
        // fails here.
        expect(validationError).toBeTypeOf('string');
        request = validationError;
      }
      times.push(performance.now() - began);
      expect(brokenFigures({ shown, request })).toEqual([]);
      // Ends the effects of this run before the next render is timed.
      unmount();
    }
    // Checks the median time, since a busy machine may stall single runs.
    expect(times.sort((a, b) => a - b)[RUNS / 2]).toBeLessThan(MAX_CALCULATION_MS);
  },
);
