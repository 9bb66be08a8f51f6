import { memberOf } from '../checks/fromOutside';
import type { ExchangeOrderType } from '../enums/tradeEnums';
import type { ExchangeOrder } from './ExchangeOrder';
import { getInnerOrder } from './innerOrder';

/** The order types whose own record is read, too, with their names in error messages. */
const titles: Readonly<Partial<Record<ExchangeOrderType, string>>> = {
  limit: 'custom',
  market: 'custom',
  'stop-limit': 'stop-limit',
  grid: 'grid',
  grid_classic: 'grid classic',
  grid_pro: 'grid pro',
};

/**
 * Reads a field of the order or, if it is missing, of the type-specific record. Throws a text when
 * both lack the field. Only `undefined` counts as missing: null, 0 and "" are values.
 */
export function achievePropertyExchangeOrder(order: ExchangeOrder, name: string): unknown {
  const commonValue = memberOf(order, name);
  const title = titles[order.orderType];
  if (commonValue !== undefined || !title) return commonValue;
  const innerValue = memberOf(getInnerOrder(order), name);
  if (innerValue === undefined) throw `${title} order has no ${name} property`;
  return innerValue;
}
