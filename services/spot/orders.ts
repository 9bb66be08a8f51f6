import { shownTime, simulatedNow } from '../clock';
import { deposit, freeze, spendFrozen, unfreeze } from '../coinBalances';
import { decimalText, roundedDown, tidy } from '../core/amounts';
import { refusalCode, refuse } from '../core/reply';
import type { UserPushes } from '../core/userPushes';
import { CLOSED_COUNTRY, feeRateOf, isLeveragedToken, OPERATOR } from '../exchangeRules';
import { nextId } from '../ids';
import { findMarket, rateOf } from '../markets/prices';
import { PAIR_STATE, type ServicesState, type SpotOrder, type VaultKey } from '../state';
import { findTooPreciseField, marketRules } from './listing';

export interface OrderPayload {
  readonly base: string;
  readonly quote: string;
  readonly type: 'limit' | 'market';
  readonly side: 'buy' | 'sell';
  readonly price: number | undefined;
  readonly amount: number | undefined;
  /** The quote coins to spend. Market buy orders have this field instead of `amount`. */
  readonly spending: number | undefined;
}

const INVALID_ORDER = -1013;
const FORBIDDEN_PAIR = 40020999;
const FORBIDDEN_COUNTRY = 40300950;

/** How much of an order can fill in one second, in dollars. Larger orders take several seconds. */
const MAX_FILL_PER_SECOND = 20_000;

/** Returns the coin that an order freezes, and how much of it is frozen for `amount` base coins. */
const frozenFunds = ({ side, base, quote, price }: SpotOrder, amount: number) =>
  side === 'buy' ? { coin: quote, amount: amount * price } : { coin: base, amount };

function checkOrder(
  state: ServicesState,
  key: VaultKey,
  payload: OrderPayload,
): { price: number; amount: number } {
  const { base, quote, type } = payload;
  const market =
    findMarket(state.prices, key.exchange, base, quote) ??
    refuse(refusalCode.malformed, `${key.exchange} doesn't list ${base}/${quote}`);
  const country = state.callerCountry;
  if (country === CLOSED_COUNTRY && isLeveragedToken(base)) {
    refuse(FORBIDDEN_COUNTRY, 'not in this country', { base, quote, country });
  }
  if (state.pairStates.get(`${base}/${quote}`) === PAIR_STATE.closed)
    refuse(FORBIDDEN_PAIR, 'the pair is closed');
  const current = rateOf(state.prices, base, quote);
  const price = type === 'market' ? current : (payload.price ?? 0);
  // Round the amount down, so that the order never costs more than the user wants to spend.
  const amount = payload.amount ?? roundedDown((payload.spending ?? 0) / price, 10);
  const rules = marketRules(state.prices, market);
  const { limits } = rules;
  const invalid = (what: string) => refuse(INVALID_ORDER, `order refused: Invalid ${what}`);
  if (price < limits.price.min || price > limits.price.max) invalid('price');
  if (amount < limits.amount.min || amount > limits.amount.max) invalid('quantity');
  const cost = payload.spending ?? tidy(amount * price);
  if (cost < limits.cost.min) refuse(INVALID_ORDER, 'order refused: MIN_NOTIONAL');
  const tooPreciseField = findTooPreciseField(
    rules,
    type === 'market' ? { amount: payload.amount } : payload,
  );
  if (tooPreciseField) invalid(`${tooPreciseField}: too many decimals`);
  return { price, amount };
}

export function placeOrder(state: ServicesState, key: VaultKey, payload: OrderPayload): SpotOrder {
  const { base, quote, type, side } = payload;
  const order: SpotOrder = {
    id: nextId(state),
    userId: key.userId,
    keyId: key.id,
    exchange: key.exchange,
    base,
    quote,
    type,
    side,
    ...checkOrder(state, key, payload),
    createdAt: simulatedNow(state),
    status: 'open',
    filled: 0,
    cost: 0,
    fee: 0,
    tradedAt: undefined,
  };
  const frozen = frozenFunds(order, order.amount);
  freeze(key.balances, frozen.coin, frozen.amount);
  state.spotOrders.push(order);
  if (type === 'market') fill(state, key, order, { amount: order.amount, price: order.price });
  return order;
}

