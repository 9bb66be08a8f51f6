import type {
  CreateOrderRequest,
  CreateOrderResult,
  ExchangeOrderType,
  ExchangeSymbol,
  InfinityGridOrder,
  InnerOrderInfo,
  InnerOrders,
  OldGridOrder,
  SmartRebalanceCoin,
  SmartRebalanceOrder,
  Ticker,
  TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import type { Str, ThemeData } from '@kestrelvane/ui_base';
import type { Observable } from 'rxjs';
import type { Publisher, TotalAssetQuery } from '../note/notePrompt';

/**
 * The user's balances of the pair's coins and of USDT, for the selected API key. 0 for a coin that
 * the user doesn't have.
 */
export interface TradeAvailableBalance {
  baseTotalBalance: number;
  baseAvailable: number;
  quoteAvailable: number;
  usdtAvailable: number;
}

/**
 * Called before a request that creates a bot is sent. It may add to the request which bot was
 * copied. Emits false to cancel the creation.
 */
export type PrepareCreateOrder = (
  request: CreateOrderRequest,
  orderType: ExchangeOrderType,
) => Observable<boolean>;

export interface CopiedGrid
  extends Pick<InnerOrderInfo, 'high' | 'low' | 'number' | 'gridType'>,
    Partial<
      Pick<
        InnerOrderInfo,
        | 'initBaseAmount'
        | 'initQuoteAmount'
        | 'stop'
        | 'trailing'
        | 'condition'
        | 'isConditionAndNotTriggered'
        | 'trend'
        | 'leverage'
      >
    > {}

/**
 * The parameters of the oldest kind of grid bot. It trades a fixed quantity per grid, and users can
 * enter the fee rate themselves.
 */
type CopiedOldGrid = Pick<OldGridOrder, 'high' | 'low' | 'number' | 'amount'> &
  Partial<Pick<OldGridOrder, 'stop' | 'userDefineFeeRate'>>;

/**
 * The parameters that a form copies from a basket of coins. Baskets from a rank list lack most of
 * them.
 */
export type CopiedBasket = Partial<Omit<SmartRebalanceOrder, 'coins'>> & {
  coins: readonly Pick<
    SmartRebalanceCoin,
    'base' | 'percent' | 'isDeleted' | 'condition' | 'conditionDirection'
  >[];
};

/**
 * A bot that the user copies into a form: one of their own, or one from a rank list, which has
 * fewer fields.
 */
export interface CopiedOrder {
  id?: string;
  orderType?: ExchangeOrderType;
  exchange?: string;
  base?: string;
  quote?: string;
  exchangeGridV3Order?: CopiedGrid;
  exchangeGridProOrder?: CopiedGrid;
  exchangeShortGridOrder?: CopiedGrid;
  exchangeLeverageGridOrder?: CopiedGrid;
  exchangeLeverageShortGridOrder?: CopiedGrid;
  exchangeLoanGridOrder?: CopiedGrid;
  exchangeGridOrder?: CopiedOldGrid;
  exchangeIGOrder?: Pick<InfinityGridOrder, 'low' | 'rate' | 'stop' | 'trailing'>;
  exchangeAIPOrder?: Pick<InnerOrders['exchangeAIPOrder'], 'perVolume' | 'interval'>;
  exchangeTWAPOrder?: Pick<InnerOrders['exchangeTWAPOrder'], 'side' | 'interval' | 'totalTimes'>;
  exchangeTrailingStopLimitOrder?: Pick<
    InnerOrders['exchangeTrailingStopLimitOrder'],
    'buy' | 'trigger' | 'trailing_percentage'
  >;
  exchangeSmartTradeOrder?: Pick<
    InnerOrders['exchangeSmartTradeOrder'],
    'smartType' | 'buy' | 'trigger' | 'trailingPercentage' | 'trailingBuyPercent' | 'lossStop'
  >;
  exchangeSROrder?: CopiedBasket;
}

/** The props that every creation form receives from its page. */
export interface BaseTradingProps {
  themeData: ThemeData;
  $st: Str;
  /** The id of the exchange that the selected API key belongs to. */
  market: string;
  symbol: ExchangeSymbol;
  ticker: Ticker;
  balance: TradeAvailableBalance;
  tradeAPI: TradeAPIImpl;
  orderType: ExchangeOrderType;
  prepareCreateOrder: PrepareCreateOrder;
  onCreateOrderSuccess?: (result: CreateOrderResult) => void;
  exchangeOrder?: CopiedOrder;
  /** The maximum number of grids, for bots of the type "grid_v3". */
  maxCount?: number;
  /**
   * The user's membership. Users with the membership "mm" aren't offered to trade thousandths of a
   * bitcoin (mBTC).
   */
  membership?: string;
  publisherList?: readonly Publisher[];
  userId?: string;
  getTotalAssetUSD?: TotalAssetQuery;
}
