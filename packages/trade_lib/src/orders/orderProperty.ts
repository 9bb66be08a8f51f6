import type { ExchangeOrder } from './ExchangeOrder';

/** Reads a field by its name; one that is there but empty counts as present. */
function readField(record: object | undefined, name: string): unknown {
  return record && Reflect.get(record, name);
}

/** Where a type keeps its own fields, and what messages call it. */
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

/** A field of the order or, failing that, of its type-specific record. Fails with a text. */
export function achievePropertyExchangeOrder(order: ExchangeOrder, name: string): unknown {
  const common = readField(order, name);
  if (common !== undefined) return common;
  const inner = innerRecordOf(order);
  if (!inner) return undefined;
  const [title, record] = inner;
  const own = readField(record, name);
  if (own === undefined) throw `${title} order has no ${name} property`;
  return own;
}
