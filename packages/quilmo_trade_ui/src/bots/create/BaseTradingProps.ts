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

/** The balances that the selected key holds of the pair's coins; 0 for a coin without a balance. */
export interface TradeAvailableBalance {
  baseTotalBalance: number;
  baseAvailable: number;
  quoteAvailable: number;
  usdtAvailable: number;
}

/**
 * Runs before a create request is sent, and may add the source of a copied bot to the request.
 * Emits false to cancel the creation.
 */
export type PrepareCreateOrder = (
  request: CreateOrderRequest,
  orderType: ExchangeOrderType,
) => Observable<boolean>;

/** The parameters that a grid form copies from a grid bot. */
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

/** The parameters that a form copies from a basket. Baskets from a rank list lack most of them. */
export type CopiedBasket = Partial<Omit<SmartRebalanceOrder, 'coins'>> & {
  coins: readonly Pick<
    SmartRebalanceCoin,
    'base' | 'percent' | 'isDeleted' | 'condition' | 'conditionDirection'
  >[];
};

/** A bot to copy: one of the user's own, or one from a rank list, which has fewer fields. */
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
  /** Exchange id of the selected key. */
  market: string;
  symbol: ExchangeSymbol;
  ticker: Ticker;
  balance: TradeAvailableBalance;
  tradeAPI: TradeAPIImpl;
  orderType: ExchangeOrderType;
  prepareCreateOrder: PrepareCreateOrder;
  onCreateOrderSuccess?: (result: CreateOrderResult) => void;
  exchangeOrder?: CopiedOrder;
  /** The maximum number of grids of a V3 grid bot. */
  maxCount?: number;
  /** The user's membership. Users with the membership "mm" aren't offered the mBTC pair. */
  membership?: string;
  publisherList?: readonly Publisher[];
  userId?: string;
  getTotalAssetUSD?: TotalAssetQuery;
}
