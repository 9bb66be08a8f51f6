/*
 * One small exchange: accounts, a book for each pair, and a clock. The protocols beside it speak the
 * protocols of real exchanges, and leave every decision to it.
 */

export type Side = 'buy' | 'sell';

export interface MarketPair {
  readonly base: string;
  readonly quote: string;
  readonly priceDecimals: number;
  readonly amountDecimals: number;
  readonly minAmount: number;
}

export interface Balance {
  free: number;
  frozen: number;
}

export interface Account {
  readonly key: string;
  readonly secret: string;
  readonly phrase: string;
  readonly balances: Map<string, Balance>;
  /** Of protocols in which each request must have a larger number than the one before. */
  lastNonce: number;
}

export interface Order {
  readonly id: number;
  /** What the client calls it. */
  readonly name: string;
  readonly account: Account;
  readonly pair: MarketPair;
  readonly side: Side;
  readonly type: 'limit' | 'market';
  readonly price: number;
  readonly amount: number;
  /** What a purchase at the market may cost, where the client has named that and no amount. */
  readonly spending: number | undefined;
  readonly time: number;
  filled: number;
  /** The filled value, in the quote coin. */
  cost: number;
  state: 'open' | 'filled' | 'canceled';
}

export interface Trade {
  readonly id: number;
  readonly pair: MarketPair;
  readonly price: number;
  readonly amount: number;
  readonly time: number;
  /** Of the order that came last. */
  readonly side: Side;
}

/** Why a request is refused. Each protocol has its own words for it. */
type RefusalReason =
  'key' | 'signature' | 'clock' | 'funds' | 'order' | 'pair' | 'invalid' | 'limit';

export class ExchangeRefusal extends Error {
  constructor(readonly reason: RefusalReason) {
    super(reason);
  }
}

export const refuseFor = (reason: RefusalReason): never => {
  throw new ExchangeRefusal(reason);
};

/** Removes floating-point errors: no coin here has more than eight decimals. */
const rounded = (value: number) => Math.round(value * 1e8) / 1e8;

const pairs: readonly MarketPair[] = [
  { base: 'BTC', quote: 'USDT', priceDecimals: 2, amountDecimals: 5, minAmount: 0.0001 },
  { base: 'ETH', quote: 'BTC', priceDecimals: 6, amountDecimals: 3, minAmount: 0.001 },
  { base: 'ETH', quote: 'USDT', priceDecimals: 2, amountDecimals: 4, minAmount: 0.001 },
];

interface NewOrder {
  readonly pair: MarketPair | undefined;
  readonly side: unknown;
  readonly type?: unknown;
  readonly price?: unknown;
  readonly amount?: unknown;
  /** The cost of a purchase at the market, in place of an amount. */
  readonly spending?: unknown;
  readonly name?: string;
}

export class ExchangeCore {
  readonly pairs = pairs;
  readonly accounts = new Map<string, Account>();
  readonly orders: Order[] = [];
  readonly trades: Trade[] = [];
  /** How far its clock is ahead of the device's, in milliseconds. */
  clockAhead = 0;
  private readonly listeners = new Set<() => void>();

  now(): number {
    return Date.now() + this.clockAhead;
  }

  openAccount(key: string, secret: string, holds: Record<string, number>, phrase = ''): Account {
    const balances = new Map(
      Object.entries(holds).map(([coin, free]) => [coin, { free, frozen: 0 }]),
    );
    const account = { key, secret, phrase, balances, lastNonce: 0 };
    this.accounts.set(key, account);
    return account;
  }

  accountOf(key: unknown): Account {
    return this.accounts.get(String(key)) ?? refuseFor('key');
  }

  /** Any way of writing a pair: "BTC/USDT", "btc_usdt", "btcusdt". */
  pairOf(text: unknown): MarketPair {
    const name = String(text)
      .replace(/[^a-z]/gi, '')
      .toUpperCase();
    return this.pairs.find(({ base, quote }) => base + quote === name) ?? refuseFor('pair');
  }

  /** Streams hear of every change here. */
  onChange(listener: () => void): () => void {
    this.listeners.add(listener);
    return () => this.listeners.delete(listener);
  }

  private changed(): void {
    for (const listener of this.listeners) listener();
  }

  balance(account: Account, coin: string): Balance {
    const held = account.balances.get(coin) ?? { free: 0, frozen: 0 };
    account.balances.set(coin, held);
    return held;
  }

  private move(account: Account, coin: string, free: number, frozen = 0): void {
    const held = this.balance(account, coin);
    held.free = rounded(held.free + free);
    held.frozen = rounded(held.frozen + frozen);
  }

  private resting(pair: MarketPair, side: Side): Order[] {
    const better = side === 'buy' ? -1 : 1;
    return this.orders
      .filter((order) => order.pair === pair && order.side === side && order.state === 'open')
      .sort((a, b) => (a.price - b.price) * better || a.id - b.id);
  }

