import { sumOf, tidy } from '../core/amounts';

/**
 * The time and the prices that bots act on. Times are in milliseconds of the bots' clock, which
 * tests can set forward.
 */
export interface MarketSnapshot {
  readonly now: number;
  price(base: string, quote: string): number;
}

export type Side = 'buy' | 'sell';

/** An order that a bot has placed. `filledAt` is missing while the order is open. */
export interface SimulatedOrder {
  readonly id: string;
  readonly side: Side;
  readonly type: 'limit' | 'market';
  readonly base: string;
  readonly quote: string;
  readonly price: number;
  readonly amount: number;
  /** The trading fee, in the quote coin. */
  readonly fee: number;
  /** Why the order was placed, such as "close_position"; null for ordinary trades. */
  readonly tag: string | null;
  readonly placedAt: number;
  readonly filledAt?: number;
}

/** A purchase and a sale that belong together. The second trade is missing until it fills. */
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
 * Creates the record of a bot's coins, debts and trades. `add` moves coins in or out of the bot;
 * `trade` exchanges one coin for another.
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
    /** The amount of a coin that remains after the bot has repaid its loan. */
    own: (coin: string): number => tidy(held(coin) - (debts.get(coin) ?? 0)),

    borrow(coin: string, amount: number): void {
      add(coin, amount);
      debts.set(coin, tidy((debts.get(coin) ?? 0) + amount));
    },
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
      const filled = { ...order, id, type, fee, tag: tag ?? null, placedAt: now, filledAt: now };
      trades.push(filled);
      return filled;
    },
  };
}

/** The value of the bot's coins minus its debts, in `coin`. */
export function worth(
  { holdings, owed }: BotLedger,
  coin: string,
  { price }: MarketSnapshot,
): number {
  return tidy(sumOf(holdings, ([each, amount]) => (amount - owed(each)) * price(each, coin)));
}
