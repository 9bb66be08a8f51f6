import { sumOf, tidy } from '../core/amounts';
import { matchesFilter } from '../core/matchesFilter';
import { refusalCode, refuse } from '../core/reply';

type FuturesOrderType =
  'limit' | 'market' | 'stop' | 'stop_market' | 'take_profit' | 'take_profit_market';

export interface FuturesOrder {
  readonly id: string;
  /** The contract as "BASE/QUOTE", such as "ETH.SWAP/USDT". */
  readonly symbol: string;
  readonly originalType: FuturesOrderType;
  /**
   * The current type of the order. A stop order becomes a limit or market order when the price has
   * reached `stopPrice`.
   */
  type: FuturesOrderType;
  readonly side: 'buy' | 'sell';
  readonly price: number;
  readonly stopPrice: number;
  readonly workingType: string;
  readonly amount: number;
  readonly reduceOnly: boolean;
  readonly createdAt: number;
  status: 'open' | 'closed' | 'canceled';
  filled: number;
  average: number;
  fee: number;
  realizedProfit: number;
  filledAt: number | undefined;
}

interface Position {
  /** The size in base coins; negative for a short position. */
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
  /** The coin of all margins and profits in this account. */
  readonly coin: string;
  wallet: number;
  readonly positions: Map<string, Position>;
  readonly leverages: Map<string, number>;
  readonly marginTypes: Map<string, 'crossed' | 'isolated'>;
  /** The margin that the user has added to each position, beyond its initial margin. */
  readonly isolatedMargins: Map<string, number>;
  readonly orders: FuturesOrder[];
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

/** Whether the query asks for this symbol, or for all symbols. */
export const matchesSymbol = (query: URLSearchParams, symbol: string): boolean =>
  matchesFilter(query.get('symbol'), symbol);

type PriceOf = (symbol: string) => number;

export const FEE_RATE = 0.0004;
/** The maintenance margin of a position, as a fraction of its value. */
export const MAINTENANCE_RATE = 0.005;
const DEFAULT_LEVERAGE = 20;
const INSUFFICIENT_MARGIN = -2019;

export const leverageOf = ({ leverages }: FuturesAccount, symbol: string): number =>
  leverages.get(symbol) ?? DEFAULT_LEVERAGE;

export const initialMargin = (account: FuturesAccount, symbol: string, price: number): number =>
  (Math.abs(account.positions.get(symbol)?.amount ?? 0) * price) / leverageOf(account, symbol);

export const unrealizedProfit = (
  { positions }: FuturesAccount,
  symbol: string,
  price: number,
): number => {
  const { amount = 0, openPrice = 0 } = positions.get(symbol) ?? {};
  return amount * (price - openPrice);
};

export function availableBalance(account: FuturesAccount, priceOf: PriceOf): number {
  const used = sumOf(
    account.positions.keys(),
    (symbol) =>
      initialMargin(account, symbol, priceOf(symbol)) -
      unrealizedProfit(account, symbol, priceOf(symbol)),
  );
  const isolatedMargin = sumOf(account.isolatedMargins.values(), (margin) => margin);
  return tidy(Math.max(0, account.wallet - used - isolatedMargin));
}

export function expectMargin(account: FuturesAccount, needed: number, priceOf: PriceOf): void {
  if (availableBalance(account, priceOf) < needed) {
    refuse(INSUFFICIENT_MARGIN, `Margin is insufficient: ${needed} ${account.coin} needed`);
  }
}

/**
 * Opens, changes or closes a position. Adds the profit of the closed part to the account's wallet.
 */
export function changePosition(
  account: FuturesAccount,
  symbol: string,
  change: number,
  price: number,
): { closed: number; realizedProfit: number } {
  const position = account.positions.get(symbol) ?? { amount: 0, openPrice: 0 };
  const amount = Math.abs(change);
  const closed = position.amount * change < 0 ? Math.min(Math.abs(position.amount), amount) : 0;
  const opened = amount - closed;
  const newAmount = tidy(position.amount + change);
  const realizedProfit = tidy(closed * (price - position.openPrice) * Math.sign(position.amount));
  const remaining = Math.abs(position.amount) - closed;
  const openPrice =
    newAmount === 0 ? 0 : (remaining * position.openPrice + opened * price) / (remaining + opened);
  if (newAmount === 0) account.positions.delete(symbol);
  else account.positions.set(symbol, { amount: newAmount, openPrice });
  // Free the added margin when the position closes or changes its side.
  if (Math.sign(newAmount) !== Math.sign(position.amount)) account.isolatedMargins.delete(symbol);
  account.wallet = tidy(account.wallet + realizedProfit);
  return { closed, realizedProfit };
}

export function fillOrder(
  account: FuturesAccount,
  order: FuturesOrder,
  { amount, price }: { readonly amount: number; readonly price: number },
  now: number,
): void {
  const { symbol, side } = order;
  const change = side === 'buy' ? amount : -amount;
  const { closed, realizedProfit } = changePosition(account, symbol, change, price);
  const fee = tidy(amount * price * FEE_RATE);
  account.wallet = tidy(account.wallet - fee);
  order.status = 'closed';
  order.filled = amount;
  order.average = price;
  order.fee = fee;
  order.realizedProfit = realizedProfit;
  order.filledAt = now;
  const income = { symbol, time: now };
  account.incomes.push({ ...income, id: `${order.id}-fee`, type: 'COMMISSION', amount: -fee });
  if (closed > 0) {
    account.incomes.push({
      ...income,
      id: `${order.id}-pnl`,
      type: 'REALIZED_PNL',
      amount: realizedProfit,
    });
  }
}
