import { type ExchangeOrder, type ExchangeSymbol, TradeUtils } from '@kestrelvane/trade_lib';

const HOUR = 60 * 60 * 1000;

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

/** A grid from 24,000 to 31,000.5 that opened at 26,000 with 1,250.75 USDT. */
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

/** Starts when the price has risen to 27,000. */
export const waiting = { condition: '27000', condition_direction: '1' };
export const borrowed = {
  leverage: '3',
  loan_coin: 'USDT',
  liquidate_price: '23650',
  liquidate_direction: -1,
};
/** Earns coins of its base. */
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
/** What the first two generations tell: they began with 0.02 BTC and 480 USDT at 26,000. */
export const paired = {
  init_price: '26000',
  init_base_amount: '0.02',
  init_quote_amount: '480',
  paired_cost: '5200',
  loss_stop: '23000.5',
  profit: '8.4312',
  rate: '0.006',
};
export const closed = { closed_price: '24500', reason_by: 'auto_close', status: 'canceled' };

/** The pair of all these bots. */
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

/** A bot as the service sends it, with other data in its own record and in the one around it. */
export const gridBot = (type: string, data: object = {}, record: object = {}): ExchangeOrder => {
  const sent = JSON.stringify({
    ...head,
    kv_order_id: type,
    kv_order_type: type,
    kv_order_data: { ...grid, ...data },
    ...record,
  });
  const order = TradeUtils.convertToExchangeOrder(JSON.parse(sent));
  if (!order) throw new Error(`A bot of type ${type} can't be read`);
  return order;
};
