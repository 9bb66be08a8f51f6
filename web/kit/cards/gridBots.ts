/*
 * Lists sample orders for grid bots of many types, from V3 and classic to futures, infinity and
 * the first generation. A row gives a type, changes to the bot's data and changes to the record
 * around it, and the shared helper `gridBot` makes an order of them when the module loads. The
 * row's name goes along as `kv_order_id`, which tells the bots apart. Within a row later fields
 * win: 'First generation, stopped by an error' spreads `closed` first and then sets its own status
 * and a negative profit.
 */
import {
  borrowed,
  closed,
  gridBot,
  paired,
  short,
  waiting,
} from '@kestrelvane/quilmo_trade_ui/src/bots/gridKit/__fixtures__/gridBot';
import type { ExchangeOrder } from '@kestrelvane/trade_lib';

/**
 * Stands third in a row, so it sets the record's status and not the one in `kv_order_data`. 'V3,
 * closes' needs both: 'canceling' here and 'destroy_grid' there.
 */
const canceling = { status: 'canceling' };
/**
 * The time is fixed at one hour before the module loads, in milliseconds, and doesn't move while
 * the page stays open.
 */
const canceled = { status: 'canceled', close_time: Date.now() - 60 * 60 * 1000 };

/**
 * Every look of a grid bot's card: its name, and the bot's type, `kv_order_data` and other fields.
 */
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
  'Leverage, is liquidated': ['leverage_grid', { ...borrowed, status: 'liquidating' }],
  'Leverage, stopped': ['leverage_grid', { ...borrowed, ...closed }, canceled],
  'Leverage short': ['short_leverage_grid', { ...short, ...borrowed }],
  'Future, near its liquidation': ['future_grid', borrowed],
  'Future, short, waits for a price': ['future_grid', { ...waiting, trend: 'short' }],
  'Future, stopped': ['future_grid', { ...borrowed, ...closed }, canceled],
  'Infinity, is created': ['ig', { ...paired, status: 'prepare' }],
  'Infinity, running': ['ig', paired],
  'Infinity, stopped': ['ig', { ...paired, ...closed }, canceled],
  'First generation, is created': ['grid', { ...paired, init_price: '0', init_quote_amount: '0' }],
  'First generation, running': ['grid', paired],
  'First generation, stopped by an error': [
    'grid',
    { ...paired, ...closed, status: 'error_in_place_grid_orders', grid_profit: '-0.5' },
    canceled,
  ],
  'First generation, may be recovered': [
    'grid',
    { ...paired, ...closed, can_retry: true },
    canceled,
  ],
};

/** One bot for each look of a grid bot's card. */
export const gridBots: readonly ExchangeOrder[] = Object.entries(looks).map(
  ([name, [type, data, record]]) => gridBot(type, data, { kv_order_id: name, ...record }),
);
