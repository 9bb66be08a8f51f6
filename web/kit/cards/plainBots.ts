/*
 * Lists sample orders for bots other than grids: DCA, TWAP, smart trades, trailing and stop
 * orders, baskets and arbitrage. Small constants hold the fields that several looks have in
 * common, and each look spreads the ones it needs and then overrides single fields. The helper
 * `botOf` makes an order of every look when the module loads, with the look's name as
 * `kv_order_id`. To add a look, give it a name that isn't in the table yet, because the names are
 * object keys.
 */
import { botOf } from '@kestrelvane/quilmo_trade_ui/src/bots/__fixtures__/bots';
import type { ExchangeOrder } from '@kestrelvane/trade_lib';

const HOUR = 60 * 60 * 1000;
/**
 * Read once, so that the times of all bots fit together. Bots are created 26 hours before it and
 * finished ones close 1 hour before it, which makes a run of 25 hours; the stop loss that traded
 * was triggered 2 hours before it, between the two.
 */
const now = Date.now();

const canceling = { status: 'canceling' };
const canceled = { status: 'canceled', close_time: now - HOUR };
/**
 * Differs from `canceled` in the status alone: looks that traded to their end use this one, and
 * stopped looks use the other.
 */
const filled = { status: 'closed', close_time: now - HOUR };

/**
 * Counted in seconds, unlike `create_time` and `close_time`, which are in milliseconds.
 * Subtracting 1800 puts the last purchase half an hour before the page loads.
 */
const recent = { last_invest_time: Math.floor(now / 1000) - 1800 };
const dca = { ...recent, invested: '100', traded: '0.0038' };
/**
 * The looks keep their amounts in step with these counts. 1200 in 40 parts is 30 each, so 7 trades
 * make the 210 invested in 'TWAP, buys'; for the sale, 0.4 in 40 parts is 0.01 each, and 7 trades
 * make 0.07.
 */
const twap = { interval: 300, total_volume: '1200', total_times: 40, traded_count: 7 };
const limitBuy = { buy_amount_filled: '0.01', buy_cost: '260', record_high_price: '25900' };
const marketBuy = { buy: '0', amount: '500', trigger: '0', buy_amount_filled: '0.0191' };
/**
 * The looks add `record_low_price`: null while the bot waits, and 26310, which is below the 27000
 * given here, once it follows the price.
 */
const trailingBuy = { smart_type: 'smart_trade_buy_only', buy: '27000', amount: '300' };
/**
 * 'Trailing sell, waits' raises the trigger to 28000, and the looks that follow the price keep
 * 26000.
 */
const trailingSell = {
  smart_type: 'smart_trade_sell_only',
  buy: '0',
  trigger: '26000',
  amount: '0.02',
};
/**
 * The sell price of the won trades follows from these numbers: 5% below the record high of 28900
 * is 28900 * 0.95 = 27455. Change one and the looks with `sell_price: '27455'` no longer match.
 */
const trailing = {
  buy_amount_filled: '0.02',
  record_high_price: '28900',
  trailing_percentage: 0.05,
};
/**
 * Makes one portfolio entry for each name, in the order given, with equal numbers in all of them.
 * Naming six coins or two changes just the length of the list that a card has to show.
 */
const basketOf = (...bases: string[]) => ({
  portfolio: bases.map((base) => ({
    base,
    percent: '0.1',
    current_base_amount: '0.02',
    condition: null,
    condition_direction: null,
    trigger_time: null,
  })),
});
/**
 * The sub type goes with exactly two coins, so keep the list and the sub type together when
 * changing either.
 */
const twoCoins = { ...basketOf('BTC', 'ETH'), kv_order_sub_type: 'double_coins' };
const convertsCoins = { convert_into_earn_coin: true };
const sellsBase = { buy: '0', trigger: '26000' };

/**
 * Used with the status 'adjust_position', as is `shrinking`. The task and the direction tell the
 * two apart, and `shrinking` also carries a target.
 */
const growing = { current_task: 'add_position', adjust_position_direction: 'open' };
const shrinking = {
  current_task: 'reduce_position',
  adjust_position_direction: 'close',
  adjust_position_target: '0.01',
};

/**
 * Takes the type of a bot from the first parameter of `botOf`, so the compiler rejects a row whose
 * type the helper doesn't accept.
 */
type Look = readonly [type: Parameters<typeof botOf>[0], data?: object, record?: object];

/**
 * Every look of the other bots' cards: its name, and the bot's type, `kv_order_data` and other
 * fields.
 */
