import { type ExchangeOrder, ExchangeOrderStatus, ExchangeOrderType } from '@kestrelvane/trade_lib';
import type { RankedOrder } from './rankRecords';

/**
 * Converts a ranked bot to the record that bot screens show; no page of this app does so. If
 * `exchange` is empty, the bot keeps its own exchange.
 */
export const getOrderObj = (
  { id, base, quote, create_timestamp, ...ranked }: RankedOrder,
  exchange = '',
): ExchangeOrder => ({
  id,
  orderType: ExchangeOrderType.gridV3,
  base,
  quote,
  exchange: exchange || ranked.exchange,
  symbol: `${base}/${quote}`,
  timestamp: create_timestamp ?? 0,
  isLeverage: false,
  baseDisplay: base,
  state: ExchangeOrderStatus.filled,
  isRunning: true,
  originOrderData: null,
});