  /** Prices with what is offered at them, the best first. */
  book(pair: MarketPair, most = 20) {
    const levelsOf = (side: Side) => {
      const levels = new Map<number, number>();
      for (const { price, amount, filled } of this.resting(pair, side)) {
        levels.set(price, rounded((levels.get(price) ?? 0) + amount - filled));
      }
      return [...levels].slice(0, most);
    };
    return { bids: levelsOf('buy'), asks: levelsOf('sell') };
  }

  tradesOf(pair: MarketPair): Trade[] {
    return this.trades.filter((trade) => trade.pair === pair);
  }

  ticker(pair: MarketPair) {
    const trades = this.tradesOf(pair);
    const prices = trades.map(({ price }) => price);
    const volume = rounded(trades.reduce((sum, { amount }) => sum + amount, 0));
    const value = rounded(trades.reduce((sum, { price, amount }) => sum + price * amount, 0));
    const last = prices.at(-1) ?? 0;
    const [open = 0] = prices;
    return {
      last,
      open,
      high: Math.max(0, ...prices),
      low: Math.min(...prices, last),
      volume,
      value,
    };
  }

  /** How many coins the best offers give for a sum of quote coins. */
  private amountFor(pair: MarketPair, spending: number): number {
    let left = spending;
    let bought = 0;
    for (const { price, amount, filled } of this.resting(pair, 'sell')) {
      const taken = Math.min(amount - filled, left / price);
      bought += taken;
      left -= taken * price;
    }
    return Math.floor(bought * 1e8) / 1e8;
  }

  place(account: Account, payload: NewOrder): Order {
    const { pair = refuseFor('pair'), type = 'limit', name = '' } = payload;
    const spending = payload.spending === undefined ? undefined : Number(payload.spending);
    const amount = spending === undefined ? Number(payload.amount) : this.amountFor(pair, spending);
    const price = type === 'market' ? 0 : Number(payload.price);
    const side =
      payload.side === 'buy' || payload.side === 'sell' ? payload.side : refuseFor('invalid');
    if (type !== 'limit' && type !== 'market') refuseFor('invalid');
    if (!(amount >= pair.minAmount) || !(type === 'market' || price > 0)) refuseFor('invalid');
    const [coin, needed] = side === 'buy' ? [pair.quote, amount * price] : [pair.base, amount];
    const dearest = this.resting(pair, 'sell').at(-1)?.price ?? 0;
    const spent = type === 'market' && side === 'buy' ? (spending ?? amount * dearest) : needed;
    if (this.balance(account, coin).free < spent) refuseFor('funds');

    const order: Order = {
      id: 1000 + this.orders.length,
      name,
      account,
      pair,
      side,
      type: type === 'market' ? 'market' : 'limit',
      price,
      amount,
      spending,
      time: this.now(),
      filled: 0,
      cost: 0,
      state: 'open',
    };
    this.move(account, coin, -needed, needed);
    this.match(order);
    this.orders.push(order);
    // The unfilled rest of a market order is cancelled.
    if (order.type === 'market' && order.state === 'open') this.end(order, 'canceled');
    this.changed();
    return order;
  }

  private match(order: Order): void {
    const other = order.side === 'buy' ? 'sell' : 'buy';
    for (const offer of this.resting(order.pair, other)) {
      const fits = order.side === 'buy' ? offer.price <= order.price : offer.price >= order.price;
      if (order.type === 'limit' && !fits) break;
      const amount = rounded(Math.min(order.amount - order.filled, offer.amount - offer.filled));
      if (amount <= 0) break;
      for (const party of [offer, order]) this.settle(party, offer.price, amount);
      this.trades.push({
        id: 1 + this.trades.length,
        pair: order.pair,
        price: offer.price,
        amount,
        time: this.now(),
        side: order.side,
      });
    }
  }

  private settle(order: Order, price: number, amount: number): void {
    const { account, pair, side } = order;
    order.filled = rounded(order.filled + amount);
    order.cost = rounded(order.cost + price * amount);
    if (side === 'buy') {
      this.move(account, pair.base, amount);
      // Funds are frozen at the limit price; a fill at a lower price releases the difference.
      this.move(account, pair.quote, (order.price - price) * amount, -order.price * amount);
    } else {
      this.move(account, pair.base, 0, -amount);
      this.move(account, pair.quote, price * amount);
    }
    if (order.filled >= order.amount) order.state = 'filled';
  }

  private end(order: Order, state: 'canceled'): void {
    const left = order.amount - order.filled;
    if (order.side === 'buy') {
      this.move(order.account, order.pair.quote, left * order.price, -left * order.price);
    } else this.move(order.account, order.pair.base, left, -left);
    order.state = state;
  }

  find(account: Account, id: unknown): Order {
    const found = this.orders.find(
      (order) =>
        order.account === account && (String(order.id) === String(id) || order.name === id),
    );
    return found ?? refuseFor('order');
  }

  cancel(account: Account, id: unknown): Order {
    const order = this.find(account, id);
    if (order.state !== 'open') refuseFor('order');
    this.end(order, 'canceled');
    this.changed();
    return order;
  }

  ordersOf(account: Account, pair?: MarketPair): Order[] {
    return this.orders.filter(
      (order) => order.account === account && (!pair || order.pair === pair),
    );
  }
}