const looks: Readonly<Record<string, Look>> = {
  'DCA, running': ['aip', dca],
  'DCA, before its first purchase': [
    'aip',
    { interval: 86_400, last_invest_time: 0, invested: '0', traded: '0', traded_count: 0 },
  ],
  'DCA, is being stopped': ['aip', dca, canceling],
  'DCA, stopped': ['aip', { ...dca, error: 'user_cancel' }, canceled],
  'DCA, may be recovered': [
    'aip',
    { ...dca, can_retry: true, error: 'not_enough_balance' },
    canceled,
  ],
  'TWAP, buys': ['twap', { ...twap, invested: '210', traded: '0.0079' }],
  'TWAP, sells': [
    'twap',
    { ...twap, side: 'sell', total_volume: '0.4', invested: '0.07', traded: '1855.5' },
  ],
  'TWAP, done': [
    'twap',
    { ...twap, ...recent, traded_count: 40, invested: '1200', traded: '0.0452' },
    filled,
  ],
  'Smart trade, is created': ['smart_trade', { status: 'prepare', buy_cost: null }],
  'Smart trade, buys at a limit': ['smart_trade', limitBuy],
  'Smart trade, bought at the market': ['smart_trade', { ...marketBuy, record_high_price: 27000 }],
  'Smart trade, stopped': ['smart_trade', limitBuy, canceled],
  'Smart trade, won': ['smart_trade', { ...trailing, sell_price: '27455' }, filled],
  'Smart trade, lost': ['smart_trade', { ...trailing, sell_price: '25000' }, filled],
  'Trailing buy, waits': ['smart_trade', { ...trailingBuy, record_low_price: null }],
  'Trailing buy, follows': [
    'smart_trade',
    { ...trailingBuy, record_low_price: '26310', trailing_buy_percent: '0.02' },
  ],
  'Trailing sell, waits': ['smart_trade', { ...trailingSell, trigger: '28000' }],
  'Trailing sell, follows': ['smart_trade', { ...trailingSell, ...trailing }],
  'Trailing sell, won': [
    'smart_trade',
    { ...trailingSell, ...trailing, buy_cost: null, sell_price: '27455' },
    filled,
  ],
  'Trailing take profit, sells': ['trailing_stop', sellsBase],
  'Trailing take profit, buys': ['trailing_stop', { buy_amount: '0.005' }],
  'Trailing take profit, won': ['trailing_stop', { trailing_stop_profit: '21.4' }, filled],
  'Trailing take profit, profit taken': [
    'trailing_stop',
    { trailing_stop_profit: '21.4', profit_taken: 1 },
    filled,
  ],
  'Trailing take profit, lost': ['trailing_stop', { trailing_stop_profit: '-9.75' }, filled],
  'Stop limit': ['stop-limit', { filled: '0.005' }],
  'Stop limit, traded': ['stop-limit', { side: 'buy', filled: '0.02' }, filled],
  'Stop loss': ['stop_limit_pro'],
  'Stop loss, gets stuck in a minute': ['stop_limit_pro', { status: 'lock_currency' }],
  'Stop loss, traded': [
    'stop_limit_pro',
    { status: 'closed', filled: '0.02', trigger_time: now - 2 * HOUR },
    filled,
  ],
  'Basket, is created': ['smart_rebalance', { ...twoCoins, status: 'open_position' }],
  'Basket, rebalances by deviation': ['smart_rebalance'],
  'Basket, named, paused': [
    'smart_rebalance',
    {
      ...basketOf('BTC', 'ETH', 'SOL', 'DOGE', 'AVAX', 'USDT'),
      rebalance_enabled: false,
      user_order_name: 'My nest egg',
    },
  ],
  'Basket, is sold': [
    'smart_rebalance',
    { ...basketOf('BTC', 'ETH', 'SOL', 'DOGE'), ...convertsCoins, status: 'close_position' },
    canceling,
  ],
  'Basket, stopped': [
    'smart_rebalance',
    { ...twoCoins, status: 'canceled', reason_by: 'user_cancel', closed_quote_amount: '1012.5' },
    canceled,
  ],
  'Arbitrage, opens': ['fsa', { status: 'open_position' }],
  'Arbitrage, running': ['fsa'],
  'Arbitrage, near its liquidation': ['fsa', { liquidate_price: '27500' }],
  'Arbitrage, grows': ['fsa', { status: 'adjust_position', ...growing }],
  'Arbitrage, shrinks': ['fsa', { status: 'adjust_position', ...shrinking }],
  'Arbitrage, closes': ['fsa', { status: 'close_position' }, canceling],
  'Arbitrage, stopped': ['fsa', { status: 'canceled', closed_price: '26100' }, canceled],
  'Coin-margined, running': ['cm_fsa', { total_funding_fee: '0.0002' }],
  'Coin-margined, closes': ['cm_fsa', { status: 'close_position' }, canceling],
};

/** One bot for each look in `looks`. */
export const plainBots: readonly ExchangeOrder[] = Object.entries(looks).map(
  ([name, [type, data, record]]) =>
    botOf(type, data, { kv_order_id: name, create_time: now - 26 * HOUR, ...record }),
);
