import {
  ExchangeID,
  type ExchangeOrder,
  ExchangeOrderType,
  type FutureExchangeOrder,
  FutureOrderType,
  type PairOfMarket,
} from '@kestrelvane/trade_lib';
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

const isManualOrder = (order: ListedOrder): order is FutureExchangeOrder =>
  manualTypes.has(order.orderType);

/** What the card of a finished bot needs prices of. */
export const pairsOfFinished = (order: ExchangeOrder): PairOfMarket[] => {
  const { exchange: market = ExchangeID.QUILMOV2, base, quote, exchangeSROrder } = order;
  return order.orderType === ExchangeOrderType.SR
    ? (exchangeSROrder?.coins ?? []).map((coin) => ({ market, base: coin.base, quote }))
    : [{ market, base, quote }];
};

/** A running bot may be valued in a second market. Manual orders are those of the page's own. */
export const pairsOfRunning = (order: ListedOrder, pageMarket: string): PairOfMarket[] => {
  const { base, quote } = order;
  const onPage = { market: pageMarket, base, quote };
  if (isManualOrder(order)) return [onPage];
  const pairs = pairsOfFinished(order);
  if (order.orderType === ExchangeOrderType.SL_Pro) pairs.push(onPage);
  const arbitrage = order.exchangeFSAOrder ?? order.exchangeCMFSAOrder;
  if (arbitrage) {
    const { swapExchange = '', swapBase = '', swapQuote = '' } = arbitrage;
    pairs.push({ market: swapExchange, base: swapBase, quote: swapQuote });
  }
  return pairs;
};

/** The same list when it holds all the wanted pairs already. */
export const withPairs = (
  known: readonly PairOfMarket[],
  wanted: readonly PairOfMarket[],
): readonly PairOfMarket[] => {
  const keyOf = ({ market, base, quote }: PairOfMarket) => botOrderTickerKey(market, base, quote);
  const pairs = new Map(known.map((pair) => [keyOf(pair), pair]));
  for (const pair of wanted) if (!pairs.has(keyOf(pair))) pairs.set(keyOf(pair), pair);
  return pairs.size === known.length ? known : [...pairs.values()];
};
