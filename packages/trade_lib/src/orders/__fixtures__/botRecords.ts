/*
 * Supplies sample bot records for tests. A few base objects hold the values that several bot types
 * share, and `botOfEveryType` spreads them into one running bot for each type, adding what only
 * that type has. `botRecordFixtures` repeats this list to get any number of bots, while
 * `botRecordFixture` picks one type and lays changes over it. The first returns records that still
 * share their nested data with the list; the second returns a deep copy that a test may alter
 * freely.
 */
import type { BotRecord, CommonBotFields } from '../wire/botRecord';
import type { GridData, OldGridData } from '../wire/gridData';

/**
 * Each sample starts with these fields and may replace some, as three types do with `exchange`.
 * The creation time is in milliseconds. An open `status` and a null `close_time` belong together:
 * a test that needs a closed bot should change both.
 */
const commonFields: CommonBotFields = {
  kv_order_id: 'bot',
  user_id: 'user-1',
  base: 'BTC',
  quote: 'USDT',
  exchange: 'quilmo.v2',
  create_time: 1_700_000_000_000,
  close_time: null,
  status: 'open',
  key_id: 'key-1',
  transfer_record: null,
  note: null,
  close_note: null,
  copy_type: null,
};

/** A grid from 24,000 to 31,000.5 that opened at 26,000 with 1,250.75 USDT. */
const grid: GridData = {
  status: 'running',
  reason_by: null,
  top: '31000.5',
  bottom: '24000',
  row: 21,
  per_volume: '0.0021',
  loss_stop: null,
  profit_stop: '33000',
  init_price: '26010.5',
  open_price: '26000',
  grid_type: 'arithmetic',
  earn_coin: 'USDT',
  trend: 'long',
  open_action: 'buy',
  open_base_amount: '0.0231',
  open_quote_amount: '600.6',
  base_total_investment: '0',
  quote_total_investment: '1250.75',
  base_total_amount: '0.0231',
  quote_total_amount: '655.4321',
  base_amount: '0.0231',
  quote_amount: '655.4321',
  closed_price: null,
  grid_profit: '8.4312',
  paired_fee_in_base: '0',
  paired_fee_in_quote: '0.3125',
  closed_exchange_order_count: 114,
  placed_exchange_order_count: 134,
  convert_into_earn_coin: false,
  can_retry: false,
  last_retry_time: null,
  is_auto_stopped: false,
  trx_24h: 3,
  exchange_order_paired_count: 57,
  condition: null,
  condition_direction: null,
  trigger_time: null,
  leverage: '3',
  loan_coin: 'USDT',
  loan_amount: '2500',
  interest_amount: '1.25',
  liquidated_triggered: false,
  liquidate_price: '18000',
  liquidate_direction: -1,
  blow_up_price: '17000',
  base_fee_reserve: '0.0001',
  base_fee_remain: '0.00005',
  quote_fee_reserve: '2.5',
  quote_fee_remain: '1.8',
  average_cost: '25950.25',
  risk_degree: '1.1',
  risk_rate: '1.3',
  base_margin: '0',
  quote_margin: '1250.75',
  total_fee_in_base: '0',
  total_fee_in_quote: '0.75',
  fee_total_investment: '2.5',
  grid_average_open_price: '25980',
  profit_withdrawn: '0',
  open_position_buy_limit: '26100',
  open_position_sell_limit: '25900',
};

/**
 * Spreading `grid` first lets the fields below replace its values; whatever isn't listed stays the
 * same as in the long grid. This one starts with coins instead of quote money: of 0.05 BTC, 0.027
 * are left, and the missing 0.023 match the 604.2 USDT at a price of about 26,270, which lies
 * inside the grid's range.
 */
const shortGrid: GridData = {
  ...grid,
  trend: 'short',
  earn_coin: 'BTC',
  base_total_investment: '0.05',
  quote_total_investment: '0',
  base_total_amount: '0.027',
  quote_total_amount: '604.2',
  paired_fee_in_base: '0.000012',
};

/**
 * Common part of the `grid` and `ig` samples; each adds its own profit field and limits. The start
 * amounts are worth 1,000 USDT together: 0.02 BTC at 26,000 is 520, plus 480 in quote coins. Of
 * the 24 closed orders, 22 form the 11 pairs, so two are still without a partner. Keep such sums
 * consistent when you change a value.
 */
