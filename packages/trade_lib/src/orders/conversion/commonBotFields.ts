import { toSymbol } from '../../pairs/exchangeSymbols';
import type { ExchangeOrder } from '../ExchangeOrder';
import { convertBotState, handleState } from '../orderState';
import type { BotRecord } from '../wire/botRecord';
import { textOrAbsent } from '../wire/wireValues';

export interface BaseDisplay {
  baseDisplay: string;
  isLeverage: boolean;
}

/**
 * Converts the fields that all bots share and adds those of the bot's type. `Object.assign` is ten
 * times faster than a spread on a long list.
 */
export function convertBotWith(
  record: BotRecord,
  display: BaseDisplay,
  typeFields: Partial<ExchangeOrder>,
): ExchangeOrder {
  return Object.assign(convertCommonFields(record, display), typeFields);
}

function convertCommonFields(record: BotRecord, display: BaseDisplay): ExchangeOrder {
  const state = convertBotState(record.status);
  return {
    id: record.kv_order_id,
    userId: record.user_id,
    orderType: record.kv_order_type,
    base: record.base,
    quote: record.quote,
    exchange: record.exchange,
    baseDisplay: display.baseDisplay,
    isLeverage: display.isLeverage,
    symbol: toSymbol(record.base, record.quote),
    timestamp: record.create_time,
    state,
    isRunning: handleState(state),
    key_id: textOrAbsent(record.key_id),
    originOrderData: record,
  };
}

/** Converts the common fields of grids, arbitrage bots and smart rebalance. */
export function _convertToExternalOrderInfo(
  record: BotRecord,
  baseDisplay: string,
  isLeverage: boolean,
): ExchangeOrder {
  const order = convertCommonFields(record, { baseDisplay, isLeverage });
  order.base = record.base.toUpperCase();
  order.quote = record.quote.toUpperCase();
  order.closeTimestamp = record.close_time || 0;
  order.msg = textOrAbsent(record.kv_order_data.reason_by);
  order.innerStatus = record.kv_order_data.status;
  order.transferRecord = record.transfer_record ?? undefined;
  order.note = textOrAbsent(record.note);
  order.closeNote = textOrAbsent(record.close_note);
  order.copyType = textOrAbsent(record.copy_type);
  return order;
}
