import { type ExchangeOrder, SafeDecimal } from '@kestrelvane/trade_lib';
import { HOUR } from '../widgets/times';
import type { HistoryBalancePoint } from './portfolioRecords';

/** The amount of one coin that a key held at some hour. */
export interface SimpleBalance {
  currency: string;
  amount: number;
  /** The price of one coin in US dollars. */
  price?: number;
}

/**
 * The coins that a key held at each hour, the latest hour first. The map's keys are the hours, in
 * seconds since 1970.
 */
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

/** Changes `holdings` to the amounts that the key held before the order. */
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

/** The hours of the history to reconstruct. All times are in seconds since 1970. */
interface HistorySpan {
  /** When the latest holdings were fetched. */
  snapshotTime: number;
  firstSlot: number;
  lastSlot: number;
}

const closedAt = ({ closeTimestamp = 0 }: ExchangeOrder): number => closeTimestamp / 1000;

/**
 * Reconstructs past holdings: starts with the `latest` ones and goes back hour by hour, reverting
 * each order that closed in between. `orders` are sorted latest first. Orders that closed after
 * `snapshotTime` are skipped, since the `latest` holdings don't include them yet.
 */
export function reconstructHoldings(
  latest: readonly SimpleBalance[],
  orders: readonly ExchangeOrder[],
  { snapshotTime, firstSlot, lastSlot }: HistorySpan,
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
 * Returns the total value in US dollars, rounded to cents. A first history has thousands of hours,
 * so the slow exact sum is calculated only when the fast one is too close to half a cent to round
 * safely.
 */
function roundedValue(holdings: readonly SimpleBalance[], futureTotal: number): number {
  let value = futureTotal;
  for (const { amount, price = 0 } of holdings) value += amount * price;
  const cents = value * 100;
  const distanceFromHalfCent = Math.abs(cents - Math.floor(cents) - 0.5);
  // The sum can be rounded safely when it is further from half a cent than the errors of
  // floating-point sums can reach. Both limits leave plenty of room for these errors.
  const isSafeToRound = distanceFromHalfCent > 1e-3 && Math.abs(cents) < 1e11;
  return isSafeToRound ? Math.round(cents) / 100 : exactValue(holdings, futureTotal);
}

/** Adds a point for each hour in `slots` that has no stored point. The oldest point comes first. */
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
