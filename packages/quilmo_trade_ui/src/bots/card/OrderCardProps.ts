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

/** What the list reads of a coin of the key's trading account. */
export type TradeBalanceRow = Pick<BalanceItem, 'currency' | 'available'>;

/** A pair as far as it is known: no list has the contracts that are paid in coins. */
export type ChartSymbol = Pick<
  ExchangeSymbol,
  'symbol' | 'base' | 'quote' | 'baseDisplay' | 'isLeverage' | 'isSpot'
> &
  Partial<ExchangeSymbol>;

/** What the host screen gives the list, and the list hands on to its cards as it is. */
export interface OrderCardHost {
  /** The cards of arbitrage bots need it. */
  futureApi?: FutureAPIImp;
  fetchOrderBooks?: (pairs: readonly PairOfMarket[]) => Observable<OrderBook>;
  onFSAOrderAction?: (request: FSAOrderActionRequest) => void;
  /** The balances of the account that the key trades with, again and again. */
  tradeBalanceObserve?: () => Observable<readonly TradeBalanceRow[]>;
  onOrderShare?: (order: ExchangeOrder) => void;
  /** Opens the market screen of a bot's pair. */
  onSymbolKLine?: (
    exchange: string | undefined,
    base: string,
    quote: string,
    symbolInfo?: ChartSymbol,
  ) => void;
  /** Draws the exchange of a bot, or its coin. */
  marketIcon?: (target: string, kind: 'market' | 'coin', size: 'small') => ReactNode;
  /** The list covers every exchange of the user, so a card shows its own. */
  isHaveMarketIcon?: boolean;
}

/** What the bot list gives every card. A card draws nothing for an action that it wasn't given. */
export interface OrderCardProps extends OrderCardHost {
  exchangeOrder: ExchangeOrder;
  /** The list's page is shown and the app is active. */
  isFocused: boolean;
  /** The same, for the cards of arbitrage and rebalance bots. */
  isPageFocus?: boolean;
  /** Of the bot's pair; absent until its first price. */
  ticker?: Ticker;
  /** Of the futures leg of an arbitrage bot. */
  swapTicker?: Ticker;
  /** Of the coins of a rebalance bot. */
  basesTicker?: readonly Ticker[];
  /** The bots whose cards can be seen now. A card looks only whether its own is among them. */
  visibleItem?: readonly ExchangeOrder[];
  tradeApi?: TradeAPIImpl;
  /** The flag says whether to turn what the bot holds into its earn coin. */
  onOrderCancel?: (order: ExchangeOrder, convertIntoEarnCoin?: boolean) => void;
  onOrderDetail?: (order: ExchangeOrder) => void;
  /** Deletes a stopped bot that could be started again, once the user has agreed. */
  onDeleteRetryOrder?: (order: ExchangeOrder) => Observable<boolean>;
  onRecoverRetryOrder?: (order: ExchangeOrder) => Observable<boolean>;
  takeProfit?: (orderId: string) => Observable<boolean>;
  /** The name of the bot's type, for the note over a stopped bot. */
  title?: string;
  $st?: Str;
  themeData?: ThemeData;
}
