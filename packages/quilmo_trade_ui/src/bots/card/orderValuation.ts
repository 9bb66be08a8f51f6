import {
  type ExchangeOrder,
  type ExchangeSymbol,
  hasCoinPrices,
  isGridOrderType,
  NumberCommonUtils,
  type Ticker,
  TradeUtils,
  valueOrder,
} from '@kestrelvane/trade_lib';
import { botFacts } from '../types/botFacts';
import type { ProfitFigures } from './OrderProfitProps';

const DEFAULT_DECIMALS = 6;

/** The price with the decimals of its pair. Tickers are shared: only the bot's own copy is cut. */
export const cutPrice = (
  ticker?: Ticker,
  symbol?: Partial<ExchangeSymbol>,
): string | number | undefined =>
  ticker && symbol
    ? NumberCommonUtils.toFix(ticker.latest, symbol.precision ?? DEFAULT_DECIMALS)
    : ticker?.latest;

/** The prices that a bot is valued at; 0 and absent both mean "not known yet". */
interface MarketPrices {
  price?: number;
  /** Of the futures leg of an arbitrage bot. */
  swapPrice?: number;
  /** Of the coins of a rebalance bot. */
  coins?: readonly Ticker[];
}

/** A bot as its card shows it, and what it was worked out from. */
interface OrderValuation {
  /** The list's own record, which the valuation never touches. */
  source: ExchangeOrder;
  prices: MarketPrices;
  order: ExchangeOrder;
  figures: ProfitFigures;
  /** Off while what the bot holds can't be valued: its total profit says nothing then. */
  isPriced: boolean;
}

/** What the inner records name differently, or leave out. */
interface InnerFigures extends Partial<ProfitFigures> {
  gridProfit?: number;
  gridProfitPercent?: number;
  unrealizedProfit?: number;
  unrealizedProfitPercent?: number;
  closedPrice?: number;
}

const innerFigures = (order: ExchangeOrder): InnerFigures => {
  // Manual orders have none of these figures.
  const inner: object = TradeUtils.getInnerOrder(order) ?? {};
  return inner;
};

const readFigures = (order: ExchangeOrder): ProfitFigures => {
  const inner = innerFigures(order);
  return {
    profit: inner.profit ?? inner.gridProfit ?? 0,
    profitPercent: inner.gridProfitPercent ?? inner.profitPercent ?? 0,
    totalProfit: inner.totalProfit ?? 0,
    totalProfitPercent: inner.totalProfitPercent ?? 0,
    unRealizedProfit: inner.unRealizedProfit ?? inner.unrealizedProfit ?? 0,
    unRealizedProfitPercent: inner.unrealizedProfitPercent ?? 0,
    totalCost: inner.totalCost ?? 0,
  };
};

const canValueRunning = (order: ExchangeOrder, { price, coins = [] }: MarketPrices): boolean => {
  if (order.exchangeSROrder) return hasCoinPrices(order.exchangeSROrder, order.quote, coins);
  return price !== undefined || !botFacts(order.orderType)?.isWorthlessWithoutPrice;
};

/** A stopped bot is worth what it closed with, but for the coins that it left to its owner. */
const closingPrice = (order: ExchangeOrder, { price }: MarketPrices): number | undefined => {
  const { closedPrice } = innerFigures(order);
  switch (botFacts(order.orderType)?.priceAfterStop) {
    case 'market':
      return price;
    case 'none':
      return undefined;
    case 'closingOrMarket':
      return closedPrice || price;
    default:
      return closedPrice ?? 0;
  }
};

const canBePriced = (order: ExchangeOrder, prices: MarketPrices): boolean => {
  const { price, swapPrice, coins = [] } = prices;
  if (!order.isRunning) {
    const closing = closingPrice(order, prices);
    return isGridOrderType(order.orderType) ? Boolean(closing) : closing !== undefined;
  }
  if (order.exchangeSROrder) return hasCoinPrices(order.exchangeSROrder, order.quote, coins);
  const isArbitrage = order.exchangeFSAOrder ?? order.exchangeCMFSAOrder;
  return price !== undefined && (!isArbitrage || swapPrice !== undefined);
};

/** A record with a figure that can't be read makes no sum. */
const isPriced = (order: ExchangeOrder, prices: MarketPrices, figures: ProfitFigures): boolean =>
  canBePriced(order, prices) && !Number.isNaN(figures.totalProfit);

/**
 * What the trades of a bot have earned, where that is known without a price: the records of the two
 * oldest kinds of grid tell it before fees.
 */
const valueTrades = (order: ExchangeOrder): ExchangeOrder | undefined => {
  if (!order.exchangeGridOrder && !order.exchangeIGOrder) return undefined;
  const valued = valueOrder(order, 0);
  Object.assign(valued.exchangeGridOrder ?? valued.exchangeIGOrder ?? {}, {
    totalProfit: 0,
    totalProfitPercent: 0,
    unrealizedProfit: 0,
    unrealizedProfitPercent: 0,
  });
  return valued;
};

/** The bot with its profits at these prices, or nothing while they can't be told yet. */
export const valueAt = (order: ExchangeOrder, prices: MarketPrices): ExchangeOrder | undefined => {
  if (order.isRunning) {
    return canValueRunning(order, prices)
      ? valueOrder(order, prices.price ?? 0, prices.swapPrice ?? 0, prices.coins)
      : valueTrades(order);
  }
  const price = closingPrice(order, prices);
  return price === undefined
    ? valueTrades(order)
    : valueOrder(order, price, undefined, prices.coins);
};

/** How a card begins. The user may see it before its list tells so. */
export const firstValuation = (source: ExchangeOrder, prices: MarketPrices): OrderValuation => {
  const order = valueAt(source, prices) ?? source;
  const figures = readFigures(order);
  return { source, prices, order, figures, isPriced: isPriced(source, prices, figures) };
};

const followsPrice = ({ isRunning, orderType }: ExchangeOrder): boolean => {
  if (isRunning) return true;
  const price = botFacts(orderType)?.priceAfterStop;
  return price === 'market' || price === 'closingOrMarket';
};

const samePrices = (one: MarketPrices, other: MarketPrices): boolean =>
  one.price === other.price &&
  one.swapPrice === other.swapPrice &&
  one.coins?.length === other.coins?.length &&
  (one.coins ?? []).every(({ latest }, index) => Object.is(latest, other.coins?.[index]?.latest));

/**
 * The next valuation of a card: the last one, as long as nothing has changed that it depends on.
 * A running bot is valued only while it can be seen. What can't be told yet keeps its last figures.
 */
export const revalue = (
  last: OrderValuation,
  source: ExchangeOrder,
  present: MarketPrices,
  isVisible: boolean,
): OrderValuation => {
  // A price that is gone for a while goes on counting.
  const prices: MarketPrices = {
    price: present.price ?? last.prices.price,
    swapPrice: present.swapPrice ?? last.prices.swapPrice,
    coins: present.coins,
  };
  const hasMoved = isVisible && followsPrice(source) && !samePrices(prices, last.prices);
  const isNews = source !== last.source && (isVisible || !source.isRunning);
  if (!hasMoved && !isNews) return last;
  const valued = valueAt(source, prices);
  const figures = valued ? readFigures(valued) : last.figures;
  return {
    source,
    prices,
    order: valued ?? source,
    figures,
    isPriced: valued ? isPriced(source, prices, figures) : last.isPriced,
  };
};
