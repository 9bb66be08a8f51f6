/*
 * Converts a raw order row into the library's order form, using the client that is passed in to
 * parse numbers, dates and status names. `readOrder` finds the pair through `listedMarket` unless
 * its caller supplies one. A pair that can't be found leaves `symbol` undefined, and the rest of
 * the order is still read.
 */
import { difference } from './figures';
import type { LibraryExchange, LibraryMarket, LibraryOrder, Row } from './library';

/*
 * Functions that read the records of the exchanges Bibox and CoinPark, which have the same format.
 */

export function listedMarket(exchange: LibraryExchange, row: Row): LibraryMarket | undefined {
  const { coin_symbol: coin, currency_symbol: currency } = row;
  // The library keeps a list of markets under each id, hence the `[0]`. Until markets are loaded,
  // the result is undefined, not an error.
  return coin && currency ? exchange.markets_by_id?.[`${coin}_${currency}`]?.[0] : undefined;
}

export function readOrder(
  exchange: LibraryExchange,
  row: Row,
  market = listedMarket(exchange, row),
  price = exchange.safeFloat(row, 'price'),
): LibraryOrder {
  const timestamp = exchange.safeInteger(row, 'createdAt');
  const amount = exchange.safeFloat(row, 'amount');
  const filled = exchange.safeFloat(row, 'deal_amount');
  // A zero here counts as unknown: `cost` then becomes price times filled amount, so 10 and 2 give
  // 20.
  const filledValue = exchange.safeFloat(row, 'deal_money', exchange.safeFloat(row, 'money'));
  const calculatedValue = price === undefined || filled === undefined ? undefined : price * filled;
  const status = exchange.safeString(row, 'status');
  return {
    info: row,
    id: exchange.safeString(row, 'id') ?? '',
    timestamp,
    datetime: exchange.iso8601(timestamp),
    symbol: market?.symbol,
    type: row.order_type === 1 ? 'market' : 'limit',
    side: row.order_side === 1 ? 'buy' : 'sell',
    price,
    amount,
    cost: filledValue || calculatedValue,
    filled,
    remaining: difference(amount, filled),
    status: status === undefined ? undefined : exchange.parseOrderStatus(status),
    fee: exchange.safeFloat(row, 'fee'),
  };
}
