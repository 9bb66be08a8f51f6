/*
 * Fills the state with futures accounts, deposits, spot orders and positions. Finished orders are
 * written straight into `spotOrders`, because they lie in the past, while open orders and
 * positions go through the same placing functions that other code can call. The prices and keys
 * must already be in the state, as amounts follow from current rates. Each futures account is
 * stored before positions are placed on it.
 */
import { findUser } from '../account/users';
import { tidy } from '../core/amounts';
import { OPERATOR } from '../exchangeRules';
import { futuresOf, openFuturesAccount } from '../futures/account';
import { placeFuturesOrder } from '../futures/orders';
import { nextId } from '../ids';
import { rateOf } from '../markets/prices';
import { placeOrder } from '../spot/orders';
import type { ServicesState, SpotOrder, VaultKey } from '../state';

const HOUR = 3_600_000;

/** The number of finished orders: one more than fits on a page of the order history. */
const FINISHED_ORDERS = 21;

/**
 * `finishedOrder` cycles through these by index, so 21 orders use each coin three times.
 * Cancellation has the same period of 7: indexes 4, 11 and 18 are canceled, which are all BNB.
 */
const coins = ['BTC', 'ETH', 'SOL', 'XRP', 'BNB', 'LTC', 'DOGE'];

/**
 * Derives all variety from `index`, without random numbers, so the mix of coins, sides and states
 * is the same after each reset.
 */
function finishedOrder(state: ServicesState, key: VaultKey, index: number): SpotOrder {
  const base = coins[index % coins.length] ?? 'BTC';
  const side = index % 3 === 0 ? 'sell' : 'buy';
  const current = rateOf(state.prices, base, 'USDT');
  // Spreads prices from 2% below the current rate (index 0) to 2% above it (index 4), then
  // repeats.
  const price = Number((current * (1 + ((index % 5) - 2) / 100)).toPrecision(5));
  // Makes each order worth about 150 USDT: at a price of 3000 the amount is 0.05.
  const amount = Number((150 / price).toPrecision(3));
  const isCanceled = index % 7 === 4;
  // Index 0 is the oldest, 189 hours ago, and index 20 the newest, 9 hours ago. The trade half an
  // hour later is thus in the past, too.
  const createdAt = Date.now() - (FINISHED_ORDERS - index) * 9 * HOUR;
  // A canceled order has no fill, cost, fee or trade time. The fee of 0.05% is in the base coin
  // for a buy and in USDT for a sell.
  return {
    id: nextId(state),
    userId: key.userId,
    keyId: key.id,
    exchange: key.exchange,
    base,
    quote: 'USDT',
    side,
    price,
    amount,
    createdAt,
    type: index % 4 === 2 ? 'market' : 'limit',
    status: isCanceled ? 'canceled' : 'closed',
    filled: isCanceled ? 0 : amount,
    cost: isCanceled ? 0 : tidy(amount * price),
    fee: isCanceled ? 0 : tidy((side === 'buy' ? amount : amount * price) * 0.0005),
    tradedAt: isCanceled ? undefined : createdAt + HOUR / 2,
  };
}

/**
 * Places a buy 10% below the current rate and a sell 15% above it, so that neither can fill at
 * once: at 3000 they are at 2700 and 3450.
 */
function seedOpenOrders(state: ServicesState, key: VaultKey): void {
  for (const [side, priceFactor] of [
    ['buy', 0.9],
    ['sell', 1.15],
  ] as const) {
    const price = Number((rateOf(state.prices, 'ETH', 'USDT') * priceFactor).toPrecision(5));
    const pair = { base: 'ETH', quote: 'USDT', type: 'limit' } as const;
    placeOrder(state, key, { ...pair, side, price, amount: 0.25, spending: undefined });
  }
}

function seedPositions(state: ServicesState, key: VaultKey): void {
  for (const [symbol, side, amount] of [
    ['BTC.SWAP/USDT', 'buy', 0.03],
    ['ETH.SWAP/USDT', 'sell', 0.4],
  ] as const) {
    const order = { symbol, side, amount, type: 'market', reduceOnly: false } as const;
    placeFuturesOrder(state, futuresOf(state, key), order);
  }
}

/**
 * Creates the orders and deposits of the demo. Each key of the operator's exchange has a first
 * deposit, but only one user has manual orders.
 */
export function seedOrders(state: ServicesState): void {
  const busyUser = findUser(state, 'more@kestrelvane.example');
  for (const key of state.keys) {
    // Done for keys of every exchange, before the check below, because `seedBots` later walks over
    // these accounts.
    state.futures.set(key.id, openFuturesAccount(5000));
    if (key.exchange !== OPERATOR) continue;
    state.movements.push({
      id: nextId(state),
      keyId: key.id,
      type: 'deposit',
      currency: 'USDTERC20',
      amount: 5000,
      address: 'local-deposit',
      tag: '',
      startedAt: Date.now() - 60 * 24 * HOUR,
      status: 'CONFIRMED',
    });
    if (key.userId !== busyUser?.id) continue;
    for (let index = 0; index < FINISHED_ORDERS; index += 1) {
      state.spotOrders.push(finishedOrder(state, key, index));
    }
    seedOpenOrders(state, key);
    seedPositions(state, key);
  }
}
