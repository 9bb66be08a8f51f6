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

/** What a panel for orders by hand needs of its page. */
export interface ManualPanelProps {
  isBuy: boolean;
  symbol: ExchangeSymbol;
  ticker: Ticker;
  balance: TradeAvailableBalance;
  tradeAPI: TradeAPIImpl;
  prepareCreateOrder: PrepareCreateOrder;
  onCreateOrderSuccess?: (result: CreateOrderResult) => void;
  /** The quotas of a leveraged token; absent for all other pairs. */
  leverageCoinInfo?: LeverageCoinInfo | undefined;
  /** For users whose orders are copied by others: these ask for a note. */
  publisherList?: readonly Publisher[];
  userId?: string;
  exchangeOrder?: CopiedOrder;
}
