import { LogLevel } from '../enums/hostEnums';
import type { ExchangeSymbol } from '../pairs/exchangeSymbols';
import { getTradeDependencyInstance } from '../registry/DataRetriver';
import { convertToExchangeOrder, type OrderRecord } from './conversion/convertToExchangeOrder';
import type { ExchangeOrder } from './ExchangeOrder';

/**
 * Converts one record of a list or push. A record that can't be converted is logged and gives
 * `undefined`, so that the rest of the list and the socket go on.
 */
export function tryConvert<Order>(
  record: { id: string } | { kv_order_id: string } | null | undefined,
  convert: () => Order,
): Order | undefined {
  try {
    return convert();
  } catch (reason) {
    const id = record && ('kv_order_id' in record ? record.kv_order_id : record.id);
    getTradeDependencyInstance().log(
      LogLevel.LEVEL_ERROR,
      'convertToExchangeOrder',
      `order ${id} left out: ${reason}`,
    );
    return undefined;
  }
}

export const tryConvertOrder = (
  record: OrderRecord | null | undefined,
  symbolInfo?: Pick<ExchangeSymbol, 'baseDisplay' | 'isLeverage'>,
): ExchangeOrder | undefined =>
  tryConvert(record, () => convertToExchangeOrder(record, symbolInfo));

/** Converts a list in the server's order. Leaves out records that can't be converted. */
export function convertOrderList(records: readonly OrderRecord[]): ExchangeOrder[] {
  const orders: ExchangeOrder[] = [];
  for (const record of records) {
    const order = tryConvertOrder(record);
    if (order) orders.push(order);
  }
  return orders;
}
