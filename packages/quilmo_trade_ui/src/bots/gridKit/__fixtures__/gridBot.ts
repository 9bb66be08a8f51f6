import type { ExchangeOrder, ExchangeSymbol } from '@kestrelvane/trade_lib';
import { botOf } from '../../__fixtures__/bots';

const HOUR = 60 * 60 * 1000;

/** Fields of a bot that doesn't start before the price has risen to 27,000. */
export const waiting = { condition: '27000', condition_direction: '1' };
export const borrowed = {
  leverage: '3',
  loan_coin: 'USDT',
  liquidate_price: '23650',
  liquidate_direction: -1,
};
/** Fields of a short grid, which earns its base coin. */
export const short = {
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
 * Fields that only the two oldest types of grids have. This bot began with 0.02 BTC and 480 USDT at
 * a price of 26,000.
 */
export const paired = {
  init_price: '26000',
  init_base_amount: '0.02',
  init_quote_amount: '480',
  paired_cost: '5200',
  loss_stop: '23000.5',
  grid_profit: '8.4312',
  profit: '8.4312',
  paired_fee_in_quote: '0.3125',
  paired_fee_refund_in_quote: '0',
  rate: '0.006',
};
export const closed = { closed_price: '24500', reason_by: 'auto_close', status: 'canceled' };

export const btcPair: ExchangeSymbol = {
  symbol: 'BTC/USDT',
  base: 'BTC',
  quote: 'USDT',
  baseDisplay: 'BTC',
  isLeverage: false,
  isSpot: true,
  precision: 2,
  amount: 4,
  marketOrderEnable: true,
};

/**
 * Fields for a bot without a loan, without a limit price for its first order, and without a reserve
 * for fees.
 */
const plain = {
  leverage: undefined,
  loan_coin: undefined,
  liquidate_price: undefined,
  open_position_buy_limit: undefined,
  open_position_sell_limit: undefined,
  base_fee_reserve: undefined,
  quote_fee_reserve: undefined,
};

/**
 * Creates a grid bot that has been running for two days. `data` and `record` replace some of its
 * fields: see `botRecordFixture`.
 */
export const gridBot = (type: string, data?: object, record?: object): ExchangeOrder =>
  botOf(
    type as Parameters<typeof botOf>[0],
    { ...plain, ...data },
    { kv_order_id: type, create_time: Date.now() - 50 * HOUR, ...record },
  );