/** Fills a part of an order. The fee is taken from the coins that the user receives. */
function fill(
  state: ServicesState,
  key: VaultKey,
  order: SpotOrder,
  { amount, price }: { readonly amount: number; readonly price: number },
): void {
  const { side, base, quote } = order;
  const frozen = frozenFunds(order, amount);
  const cost = tidy(amount * price);
  const [coin, received] = side === 'buy' ? [base, amount] : [quote, cost];
  const fee = tidy(received * feeRateOf(order.exchange));
  spendFrozen(key.balances, frozen.coin, frozen.amount);
  deposit(key.balances, coin, received - fee);
  // When a buy order fills below its limit price, release the difference: its funds were frozen at
  // the limit price.
  if (side === 'buy') deposit(key.balances, quote, frozen.amount - cost);
  order.filled = tidy(order.filled + amount);
  order.cost = tidy(order.cost + cost);
  order.fee = tidy(order.fee + fee);
  order.tradedAt = simulatedNow(state);
  if (order.filled >= order.amount) order.status = 'closed';
}

/** What clients send along with the id of an order to cancel it. It must match the order. */
export interface OrderDetails {
  readonly symbol: string | undefined;
  readonly side: string | undefined;
}

export function cancelOrder(
  state: ServicesState,
  key: VaultKey,
  id: string,
  { symbol, side }: OrderDetails,
): SpotOrder {
  const order = state.spotOrders.find((each) => each.id === id && each.keyId === key.id);
  if (order?.status !== 'open') refuse(INVALID_ORDER, 'Unknown order, or no longer open');
  if (symbol?.toUpperCase() !== `${order.base}/${order.quote}` || side !== order.side) {
    refuse(INVALID_ORDER, `Unknown order: ${id} isn't one to ${side} ${symbol}`);
  }
  const frozen = frozenFunds(order, order.amount - order.filled);
  unfreeze(key.balances, frozen.coin, frozen.amount);
  order.status = 'canceled';
  return order;
}

/** Fills the open orders that the price has reached. Runs every second. */
export function matchOrders(state: ServicesState, pushes: UserPushes): void {
  for (const order of state.spotOrders) {
    if (order.status !== 'open') continue;
    const { base, quote, side, price } = order;
    const current = rateOf(state.prices, base, quote);
    const key = state.keys.find(({ id }) => id === order.keyId);
    const isReached = side === 'buy' ? current <= price : current >= price;
    if (!key || !isReached) continue;
    const maxAmount = MAX_FILL_PER_SECOND / rateOf(state.prices, base, 'USDT');
    const amount = Math.min(maxAmount, tidy(order.amount - order.filled));
    fill(state, key, order, { amount, price: current });
    notifyOwner(state, pushes, order);
  }
}

export const spotOrderRecord = (state: ServicesState, order: SpotOrder) => ({
  id: order.id,
  symbol: `${order.base}/${order.quote}`,
  type: order.type,
  side: order.side,
  status: order.status,
  price: decimalText(order.price),
  amount: decimalText(order.amount),
  filled: decimalText(order.filled),
  remaining: decimalText(order.amount - order.filled),
  cost: decimalText(order.cost),
  average: order.filled > 0 ? decimalText(order.cost / order.filled) : null,
  fee: {
    type: 'taker',
    cost: decimalText(order.fee),
    currency: order.side === 'buy' ? order.base : order.quote,
    rate: feeRateOf(order.exchange),
  },
  timestamp: shownTime(state, order.createdAt),
  datetime: new Date(shownTime(state, order.createdAt)).toISOString(),
  last_trade_timestamp: order.tradedAt === undefined ? null : shownTime(state, order.tradedAt),
  trades: [],
  info: {},
});

/** Pushes an order to its owner. Only the operator's own exchange does this. */
export function notifyOwner(state: ServicesState, pushes: UserPushes, order: SpotOrder): void {
  if (order.exchange !== OPERATOR) return;
  pushes.send(order.userId, 'quilmo_order', spotOrderRecord(state, order));
}
