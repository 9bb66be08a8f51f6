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

export type TradeBalanceRow = Pick<BalanceItem, 'currency' | 'available'>;

/**
 * A pair whose chart can be opened. Coin-margined contracts have only the first few fields, because
 * no list of pairs contains them.
 */
export type ChartSymbol = Pick<
  ExchangeSymbol,
  'symbol' | 'base' | 'quote' | 'baseDisplay' | 'isLeverage' | 'isSpot'
> &
  Partial<ExchangeSymbol>;

/** The props that the list receives from its host screen and passes on to its cards unchanged. */
export interface OrderCardHost {
  /** Requests data about futures. Only the cards of arbitrage bots need it. */
  futureApi?: FutureAPIImp;
  fetchOrderBooks?: (pairs: readonly PairOfMarket[]) => Observable<OrderBook>;
  onFSAOrderAction?: (request: FSAOrderActionRequest) => void;
  /**
   * Emits the user's available balances, again and again. They limit what the user can add to a
   * basket.
   */
  tradeBalanceObserve?: () => Observable<readonly TradeBalanceRow[]>;
  onOrderShare?: (order: ExchangeOrder) => void;
  /** Opens the chart of a bot's pair. */
  onSymbolKLine?: (
    exchange: string | undefined,
    base: string,
    quote: string,
    symbolInfo?: ChartSymbol,
  ) => void;
  marketIcon?: (target: string, kind: 'market' | 'coin', size: 'small') => ReactNode;
  /**
   * Whether the list shows bots of several exchanges, so that each card shows the icon of its
   * exchange.
   */
  isHaveMarketIcon?: boolean;
}

/**
 * The props that every card receives from the bot list. A card shows no button for an action that
 * is missing here.
 */
export interface OrderCardProps extends OrderCardHost {
  exchangeOrder: ExchangeOrder;
  /**
   * Whether the user can see the page of the bot list: it is the current page, and the app is in
   * the foreground.
   */
  isFocused: boolean;
  /** Has the same value as `isFocused`. No card of this project reads it. */
  isPageFocus?: boolean;
  /** The ticker of the bot's pair; undefined until the first price arrives. */
  ticker?: Ticker;
  /** The ticker of the futures contract that an arbitrage bot has sold short. */
  swapTicker?: Ticker;
  /** The tickers of the coins in a basket. */
  basesTicker?: readonly Ticker[];
  /**
   * The bots whose cards the user can see. A card only checks whether its own bot is among them.
   */
  visibleItem?: readonly ExchangeOrder[];
  tradeApi?: TradeAPIImpl;
  /**
   * Stops the bot. `convertIntoEarnCoin` says whether to convert the bot's coins into the coin that
   * it earns.
   */
  onOrderCancel?: (order: ExchangeOrder, convertIntoEarnCoin?: boolean) => void;
  onOrderDetail?: (order: ExchangeOrder) => void;
  /**
   * Asks for a confirmation, then deletes a stopped bot that could also be started again. Emits
   * whether the bot was deleted.
   */
  onDeleteRetryOrder?: (order: ExchangeOrder) => Observable<boolean>;
  onRecoverRetryOrder?: (order: ExchangeOrder) => Observable<boolean>;
  takeProfit?: (orderId: string) => Observable<boolean>;
  /**
   * The name of the bot's type. A stopped bot shows it above the buttons that delete the bot or
   * start it again.
   */
  title?: string;
  $st?: Str;
  themeData?: ThemeData;
}
