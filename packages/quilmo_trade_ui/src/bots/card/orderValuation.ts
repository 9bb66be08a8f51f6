import {
  decimalText,
  type ExchangeOrder,
  type ExchangeSymbol,
  hasCoinPrices,
  isGridOrderType,
  NumberCommonUtils,
  type Ticker,
  TradeUtils,
  valueOrder,
} from '@kestrelvane/trade_lib';
import { arbitrageOf } from '../types/arbitrageOf';
import { botFacts } from '../types/botFacts';
import type { ProfitFigures } from './OrderProfitProps';

const DEFAULT_DECIMALS = 6;

/**
 * The latest price as a text, cut to the decimals of its pair once these are known. The ticker
 * itself isn't changed, because all cards for this pair share it.
 */
export const cutPrice = (ticker?: Ticker, symbol?: Partial<ExchangeSymbol>): string | undefined =>
  ticker &&
  (symbol
    ? NumberCommonUtils.toFix(ticker.latest, symbol.precision ?? DEFAULT_DECIMALS)
    : decimalText(ticker.latest));

/** The latest prices, from which the value of a bot is calculated; undefined until they are known. */
interface MarketPrices {
  price?: number;
  /** The price of the futures contract that an arbitrage bot has sold short. */
  swapPrice?: number;
  /** The tickers of the coins in a basket. */
  coins?: readonly Ticker[];
}

interface OrderValuation {
  /** The bot's record from the list. Calculations never change it. */
  source: ExchangeOrder;
  prices: MarketPrices;
  order: ExchangeOrder;
  figures: ProfitFigures;
  /**
   * Whether all prices are known that the bot's value depends on. If not, its total profit means
   * nothing.
   */
  isPriced: boolean;
}

/**
 * The profits in the service's records. The names differ between types of bots, and some types lack
 * some of the values.
 */
interface InnerFigures extends Partial<ProfitFigures> {
  gridProfit?: number;
  gridProfitPercent?: number;
  unrealizedProfit?: number;
  unrealizedProfitPercent?: number;
  closedPrice?: number;
}

const innerFigures = (order: ExchangeOrder): InnerFigures => {
  // Manual orders have records, too, but none of these values: all are undefined then.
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

/**
 * Whether a running bot can be valued now. Some types can without all prices: the profit of their
 * trades is known then, but not their total profit.
 */
const canValueRunning = (order: ExchangeOrder, { price, coins = [] }: MarketPrices): boolean => {
  if (order.exchangeSROrder) return hasCoinPrices(order.exchangeSROrder, order.quote, coins);
  return price !== undefined || !botFacts(order.orderType)?.needsPrice;
};

/**
 * The price at which a stopped bot is valued: the price when it was closed, or the market price for
 * types that leave their coins to the user.
 */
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

const hasAllPrices = (order: ExchangeOrder, prices: MarketPrices): boolean => {
  const { price, swapPrice, coins = [] } = prices;
  if (!order.isRunning) {
    const closing = closingPrice(order, prices);
    // 0 stands for a missing closing price. The result of a grid is unknown then; the records of
    // other types contain it.
    return isGridOrderType(order.orderType) ? Boolean(closing) : closing !== undefined;
  }
  if (order.exchangeSROrder) return hasCoinPrices(order.exchangeSROrder, order.quote, coins);
  return price !== undefined && (!arbitrageOf(order) || swapPrice !== undefined);
};

/**
 * Whether the bot's total profit is known. It is NaN if the record contains a value that is no
 * number.
 */
const isPriced = (order: ExchangeOrder, prices: MarketPrices, figures: ProfitFigures): boolean =>
  hasAllPrices(order, prices) && !Number.isNaN(figures.totalProfit);

/**
 * Calculates the profit of a bot's trades without a price, for the two oldest types of grids: their
 * records contain this profit before fees.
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

/** The bot with its profits at the given prices; undefined while they can't be calculated. */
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

/**
 * The first valuation of a card. It doesn't depend on visibility, because the user may see the card
 * before the list reports it as visible. A profit that can't be calculated is that of the record.
 */
export const firstValuation = (source: ExchangeOrder, prices: MarketPrices): OrderValuation => {
  const order = valueAt(source, prices) ?? source;
  const figures = readFigures(order);
  return { source, prices, order, figures, isPriced: isPriced(source, prices, figures) };
};

const dependsOnPrice = ({ isRunning, orderType }: ExchangeOrder): boolean => {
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
 * The next valuation of a card. Returns the last one if neither the record nor the prices have
 * changed. A running bot is valued only while its card is visible.
 */
export const revalue = (
  last: OrderValuation,
  source: ExchangeOrder,
  prices: MarketPrices,
  isVisible: boolean,
): OrderValuation => {
  const hasNewPrice = isVisible && dependsOnPrice(source) && !samePrices(prices, last.prices);
  const hasNewRecord = source !== last.source && (isVisible || !source.isRunning);
  return hasNewPrice || hasNewRecord ? firstValuation(source, prices) : last;
};
