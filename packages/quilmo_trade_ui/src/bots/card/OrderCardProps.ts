import type {
  BalanceItem,
  ExchangeOrder,
  ExchangeSymbol,
  FutureAPIImp,
  OrderBook,
  PairOfMarket,
  Ticker,
  TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import type { Str, ThemeData } from '@kestrelvane/ui_base';
import type { ReactNode } from 'react';
import type { Observable } from 'rxjs';
import type { FSAOrderActionRequest } from './FSAOrderActionRequest';

/** The balance of a coin in the key's trading account, as far as the list reads it. */
export type TradeBalanceRow = Pick<BalanceItem, 'currency' | 'available'>;

/**
 * A pair for the chart. Coin-margined contracts are in no list of pairs, so most of their fields
 * are missing.
 */
export type ChartSymbol = Pick<
  ExchangeSymbol,
  'symbol' | 'base' | 'quote' | 'baseDisplay' | 'isLeverage' | 'isSpot'
> &
  Partial<ExchangeSymbol>;

/** The props that the list receives from its host screen and passes on to its cards unchanged. */
export interface OrderCardHost {
  /** The futures API of the key, which only the cards of arbitrage bots need. */
  futureApi?: FutureAPIImp;
  fetchOrderBooks?: (pairs: readonly PairOfMarket[]) => Observable<OrderBook>;
  onFSAOrderAction?: (request: FSAOrderActionRequest) => void;
  /** Emits the balances of the key's trading account, repeatedly. */
  tradeBalanceObserve?: () => Observable<readonly TradeBalanceRow[]>;
  onOrderShare?: (order: ExchangeOrder) => void;
  /** Opens the market screen of a bot's pair. */
  onSymbolKLine?: (
    exchange: string | undefined,
    base: string,
    quote: string,
    symbolInfo?: ChartSymbol,
  ) => void;
  /** Renders the icon of a bot's exchange or coin. */
  marketIcon?: (target: string, kind: 'market' | 'coin', size: 'small') => ReactNode;
  /**
   * Whether the list shows bots of several exchanges, so that each card shows the icon of its
   * exchange.
   */
  isHaveMarketIcon?: boolean;
}

/**
 * The props that every card receives from the bot list. A card has no button for a missing action.
 */
export interface OrderCardProps extends OrderCardHost {
  exchangeOrder: ExchangeOrder;
  /** Whether the list's page is shown and the app is active. */
  isFocused: boolean;
  /** The same value as `isFocused`, for the cards of arbitrage and rebalance bots. */
  isPageFocus?: boolean;
  /** The ticker of the bot's pair; undefined until the first price arrives. */
  ticker?: Ticker;
  /** The ticker of an arbitrage bot's futures leg. */
  swapTicker?: Ticker;
  /** The tickers of a rebalance bot's coins. */
  basesTicker?: readonly Ticker[];
  /** The bots whose cards are visible. A card only checks whether its own bot is among them. */
  visibleItem?: readonly ExchangeOrder[];
  tradeApi?: TradeAPIImpl;
  /**
   * Stops the bot. `convertIntoEarnCoin` says whether to convert the bot's coins into the coin that
   * it earns.
   */
  onOrderCancel?: (order: ExchangeOrder, convertIntoEarnCoin?: boolean) => void;
  onOrderDetail?: (order: ExchangeOrder) => void;
  /** Deletes a stopped bot that could be started again, after a confirmation. */
  onDeleteRetryOrder?: (order: ExchangeOrder) => Observable<boolean>;
  onRecoverRetryOrder?: (order: ExchangeOrder) => Observable<boolean>;
  takeProfit?: (orderId: string) => Observable<boolean>;
  /** The name of the bot's type, shown in the overlay of a stopped bot. */
  title?: string;
  $st?: Str;
  themeData?: ThemeData;
}
