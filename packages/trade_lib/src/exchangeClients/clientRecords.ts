/*
 * Converts the records of exchange clients into the app's own records for order books, tickers,
 * balances, orders and trades. The functions are pure: they keep no state and send nothing. Books,
 * tickers and trades take their pair from the caller, whereas an order gets an empty `base` and
 * `quote` and carries only the client's symbol.
 */
import type { BalanceItem } from '../balances/FullBalance';
import type { OrderBook } from '../market/marketRecords';
import type { ExchangeOrder } from '../orders/ExchangeOrder';
import { convertState, handleState } from '../orders/orderState';
import { type Pair, toSymbol } from '../pairs/exchangeSymbols';
import type { PublicTrade } from '../pairs/PublicTrade';
import type { Ticker } from '../pairs/Ticker';
import type {
  ClientBalance,
  ClientOrder,
  ClientOrderBook,
  ClientTicker,
  ClientTrade,
} from './ExchangeClient';

const readLevels = (levels: ClientOrderBook['bids']) =>
  levels.map(([price, quantity]) => ({ price, quantity }));

export const readClientBook = (pair: Pair, { bids, asks }: ClientOrderBook): OrderBook => ({
  ...pair,
  bids: readLevels(bids),
  asks: readLevels(asks),
});

export const readClientTicker = (pair: Pair, ticker: ClientTicker): Ticker => ({
  symbol: ticker.symbol,
  ...pair,
  latest: ticker.last,
  latestAmount: ticker.baseVolume,
  prev24HPrice: ticker.open,
  high: ticker.high,
  low: ticker.low,
  baseVol: ticker.baseVolume,
  quoteVol: ticker.quoteVolume,
});

/** What stands beside the coins in a client's answer. */
const notCoins: readonly string[] = ['info', 'free', 'used', 'total'];

/**
 * Checks only that `total` is present, not that the amounts are numbers.
 */
const isBalance = (value: unknown): value is ClientBalance =>
  typeof value === 'object' && value !== null && 'total' in value;

/**
 * Skips the keys in `notCoins` by name first, because an entry such as "info" could itself be an
 * object with a `total`. A coin with { free: 1, used: 2, total: 3 } becomes available 1, frozen 2,
 * balance 3; coins with a zero balance stay in the list.
 */
export const readClientBalances = (
  answer: Readonly<Record<string, unknown>>,
  nameOf: (coin: string) => string,
): BalanceItem[] =>
  Object.entries(answer).flatMap(([currency, held]) =>
    notCoins.includes(currency) || !isBalance(held)
      ? []
      : [
          {
            currency,
            currencyAlias: nameOf(currency),
            available: held.free,
            frozen: held.used,
            balance: held.total,
          },
        ],
  );

/** A fee counts only when both its amount and its coin are known. */
const feeOf = ({ fee }: ClientOrder) =>
  fee?.currency && fee.cost
    ? { fee: fee.cost, feeCoin: fee.currency.toUpperCase() }
    : { fee: 0, feeCoin: '' };

/**
 * `filled_value` uses the order's price, not its average: 0.5 filled at 200 gives 100. `state`
 * takes into account whether anything was filled, but `isRunning` is derived from the status
 * alone.
 */
export const readClientOrder = (order: ClientOrder): ExchangeOrder => ({
  id: order.id,
  orderType: order.type,
  base: '',
  quote: '',
  baseDisplay: '',
  isLeverage: false,
  symbol: order.symbol,
  timestamp: order.timestamp,
  state: convertState(order.status, order.filled > 0),
  isRunning: handleState(convertState(order.status, false)),
  originOrderData: order,
  exchangeCustomOrder: {
    side: order.side,
    type: order.type,
    price: order.price,
    amount: order.amount,
    filled_amount: order.filled,
    filled_value: order.filled * order.price,
    ...feeOf(order),
    source: '',
  },
});

/**
 * The symbol is built from the pair, not read from the trade, and `order` and `id` both hold the
 * trade's id.
 */
export const readClientTrade = (pair: Pair, trade: ClientTrade): PublicTrade => ({
  ...pair,
  symbol: toSymbol(pair.base, pair.quote),
  side: trade.side,
  buyerMaker: trade.side === 'buy',
  timestamp: trade.timestamp,
  price: trade.price,
  amount: trade.amount,
  fee: 0,
  order: trade.id,
  id: trade.id,
});
