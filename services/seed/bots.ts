/*
 * Builds the sample bots of two demo accounts, and larger sets of grids on request. Helpers such
 * as `grid` and `smartTrade` take the options of a bot and return its `data` function, so prices
 * are worked out only when a caller passes in the price at creation. The two lists leave out the
 * account, and `seedBotTable` adds it. `gridFleet` repeats the given pairs until it has the wanted
 * count, and returns an empty list when there are no pairs. `busyGrid` scales the investment with
 * the number of lines.
 */
import { OPERATOR } from '../exchangeRules';

/** A bot of the demo that was created some hours ago. It may have been stopped since. */
export interface SeedBot {
  readonly account: string;
  readonly exchange: string;
  readonly type: string;
  /**
   * Not always a plain coin: baskets use `_`, and a perpetual has an ending, as in `BTC.SWAP`.
   */
  readonly base: string;
  /**
   * Fractions are allowed: 0.2 is twelve minutes. For a stopped bot this must be greater than
   * `stoppedHoursAgo`, or it would stop before it was created.
   */
  readonly ageHours: number;
  /** Missing for a running bot. */
  readonly stoppedHoursAgo?: number;
  /** The reason why the bot stopped; missing when its user stopped it. */
  readonly reason?: string;
  readonly canRetry?: boolean;
  /** The number of price steps in the simulated past of the bot. */
  readonly priceSteps?: number;
  /** Returns the bot's `kv_order_data` for the price at its creation. */
  data(price: number): Record<string, unknown>;
}

const demo = 'demo@kestrelvane.example';
const more = 'more@kestrelvane.example';

/**
 * Rounds to five significant digits. Going through `Number` removes trailing zeros and the
 * exponent that `toPrecision` gives to large values: 123456 becomes "1.2346e+5" and then "123460".
 */
const fixed = (value: number): string => String(Number(value.toPrecision(5)));

interface GridPayload {
  /**
   * Counted in the quote coin, even for a short grid, where `grid` converts it to the base coin.
   */
  readonly invest?: number;
  /**
   * The distance of each limit from the centre, as a fraction: 0.12 puts them 12 % above and
   * below.
   */
  readonly width?: number;
  readonly row?: number;
  /**
   * Spread last into the result, so it replaces defaults of the same name. The loan grid uses this
   * to set `trend` to short while it still invests the quote coin.
   */
  readonly extra?: Record<string, unknown>;
  /** The trigger price as a multiple of the current price. */
  readonly trigger?: number;
  /**
   * The base coin of a grid that earns from falling prices. Such a grid invests this coin instead
   * of the quote coin.
   */
  readonly shortOf?: string;
}

/**
 * Returns the parameters (`kv_order_data`) of a grid around the current price, or around its
 * trigger price.
 */
const grid =
  ({ invest = 1000, width = 0.12, row = 30, extra = {}, trigger, shortOf }: GridPayload = {}) =>
  (price: number) => {
    // At a price of 100 the default limits are 112 and 88. With a trigger of 1.3 the centre moves
    // to 130, which gives 145.6 and 114.4, and 130 also becomes the condition.
    const centre = price * (trigger ?? 1);
    // The direction is '1' for a trigger above the current price and '-1' otherwise. Without a
    // trigger the value is not used, since the field below becomes null.
    const triggerDirection = trigger && trigger > 1 ? '1' : '-1';
    // Exactly one of the two investments differs from '0'. A short grid divides by the current
    // price and not by the centre: 1000 at a price of 500 gives '2' of the base coin.
    return {
      top: fixed(centre * (1 + width)),
      bottom: fixed(centre * (1 - width)),
      row: String(row),
      grid_type: 'arithmetic',
      earn_coin: shortOf ?? 'USDT',
      trend: shortOf ? 'short' : 'long',
      base_total_investment: shortOf ? fixed(invest / price) : '0',
      quote_total_investment: shortOf ? '0' : String(invest),
      open_position_buy_limit: null,
      open_position_sell_limit: null,
      loss_stop: null,
      profit_stop: null,
      condition: trigger ? fixed(centre) : null,
      condition_direction: trigger ? triggerDirection : null,
      leverage: null,
      per_volume: null,
      open_price: null,
      ...extra,
    };
  };

