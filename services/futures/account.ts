import { sumOf, tidy } from '../core/amounts';
import { refusalCode, refuse } from '../core/reply';

type FuturesOrderType =
  'limit' | 'market' | 'stop' | 'stop_market' | 'take_profit' | 'take_profit_market';

export interface FuturesOrder {
  readonly id: string;
  /** Base and quote around a "/"; so in all records here. */
  readonly symbol: string;
  readonly placedAs: FuturesOrderType;
  /** A stop order becomes a limit or a market order once its price is reached. */
  type: FuturesOrderType;
  readonly side: 'buy' | 'sell';
  readonly price: number;
  readonly stopPrice: number;
  readonly workingType: string;
  readonly amount: number;
  readonly reduceOnly: boolean;
  readonly createdAt: number;
  status: 'open' | 'closed' | 'canceled';
  average: number;
  fee: number;
  realized: number;
  filledAt: number | undefined;
}

interface Position {
  /** Below 0 for a short one. */
  amount: number;
  openPrice: number;
}

interface Income {
  readonly id: string;
  readonly symbol: string;
  readonly type: 'REALIZED_PNL' | 'FUNDING_FEE' | 'COMMISSION' | 'TRANSFER';
  readonly amount: number;
  readonly time: number;
}

export interface FuturesAccount {
  /** All in this one coin. */
  readonly coin: string;
  wallet: number;
  readonly positions: Map<string, Position>;
  readonly leverages: Map<string, number>;
  readonly marginTypes: Map<string, 'crossed' | 'isolated'>;
  readonly isolatedMargins: Map<string, number>;
  orders: FuturesOrder[];
  readonly incomes: Income[];
}

export const openFuturesAccount = (wallet: number): FuturesAccount => ({
  coin: 'USDT',
  wallet,
  positions: new Map(),
  leverages: new Map(),
  marginTypes: new Map(),
  isolatedMargins: new Map(),
  orders: [],
  incomes: [],
});

export const futuresOf = (
  { futures }: { readonly futures: ReadonlyMap<string, FuturesAccount> },
  { id }: { readonly id: string },
): FuturesAccount =>
  futures.get(id) ?? refuse(refusalCode.malformed, 'the key has no futures account');

/** Whether a call that may name a pair asks for this one. */
export const hasSymbol = (query: URLSearchParams, symbol: string): boolean =>
  (query.get('symbol') ?? symbol) === symbol;

type PriceOf = (symbol: string) => number;

export const FEE_RATE = 0.0004;
const DEFAULT_LEVERAGE = 20;
const INSUFFICIENT_MARGIN = -2019;

export const leverageOf = ({ leverages }: FuturesAccount, symbol: string): number =>
  leverages.get(symbol) ?? DEFAULT_LEVERAGE;

export const initialMargin = (account: FuturesAccount, symbol: string, price: number): number =>
  (Math.abs(account.positions.get(symbol)?.amount ?? 0) * price) / leverageOf(account, symbol);

export const unrealized = (
  { positions }: FuturesAccount,
  symbol: string,
  price: number,
): number => {
  const { amount = 0, openPrice = 0 } = positions.get(symbol) ?? {};
  return amount * (price - openPrice);
};

/** What is free for new positions, or to leave the account. */
export function available(account: FuturesAccount, priceOf: PriceOf): number {
  const used = sumOf(
    account.positions.keys(),
    (symbol) =>
      initialMargin(account, symbol, priceOf(symbol)) -
      unrealized(account, symbol, priceOf(symbol)),
  );
  const added = sumOf(account.isolatedMargins.values(), (margin) => margin);
  return tidy(Math.max(0, account.wallet - used - added));
}

export function expectMargin(account: FuturesAccount, needed: number, priceOf: PriceOf): void {
  if (available(account, priceOf) < needed) {
    refuse(INSUFFICIENT_MARGIN, `Margin is insufficient: ${needed} ${account.coin} needed`);
  }
}

/** Opens, extends or closes a position. What closes turns its profit into money. */
export function changePosition(
  account: FuturesAccount,
  symbol: string,
  change: number,
  price: number,
): { closed: number; realized: number } {
  const held = account.positions.get(symbol) ?? { amount: 0, openPrice: 0 };
  const amount = Math.abs(change);
  const closed = held.amount * change < 0 ? Math.min(Math.abs(held.amount), amount) : 0;
  const opened = amount - closed;
  const left = tidy(held.amount + change);
  const realized = tidy(closed * (price - held.openPrice) * Math.sign(held.amount));
  const remaining = Math.abs(held.amount) - closed;
  const openPrice =
    left === 0 ? 0 : (remaining * held.openPrice + opened * price) / (remaining + opened);
  if (left === 0) account.positions.delete(symbol);
  else account.positions.set(symbol, { amount: left, openPrice });
  account.wallet = tidy(account.wallet + realized);
  return { closed, realized };
}

/** Fills an order at a price. */
export function fill(
  account: FuturesAccount,
  order: FuturesOrder,
  price: number,
  now: number,
): void {
  const { symbol, side, amount } = order;
  const change = side === 'buy' ? amount : -amount;
  const { closed, realized } = changePosition(account, symbol, change, price);
  const fee = tidy(amount * price * FEE_RATE);
  account.wallet = tidy(account.wallet - fee);
  Object.assign(order, { status: 'closed', average: price, fee, realized, filledAt: now });
  const income = { symbol, time: now };
  account.incomes.push({ ...income, id: `${order.id}-fee`, type: 'COMMISSION', amount: -fee });
  if (closed > 0) {
    account.incomes.push({
      ...income,
      id: `${order.id}-pnl`,
      type: 'REALIZED_PNL',
      amount: realized,
    });
  }
}
