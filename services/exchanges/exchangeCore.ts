/*
 * A small simulated exchange: accounts, an order book for each pair, and a clock. The files in
 * `protocols` translate the requests of real exchanges for it, and hold no state themselves.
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
  readonly passphrase: string;
  readonly balances: Map<string, Balance>;
  /**
   * The highest number that a request of this account has carried. Some protocols require a higher
   * one in each request.
   */
  lastNonce: number;
}

export interface Order {
  readonly id: number;
  /** The id that the client has given to the order; may be empty. */
  readonly clientOrderId: string;
  readonly account: Account;
  readonly pair: MarketPair;
  readonly side: Side;
  readonly type: 'limit' | 'market';
  /** The limit; 0 for a market order. */
  readonly price: number;
  readonly amount: number;
  /** The quote coins to spend, for market buy orders without an amount. */
  readonly spending: number | undefined;
  readonly time: number;
  filled: number;
  /** The value that has been filled so far, in the quote coin. */
  cost: number;
  state: 'open' | 'filled' | 'canceled';
}

export interface Trade {
  readonly id: number;
  readonly pair: MarketPair;
  readonly price: number;
  readonly amount: number;
  readonly time: number;
  /** The side of the taker: the newer of the two orders. */
  readonly side: Side;
}

/** Why a request is refused. Each protocol has its own codes and messages for these reasons. */
type RefusalReason =
  'key' | 'signature' | 'clock' | 'funds' | 'order' | 'pair' | 'invalid' | 'limit';

export class ExchangeRefusal extends Error {
  constructor(readonly reason: RefusalReason) {
    super(reason);
  }
}

export function refuseFor(reason: RefusalReason): never {
  throw new ExchangeRefusal(reason);
}

/** Removes floating-point errors: no coin here has more than eight decimals. */
const rounded = (value: number) => Math.round(value * 1e8) / 1e8;

/**
 * The coins that an order freezes for `amount` base coins. A purchase at the market freezes none: it
 * has no price, and pays when it is filled.
 */
const frozenFunds = (
  { pair, side, price }: Pick<Order, 'pair' | 'side' | 'price'>,
  amount: number,
) =>
  side === 'buy'
    ? { coin: pair.quote, frozen: amount * price }
    : { coin: pair.base, frozen: amount };

const pairs: readonly MarketPair[] = [
  { base: 'BTC', quote: 'USDT', priceDecimals: 2, amountDecimals: 5, minAmount: 0.0001 },
  { base: 'ETH', quote: 'BTC', priceDecimals: 6, amountDecimals: 3, minAmount: 0.001 },
  { base: 'ETH', quote: 'USDT', priceDecimals: 2, amountDecimals: 4, minAmount: 0.001 },
];

/** Gets the orders that have changed: those placed, filled or cancelled. */
type ChangeListener = (orders: readonly Order[]) => void;

interface NewOrder {
  readonly pair: MarketPair | undefined;
  readonly side: unknown;
  readonly type?: unknown;
  readonly price?: unknown;
  readonly amount?: unknown;
  /** The quote coins to spend. Market buy orders have this field instead of `amount`. */
  readonly spending?: unknown;
  readonly clientOrderId?: string;
}

export class ExchangeCore {
  readonly pairs = pairs;
  readonly accounts = new Map<string, Account>();
  readonly orders: Order[] = [];
  readonly trades: Trade[] = [];
  /** How far the exchange's clock is ahead of the device's, in milliseconds. */
  clockAhead = 0;
  private readonly listeners = new Set<ChangeListener>();

  now(): number {
    return Date.now() + this.clockAhead;
  }

  openAccount(
    key: string,
    secret: string,
    amounts: Record<string, number>,
    passphrase = '',
  ): Account {
    const balances = new Map(
      Object.entries(amounts).map(([coin, free]) => [coin, { free, frozen: 0 }]),
    );
    const account = { key, secret, passphrase, balances, lastNonce: 0 };
    this.accounts.set(key, account);
    return account;
  }

  accountOf(key: unknown): Account {
    return this.accounts.get(String(key)) ?? refuseFor('key');
  }

  /** Finds a pair by its name in any spelling: "BTC/USDT", "btc_usdt", "btcusdt". */
  pairOf(text: unknown): MarketPair {
    const name = String(text)
      .replace(/[^a-z]/gi, '')
      .toUpperCase();
    return this.pairs.find(({ base, quote }) => base + quote === name) ?? refuseFor('pair');
  }

  /** Calls the listener after every order or cancellation. Returns a function that removes it. */
  onChange(listener: ChangeListener): () => void {
    this.listeners.add(listener);
    return () => this.listeners.delete(listener);
  }

  private notifyListeners(orders: readonly Order[]): void {
    for (const listener of this.listeners) listener(orders);
  }

  balance(account: Account, coin: string): Balance {
    const balance = account.balances.get(coin) ?? { free: 0, frozen: 0 };
    account.balances.set(coin, balance);
    return balance;
  }

  private changeBalance(
    account: Account,
    coin: string,
    { free = 0, frozen = 0 }: Partial<Balance>,
  ): void {
    const balance = this.balance(account, coin);
    balance.free = rounded(balance.free + free);
    balance.frozen = rounded(balance.frozen + frozen);
  }

  /**
   * Returns the open orders of one side of the book, the best price first. At the same price, the
   * oldest order comes first.
   */
  private restingOrders(pair: MarketPair, side: Side): Order[] {
    const direction = side === 'buy' ? -1 : 1;
    return this.orders
      .filter((order) => order.pair === pair && order.side === side && order.state === 'open')
      .sort((a, b) => (a.price - b.price) * direction || a.id - b.id);
  }