/**
 * The members of `prices` are multiples of the price at creation, and a missing one becomes '0'.
 * At a price of 10, `{ buy: 1.02, trigger: 1.4 }` gives '10.2' and '14'. The amount is a function,
 * so it could follow the price too, but the bots below return constants.
 */
const smartTrade =
  (
    kind: string,
    prices: { buy?: number; trigger?: number },
    amount: (price: number) => number,
    trailingFraction = 0.05,
  ) =>
  (price: number) => ({
    smart_type: kind,
    buy: prices.buy ? fixed(price * prices.buy) : '0',
    trigger: prices.trigger ? fixed(price * prices.trigger) : '0',
    amount: fixed(amount(price)),
    trailing_percentage: String(trailingFraction),
    loss_stop: '0',
    trailing_buy_percent: kind === 'smart_trade_buy_only' ? '0.02' : null,
    trigger_profit_percent: null,
    stop_loss_percent: null,
  });

/**
 * The shares add up to 1; keep that when changing a coin. Only the BTC entry can have a condition:
 * 1.4 at a price of 100 gives '140' with the upward direction '1'. With `undefined` both condition
 * fields are left out instead of being null.
 */
const basket = (condition: number | undefined) => (price: number) => ({
  portfolio: [
    {
      base: 'BTC',
      percent: '0.5',
      ...(condition ? { condition: fixed(price * condition), condition_direction: '1' } : {}),
    },
    { base: 'ETH', percent: '0.3' },
    { base: 'SOL', percent: '0.2' },
  ],
  kv_order_sub_type: 'multi_coins',
  quote_total_investment: '1500',
  rebalance_enabled: true,
  rebalance_trigger_type: 'periodic',
  rebalance_param: 43_200,
});

/**
 * Ignores the price, because the limit is a difference and the other values are constants. The
 * limit is the only thing in which the two bots that use it differ.
 */
const arbitrage = (limit: string) => () => ({
  swap_exchange: 'quilmo.binance.swap',
  swap_key_id: 'swap',
  swap_base: 'ETH.SWAP',
  swap_quote: 'USDT',
  investment: '2000',
  leverage: '3',
  direction: 'long',
  price_diff_limit: limit,
  price_ratio: '1',
});

/**
 * Both `aip` bots return this same object, not a copy, so changing the result of one would change
 * the other too.
 */
const plan = { interval: 3600, side: 'buy', per_volume: '12' };

/**
 * The first bots that newcomers see. The running ones are older than a month: a young bot has an
 * extreme yearly return, and its chart shows times instead of dates.
 */
const demoBots: readonly Omit<SeedBot, 'account'>[] = [
  {
    exchange: 'kucoin',
    type: 'grid_v3',
    base: 'BTC',
    ageHours: 1080,
    data: grid({ invest: 2400 }),
  },
  { exchange: 'kucoin', type: 'grid_v3', base: 'ETH', ageHours: 1008, data: grid() },
  {
    exchange: 'okex',
    type: 'grid_v3',
    base: 'XRP',
    ageHours: 816,
    data: grid({ invest: 600, row: 20 }),
  },
  {
    exchange: OPERATOR,
    type: 'grid_v3',
    base: 'SOL',
    ageHours: 768,
    data: grid({ invest: 800 }),
  },
  {
    exchange: 'kucoin',
    type: 'grid_v3',
    base: 'ADA',
    ageHours: 420,
    stoppedHoursAgo: 75,
    data: grid({ invest: 500 }),
  },
];

/**
 * Covers many bot types, because the shape of `data` depends on the type. The end of the list adds
 * two stopped grids for each of eleven coins, 22 in all. Their ages and stop times grow with the
 * index at different steps, but creation stays the earlier one: for the last coin the `grid_v3`
 * bot began 940 hours ago and stopped 780 hours ago.
 */
