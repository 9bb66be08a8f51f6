import type { ExchangeOrder } from './ExchangeOrder';

/**
 * Reads a field of a record. Gives `undefined` only for a missing field: null, 0 and "" are values.
 */
function readField(record: object | undefined, name: string): unknown {
  return record && Reflect.get(record, name);
}

/** The type-specific record of an order, and the name of the type in error messages. */
function innerRecordOf(order: ExchangeOrder): [title: string, record?: object] | undefined {
  switch (order.orderType) {
    case 'limit':
    case 'market':
      return ['custom', order.exchangeCustomOrder];
    case 'stop-limit':
      return ['stop-limit', order.exchangeStopLimitOrder];
    case 'grid':
      return ['grid', order.exchangeGridOrder];
    case 'grid_classic':
      return ['grid classic', order.exchangeGridClassicOrder];
    case 'grid_pro':
      return ['grid pro', order.exchangeGridProOrder];
    default:
      return undefined;
  }
}

/**
 * Reads a field of the order or, if it is missing, of the type-specific record. Throws a text when
 * both lack the field.
 */
export function achievePropertyExchangeOrder(order: ExchangeOrder, name: string): unknown {
  const commonValue = readField(order, name);
  if (commonValue !== undefined) return commonValue;
  const inner = innerRecordOf(order);
  if (!inner) return undefined;
  const [title, record] = inner;
  const innerValue = readField(record, name);
  if (innerValue === undefined) throw `${title} order has no ${name} property`;
  return innerValue;
}
