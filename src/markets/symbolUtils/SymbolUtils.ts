import { type ExchangeOrder, NumberCommonUtils, toSymbol } from '@kestrelvane/trade_lib';
import I18nWrapper from '../../messages/I18nWrapper';
import { parseSymbolInfo } from '../parseSymbolInfo';
import { buildAlertObservable } from './buildAlertObservable';
import {
  getAmountDecimal,
  getSymbolPrecision,
  normalizePrice,
  normalizeQuantity,
} from './symbolFigures';

const DAY = 86_400_000;
const HOUR = 3_600_000;
const MINUTE = 60_000;

/** Splits a duration in milliseconds into days, hours, minutes and seconds. */
const getFormatTimeLasting = (duration: number) => ({
  day: Math.floor(duration / DAY),
  hour: Math.floor((duration % DAY) / HOUR),
  minute: Math.floor((duration % HOUR) / MINUTE),
  second: Math.floor((duration % MINUTE) / 1000),
});

const getNumDecimal = (text: string): number => text.split('.')[1]?.length ?? 0;

const getAIEarnTag = (tag: string): string =>
  tag === 'others'
    ? I18nWrapper.strings('trade_copy_earn_others')
    : `${I18nWrapper.strings('grid_ai_earn')} ${tag}`;

function innerRecordOf(order: ExchangeOrder): [title: string, record?: object] | undefined {
  switch (order.orderType) {
    case 'limit':
    case 'market':
      return ['custom', order.exchangeCustomOrder];
    case 'stop-limit':
      return ['stop-limit', order.exchangeStopLimitOrder];
    case 'grid':
      return ['grid', order.exchangeGridOrder];
    default:
      return undefined;
  }
}

/**
 * Reads a field of the order or, if the order lacks it, of the record for its order type. Throws a
 * text when that record lacks the field, too.
 */
function achievePropertyExchangeOrder(order: ExchangeOrder, name: string): unknown {
  if (name in order) return Reflect.get(order, name);
  const [title, record] = innerRecordOf(order) ?? [];
  if (!record) return undefined;
  if (!(name in record)) throw `${title} order has no ${name} property`;
  return Reflect.get(record, name);
}

/**
 * Functions for pairs and orders in one record. The screens of this app don't use the record: they
 * import `parseSymbolInfo` itself, and ask questions with `ask`.
 */
export const SymbolUtils = {
  getAmountDecimal,
  getSymbolPrecision,
  normalizePrice,
  normalizeQuantity,
  achievePropertyExchangeOrder,
  getNumDecimal,
  getFormatTimeLasting,
  getFormatValueString: NumberCommonUtils.getFormatValueString,
  buildAlertObservable,
  getSymbol: toSymbol,
  getAIEarnTag,
  parseSymbolInfo,
} as const;