const moreBots: readonly Omit<SeedBot, 'account'>[] = [
  {
    exchange: OPERATOR,
    type: 'grid_v3',
    base: 'BTC',
    ageHours: 500,
    data: grid({ invest: 3000, row: 60 }),
  },
  { exchange: OPERATOR, type: 'grid_pro', base: 'ETH', ageHours: 210, data: grid() },
  {
    exchange: OPERATOR,
    type: 'grid_classic',
    base: 'LTC',
    ageHours: 8,
    data: grid({ trigger: 1.3 }),
  },
  {
    exchange: OPERATOR,
    type: 'short_grid',
    base: 'BNB',
    ageHours: 130,
    data: grid({ shortOf: 'BNB' }),
  },
  {
    exchange: OPERATOR,
    type: 'leverage_grid',
    base: 'SOL',
    ageHours: 44,
    data: grid({ extra: { leverage: '2' } }),
  },
  {
    exchange: OPERATOR,
    type: 'short_leverage_grid',
    base: 'ADA',
    ageHours: 30,
    data: grid({ extra: { leverage: '2' }, shortOf: 'ADA' }),
  },
  {
    exchange: OPERATOR,
    type: 'loan_grid',
    base: 'ETH',
    ageHours: 62,
    data: grid({ extra: { leverage: '0.5', trend: 'short' } }),
  },
  {
    exchange: OPERATOR,
    type: 'ig',
    base: 'XRP',
    ageHours: 180,
    // Only the lower limit follows the price: at 2 it is '1.2'. The amounts are constants.
    data: (price) => ({
      invest: '900',
      invest_allocate: '600',
      bottom: fixed(price * 0.6),
      rate: '0.01',
      profit_stop: null,
      loss_stop: null,
      invest_coin: 'quote',
    }),
  },
  { exchange: OPERATOR, type: 'aip', base: 'BTC', ageHours: 55, data: () => plan },
  {
    exchange: OPERATOR,
    type: 'aip',
    base: 'DOGE',
    ageHours: 30,
    stoppedHoursAgo: 3,
    reason: 'not_enough_balance',
    canRetry: true,
    data: () => plan,
  },
  {
    exchange: OPERATOR,
    type: 'twap',
    base: 'ETH',
    ageHours: 1,
    // The volume and the count are numbers here, not strings as in a grid: 1200 in 200 parts is 6
    // each.
    data: () => ({ total_volume: 1200, total_times: 200, side: 'buy', interval: 60 }),
  },
  {
    exchange: OPERATOR,
    type: 'twap',
    base: 'BNB',
    ageHours: 0.5,
    // The selling counterpart: 2 in 40 parts is 0.05 each.
    data: () => ({ total_volume: 2, total_times: 40, side: 'sell', interval: 300 }),
  },
  {
    exchange: OPERATOR,
    type: 'smart_trade',
    base: 'LINK',
    ageHours: 12,
    data: smartTrade('smart_trade', { buy: 1.02, trigger: 1.4 }, () => 40),
  },
  {
    exchange: OPERATOR,
    type: 'smart_trade',
    base: 'AVAX',
    ageHours: 5,
    data: smartTrade('smart_trade_buy_only', { buy: 0.95 }, () => 300),
  },
  {
    exchange: OPERATOR,
    type: 'smart_trade',
    base: 'DOT',
    ageHours: 9,
    data: smartTrade('smart_trade_sell_only', { trigger: 1.09 }, () => 60),
  },
  {
    exchange: OPERATOR,
    type: 'smart_trade',
    base: 'BTC',
    ageHours: 260,
    data: smartTrade('smart_trade', {}, () => 500, 0.02),
  },
  {
    exchange: OPERATOR,
    type: 'stop_limit_pro',
    base: 'BTC',
    ageHours: 15,
    // At a price of 100 the condition is '60' and the order price '59'. The direction is '-1'
    // because the condition lies below the current price, the same rule as in `grid`.
    data: (price) => ({
      type: 'limit',
      side: 'buy',
      condition: fixed(price * 0.6),
      condition_direction: '-1',
      price: fixed(price * 0.59),
      amount: '0.004',
      quantity: null,
    }),
  },
  {
    exchange: OPERATOR,
    type: 'smart_rebalance',
    base: '_',
    ageHours: 150,
    data: basket(undefined),
  },
  { exchange: OPERATOR, type: 'smart_rebalance', base: '_', ageHours: 4, data: basket(1.4) },
  { exchange: OPERATOR, type: 'fsa', base: 'ETH', ageHours: 100, data: arbitrage('-0.01') },
  { exchange: OPERATOR, type: 'fsa', base: 'ETH', ageHours: 0.2, data: arbitrage('0.02') },
  {
    exchange: OPERATOR,
    type: 'cm_fsa',
    base: 'ETH',
    ageHours: 80,
    // Not built with `arbitrage`, because this type names its limit `open_price_diff_limit` and
    // has no leverage or direction.
    data: () => ({
      swap_exchange: 'quilmo.binance.swap',
      swap_key_id: 'swap',
      swap_base: 'ETH.CMSWAP',
      swap_quote: 'USD',
      investment: '1000',
      open_price_diff_limit: '-0.01',
    }),
  },
  {
    exchange: 'binance',
    type: 'grid',
    base: 'ETH',
    ageHours: 230,
    // Has the same 12 % limits as the default of `grid`, but a much smaller set of fields: a
    // volume for each order replaces the total investment, and an unset stop is '0' instead of
    // null.
    data: (price) => ({
      top: fixed(price * 1.12),
      bottom: fixed(price * 0.88),
      row: '24',
      per_volume: '0.02',
      loss_stop: '0',
    }),
  },
  {
    exchange: 'binance',
    type: 'future_grid',
    base: 'BTC.SWAP',
    ageHours: 70,
    data: grid({ extra: { leverage: '5' } }),
  },
  {
    exchange: 'binance',
    type: 'stop-limit',
    base: 'BTC',
    ageHours: 26,
    // `placed` keeps the price as an unrounded number, while `stop` and `limit` are rounded
    // strings. At a price of 100 both of these are '150'.
    data: (price) => ({
      amount: 0.01,
      stop: fixed(price * 1.5),
      limit: fixed(price * 1.5),
      placed: price,
      side: 'sell',
    }),
  },
  {
    exchange: 'binance',
    type: 'trailing_stop',
    base: 'ADA',
    ageHours: 18,
    // The trigger starts slightly below the price, '0.97' at a price of 1, and the trailing
    // fraction is wide. As in `smartTrade`, '0' stands for no buy price.
    data: (price) => ({
      buy: '0',
      trigger: fixed(price * 0.97),
      trailing_percentage: '0.3',
      amount: '800',
      loss_stop: '0',
    }),
  },
  {
    exchange: 'binance',
    type: 'trailing_stop',
    base: 'ETH',
    ageHours: 300,
    // Here the trigger is the price itself, rounded to five digits: 3456.78 becomes '3456.8'.
    data: (price) => ({
      buy: '0',
      trigger: fixed(price),
      trailing_percentage: '0.02',
      amount: '0.3',
      loss_stop: '0',
    }),
  },
  // Stopped bots, more than fit on one page of the history.
  ...['BTC', 'ETH', 'BNB', 'SOL', 'XRP', 'DOGE', 'ADA', 'LTC', 'LINK', 'AVAX', 'DOT'].flatMap(
    (base, index) => [
      {
        exchange: OPERATOR,
        type: 'grid_v3',
        base,
        ageHours: 640 + index * 30,
        stoppedHoursAgo: 520 + index * 26,
        data: grid({ invest: 400, row: 12 }),
      },
      {
        exchange: OPERATOR,
        type: 'grid_pro',
        base,
        ageHours: 1400 + index * 40,
        stoppedHoursAgo: 1280 + index * 30,
        reason: index % 3 ? 'user_cancel' : 'auto_close',
        data: grid({ invest: 600, row: 16 }),
      },
    ],
  ),
];

