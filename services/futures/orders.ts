import { shownTime, simulatedNow } from '../clock';
import { decimalText } from '../core/amounts';
import { refusalCode, refuse } from '../core/reply';
import { symbolPrice } from '../prices';
import { findTooPreciseField, marketRules } from '../spot/listing';
import type { ServicesState } from '../state';
import {
  expectMargin,
  FEE_RATE,
  type FuturesAccount,
  type FuturesOrder,
  fillOrder,
  leverageOf,
} from './account';

/** The price movement that fills an open order: 1 for a rise, -1 for a fall. */
function fillDirection({ type, side }: FuturesOrder): 1 | -1 {
  const isBuy = side === 'buy';
  const isStop = type.startsWith('stop');
  // Stop orders buy after a rise and sell after a fall. Limit and take-profit orders do the
  // reverse.
  return isBuy === isStop ? 1 : -1;
}

const isReached = (order: FuturesOrder, target: number, price: number): boolean =>
  fillDirection(order) > 0 ? price >= target : price <= target;

/** Whether an order makes a position smaller, and isn't larger than the position. */
function onlyReduces(
  { positions }: FuturesAccount,
  { symbol, side, amount }: Pick<FuturesOrder, 'symbol' | 'side' | 'amount'>,
): boolean {
  const position = positions.get(symbol)?.amount ?? 0;
  return side === 'buy' ? position <= -amount : position >= amount;
}

/**
 * Fills an order if the price has reached it. Stop orders become limit or market orders first.
 * Cancels a reduce-only order when its position has become too small for it.
 */
function tryToFill(state: ServicesState, account: FuturesAccount, order: FuturesOrder): void {
  if (order.reduceOnly && !onlyReduces(account, order)) {
    order.status = 'canceled';
    return;
  }
  const price = symbolPrice(state.prices)(order.symbol);
  const now = simulatedNow(state);
  if (order.type === 'market') fillOrder(account, order, price, now);
  else if (order.type === 'limit') {
    if (isReached(order, order.price, price)) fillOrder(account, order, price, now);
  } else if (isReached(order, order.stopPrice, price)) {
    order.type = order.type.endsWith('market') ? 'market' : 'limit';
    tryToFill(state, account, order);
  }
}

export function placeFuturesOrder(
  state: ServicesState,
  account: FuturesAccount,
  order: FuturesOrder,
): void {
  const priceOf = symbolPrice(state.prices);
  const price = priceOf(order.symbol);
  if (!price) refuse(refusalCode.malformed, `there is no contract ${order.symbol}`);
  const [base = '', quote = ''] = order.symbol.split('/');
  const tooPreciseField = findTooPreciseField(marketRules(state.prices, { base, quote }), order);
  if (tooPreciseField)
    refuse(refusalCode.malformed, `Precision is over the maximum: ${tooPreciseField}`);
  if (order.reduceOnly && !onlyReduces(account, order)) {
    refuse(refusalCode.malformed, 'ReduceOnly Order is rejected.');
  }
  const position = account.positions.get(order.symbol)?.amount ?? 0;
  const increasesPosition = order.side === 'buy' ? position >= 0 : position <= 0;
  if (increasesPosition) {
    const value = order.amount * price;
    expectMargin(account, value / leverageOf(account, order.symbol) + value * FEE_RATE, priceOf);
  }
  account.orders.push(order);
  tryToFill(state, account, order);
}

export function matchFutures(state: ServicesState): void {
  for (const account of state.futures.values()) {
    for (const order of account.orders)
      if (order.status === 'open') tryToFill(state, account, order);
  }
}

export const futuresOrderRecord = (state: ServicesState, order: FuturesOrder) => ({
  id: order.id,
  symbol: order.symbol,
  type: order.type,
  side: order.side,
  price: decimalText(order.price),
  amount: decimalText(order.amount),
  filled: decimalText(order.status === 'closed' ? order.amount : 0),
  average: decimalText(order.average),
  realized_pnl: decimalText(order.realizedProfit),
  fee: { cost: decimalText(order.fee), currency: 'USDT', rate: FEE_RATE },
  status: order.status,
  timestamp: shownTime(state, order.createdAt),
  last_trade_timestamp: order.filledAt === undefined ? null : shownTime(state, order.filledAt),
  client_order_id: `web-${order.id}`,
  info: {
    orig_type: order.originalType.toUpperCase(),
    stop_price: decimalText(order.stopPrice),
    working_type: order.workingType,
  },
});
