import { forkJoin, from, map, type Observable } from 'rxjs';
import { feeOf } from '../exchangeClients/clientRecords';
import type { LibraryExchange, LibraryOrder } from '../exchangeClients/connector/library';
import type { ExchangeOrder } from '../orders/ExchangeOrder';
import { convertState } from '../orders/orderState';
import type { CustomOrder } from '../orders/records/customOrders';
import { type Pair, toSymbol } from '../pairs/exchangeSymbols';

/** An order of a combined list: a shared order record without what only screens need. */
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

/** `fallsBackToAverage`: orders without a price of their own show what they were filled at. */
export const orderRow =
  ({ base, quote }: Pair, fallsBackToAverage = false) =>
  (order: LibraryOrder): OrderRow => {
    const { amount = 0, filled = 0, price = 0 } = order;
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
        price: price || (fallsBackToAverage ? (order.average ?? 0) : 0),
        amount,
        filled_amount: Math.min(filled, amount),
        filled_value: order.cost ?? 0,
        ...(feeOf(order) ?? { fee: 0, feeCoin: quote.toUpperCase() }),
        source: '',
      },
    };
  };

/** The answer to a request that has left already, whoever listens. */
export function fromSentRequest<T>(answer: Promise<T>): Observable<T> {
  // Without a subscriber nobody else would take the failure.
  answer.catch(() => {});
  return from(answer);
}

export const concatOrderRows = (
  lists: Observable<LibraryOrder[]>[],
  toRow: (order: LibraryOrder) => OrderRow,
): Observable<OrderRow[]> =>
  forkJoin(lists).pipe(map((answers) => answers.flatMap((orders) => orders.map(toRow))));

/** For exchanges whose closed orders are not asked for. */
export const openOrderRows = (client: LibraryExchange, base: string, quote: string) =>
  concatOrderRows(
    [fromSentRequest(client.fetchOpenOrders(toSymbol(base, quote)))],
    orderRow({ base, quote }),
  );

const PAGE_SIZE = 100;

/** The open orders and then the closed ones, a page of each. */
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
