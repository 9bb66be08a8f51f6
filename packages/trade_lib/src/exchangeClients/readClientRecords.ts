/*
 * Converts the unified records of an exchange client into the library's own records for markets,
 * books, tickers, balances, orders and trades. The functions are independent of each other and
 * keep no state; each takes one answer and returns a new record. Fields that an exchange leaves
 * out mostly become 0 or an empty string, so a 0 in a result can also mean that the value is
 * unknown. Where an answer may not name its pair, the caller passes in the requested one.
 */
import type { BalanceItem } from '../balances/FullBalance';
import { isObject } from '../checks/fromOutside';
import type { OrderBook } from '../market/marketRecords';
import { getPrecision } from '../numbers/numerals';
import { decimalText } from '../numbers/priceText';
import type { ExchangeOrder } from '../orders/ExchangeOrder';
import { convertState, handleState } from '../orders/orderState';
import type { SpotOrderRecord } from '../orders/wire/spotOrderRecord';
import { type Pair, toSymbol } from '../pairs/exchangeSymbols';
import type { MarketInfo, MarketRecord } from '../pairs/marketRecord';
import type { PublicTrade } from '../pairs/PublicTrade';
import type { Ticker } from '../pairs/Ticker';
import {
  PrecisionMode,
  type StreamTicker,
  type UnifiedBalance,
  type UnifiedMarket,
  type UnifiedOrder,
  type UnifiedOrderBook,
  type UnifiedTicker,
  type UnifiedTrade,
} from './ExchangeClient';

/**
 * Turns a step into a number of decimals, for example 0.001 into 3.
 */
const decimalsOf = (step: number) => getPrecision(decimalText(step));

/**
 * Brings the precision to numbers of decimals, whichever way the exchange states it. Without a
 * mode, the values are taken to be decimals already.
 */
function readPrecision(
  precision: UnifiedMarket['precision'],
  mode: number = PrecisionMode.decimals,
): UnifiedMarket['precision'] {
  if (!precision || mode === PrecisionMode.decimals) return precision;
  const { price, amount, cost } = precision;
  // Some exchanges limit only the significant digits of a price, so it has no fixed number of
  // decimals. For amounts, they still give the number of decimals.
  if (mode === PrecisionMode.digits) return { amount };
  // In the remaining mode the values are step sizes, so a price step of 0.01 becomes 2. The `&&`
  // passes on a missing value or 0 without converting it.
  return {
    price: price && decimalsOf(price),
    amount: amount && decimalsOf(amount),
    cost: cost && decimalsOf(cost),
  };
}

/**
 * Checks only that `info` is an object; its fields remain unverified.
 */
const isMarketInfo = (info: unknown): info is MarketInfo => isObject(info);

/**
 * `info` is split off before the rest is copied, so that a value that isn't an object ends up as
 * `undefined`. `precision` must follow the spread to replace the client's original.
 */
export const readClientMarket = (
  { info, ...market }: UnifiedMarket,
  mode?: number,
): MarketRecord => ({
  ...market,
  precision: readPrecision(market.precision, mode),
  info: isMarketInfo(info) ? info : undefined,
});

/**
 * Keeps the order of the levels and drops any elements after price and quantity.
 */
const readLevels = (levels: UnifiedOrderBook['bids']) =>
  levels.map(([price, quantity]) => ({ price, quantity }));

export const readClientBook = (pair: Pair, { bids, asks }: UnifiedOrderBook): OrderBook => ({
  ...pair,
  bids: readLevels(bids),
  asks: readLevels(asks),
});

/** Completes a ticker: values that the exchange doesn't send become 0. */
export const readStreamTicker = (ticker: StreamTicker): Ticker => ({
  prev24HPrice: 0,
  high: 0,
  low: 0,
  baseVol: 0,
  quoteVol: 0,
  ...ticker,
});

/**
 * `??` replaces only null and undefined, so a real 0 is kept. The exchange's own symbol takes
 * precedence over the one built from the pair.
 */
export const readClientTicker = (pair: Pair, ticker: UnifiedTicker): Ticker => ({
  symbol: ticker.symbol ?? toSymbol(pair.base, pair.quote),
  ...pair,
  latest: ticker.last ?? 0,
  latestAmount: ticker.baseVolume ?? 0,
  prev24HPrice: ticker.open ?? 0,
  high: ticker.high ?? 0,
  low: ticker.low ?? 0,
  baseVol: ticker.baseVolume ?? 0,
  quoteVol: ticker.quoteVolume ?? 0,
});

/** Keys of a balance response that aren't coins. */
const otherKeys: readonly string[] = ['info', 'free', 'used', 'total'];

/**
 * Requires the key `total`, though its value may still be undefined. This drops entries such as a
 * timestamp beside the coins.
 */
const isBalance = (value: unknown): value is UnifiedBalance => isObject(value) && 'total' in value;

/**
 * Each entry yields one item or none. The names in `otherKeys` are skipped before looking at the
 * value, because a raw `info` object could have a `total` of its own and pass for a coin.
 */
export const readClientBalances = (
  answer: Readonly<Record<string, unknown>>,
  nameOf: (coin: string) => string,
): BalanceItem[] =>
  Object.entries(answer).flatMap(([currency, balance]) =>
    otherKeys.includes(currency) || !isBalance(balance)
      ? []
      : [
          {
            currency,
            currencyAlias: nameOf(currency),
            available: balance.free,
            frozen: balance.used,
            balance: balance.total,
          },
        ],
  );

/** The fee of an order; undefined unless both its amount and its coin are known. */
export const feeOf = ({ fee }: Pick<UnifiedOrder, 'fee'>) =>
  typeof fee === 'object' && fee?.currency && fee.cost
    ? { fee: fee.cost, feeCoin: fee.currency.toUpperCase() }
    : undefined;

/**
 * `base` and `quote` stay empty; only `symbol` tells the pair, and it too is empty if the exchange
 * omits it. `filled_value` is based on the order's price: 0.4 filled at 100 gives 40, while an
 * order without a price gives 0.
 */
export function readClientOrder(order: UnifiedOrder): ExchangeOrder {
  // Some exchanges tell only the sum to spend on a market purchase, not the amount.
  const { price = 0, filled = 0, amount = filled, status = '' } = order;
  // The second argument tells whether anything has been filled yet. A missing status is passed as
  // an empty string.
  const state = convertState(status, filled > 0);
  return {
    id: order.id,
    orderType: order.type,
    base: '',
    quote: '',
    baseDisplay: '',
    isLeverage: false,
    symbol: order.symbol ?? '',
    timestamp: order.timestamp ?? 0,
    state,
    isRunning: handleState(state),
    originOrderData: order,
    exchangeCustomOrder: {
      side: order.side,
      type: order.type,
      price,
      amount,
      filled_amount: filled,
      filled_value: filled * price,
      ...(feeOf(order) ?? { fee: 0, feeCoin: '' }),
      source: '',
    },
  };
}

/**
 * Converts an order of the exchange. `symbol` is the requested pair: not every exchange repeats the
 * pair in its orders.
 */
export const readSpotOrder =
  (symbol: string) =>
  (order: UnifiedOrder): SpotOrderRecord => ({
    ...order,
    symbol: order.symbol ?? symbol,
    type: order.type === 'market' ? 'market' : 'limit',
    status: order.status ?? '',
    timestamp: order.timestamp ?? 0,
    fee: typeof order.fee === 'object' ? order.fee : null,
  });

/**
 * The symbol is built from the requested pair, not read from the trade, and the fee is fixed at 0.
 */
export const readClientTrade = (pair: Pair, trade: UnifiedTrade): PublicTrade => ({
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