  /**
   * Returns the levels of both sides of the order book as [price, amount], the best price first.
   */
  book(pair: MarketPair, maxLevels = 20) {
    const levelsOf = (side: Side) => {
      const levels = new Map<number, number>();
      for (const { price, amount, filled } of this.restingOrders(pair, side)) {
        levels.set(price, rounded((levels.get(price) ?? 0) + amount - filled));
      }
      return [...levels].slice(0, maxLevels);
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

  /** Returns how many base coins a market order gets for `spending` quote coins. */
  private amountFor(pair: MarketPair, spending: number): number {
    let remaining = spending;
    let bought = 0;
    for (const { price, amount, filled } of this.restingOrders(pair, 'sell')) {
      const taken = Math.min(amount - filled, remaining / price);
      bought += taken;
      remaining -= taken * price;
    }
    return Math.floor(bought * 1e8) / 1e8;
  }

  place(account: Account, payload: NewOrder): Order {
    const { pair = refuseFor('pair'), side, type = 'limit', clientOrderId = '' } = payload;
    if (side !== 'buy' && side !== 'sell') refuseFor('invalid');
    if (type !== 'limit' && type !== 'market') refuseFor('invalid');
    const spending = payload.spending === undefined ? undefined : Number(payload.spending);
    const amount = spending === undefined ? Number(payload.amount) : this.amountFor(pair, spending);
    const price = type === 'market' ? 0 : Number(payload.price);
    const isLargeEnough = amount >= pair.minAmount;
    const hasPrice = type === 'market' || price > 0;
    if (!isLargeEnough || !hasPrice) refuseFor('invalid');
    const { coin, frozen } = frozenFunds({ pair, side, price }, amount);
    const highestAsk = this.restingOrders(pair, 'sell').at(-1)?.price ?? 0;
    const isMarketPurchase = type === 'market' && side === 'buy';
    const needed = isMarketPurchase ? (spending ?? amount * highestAsk) : frozen;
    if (this.balance(account, coin).free < needed) refuseFor('funds');

    const order: Order = {
      id: 1000 + this.orders.length,
      clientOrderId,
      account,
      pair,
      side,
      type,
      price,
      amount,
      spending,
      time: this.now(),
      filled: 0,
      cost: 0,
      state: 'open',
    };
    this.changeBalance(account, coin, { free: -frozen, frozen });
    const filledOffers = this.match(order);
    this.orders.push(order);
    // A market order never stays in the order book: cancel what couldn't be filled.
    if (type === 'market' && order.state === 'open') this.cancelRest(order);
    this.notifyListeners([...filledOffers, order]);
    return order;
  }

  /** Fills an order with the offers of the other side. Returns the offers that it has changed. */
  private match(order: Order): Order[] {
    const filledOffers: Order[] = [];
    const otherSide = order.side === 'buy' ? 'sell' : 'buy';
    for (const offer of this.restingOrders(order.pair, otherSide)) {
      const isMatch =
        order.side === 'buy' ? offer.price <= order.price : offer.price >= order.price;
      if (order.type === 'limit' && !isMatch) break;
      const amount = rounded(Math.min(order.amount - order.filled, offer.amount - offer.filled));
      if (amount <= 0) break;
      for (const party of [offer, order]) this.settle(party, offer.price, amount);
      filledOffers.push(offer);
      this.trades.push({
        id: 1 + this.trades.length,
        pair: order.pair,
        price: offer.price,
        amount,
        time: this.now(),
        side: order.side,
      });
    }
    return filledOffers;
  }

  private settle(order: Order, price: number, amount: number): void {
    const { account, pair, side } = order;
    order.filled = rounded(order.filled + amount);
    order.cost = rounded(order.cost + price * amount);
    if (side === 'buy') {
      this.changeBalance(account, pair.base, { free: amount });
      // When a buy order fills below its limit price, release the difference: its funds were frozen
      // at the limit price.
      this.changeBalance(account, pair.quote, {
        free: (order.price - price) * amount,
        frozen: -order.price * amount,
      });
    } else {
      this.changeBalance(account, pair.base, { frozen: -amount });
      this.changeBalance(account, pair.quote, { free: price * amount });
    }
    if (order.filled >= order.amount) order.state = 'filled';
  }

  private cancelRest(order: Order): void {
    const { coin, frozen } = frozenFunds(order, order.amount - order.filled);
    this.changeBalance(order.account, coin, { free: frozen, frozen: -frozen });
    order.state = 'canceled';
  }

  find(account: Account, id: unknown): Order {
    const found = this.orders.find(
      (order) =>
        order.account === account &&
        (String(order.id) === String(id) || order.clientOrderId === id),
    );
    return found ?? refuseFor('order');
  }

  cancel(account: Account, id: unknown): Order {
    const order = this.find(account, id);
    if (order.state !== 'open') refuseFor('order');
    this.cancelRest(order);
    this.notifyListeners([order]);
    return order;
  }

  ordersOf(account: Account, pair?: MarketPair): Order[] {
    return this.orders.filter(
      (order) => order.account === account && (!pair || order.pair === pair),
    );
  }

  openOrders(account: Account, pair?: MarketPair): Order[] {
    return this.ordersOf(account, pair).filter(({ state }) => state === 'open');
  }

  closedOrders(account: Account, pair?: MarketPair): Order[] {
    return this.ordersOf(account, pair).filter(({ state }) => state !== 'open');
  }
}
