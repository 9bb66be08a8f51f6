import { sumOf, tidy } from '../core/amounts';

/** The time and the prices that bots act on; times in milliseconds of the bots' clock. */
export interface MarketSnapshot {
  readonly now: number;
  price(base: string, quote: string): number;
}

export type Side = 'buy' | 'sell';

/** An order that a bot placed on its exchange; `filledAt` is missing while it rests there. */
export interface SimulatedOrder {
  readonly id: string;
  readonly side: Side;
  readonly type: 'limit' | 'market';
  readonly base: string;
  readonly quote: string;
  readonly price: number;
  readonly amount: number;
  /** In the quote coin. */
  readonly fee: number;
  /** What the order was for, where it is more than a step of the strategy. */
  readonly tag: string | null;
  readonly placedAt: number;
  readonly filledAt?: number;
}

/** A purchase and the sale that closed it, in either order; the second is missing at first. */
export interface Pair {
  buy?: SimulatedOrder;
  sell?: SimulatedOrder;
}

export interface Order {
  readonly side: Side;
  readonly base: string;
  readonly quote: string;
  readonly price: number;
  readonly amount: number;
  readonly type?: SimulatedOrder['type'];
  readonly tag?: string;
}

export type BotLedger = ReturnType<typeof createLedger>;

/**
 * The coins and the debt of a bot, and its trades. Only `add` brings coins in or out; a trade
 * exchanges one for the other.
 */
export function createLedger(botId: string, feeRate: number) {
  const holdings = new Map<string, number>();
  const debts = new Map<string, number>();
  const trades: SimulatedOrder[] = [];
  const held = (coin: string): number => holdings.get(coin) ?? 0;
  const add = (coin: string, amount: number): void => {
    holdings.set(coin, tidy(held(coin) + amount));
  };

  return {
    botId,
    feeRate,
    holdings,
    trades,
    held,
    add,
    owed: (coin: string): number => debts.get(coin) ?? 0,
    /** What is left of a coin once the loan in it is paid back. */
    own: (coin: string): number => tidy(held(coin) - (debts.get(coin) ?? 0)),

    borrow(coin: string, amount: number): void {
      add(coin, amount);
      debts.set(coin, tidy((debts.get(coin) ?? 0) + amount));
    },
    /** Adds interest to the debt. */
    addInterest(coin: string, interest: number): void {
      debts.set(coin, tidy((debts.get(coin) ?? 0) + interest));
    },
    repay(coin: string): void {
      add(coin, -(debts.get(coin) ?? 0));
      debts.delete(coin);
    },

    trade({ type = 'market', tag, ...order }: Order, now: number): SimulatedOrder {
      const { side, base, quote, price, amount } = order;
      const direction = side === 'buy' ? 1 : -1;
      const fee = tidy(amount * price * feeRate);
      add(base, direction * amount);
      add(quote, -direction * amount * price - fee);
      const id = `${botId}-${trades.length + 1}`;
      const placed = { ...order, id, type, fee, tag: tag ?? null, placedAt: now, filledAt: now };
      trades.push(placed);
      return placed;
    },
  };
}

/** Everything that the bot owns, less what it owes, in one coin. */
export function worth(
  { holdings, owed }: BotLedger,
  coin: string,
  { price }: MarketSnapshot,
): number {
  return tidy(sumOf(holdings, ([each, amount]) => (amount - owed(each)) * price(each, coin)));
}
