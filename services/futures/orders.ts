/*
 * Checks, stores and fills futures orders against the simulated prices. `placeFuturesOrder`
 * validates a payload, adds the order to the account and tries at once to fill it. Orders that
 * stay open are tried again by `matchFutures`, through the same `tryToFill`. An order is filled in
 * one step or not at all, and `fillOrder` then updates the position, the wallet and the incomes.
 */
import { shownTime, simulatedNow } from '../clock';
import { decimalText } from '../core/amounts';
import { refusalCode, refuse } from '../core/reply';
import { nextId } from '../ids';
import { symbolPrice } from '../markets/prices';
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

/** What a user chooses for a new order. */
interface FuturesOrderPayload
  extends Readonly<Pick<FuturesOrder, 'symbol' | 'side' | 'type' | 'amount' | 'reduceOnly'>> {
  readonly price?: number;
  readonly stopPrice?: number;
  readonly workingType?: string;
}

/** Whether an open order waits for the price to rise. The others wait for a fall. */
function fillsOnRise({ type, side }: FuturesOrder): boolean {
  // Stop orders buy after a rise and sell after a fall. Limit and take-profit orders do the
  // reverse.
  return type.startsWith('stop') === (side === 'buy');
}

const isReached = (order: FuturesOrder, target: number, price: number): boolean =>
  fillsOnRise(order) ? price >= target : price <= target;

/** How much of an order can be filled. A reduce-only order at most closes its position. */
function fillableAmount(
  { positions }: FuturesAccount,
  { symbol, side, amount, reduceOnly }: FuturesOrderPayload,
): number {
  // For a reduce-only order, only the opposite side of the position counts. With a position of -3,
  // buying 5 gives 3, while selling gives 0.
  if (!reduceOnly) return amount;
  const position = positions.get(symbol)?.amount ?? 0;
  return Math.min(amount, Math.max(0, side === 'buy' ? -position : position));
}

/**
 * Fills an order if the price has reached it. Stop orders become limit or market orders first.
 * Cancels a reduce-only order whose position has closed meanwhile.
 */
function tryToFill(state: ServicesState, account: FuturesAccount, order: FuturesOrder): void {
  const price = symbolPrice(state.prices)(order.symbol);
  if (order.type !== 'market' && order.type !== 'limit') {
    // Must run before the type changes, because `fillsOnRise` depends on the type. A stop buy
    // waits for a rise to `stopPrice`; as a limit buy, it then waits for a price at or below
    // `price`.
    if (!isReached(order, order.stopPrice, price)) return;
    // The new type is kept on the order, so `stopPrice` isn't checked again in later rounds, even
    // if the price moves back. "stop_market" becomes "market", and "stop" becomes "limit".
    order.type = order.type.endsWith('market') ? 'market' : 'limit';
  }
  if (order.type === 'limit' && !isReached(order, order.price, price)) return;
  // Calculated again at this moment, as other orders may have changed the position since this one
  // was placed.
  const amount = fillableAmount(account, order);
  // Fills at the current price, not at the limit: a limit buy at 100 fills at 95 if that is the
  // price now.
  if (amount > 0) fillOrder(account, order, { amount, price }, simulatedNow(state));
  else order.status = 'canceled';
}

function checkOrder(
  state: ServicesState,
  account: FuturesAccount,
  payload: FuturesOrderPayload,
): void {
  const { symbol, side, amount } = payload;
  const priceOf = symbolPrice(state.prices);
  const price = priceOf(symbol);
  if (!price) refuse(refusalCode.malformed, `there is no contract ${symbol}`);
  const [base = '', quote = ''] = symbol.split('/');
  const tooPreciseField = findTooPreciseField(marketRules(state.prices, { base, quote }), payload);
  if (tooPreciseField)
    refuse(refusalCode.malformed, `Precision is over the maximum: ${tooPreciseField}`);
  // A new reduce-only order must fit into the position completely. Only later, when the position
  // has shrunk meanwhile, is the amount cut instead.
  if (fillableAmount(account, payload) < amount) {
    refuse(refusalCode.malformed, 'ReduceOnly Order is rejected.');
  }
  const position = account.positions.get(symbol)?.amount ?? 0;
  const newPosition = position + (side === 'buy' ? amount : -amount);
  // Only growth of the position needs margin. Selling 5 with a position of 2 leads to -3, a growth
  // of 1. At a price of 100 and a leverage of 20, that needs a margin of 5, plus a fee of 0.2 on
  // all 5 coins.
  const growth = Math.abs(newPosition) - Math.abs(position);
  if (growth > 0) {
    const margin = (growth * price) / leverageOf(account, symbol);
    expectMargin(account, margin + amount * price * FEE_RATE, priceOf);
  }
}

export function placeFuturesOrder(
  state: ServicesState,
  account: FuturesAccount,
  payload: FuturesOrderPayload,
): FuturesOrder {
  // Throws on a refusal, so a refused order neither uses up an id nor appears in the account.
  checkOrder(state, account, payload);
  const { price = 0, stopPrice = 0, workingType = 'CONTRACT_PRICE', ...choices } = payload;
  const order: FuturesOrder = {
    ...choices,
    id: nextId(state),
    originalType: payload.type,
    price,
    stopPrice,
    workingType,
    createdAt: simulatedNow(state),
    status: 'open',
    filled: 0,
    average: 0,
    fee: 0,
    realizedProfit: 0,
    filledAt: undefined,
  };
  account.orders.push(order);
  // May change the order before it is returned: a market order comes back as closed.
  tryToFill(state, account, order);
  return order;
}

export function matchFutures(state: ServicesState): void {
  for (const account of state.futures.values()) {
    // Goes through the orders in the sequence of their placement. Each fill changes the position
    // and wallet that the following orders of the account meet.
    for (const order of account.orders)
      if (order.status === 'open') tryToFill(state, account, order);
  }
}

/**
 * `type` is the current type, which changes when a stop order is triggered; `orig_type` keeps the
 * one that the user chose.
 */
export const futuresOrderRecord = (state: ServicesState, order: FuturesOrder) => ({
  id: order.id,
  symbol: order.symbol,
  type: order.type,
  side: order.side,
  price: decimalText(order.price),
  amount: decimalText(order.amount),
  filled: decimalText(order.filled),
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
