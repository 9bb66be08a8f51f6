/*
 * Reads balances, closed orders and transfers through the trading adapter that a subclass
 * supplies, and converts them to the records of portfolio import. Requests start only on
 * subscription. Closed orders are read page by page, each page starting from an order of the one
 * before, and are then converted and sorted. Transfers take one history request for each pair of
 * requested kind and coin, and their lists are joined.
 */
import {
  concatMap,
  defer,
  EMPTY,
  expand,
  forkJoin,
  map,
  type Observable,
  reduce,
  take,
} from 'rxjs';
import type { BaseTradingApi } from '../adapters/BaseTradingApi';
import { SafeDecimal } from '../numbers/SafeDecimal';
import type { SpotOrderRecord } from '../orders/wire/spotOrderRecord';
import type { DepositWithdrawRecord } from '../wallet/WalletService';
import type {
  AccountBalance,
  Fetcher,
  FetchOrder,
  FetchOrderParams,
  FetchTransfer,
  FetchTransferParams,
} from './Fetcher';

/**
 * Rounds down: 1999 ms gives 1.
 */
const seconds = (milliseconds: number) => Math.floor(milliseconds / 1000);

const numberOf = (value: unknown): number => Number(value ?? 0);

/**
 * Whether a page begins with its newest order: some exchanges list the newest orders first, others
 * the oldest.
 */
const isNewestFirst = (page: readonly SpotOrderRecord[]) =>
  (page[0]?.timestamp ?? 0) > (page.at(-1)?.timestamp ?? 0);

/** Reads an account through the operator's services, whose vault holds the key. */
export abstract class KVBaseCloudFetchAdapter implements Fetcher {
  /** The number of closed orders on a page. */
  pageSize = 200;

  /**
   * Called anew for every page of orders, and once per subscription for balances and transfers.
   */
  abstract getExchangeAdapter(): Observable<BaseTradingApi>;

  exchangeName(): string {
    return '';
  }

  fetchBalance(): Observable<AccountBalance[]> {
    return defer(() => this.getExchangeAdapter()).pipe(
      concatMap((adapter) => adapter.fetchFullBalance()),
      map(({ trade }) =>
        trade.map(({ currency, available, frozen, balance }) => ({
          currency,
          free: new SafeDecimal(available).toNumber(),
          used: new SafeDecimal(frozen).toNumber(),
          total: new SafeDecimal(balance).toNumber(),
        })),
      ),
    );
  }

  fetchExchangeInfo(): never {
    throw 'not implement';
  }

  fetchOrder({
    base = '',
    quote = '',
    fromId = '',
  }: Partial<FetchOrderParams> = {}): Observable<FetchOrder[]> {
    // Without a start id the direction is empty too, and the first page then decides which way to
    // read.
    return this._queryCloseOrders(fromId, fromId && 'NEXT', base, quote).pipe(
      map((records) => {
        const orders = records.map((record) => this._mapOrderToFetchOrder(record));
        // Needed because pages may arrive oldest first. Orders of the same second keep their order
        // of arrival.
        return orders.sort((a, b) => b.timestamp - a.timestamp);
      }),
    );
  }

