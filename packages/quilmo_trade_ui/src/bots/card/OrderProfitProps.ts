import type { ExchangeOrder, ExchangeSymbol, Ticker } from '@kestrelvane/trade_lib';
import type { OrderCardProps } from './OrderCardProps';

/** The live profit of a bot. Percentages are in per cent. */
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
  /** The bot, valued at the latest price. */
  exchangeOrder: ExchangeOrder;
  /** Opens the chart of the bot's pair. */
  gotoKline: () => void;
  /** The price of the bot's pair, cut to the pair's decimals once they are known. */
  tickerLatest?: string | number;
  /** The ticker of an arbitrage bot's futures leg. */
  swapTicker?: Ticker;
  symbolInfo?: ExchangeSymbol;
  swapSymbolInfo?: ExchangeSymbol;
  accumulatedFee: number;
  /** Whether the bot's coins can be valued. If not, the card's summary shows "--". */
  isPriced: boolean;
}

/**
 * The props of a wrapped card. The ticker and the list's visible bots aren't passed on, because
 * they change far more often than the values that the card shows.
 */
export type WrappedCardProps = Omit<OrderCardProps, 'ticker' | 'visibleItem'> & OrderProfitProps;
