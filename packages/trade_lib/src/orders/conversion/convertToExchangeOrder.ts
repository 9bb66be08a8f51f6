import { isObject } from '../../checks/fromOutside';
import { loadTradeExchangeInfo } from '../../exchanges/tradeExchangeInfo';
import { parseDisplay } from '../../pairs/display';
import type { ExchangeSymbol } from '../../pairs/exchangeSymbols';
import type { ExchangeOrder } from '../ExchangeOrder';
import type { BotRecord } from '../wire/botRecord';
import type { SpotOrderRecord } from '../wire/spotOrderRecord';
import { convertArbitrageOrder } from './arbitrage';
import { convertGridOrder } from './gridOrder';
import { convertAIPOrder, convertTWAPOrder } from './investPlans';
import { convertInfinityGridOrder, convertOldGridOrder } from './pairedGridOrders';
import { convertSmartRebalanceOrder } from './smartRebalance';
import { convertSmartTradeOrder } from './smartTrade';
import { convertSpotOrder } from './spotOrder';
import {
  convertStopLimitOrder,
  convertStopLimitProOrder,
  convertTrailingStopOrder,
} from './stopOrders';

export type OrderRecord = BotRecord | SpotOrderRecord;

function isSpotOrder(record: OrderRecord): record is SpotOrderRecord {
  return 'type' in record && (record.type === 'limit' || record.type === 'market');
}

function convertBot(record: BotRecord): ExchangeOrder | undefined {
  const { futureTag } = loadTradeExchangeInfo(record.exchange);
  if (!record.kv_order_data) throw `bot ${record.kv_order_id} has no data`;
  if (Object.keys(record.kv_order_data).length === 0) return undefined;
  const display = parseDisplay(record.base, record.quote, record.exchange, futureTag);
  switch (record.kv_order_type) {
    case 'grid_classic':
    case 'grid_pro':
    case 'grid_v3':
    case 'leverage_grid':
    case 'loan_grid':
    case 'short_grid':
    case 'short_leverage_grid':
    case 'future_grid':
      return convertGridOrder(record, display);
    case 'grid':
      return convertOldGridOrder(record, display);
    case 'ig':
      return convertInfinityGridOrder(record, display);
    case 'trailing_stop':
      return convertTrailingStopOrder(record, display);
    case 'stop-limit':
      return convertStopLimitOrder(record, display);
    case 'stop_limit_pro':
      return convertStopLimitProOrder(record, display);
    case 'aip':
      return convertAIPOrder(record, display);
    case 'twap':
      return convertTWAPOrder(record, display);
    case 'smart_trade':
      return convertSmartTradeOrder(record, display);
    case 'fsa':
    case 'cm_fsa':
      return convertArbitrageOrder(record, display);
    case 'smart_rebalance':
      return convertSmartRebalanceOrder(record, display, futureTag);
    case 'trailing_buy':
    case 'trailing_sell':
      return undefined;
    default:
      // Ignore a bot type that the service knows, but this version of the app doesn't.
      record satisfies never;
      return undefined;
  }
}

/**
 * Converts a server's record of an order or bot. Gives `undefined` for a bot type without a record
 * of its own. Throws for a bot of an unknown exchange or without data; lists and sockets use
 * `convertOrderList` and `tryConvertOrder`, which leave out such a bot.
 */
export function convertToExchangeOrder(
  record: OrderRecord | null | undefined,
  symbolInfo?: Pick<ExchangeSymbol, 'baseDisplay' | 'isLeverage'> | null,
): ExchangeOrder | undefined {
  // A damaged list may contain a text or a number instead of a record.
  if (!isObject(record)) return undefined;
  return isSpotOrder(record) ? convertSpotOrder(record, symbolInfo) : convertBot(record);
}