const pairedGrid: OldGridData = {
  status: 'running',
  bottom: '24000',
  loss_stop: null,
  init_price: '26000',
  init_base_amount: '0.02',
  init_quote_amount: '480',
  paired_cost: '1000',
  paired_fee_in_quote: '0.9',
  paired_fee_refund_in_quote: '0.1',
  pured_paired_cost: '800',
  pured_paired_fee_in_quote: '0.7',
  pured_paired_fee_refund_in_quote: '0.08',
  pured_paired_profit: '9.5',
  user_defined_fee_rate: null,
  exchange_order_count: 40,
  closed_exchange_order_count: 24,
  exchange_order_pair_count: 11,
  closed_price: null,
  closed_quote_price: null,
  base_amount: '0.018',
  quote_amount: '535.5',
  can_retry: false,
  last_retry_time: null,
};

/**
 * Serves both arbitrage types. `as const` keeps texts such as 'running' and 'short' as literal
 * types; widened to plain strings, they wouldn't fit the record types. The swap position is
 * negative because it is short, and it has the same size as the spot position. Its margin follows
 * from the other figures: 0.028 × 26,020 / 3 is about 243.
 */
const arbitrage = {
  status: 'running',
  leverage: '3',
  investment: '1000',
  swap_exchange: 'quilmo.binance.swap',
  swap_base: 'BTC.SWAP',
  swap_quote: 'USDT',
  direction: 'short',
  price_diff_limit: '0.001',
  close_price_diff_limit: '0.002',
  spot_open_price: '26000',
  swap_open_price: '26020',
  spot_position: '0.028',
  swap_position: '-0.028',
  spot_fee: '0.72',
  swap_fee: '0.29',
  spot_realized_pnl: '0',
  swap_realized_pnl: '0.5',
  total_funding_fee: '4.2',
  funding_fee_times: 42,
  insurance_fee: '0',
  swap_init_margin: '243',
  average_1day: '0.11',
  average_7days: '0.1',
  average_30days: '0.1',
  liquidate_price: '34000',
  auto_close_price: '33000',
  insurance_deduct_total: '0',
  strategy_deduct_total: '0.1',
  current_task: null,
  current_task_status: null,
} as const;

/**
 * Common part of the `aip` and `twap` samples. Ten trades of 10 USDT give the 100 invested; for
 * `twap` the 10 comes from 200 split into 20 trades. `last_invest_time` is in seconds, unlike
 * `create_time`: both stand for the same moment, but differ by a factor of 1,000.
 */
const investPlan = {
  status: 'running',
  can_retry: null,
  interval: 3600,
  invested: '100',
  last_invest_time: 1_700_000_000,
  side: 'buy',
  traded: '0.0039',
  traded_count: 10,
} as const;

/**
 * Spread into each coin of the rebalancing portfolio, which then has no trigger. The shares of
 * those coins add up to 1, and the 0.2 held in USDT is 200 of the 1,000 invested.
 */
const noCondition = { condition: null, condition_direction: null, trigger_time: null };

