import type { ExchangeOrder, ExchangeSymbol, Ticker } from '@kestrelvane/trade_lib';
import type { OrderCardProps } from './OrderCardProps';

/** The live profit of a bot. A percentage of 1 means 1 %. */
export interface ProfitFigures {
  profit: number;
  profitPercent: number;
  totalProfit: number;
  totalProfitPercent: number;
  unRealizedProfit: number;
  unRealizedProfitPercent: number;
  /** The bot's initial investment, in the coin that it earns. */
  totalCost: number;
}

/** The props that `orderProfitWrapped` adds to a card. */
export interface OrderProfitProps extends ProfitFigures {
  /** The bot's record, with profits calculated at the latest price. */
  exchangeOrder: ExchangeOrder;
  gotoKline: () => void;
  /** The price of the bot's pair, cut to the pair's decimals once they are known. */
  tickerLatest?: string;
  /** The ticker of the futures contract that an arbitrage bot has sold short. */
  swapTicker?: Ticker;
  /**
   * The tickers of the coins in a basket. Unlike the list's own, they stay the same until one of
   * their prices changes.
   */
  basesTicker?: readonly Ticker[];
  symbolInfo?: ExchangeSymbol;
  swapSymbolInfo?: ExchangeSymbol;
  accumulatedFee: number;
  /**
   * Whether all prices are known that the bot's value depends on. If not, the card shows "--"
   * instead of a profit.
   */
  isPriced: boolean;
}

/**
 * The props of a card that `orderProfitWrapped` has wrapped. They don't include the ticker and the
 * list of visible bots, which change so often that the card would render all the time.
 */
export type WrappedCardProps = Omit<OrderCardProps, 'ticker' | 'visibleItem'> & OrderProfitProps;
