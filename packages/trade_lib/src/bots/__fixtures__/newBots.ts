/*
 * Builds sample requests for creating bots, keyed by bot type, for tests that run through the
 * types. Each entry is a function of the current price, so that limits such as a grid's top and
 * bottom lie around the market at the time of the call. The types with common parameters share the
 * builders newerGrid, trailing and smartTrade; the others are written out in the table. Prices
 * pass through figure, which turns them into short decimal texts.
 */
import type { BotType } from '../../enums/tradeEnums';
import type {
  CreateOrderRequest,
  GridProParam,
  SmartTradeParams,
  TrailingStopLimitParam,
} from '../../orders/CreateOrderRequest';

type RequestAt = (price: number) => CreateOrderRequest;

/**
 * Spread into most requests. An entry that needs another base must set it after the spread, or the
 * pair's value wins.
 */
const pair = { base: 'ETH', quote: 'USDT' };

/**
 * Rounds to five significant digits: 2580.2458 becomes "2580.2". The way back through Number
 * removes trailing zeros and the exponent that toPrecision gives for large values: 123456 becomes
 * "1.2346e+5" and then "123460".
 */
const figure = (value: number) => String(Number(value.toPrecision(5)));

/**
 * Derives the differences between grid types from the type's name. At a price of 2000, each type
 * gets the range 1800 to 2200. "short_leverage_grid" invests 500 / 2000 = "0.25" of the base coin
 * with leverage "2", whereas "grid_pro" invests "500" of the quote coin with leverage null. A new
 * type whose name breaks these patterns would get the wrong side or leverage without an error.
 */
function newerGrid(type: GridProParam['type']): RequestAt {
  const isShort = type.startsWith('short');
  const borrows = /leverage|loan|future/.test(type);
  return (price) => ({
    gridProParam: {
      ...pair,
      ...(type === 'future_grid' ? { base: 'ETH.SWAP' } : {}),
      type,
      top: figure(price * 1.1),
      bottom: figure(price * 0.9),
      row: 10,
      grid_type: 'arithmetic',
      earn_coin: isShort ? 'ETH' : 'USDT',
      trend: isShort ? 'short' : 'long',
      ...(isShort
        ? { base_total_investment: figure(500 / price) }
        : { quote_total_investment: '500' }),
      leverage: borrows ? '2' : null,
    },
  });
}

/**
 * At a price of 2000 the trigger is "2600" and the buy price "1600". A trailing sell has "0" as
 * its buy price instead.
 */
function trailing(type: TrailingStopLimitParam['type'], price: number): CreateOrderRequest {
  return {
    trailingStopLimitParam: {
      ...pair,
      type,
      buy: type === 'trailing_sell' ? '0' : figure(price * 0.8),
      trigger: figure(price * 1.3),
      trailing_percentage: '0.02',
      amount: '0.1',
      loss_stop: '0',
      tickerPrice: price,
    },
  };
}

/**
 * Typed as SmartTradeParams and kept apart from the table, so that the entry there only has to
 * wrap it in its request.
 */
const smartTrade = (price: number): SmartTradeParams => ({
  ...pair,
  type: 'smart_trade',
  smart_type: 'smart_trade',
  buy: figure(price * 0.8),
  trigger: figure(price * 1.3),
  amount: '0.1',
  trailing_percentage: '0.02',
  loss_stop: '0',
});

/**
 * Requests that create a bot, one for each type. `price` is the current price of ETH. Trailing buys
 * are created as smart trades.
 */
export const newBots: Readonly<Record<Exclude<BotType, 'trailing_buy'>, RequestAt>> = {
  'stop-limit': (price) => ({
    stopLimitParam: {
      stop: figure(price * 1.3),
      limit: figure(price * 1.3),
      customParam: { ...pair, side: 'sell', type: 'stop-limit', price: figure(price), amount: 0.1 },
    },
  }),
  // The condition and the limit price are the same, 80% of the current price: 1600 for 2000.
  stop_limit_pro: (price) => ({
    STProParams: {
      ...pair,
      type: 'stop_limit_pro',
      conditionType: 'limit',
      side: 'buy',
      condition: figure(price * 0.8),
      condition_direction: '-1',
      price: figure(price * 0.8),
      amount: '0.1',
    },
  }),
  smart_trade: (price) => ({ smartTradeParams: smartTrade(price) }),
  trailing_stop: (price) => trailing('trailing_stop', price),
  trailing_sell: (price) => trailing('trailing_sell', price),
  grid: (price) => ({
    gridParam: {
      ...pair,
      type: 'grid',
      high: figure(price * 1.1),
      low: figure(price * 0.9),
      number: 10,
      amount: '0.01',
      stop: '0',
    },
  }),
  grid_v3: newerGrid('grid_v3'),
  grid_pro: newerGrid('grid_pro'),
  grid_classic: newerGrid('grid_classic'),
  short_grid: newerGrid('short_grid'),
  loan_grid: newerGrid('loan_grid'),
  leverage_grid: newerGrid('leverage_grid'),
  short_leverage_grid: newerGrid('short_leverage_grid'),
  future_grid: newerGrid('future_grid'),
  // Only the lower limit depends on the price: 1400 for a price of 2000. The amounts are fixed.
  ig: (price) => ({
    igParam: {
      ...pair,
      type: 'ig',
      invest: '600',
      invest_allocate: '400',
      bottom: figure(price * 0.7),
      rate: '0.01',
      invest_coin: 'quote',
    },
  }),
  // The price isn't used here, nor in the entries below: they give amounts to invest but no price
  // levels. They still fit RequestAt, because TypeScript accepts a function with fewer parameters.
  aip: () => ({ aipParam: { ...pair, type: 'aip', per_volume: '20', interval: 3600 } }),
  twap: () => ({
    twapParam: { ...pair, type: 'twap', total_volume: 200, total_times: 10, side: 'buy' },
  }),
  // Names its coins in the portfolio instead of using the common pair. The two shares add up to 1.
  smart_rebalance: () => ({
    smartRebalance: {
      type: 'smart_rebalance',
      quote: 'USDT',
      portfolio: [
        { base: 'BTC', percent: '0.5' },
        { base: 'ETH', percent: '0.5' },
      ],
      subType: 'double_coins',
      investment: '400',
      rebalance_enabled: true,
      rebalance_trigger_type: 'periodic',
      rebalance_param: 43_200,
    },
  }),
  // The spot and the swap side each have their own exchange, base and quote, so the common pair
  // isn't spread here.
  fsa: () => ({
    fsaParams: {
      type: 'fsa',
      spotExchange: 'quilmo.v2',
      spotBase: 'ETH',
      spotQuote: 'USDT',
      swapExchange: 'quilmo.binance.swap',
      swap_key_id: 'swap',
      swapBase: 'ETH.SWAP',
      swapQuote: 'USDT',
      investment: '500',
      leverage: '2',
      direction: 'long',
      price_diff_limit: '-0.01',
    },
  }),
  // Here the common pair is the spot side, and only the swap side is named separately, with "USD"
  // as its quote instead of "USDT".
  cm_fsa: () => ({
    cm_fsaParams: {
      ...pair,
      type: 'cm_fsa',
      swap_exchange: 'quilmo.binance.swap',
      swap_key_id: 'swap',
      swap_base: 'ETH.CMSWAP',
      swap_quote: 'USD',
      investment: '500',
      open_price_diff_limit: '-0.01',
    },
  }),
};
