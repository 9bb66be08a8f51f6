/*
 * Turns a table of named looks into sample orders for a grid bot's card. Each look is laid over
 * the shared defaults in `head` and `grid`, written as JSON, parsed again and handed to the
 * library's converter, so the exported list holds what the converter makes of plain JSON data. All
 * of this happens once, when the module loads, and the times count back from that moment.
 */
import { type ExchangeOrder, TradeUtils } from '@kestrelvane/trade_lib';

const HOUR = 60 * 60 * 1000;

/**
 * Outer fields that looks share. A look's third element can replace them: `canceled` swaps the
 * open status and the null `close_time` for its own.
 */
const head = {
  user_id: 'u1',
  base: 'BTC',
  quote: 'USDT',
  exchange: 'quilmo.v2',
  create_time: Date.now() - 50 * HOUR,
  close_time: null,
  status: 'open',
  key_id: 'k1',
  transfer_record: null,
  note: null,
  close_note: null,
  copy_type: null,
};

const grid = {
  status: 'running',
  bottom: '24000',
  top: '31000.5',
  row: 21,
  per_volume: '0.0021',
  grid_type: 'arithmetic',
  earn_coin: 'USDT',
  trend: 'long',
  open_price: '26000',
  base_total_investment: '0',
  quote_total_investment: '1250.75',
  base_total_amount: '0.0231',
  quote_total_amount: '655.4321',
  base_amount: '0.0231',
  quote_amount: '655.4321',
  grid_profit: '8.4312',
  paired_fee_in_quote: '0.3125',
  closed_exchange_order_count: 12,
  placed_exchange_order_count: 30,
  trx_24h: 3,
  exchange_order_paired_count: 57,
  condition: null,
  condition_direction: null,
  trigger_time: null,
};

const waiting = { condition: '27000', condition_direction: '1' };
/**
 * The liquidation price 23650 lies under the grid's bottom of 24000. 'Leverage, waits for a price'
 * sets it to null again by naming it after both spreads.
 */
const borrowed = {
  leverage: '3',
  loan_coin: 'USDT',
  liquidate_price: '23650',
  liquidate_direction: -1,
};
/**
 * Replaces just the fields named here, so the others keep the values of `grid`. The investment
 * moves from quote to base: 0.05 BTC and 0 USDT instead of 0 BTC and 1250.75 USDT.
 */
const short = {
  earn_coin: 'BTC',
  trend: 'short',
  base_total_investment: '0.05',
  quote_total_investment: '0',
  base_total_amount: '0.0271',
  quote_total_amount: '630.5',
  grid_profit: '12.5',
  paired_fee_in_base: '0.000011',
};
/**
 * This status belongs to `kv_order_data`; the record around it has its own, which `canceled` sets.
 */
const closed = { closed_price: '24500', reason_by: 'auto_close', status: 'canceled' };

const canceling = { status: 'canceling' };
const canceled = { status: 'canceled', close_time: Date.now() - HOUR };

/** By their look: the type, what its record says, and what stands around it. */
const looks: Readonly<Record<string, readonly [type: string, data?: object, record?: object]>> = {
  'V3, running': ['grid_v3'],
  'V3, waits for a price': ['grid_v3', waiting],
  'V3, opens': ['grid_v3', { status: 'open_position', open_position_buy_limit: '26000' }],
  'V3, closes': ['grid_v3', { status: 'destroy_grid' }, canceling],
  'V3, stopped by an error': [
    'grid_v3',
    { ...closed, reason_by: 'error_in_cancel_orders' },
    canceled,
  ],
  'Classic, running': ['grid_classic'],
  'Classic, waits for a price': ['grid_classic', waiting],
  'Classic, stopped before its start': ['grid_classic', waiting, canceling],
  'Classic, may be recovered': ['grid_classic', { ...closed, can_retry: true }, canceled],
  Pro: ['grid_pro'],
  Short: ['short_grid', short],
  Loan: ['loan_grid', borrowed],
  'Leverage, waits for a price': [
    'leverage_grid',
    { ...borrowed, ...waiting, liquidate_price: null },
  ],
  'Leverage, stopped': ['leverage_grid', { ...borrowed, ...closed }, canceled],
  'Leverage short': ['short_leverage_grid', { ...short, ...borrowed }],
};

/** One bot for everything that a grid bot's card can look like. */
export const bots: readonly ExchangeOrder[] = Object.entries(looks).flatMap(
  ([name, [type, data, record]]) => {
    // Later spreads win, so `data` overrides `grid` and `record` overrides everything before it.
    // Parsing the JSON gives each bot its own objects, though looks share constants such as
    // `waiting`.
    const sent = JSON.stringify({
      ...head,
      kv_order_id: name,
      kv_order_type: type,
      kv_order_data: { ...grid, ...data },
      ...record,
    });
    // If the converter gives null or undefined, the empty array makes `flatMap` leave that look
    // out, so the list can be shorter than the table.
    return TradeUtils.convertToExchangeOrder(JSON.parse(sent)) ?? [];
  },
);
