import type { FutureOrderStatus, FutureOrderType } from '../enums/futureEnums';
import type { ExchangeOrderStatus, ExchangeOrderType, OrderInnerStatus } from '../enums/tradeEnums';
import type { ArbitrageOrder } from './records/ArbitrageOrder';
import type { CustomOrder, FutureCustomOrder } from './records/customOrders';
import type { FutureGridOrder, GridV3Order, InnerOrderInfo } from './records/InnerOrderInfo';
import type { AIPOrder, TWAPOrder } from './records/investPlans';
import type { InfinityGridOrder, OldGridOrder } from './records/PairedGridOrder';
import type { SmartRebalanceOrder } from './records/SmartRebalanceOrder';
import type { SmartTradeOrder } from './records/SmartTradeOrder';
import type { SLProOrder, StopLimitOrder, TrailingStopLimitOrder } from './records/stopOrders';
import type { TransferRecord } from './wire/botRecord';

/**
 * Each order type has a record of its own with data that only this type needs. An order contains
 * only the record of its type.
 */
export interface InnerOrders {
  exchangeCustomOrder: CustomOrder;
  exchangeGridOrder: OldGridOrder;
  exchangeGridClassicOrder: InnerOrderInfo;
  exchangeGridProOrder: InnerOrderInfo;
  exchangeGridV3Order: GridV3Order;
  exchangeLoanGridOrder: InnerOrderInfo;
  exchangeShortGridOrder: InnerOrderInfo;
  exchangeLeverageGridOrder: InnerOrderInfo;
  exchangeFutureGridOrder: FutureGridOrder;
  exchangeLeverageShortGridOrder: InnerOrderInfo;
  exchangeIGOrder: InfinityGridOrder;
  exchangeTrailingStopLimitOrder: TrailingStopLimitOrder;
  exchangeStopLimitOrder: StopLimitOrder;
  exchangeAIPOrder: AIPOrder;
  exchangeTWAPOrder: TWAPOrder;
  exchangeSLProOrder: SLProOrder;
  exchangeSmartTradeOrder: SmartTradeOrder;
  exchangeFSAOrder: ArbitrageOrder;
  exchangeCMFSAOrder: ArbitrageOrder;
  exchangeSROrder: SmartRebalanceOrder;
}

/** Fields that spot orders, futures orders and bots share; times in milliseconds. */
interface CommonOrderFields {
  id: string;
  base: string;
  quote: string;
  baseDisplay: string;
  /** The pair, in the form "BTC/USDT". */
  symbol: string;
  timestamp: number;
  lastTradeTime?: number;
  /** Whether the order is running; also true while it is being stopped. */
  isRunning: boolean;
}

/** A manual spot order or a bot of any type: what every list, card and detail screen reads. */
export interface ExchangeOrder extends CommonOrderFields, Partial<InnerOrders> {
  orderType: ExchangeOrderType;
  state: ExchangeOrderStatus;
  /** Whether the base is a leveraged token. */
  isLeverage: boolean;
  originOrderData: unknown;
  userId?: string;
  exchange?: string;
  closeTimestamp?: number;
  /** The bot's current step on the server. */
  innerStatus?: OrderInnerStatus;
  /** Why the bot stopped or failed, as a code that the screens translate. */
  msg?: string;
  key_id?: string;
  transferRecord?: readonly TransferRecord[];
  note?: string;
  closeNote?: string;
  /** How the user came to this bot: "follow", "ai" or "moon_bot", for example. */
  copyType?: string;
  /** The purpose for which a bot placed this order; set only on the exchange orders of bots. */
  tag?: string;
}

export interface FutureExchangeOrder extends CommonOrderFields {
  /** The type with which the order was placed. It stays the same when a stop order is triggered. */
  orderType: FutureOrderType;
  /** The order's current type: a triggered stop order has become a limit or market order. */
  triggeredOrderType: string;
  state: FutureOrderStatus;
  futureCustomOrder: FutureCustomOrder;
}
