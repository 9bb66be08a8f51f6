import { forkJoin, from, map, type Observable } from 'rxjs';
import type { LibraryExchange, LibraryOrder } from '../exchangeClients/connector/library';
import { feeOf } from '../exchangeClients/readClientRecords';
import type { ExchangeOrder } from '../orders/ExchangeOrder';
import { convertState } from '../orders/orderState';
import type { CustomOrder } from '../orders/records/customOrders';
import { type Pair, toSymbol } from '../pairs/exchangeSymbols';

/** An order in a list of open and closed orders, without the fields that only screens use. */
export interface OrderRow
  extends Pick<
    ExchangeOrder,
    'id' | 'orderType' | 'base' | 'quote' | 'symbol' | 'timestamp' | 'state'
  > {
  isRunning?: boolean;
  exchangeCustomOrder: Omit<CustomOrder, 'fee' | 'feeCoin'> & {
    fee: number | null;
    feeCoin: string | null;
  };
}

/**
 * Converts an order of the exchange into a row. With `fallsBackToAverage`, orders without a price
 * show the average price of their trades.
 */
export const orderRow =
  ({ base, quote }: Pair, { fallsBackToAverage = false } = {}) =>
  (order: LibraryOrder): OrderRow => {
    // Some exchanges tell only the sum to spend on a market purchase, not the amount.
    const { filled = 0, amount = filled, price = 0 } = order;
    const fallbackPrice = fallsBackToAverage ? (order.average ?? 0) : 0;
    return {
      id: order.id,
      orderType: order.type,
      base,
      quote,
      symbol: order.symbol ?? toSymbol(base, quote),
      timestamp: order.timestamp ?? 0,
      state: convertState(order.status ?? '', filled > 0),
      exchangeCustomOrder: {
        side: order.side,
        type: order.type,
        price: price || fallbackPrice,
        amount,
        filled_amount: Math.min(filled, amount),
        filled_value: order.cost ?? 0,
        ...(feeOf(order) ?? { fee: 0, feeCoin: quote.toUpperCase() }),
        source: '',
      },
    };
  };

/** Observes the response of a request that was sent before anybody subscribes. */
export function fromSentRequest<T>(answer: Promise<T>): Observable<T> {
  // Without a subscriber, a failure would be an unhandled rejection.
  answer.catch(() => {});
  return from(answer);
}

export const concatOrderRows = (
  lists: Observable<LibraryOrder[]>[],
  toRow: (order: LibraryOrder) => OrderRow,
): Observable<OrderRow[]> =>
  forkJoin(lists).pipe(map((answers) => answers.flatMap((orders) => orders.map(toRow))));

export const openOrderRows = (client: LibraryExchange, base: string, quote: string) =>
  concatOrderRows(
    [fromSentRequest(client.fetchOpenOrders(toSymbol(base, quote)))],
    orderRow({ base, quote }),
  );

const PAGE_SIZE = 100;

/** Loads the first page of open orders, followed by the first page of closed orders. */
export const firstOrderPages = (
  client: LibraryExchange,
  { base, quote }: Pair,
  params: object,
  toRow = orderRow({ base, quote }),
) => {
  const query = [toSymbol(base, quote), 0, PAGE_SIZE, params] as const;
  return concatOrderRows(
    [
      fromSentRequest(client.fetchOpenOrders(...query)),
      fromSentRequest(client.fetchClosedOrders(...query)),
    ],
    toRow,
  );
};