/**
 * The spread makes a new object for each bot but keeps its `data` function. Bots from `moreBots`
 * get no `priceSteps`, so the code that simulates their past has to choose the number.
 */
export const seedBotTable: readonly SeedBot[] = [
  // About one price an hour: with fewer, the bots would hardly trade in their last 24 hours.
  ...demoBots.map((bot) => ({ ...bot, account: demo, priceSteps: 1000 })),
  ...moreBots.map((bot) => ({ ...bot, account: more })),
];

/** Running grids on the given pairs in turn, the newest first. */
export const gridFleet = (
  account: string,
  pairs: readonly Pick<SeedBot, 'exchange' | 'base'>[],
  count: number,
): SeedBot[] =>
  Array.from({ length: count }, (_, index) => pairs[index % pairs.length]).flatMap((pair, index) =>
    pair
      ? {
          ...pair,
          account,
          type: 'grid_v3',
          ageHours: 1 + index / 4,
          data: grid({ row: 12 }),
        }
      : [],
  );

/** A grid with many lines and a long past, so that it has made thousands of trades. */
export const busyGrid = (account: string, lines: number): SeedBot => ({
  account,
  exchange: OPERATOR,
  type: 'grid_v3',
  base: 'BTC',
  ageHours: 2000,
  priceSteps: 8000,
  data: grid({ row: lines, invest: 100 * lines }),
});
