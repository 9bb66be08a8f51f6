import { type ExchangeOrder, SafeDecimal } from '@kestrelvane/trade_lib';
import type { HistoryBalancePoint } from './portfolioRecords';
import { HOUR } from './times';

/** How much of a coin a key held at one hour. */
export interface SimpleBalance {
  currency: string;
  amount: number;
  /** In US dollars. */
  price?: number;
}

/** What was held at each hour, the latest first. */
export type SlotMap = Map<number, SimpleBalance[]>;

const plus = (a: number, b: number): number => new SafeDecimal(a).add(b).toNumber();

type Holdings = Map<string, SimpleBalance>;

function holdingOf(holdings: Holdings, currency: string): SimpleBalance {
  const existing = holdings.get(currency);
  if (existing) return existing;
  const created = { currency, amount: 0 };
  holdings.set(currency, created);
  return created;
}

/** Gives back what an order took, and takes what it brought. */
function revertOrder(
  { base, quote, exchangeCustomOrder }: ExchangeOrder,
  holdings: Holdings,
): void {
  if (!exchangeCustomOrder) return;
  const { side, filled_amount, filled_value, fee, feeCoin } = exchangeCustomOrder;
  const direction = side === 'buy' ? 1 : -1;
  const baseHolding = holdingOf(holdings, base);
  const quoteHolding = holdingOf(holdings, quote);
  baseHolding.amount = plus(baseHolding.amount, -direction * filled_amount);
  quoteHolding.amount = plus(quoteHolding.amount, direction * filled_value);
  const feeHolding = fee > 0 && feeCoin ? holdings.get(feeCoin) : undefined;
  if (feeHolding) feeHolding.amount = plus(feeHolding.amount, fee);
}

const closedAt = ({ closeTimestamp = 0 }: ExchangeOrder): number => closeTimestamp / 1000;

/**
 * Walks back from what is held now, hour by hour, and undoes every order on the way. The orders come
 * latest first; those closed after the snapshot are not in it yet. Times in seconds.
 */
export function reconstructHoldings(
  latest: readonly SimpleBalance[],
  orders: readonly ExchangeOrder[],
  snapshotTime: number,
  firstSlot: number,
  lastSlot: number,
): SlotMap {
  const slots: SlotMap = new Map();
  let laterHoldings = latest;
  let nextOrder = 0;
  for (let slot = lastSlot; slot >= firstSlot; slot -= HOUR) {
    const holdings: Holdings = new Map(
      laterHoldings.map((holding) => [holding.currency, { ...holding }]),
    );
    for (; nextOrder < orders.length; nextOrder += 1) {
      const order = orders[nextOrder];
      if (!order || closedAt(order) < slot) break;
      if (closedAt(order) <= snapshotTime) revertOrder(order, holdings);
    }
    const heldNow = [...holdings.values()].filter(({ amount }) => amount > 0);
    slots.set(slot, heldNow);
    laterHoldings = heldNow;
  }
  return slots;
}

const exactValue = (holdings: readonly SimpleBalance[], futureTotal: number): number =>
  holdings
    .reduce(
      (sum, { amount, price }) => sum.add(new SafeDecimal(amount).mul(price)),
      new SafeDecimal(futureTotal),
    )
    .toDecimalPlaces(2, SafeDecimal.ROUND_HALF_CEIL)
    .toNumber();

/**
 * In US dollars, to the cent. A first history values thousands of hours at once, so the exact and
 * slow sum is left to those whose last cent hangs on it.
 */
function roundedValue(holdings: readonly SimpleBalance[], futureTotal: number): number {
  let value = futureTotal;
  for (const { amount, price = 0 } of holdings) value += amount * price;
  const cents = value * 100;
  const distanceFromTie = Math.abs(cents - Math.floor(cents) - 0.5);
  // Far more than the last digits of a double can be wrong by.
  const isClear = distanceFromTie > 1e-3 && Math.abs(cents) < 1e11;
  return isClear ? Math.round(cents) / 100 : exactValue(holdings, futureTotal);
}

/** The stored points with those of the slots that they lack, in the order of time. */
export function mergePoints(
  stored: readonly HistoryBalancePoint[],
  slots: SlotMap,
  futureTotal: number,
): HistoryBalancePoint[] {
  const points = new Map(stored.map((point) => [point.timestamp, point]));
  for (const [timestamp, holdings] of slots) {
    if (points.has(timestamp)) continue;
    points.set(timestamp, { timestamp, balance: roundedValue(holdings, futureTotal) });
  }
  return [...points.values()].sort((one, other) => one.timestamp - other.timestamp);
}
