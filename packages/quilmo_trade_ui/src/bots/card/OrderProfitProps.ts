import type { ExchangeOrder, ExchangeSymbol, Ticker } from '@kestrelvane/trade_lib';
import type { OrderCardProps } from './OrderCardProps';

/** The live figures of a bot; percentages in per cent. */
export interface ProfitFigures {
  profit: number;
  profitPercent: number;
  totalProfit: number;
  totalProfitPercent: number;
  unRealizedProfit: number;
  unRealizedProfitPercent: number;
  /** What the bot began with, in the coin that it earns. */
  totalCost: number;
}

/** What `orderProfitWrapped` adds to a card. */
export interface OrderProfitProps extends ProfitFigures {
  /** The bot, valued at the latest price. */
  exchangeOrder: ExchangeOrder;
  /** Opens the chart of the bot's pair. */
  gotoKline: () => void;
  /** The price of the bot's pair, cut to its decimals once those are known. */
  tickerLatest?: string | number;
  /** The futures leg of an arbitrage bot. */
  swapTicker?: Ticker;
  symbolInfo?: ExchangeSymbol;
  swapSymbolInfo?: ExchangeSymbol;
  accumulatedFee: number;
  /** Off while what the bot holds can't be valued; its summary then draws "--" by itself. */
  isPriced: boolean;
}

/**
 * What a card draws with. Tickers and the list's visible bots stay with the wrapper: they change
 * far more often than what a card makes of them.
 */
export type WrappedCardProps = Omit<OrderCardProps, 'ticker' | 'visibleItem'> & OrderProfitProps;
