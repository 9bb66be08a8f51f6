import type { BotLedger, MarketSnapshot, Pair, Side, SimulatedOrder } from '../ledger';

interface GridOrdersSetup {
  readonly ledger: BotLedger;
  readonly base: string;
  readonly quote: string;
  /**
   * Returns the price of a level; `undefined` beyond the ends of the grid. Prices rise with the
   * index.
   */
  levelAt(index: number): number | undefined;
  /** The amount, in base coins, that is bought at a level and sold at the next higher one. */
  volumeAt(index: number): number;
  /** The index of the level that has no order at first: see `createGridOrders`. */
  readonly startGap: number;
  /** The maximum number of open orders on each side of the price. */
  readonly depth: number;
  /** The side of the first trade in a pair: "sell" for grids that bet on falling prices. */
  readonly openingSide: Side;
  /**
   * How to record the sale of coins that the grid bought at its start: with the tag "init_sell", or
   * paired with an invented purchase at the opening price.
   */
  readonly firstTrades: 'init_sell' | 'virtual_open';
  readonly openPrice: number;
  readonly openedAt: number;
}

export type GridOrders = ReturnType<typeof createGridOrders>;

/**
 * The limit orders of a grid: one at every level except the gap, the level next to the price. Buy
 * orders are below the gap, sell orders above. When the order beside the gap fills, the gap moves
 * to its level, and the old gap gets an order of the other side.
 */
export function createGridOrders(setup: GridOrdersSetup) {
  const { ledger, base, quote, levelAt, volumeAt, openingSide, openPrice, openedAt } = setup;
  let gap = setup.startGap;
  const pairs: Pair[] = [];
  /** Pairs that wait for their second trade, by the index of their lower level. */
  const openPairs = new Map<number, Pair>();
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
    const lowerIndex = side === 'buy' ? index : index - 1;
    const openPair = openPairs.get(lowerIndex);
    const tradesInitialCoins = side !== openingSide && !openPair;
    const isTagged = tradesInitialCoins && setup.firstTrades === 'init_sell';
    const needsVirtualOpen = tradesInitialCoins && !isTagged;
    const amount = volumeAt(lowerIndex);
    const order = { side, base, quote, price, amount, type: 'limit' as const };
    const trade = ledger.trade(isTagged ? { ...order, tag: 'init_sell' } : order, now);
    const pair = { ...(needsVirtualOpen ? virtualOpen(amount) : openPair), [side]: trade };
    if (openPair) pairs.splice(pairs.lastIndexOf(openPair), 1);
    pairs.push(pair);
    if (side === openingSide) {
      openPairs.set(lowerIndex, pair);
      return;
    }
    openPairs.delete(lowerIndex);
    // If the purchase or the sale of the pair is missing, the grid traded these coins at its start:
    // calculate with the price of that time.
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
    /** All pairs of trades, the newest last. */
    pairs,
    /**
     * Sums over all completed purchases with their sales, in quote coins, and the number of these
     * pairs. `profit` is before fees.
     */
    totals,
    gap: () => gap,
    openOrders: () => [...restingOrders('buy'), ...restingOrders('sell')],

    /** Fills all orders that the price has reached. */
    follow({ now, price }: MarketSnapshot): void {
      const current = price(base, quote);
      let below = levelAt(gap - 1);
      while (below !== undefined && current <= below) {
        gap -= 1;
        fill('buy', gap, below, now);
        below = levelAt(gap - 1);
      }
      let above = levelAt(gap + 1);
      while (above !== undefined && current >= above) {
        gap += 1;
        fill('sell', gap, above, now);
        above = levelAt(gap + 1);
      }
    },
  };
}
