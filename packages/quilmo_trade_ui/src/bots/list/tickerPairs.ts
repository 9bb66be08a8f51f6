import {
  ExchangeID,
  type ExchangeOrder,
  ExchangeOrderType,
  type FutureExchangeOrder,
  FutureOrderType,
  type PairOfMarket,
} from '@kestrelvane/trade_lib';
import { arbitrageOf } from '../types/arbitrageOf';
import { botOrderTickerKey } from './cardTickers';

export type ListedOrder = ExchangeOrder | FutureExchangeOrder;

const manualTypes = new Set<string>([
  ExchangeOrderType.market,
  ExchangeOrderType.limit,
  FutureOrderType.STOP,
  FutureOrderType.STOP_MARKET,
  FutureOrderType.TAKE_PROFIT,
  FutureOrderType.TAKE_PROFIT_MARKET,
]);

const isBot = (order: ListedOrder): order is ExchangeOrder => !manualTypes.has(order.orderType);

/** The pairs whose prices the card of a finished bot needs. */
export const pairsOfFinished = (order: ExchangeOrder): PairOfMarket[] => {
  const { exchange: market = ExchangeID.QUILMOV2, base, quote, exchangeSROrder } = order;
  return order.orderType === ExchangeOrderType.SR
    ? (exchangeSROrder?.coins ?? []).map((coin) => ({ market, base: coin.base, quote }))
    : [{ market, base, quote }];
};

/**
 * The pairs whose prices the card of a running bot or a manual order needs. A bot may need prices
 * of a second market. Manual orders belong to the page's market.
 */
export const pairsOfRunning = (order: ListedOrder, pageMarket: string): PairOfMarket[] => {
  const { base, quote } = order;
  const pairOfPage = { market: pageMarket, base, quote };
  if (!isBot(order)) return [pairOfPage];
  const pairs = pairsOfFinished(order);
  if (order.orderType === ExchangeOrderType.SL_Pro) pairs.push(pairOfPage);
  const arbitrage = arbitrageOf(order);
  if (arbitrage) {
    const { swapExchange = '', swapBase = '', swapQuote = '' } = arbitrage;
    pairs.push({ market: swapExchange, base: swapBase, quote: swapQuote });
  }
  return pairs;
};

/** Adds the pairs of `wanted` that `known` lacks. Returns `known` itself if none is missing. */
export const withPairs = (
  known: readonly PairOfMarket[],
  wanted: readonly PairOfMarket[],
): readonly PairOfMarket[] => {
  const keyOf = ({ market, base, quote }: PairOfMarket) => botOrderTickerKey(market, base, quote);
  const pairs = new Map(known.map((pair) => [keyOf(pair), pair]));
  for (const pair of wanted) if (!pairs.has(keyOf(pair))) pairs.set(keyOf(pair), pair);
  return pairs.size === known.length ? known : [...pairs.values()];
};
