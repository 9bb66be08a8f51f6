import { toSymbol } from '../../pairs/exchangeSymbols';
import type { ExchangeOrder } from '../ExchangeOrder';
import { convertState, handleState } from '../orderState';
import type { BotRecord } from '../wire/botRecord';
import { textOrAbsent } from '../wire/wireValues';

export interface BaseDisplay {
  baseDisplay: string;
  isLeverage: boolean;
}

/**
 * What every bot has, and the fields that only its type sets. They are assigned, not spread: that
 * is ten times faster on a long list.
 */
export function convertBotWith(
  record: BotRecord,
  display: BaseDisplay,
  typeFields: Partial<ExchangeOrder>,
): ExchangeOrder {
  return Object.assign(convertCommonFields(record, display), typeFields);
}

function convertCommonFields(record: BotRecord, display: BaseDisplay): ExchangeOrder {
  const state = convertState(record.status, false);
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

/** The common fields of the grid family, the arbitrage bots and smart rebalance. */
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
