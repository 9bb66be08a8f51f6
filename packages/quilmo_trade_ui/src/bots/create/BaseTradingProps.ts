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

/** What the selected key holds of the selected pair; 0 where it has no row for a coin. */
export interface TradeAvailableBalance {
  baseTotalBalance: number;
  baseAvailable: number;
  quoteAvailable: number;
  usdtAvailable: number;
}

/** Runs before a request leaves. It may say where the bot was copied from; false stops it. */
export type PrepareCreateOrder = (
  request: CreateOrderRequest,
  orderType: ExchangeOrderType,
) => Observable<boolean>;

/** The parameters that a grid form takes over from a grid. */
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

/** The first generation of grids trades a quantity for each grid, at a fee that its owner may state. */
type CopiedOldGrid = Pick<OldGridOrder, 'high' | 'low' | 'number' | 'amount'> &
  Partial<Pick<OldGridOrder, 'stop' | 'userDefineFeeRate'>>;

/** What a form takes over of a basket. One of a rank list says less. */
export type CopiedBasket = Partial<Omit<SmartRebalanceOrder, 'coins'>> & {
  coins: readonly Pick<
    SmartRebalanceCoin,
    'base' | 'percent' | 'isDeleted' | 'condition' | 'conditionDirection'
  >[];
};

/** A bot to start from: one of the user's own, or one of a rank list, of which less is known. */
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

/** What every creation form is given by its page. */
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
  /** The most grids that a V3 grid may have. */
  maxCount?: number;
  /** With "mm" the user isn't offered the mBTC pair. */
  membership?: string;
  publisherList?: readonly Publisher[];
  userId?: string;
  getTotalAssetUSD?: TotalAssetQuery;
}
