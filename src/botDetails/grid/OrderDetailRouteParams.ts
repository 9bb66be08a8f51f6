import type { ExchangeOrder, ExchangeOrderType } from '@kestrelvane/trade_lib';

/**
 * The parameters of the route "gridProDetail". A push message gives only `orderId` and `orderType`.
 */
export interface OrderDetailRouteParams {
  base: string;
  quote: string;
  orderId: string;
  /** The bot's record from the previous screen, shown until a newer record is fetched. */
  orderInfo: ExchangeOrder;
  keyId: string;
  orderType: ExchangeOrderType;
  /** True if the bot belongs to another user. No page of this app sets it. */
  fromCopyTrade?: boolean;
}
