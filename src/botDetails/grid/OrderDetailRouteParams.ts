import type { ExchangeOrder, ExchangeOrderType } from '@kestrelvane/trade_lib';

/** What the route "gridProDetail" is opened with; a push message names the bot alone. */
export interface OrderDetailRouteParams {
  base: string;
  quote: string;
  orderId: string;
  /** The bot as the opening screen holds it. */
  orderInfo: ExchangeOrder;
  keyId: string;
  orderType: ExchangeOrderType;
  /** The bot is another user's. */
  fromCopyTrade: boolean;
}