  /** Fetches all pages of closed orders, and returns each order once. */
  _queryCloseOrders(
    fromId: string,
    direction: string,
    base: string,
    quote: string,
  ): Observable<SpotOrderRecord[]> {
    // Gives each subscription its own `seenIds`; with a shared set, a second subscription would
    // find every order already seen and return none. The result comes as one list after the last
    // page, so a failing page fails the whole query.
    return defer(() => {
      const seenIds = new Set<string>();
      const fetchPage = (from: string, direct: string) =>
        defer(() => this.getExchangeAdapter()).pipe(
          concatMap((adapter) =>
            adapter.queryCustomClosedOrdersRestApi(base, quote, from, this.pageSize, direct),
          ),
          take(1),
          map((page) => {
            // Pages may overlap, for instance when a page repeats the order that it starts from.
            const newOrders = page.filter(({ id }) => !seenIds.has(id));
            for (const { id } of newOrders) seenIds.add(id);
            return { page, newOrders, direct };
          }),
        );
      return fetchPage(fromId, direction).pipe(
        expand(({ page, newOrders, direct }) => {
          // Only a page without new orders ends the reading, not a short one. This costs one more
          // request at the end, but a service that repeats its last page can't cause an endless
          // loop.
          if (newOrders.length === 0) return EMPTY;
          const startsWithNewest = isNewestFirst(page);
          // Keep the direction that the caller wants. Without one, read lists that start with the
          // newest order towards older orders.
          const nextDirection = direct || (startsWithNewest ? 'PREV' : '');
          // Picks the end of the page to go on from. For times 30, 20, 10 and "NEXT", that is the
          // order at 30, the newest. Without a direction the same page switches to "PREV" and goes
          // on from 10. For times 10, 20, 30 it is the order at 30 in both cases.
          const goesToNewer = startsWithNewest && nextDirection === 'NEXT';
          const lastOrder = goesToNewer ? page[0] : page.at(-1);
          return fetchPage(lastOrder?.id ?? '', nextDirection);
        }),
      );
    }).pipe(
      reduce<{ newOrders: SpotOrderRecord[] }, SpotOrderRecord[]>(
        (all, { newOrders }) => [...all, ...newOrders],
        [],
      ),
    );
  }

  _mapOrderToFetchOrder(order: SpotOrderRecord): FetchOrder {
    // A symbol without "/" becomes the base as a whole, with an empty quote.
    const [base = '', quote = ''] = order.symbol.split('/');
    const [price, filled] = [numberOf(order.price), numberOf(order.filled)];
    const paid = numberOf(order.fee?.cost);
    // A fee counts only with a coin and a cost other than 0; otherwise the record gets fee 0 in
    // the quote coin.
    const hasFee = !!order.fee?.currency && paid !== 0;
    // A missing or zero cost is computed: 2 filled at a price of 30 gives 60.
    return {
      id: order.id,
      timestamp: seconds(order.timestamp),
      base,
      quote,
      side: order.side,
      type: order.type,
      price,
      amount: numberOf(order.amount),
      filled,
      remaining: numberOf(order.remaining),
      cost: numberOf(order.cost) || SafeDecimal.mul(filled, price).toNumber(),
      fee: hasFee ? paid : 0,
      feecoin: (hasFee && order.fee?.currency) || quote,
    };
  }

  /**
   * Fetches deposits and withdrawals. Completes without a value when neither is requested, or when
   * the exchange lists no coins.
   */
  fetchTransfer({ deposit, withdraw }: FetchTransferParams): Observable<FetchTransfer[]> {
    const requestedKinds = [
      ...(withdraw ? [['withdraw', withdraw] as const] : []),
      ...(deposit ? [['deposit', deposit] as const] : []),
    ];
    // `forkJoin` subscribes to all histories at once, so 2 kinds and 50 coins make 100 requests.
    // It waits for all of them, and one failure fails the whole result.
    return defer(() => this.getExchangeAdapter()).pipe(
      concatMap((adapter) =>
        adapter.requestAllBrokerCoins().pipe(
          concatMap((coins) =>
            forkJoin(
              requestedKinds.flatMap(([type, { timeRange }]) =>
                coins.map(({ currency }) => {
                  // Portfolio times are seconds, but the history is asked for in milliseconds.
                  // Without a start time it is read from 0.
                  const start = (timeRange?.startTime ?? 0) * 1000;
                  return adapter.fetchDepositWithdrawHistory(currency, type, start);
                }),
              ),
            ),
          ),
        ),
      ),
      map((lists) =>
        lists
          .flat()
          .filter(({ status }) => status === 'ok')
          .map(transferOf),
      ),
    );
  }
}

/**
 * Receives only records with the status "ok". An amount that can't be read as a number counts as
 * 0.
 */
const transferOf = (record: DepositWithdrawRecord): FetchTransfer => ({
  id: record.id,
  timestamp: seconds(record.timestamp),
  currency: record.currency === 'USDTERC20' ? 'USDT' : record.currency,
  amount: Number(record.amount) || 0,
  side: record.type,
  fee: Number(record.fee),
});
