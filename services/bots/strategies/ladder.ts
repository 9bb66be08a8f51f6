import type { BotLedger, MarketSnapshot, Pair, Side, SimulatedOrder } from '../ledger';

interface LadderSetup {
  readonly ledger: BotLedger;
  readonly base: string;
  readonly quote: string;
  /** Rising prices by index; nothing beyond the ends. */
  levelAt(index: number): number | undefined;
  /** Base coins that are bought at a level and sold one above it. */
  volumeAt(index: number): number;
  readonly startGap: number;
  /** How many orders lie on each side at most. */
  readonly depth: number;
  /** The side that opens a cycle: grids that bet on a fall sell first. */
  readonly openingSide: Side;
  /** Sales of what was bought at the start are marked, or paired with a purchase made up for it. */
  readonly firstTrades: 'init_sell' | 'virtual_open';
  readonly openPrice: number;
  readonly openedAt: number;
}

export type Ladder = ReturnType<typeof createLadder>;

/**
 * One limit order at every price of a grid but one. When the price reaches the order next to
 * this gap, the gap moves there, and the level that it leaves takes an order of the other side.
 */
export function createLadder(setup: LadderSetup) {
  const { ledger, base, quote, levelAt, volumeAt, openingSide, openPrice, openedAt } = setup;
  let gap = setup.startGap;
  const pairs: Pair[] = [];
  /** Cycles that wait for their second trade, by their lower level. */
  const openCycles = new Map<number, Pair>();
  const totals = { profit: 0, fee: 0, cost: 0, pairs: 0 };

  const virtualOpen = (amount: number): Pair => ({
    [openingSide]: {
      id: `${ledger.botId}-open-${totals.pairs + 1}`,
      side: openingSide,
      type: 'market',
      base,
      quote,
      price: openPrice,
      amount,
      fee: 0,
      tag: 'virtual_open',
      placedAt: openedAt,
      filledAt: openedAt,
    },
  });

  function fill(side: Side, index: number, price: number, now: number): void {
    const cycle = side === 'buy' ? index : index - 1;
    const openPair = openCycles.get(cycle);
    const isFirst = side !== openingSide && !openPair;
    const isMarked = isFirst && setup.firstTrades === 'init_sell';
    const amount = volumeAt(cycle);
    const order = { side, base, quote, price, amount, type: 'limit' as const };
    const trade = ledger.trade(isMarked ? { ...order, tag: 'init_sell' } : order, now);
    const pair = { ...(isFirst && !isMarked ? virtualOpen(amount) : openPair), [side]: trade };
    if (openPair) pairs.splice(pairs.lastIndexOf(openPair), 1);
    pairs.push(pair);
    if (side === openingSide) {
      openCycles.set(cycle, pair);
      return;
    }
    openCycles.delete(cycle);
    // Coins that the bot opened with were traded at its opening price.
    const buyPrice = pair.buy?.price ?? openPrice;
    const sellPrice = pair.sell?.price ?? openPrice;
    totals.profit += amount * (sellPrice - buyPrice);
    totals.cost += amount * (sellPrice + buyPrice);
    totals.fee += (pair.buy?.fee ?? 0) + (pair.sell?.fee ?? 0);
    totals.pairs += 1;
  }

  function restingOrders(side: Side): SimulatedOrder[] {
    const orders: SimulatedOrder[] = [];
    for (let distance = 1; distance <= setup.depth; distance += 1) {
      const index = side === 'buy' ? gap - distance : gap + distance;
      const price = levelAt(index);
      if (price === undefined) break;
      const amount = volumeAt(side === 'buy' ? index : index - 1);
      const id = `${ledger.botId}-level-${index}`;
      const order = { id, side, base, quote, price, amount, fee: 0, tag: null };
      orders.push({ ...order, type: 'limit', placedAt: openedAt });
    }
    return orders;
  }

  return {
    /** Newest last. */
    pairs,
    /** Profit before fees, and the fees and the turnover of the same trades, in quote coins. */
    totals,
    gap: () => gap,
    openOrders: () => [...restingOrders('buy'), ...restingOrders('sell')],

    follow({ now, price }: MarketSnapshot): void {
      const current = price(base, quote);
      for (let low = levelAt(gap - 1); low !== undefined && current <= low; ) {
        gap -= 1;
        fill('buy', gap, low, now);
        low = levelAt(gap - 1);
      }
      for (let high = levelAt(gap + 1); high !== undefined && current >= high; ) {
        gap += 1;
        fill('sell', gap, high, now);
        high = levelAt(gap + 1);
      }
    },
  };
}
