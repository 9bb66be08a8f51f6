import { textOrAbsent } from '../../checks/wireValues';
import { toSymbol } from '../../pairs/exchangeSymbols';
import type { ExchangeOrder } from '../ExchangeOrder';
import { convertBotState, handleState } from '../orderState';
import type { BotRecord } from '../wire/botRecord';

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

/**
 * Converts the common fields of grids, arbitrage bots and smart rebalance. New types use it, too:
 * `convertBotWith` alone leaves out the closing time, the notes and the reason of the stop.
 */
export function _convertToExternalOrderInfo(
  record: BotRecord,
  baseDisplay: string,
  isLeverage: boolean,
): ExchangeOrder {
  const display = { baseDisplay, isLeverage };
  return convertBotWith(record, display, {
    base: record.base.toUpperCase(),
    quote: record.quote.toUpperCase(),
    closeTimestamp: record.close_time || 0,
    msg: textOrAbsent(record.kv_order_data.reason_by),
    innerStatus: record.kv_order_data.status,
    transferRecord: record.transfer_record ?? undefined,
    note: textOrAbsent(record.note),
    closeNote: textOrAbsent(record.close_note),
    copyType: textOrAbsent(record.copy_type),
  });
}
