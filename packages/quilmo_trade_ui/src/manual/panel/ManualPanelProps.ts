import type {
  CreateOrderResult,
  ExchangeSymbol,
  Ticker,
  TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import type { LeverageCoinInfo } from '@kestrelvane/trade_processors';
import type {
  CopiedOrder,
  PrepareCreateOrder,
  TradeAvailableBalance,
} from '../../bots/create/BaseTradingProps';
import type { Publisher } from '../../bots/note/notePrompt';

export interface ManualPanelProps {
  isBuy: boolean;
  symbol: ExchangeSymbol;
  ticker: Ticker;
  balance: TradeAvailableBalance;
  tradeAPI: TradeAPIImpl;
  prepareCreateOrder: PrepareCreateOrder;
  onCreateOrderSuccess?: (result: CreateOrderResult) => void;
  /** How much of a leveraged token the user may buy and hold; undefined for all other coins. */
  leverageCoinInfo?: LeverageCoinInfo;
  /** Users whose orders are copied by others. They are asked for a note with each order. */
  publisherList?: readonly Publisher[];
  userId?: string;
  exchangeOrder?: CopiedOrder;
}

/** The props of the panels of `BuyAndSellView`. */
export interface OrderPanelProps extends Omit<ManualPanelProps, 'ticker'> {
  /**
   * Returns the latest price. The panels need it only when the user acts, so a new price doesn't
   * render them again.
   */
  getTicker: () => Ticker;
}