/** One running bot of every type that has a record of its own. */
const botOfEveryType: readonly BotRecord[] = [
  { ...commonFields, kv_order_type: 'grid_classic', kv_order_data: grid },
  { ...commonFields, kv_order_type: 'grid_pro', kv_order_data: grid },
  {
    ...commonFields,
    kv_order_type: 'grid_v3',
    kv_order_data: { ...grid, base_need: '0.01', quote_need: '250' },
  },
  { ...commonFields, kv_order_type: 'leverage_grid', kv_order_data: grid },
  { ...commonFields, kv_order_type: 'loan_grid', kv_order_data: grid },
  { ...commonFields, kv_order_type: 'short_grid', kv_order_data: shortGrid },
  { ...commonFields, kv_order_type: 'short_leverage_grid', kv_order_data: shortGrid },
  {
    ...commonFields,
    kv_order_type: 'future_grid',
    kv_order_data: {
      ...grid,
      future_margin_coin: 'USDT',
      future_locked_margin: '400',
      future_locked_position: '0.01',
      future_position: '0.02',
      future_realized_profit: '3.1',
      future_init_margin: '1250.75',
      future_charged_margin: '0',
      future_fee_total: '0.4',
      future_margin_reserve: '12',
      swap_fee_total: '0.02',
      future_real_init_margin: '1250.75',
      future_real_init_margin_diff: '0',
    },
  },
  {
    ...commonFields,
    exchange: 'binance',
    kv_order_type: 'grid',
    kv_order_data: {
      ...pairedGrid,
      top: '31000',
      row: 21,
      per_volume: '0.002',
      grid_profit: '12.5',
      is_auto_stopped: false,
    },
  },
  {
    ...commonFields,
    kv_order_type: 'ig',
    kv_order_data: { ...pairedGrid, profit: '12.5', profit_stop: null, rate: '0.01', bounds: '2' },
  },
  {
    ...commonFields,
    exchange: 'binance',
    kv_order_type: 'trailing_stop',
    kv_order_data: {
      status: 'state_stop_price_test',
      buy: '26000',
      trigger: '27000',
      amount: '0.02',
      trailing_percentage: '0.01',
      loss_stop: '24000',
      average_buy_price: '25990',
      buy_amount: '0.02',
      profit_taken: 0,
    },
  },
  {
    ...commonFields,
    exchange: 'binance',
    kv_order_type: 'stop-limit',
    kv_order_data: {
      status: 'running',
      side: 'sell',
      limit: '24900',
      stop: '25000',
      amount: '0.02',
      filled: '0',
    },
  },
  {
    ...commonFields,
    kv_order_type: 'stop_limit_pro',
    kv_order_data: {
      status: 'running',
      side: 'sell',
      type: 'limit',
      condition: '25000',
      condition_direction: -1,
      trigger_time: null,
      price: '24900',
      amount: '0.02',
    },
  },
  { ...commonFields, kv_order_type: 'aip', kv_order_data: { ...investPlan, per_volume: '10' } },
  {
    ...commonFields,
    kv_order_type: 'twap',
    kv_order_data: { ...investPlan, total_volume: '200', total_times: 20, invest_count: 10 },
  },
  {
    ...commonFields,
    kv_order_type: 'smart_trade',
    kv_order_data: {
      status: 'running',
      smart_type: 'smart_trade',
      buy: '26000',
      trigger: '28000',
      amount: '0.02',
      trailing_percentage: '0.01',
      buy_amount_filled: '0.02',
      buy_cost: '520',
      profit_taken: false,
      convert_into_earn_coin: false,
    },
  },
  { ...commonFields, kv_order_type: 'fsa', kv_order_data: arbitrage },
  { ...commonFields, kv_order_type: 'cm_fsa', kv_order_data: arbitrage },
  {
    ...commonFields,
    base: '_',
    kv_order_type: 'smart_rebalance',
    kv_order_data: {
      status: 'running',
      quote_total_investment: '1000',
      current_quote_amount: '0',
      profit: '5',
      kv_order_sub_type: 'multi_coins',
      user_order_name: null,
      rebalance_enabled: true,
      rebalance_trigger_type: 'threshold',
      rebalance_param: '0.01',
      portfolio: [
        { base: 'BTC', percent: '0.5', current_base_amount: '0.0192', ...noCondition },
        { base: 'ETH', percent: '0.3', current_base_amount: '0.18', ...noCondition },
        { base: 'USDT', percent: '0.2', current_base_amount: '200', ...noCondition },
      ],
    },
  },
];

/** As many bots as `count`, of all types in turn, each with its own id and creation time. */
export function botRecordFixtures(count: number): BotRecord[] {
  const records: BotRecord[] = [];
  // Whole rounds of 19 bots are added until there are enough, so the list may overshoot. For a
  // count of 20 it grows to 38, and the final slice cuts it back. A count of 0 skips the loop and
  // gives an empty list.
  while (records.length < count) {
    for (const bot of botOfEveryType) {
      // Read the length before the push: it is the position of the new record, and it keeps ids
      // unique across rounds.
      const index = records.length;
      // Each bot is a minute older than the one before it, so the list runs from the newest to the
      // oldest and no two creation times are equal.
      const create_time = bot.create_time - index * 60_000;
      // The copy is shallow. Bots of the same type from different rounds share one
      // `kv_order_data`, so changing it in one record changes the others too.
      records.push({ ...bot, kv_order_id: `bot-${index}`, create_time });
    }
  }
  return records.slice(0, count);
}

/**
 * One bot as the service sends it, with some fields changed. Fields that are set to undefined are
 * left out.
 */
export function botRecordFixture(
  type: BotRecord['kv_order_type'],
  data: object = {},
  changes: object = {},
): BotRecord {
  const bot = botOfEveryType.find(({ kv_order_type }) => kv_order_type === type);
  // A type without a sample is accepted if the caller passes data for it; the record then consists
  // of the common fields and that data. Without data the result would be an empty bot, so it fails
  // early with the name of the type.
  if (!bot && Object.keys(data).length === 0) throw new Error(`botOfEveryType lacks a ${type}`);
  // Only the top level is merged: a `portfolio` in `data`, for example, replaces the whole sample
  // list.
  const kv_order_data = { ...bot?.kv_order_data, ...data };
  // The order of the spreads decides which value wins. `changes` can replace even the type, but
  // not `kv_order_data`, which comes last and is changed through `data`. Writing and parsing the
  // text also separates the result from the shared samples. As parsed JSON has the type `any`, the
  // compiler doesn't check the result against `BotRecord`.
  return JSON.parse(
    JSON.stringify({ ...commonFields, ...bot, kv_order_type: type, ...changes, kv_order_data }),
  );
}
