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

const seconds = (milliseconds: number) => Math.floor(milliseconds / 1000);

const numberOf = (value: unknown): number => Number(value ?? 0);

/** Some services list the newest orders first, others the oldest. */
const isNewestFirst = (page: readonly SpotOrderRecord[]) =>
  (page[0]?.timestamp ?? 0) > (page.at(-1)?.timestamp ?? 0);

/** Reads an account through the operator's services, which hold its key in their vault. */
export abstract class KVBaseCloudFetchAdapter implements Fetcher {
  /** Closed orders that are asked for at once. */
  pageSize = 200;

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
    return this._queryCloseOrders(fromId, fromId && 'NEXT', base, quote).pipe(
      map((records) => {
        const orders = records.map((record) => this._mapOrderToFetchOrder(record));
        return orders.sort((a, b) => b.timestamp - a.timestamp);
      }),
    );
  }

  /** All pages, each order once. */
  _queryCloseOrders(
    fromId: string,
    direction: string,
    base: string,
    quote: string,
  ): Observable<SpotOrderRecord[]> {
    const seen = new Set<string>();
    const ask = (from: string, direct: string) =>
      defer(() => this.getExchangeAdapter()).pipe(
        concatMap((adapter) =>
          adapter.queryCustomClosedOrdersRestApi(base, quote, from, this.pageSize, direct),
        ),
        take(1),
        map((page) => {
          const news = page.filter(({ id }) => !seen.has(id));
          for (const { id } of news) seen.add(id);
          return { page, news, direct };
        }),
      );
    return defer(() => {
      seen.clear();
      return ask(fromId, direction);
    }).pipe(
      expand(({ page, news, direct }) => {
        if (news.length === 0) return EMPTY;
        const descends = isNewestFirst(page);
        // Onwards from the caller's order, or from the newest ones back through all of them.
        const next = direct || (descends ? 'PREV' : '');
        const edge = descends && next === 'NEXT' ? page[0] : page.at(-1);
        return ask(edge?.id ?? '', next);
      }),
      reduce<{ news: SpotOrderRecord[] }, SpotOrderRecord[]>(
        (all, { news }) => [...all, ...news],
        [],
      ),
    );
  }

  _mapOrderToFetchOrder(order: SpotOrderRecord): FetchOrder {
    const [base = '', quote = ''] = order.symbol.split('/');
    const [price, filled] = [numberOf(order.price), numberOf(order.filled)];
    const paid = numberOf(order.fee?.cost);
    const hasFee = !!order.fee?.currency && paid !== 0;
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
      cost: numberOf(order.cost) || filled * price,
      fee: hasFee ? paid : 0,
      feecoin: (hasFee && order.fee?.currency) || quote,
    };
  }

  /** Without any kind asked for, or without coins, it completes without a value. */
  fetchTransfer({ deposit, withdraw }: FetchTransferParams): Observable<FetchTransfer[]> {
    const asked = [
      ...(withdraw ? [['withdraw', withdraw] as const] : []),
      ...(deposit ? [['deposit', deposit] as const] : []),
    ];
    return defer(() => this.getExchangeAdapter()).pipe(
      concatMap((adapter) =>
        adapter.requestAllBrokerCoins().pipe(
          concatMap((coins) =>
            forkJoin(
              asked.flatMap(([type, { timeRange }]) =>
                coins.map(({ currency }) => {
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

const transferOf = (record: DepositWithdrawRecord): FetchTransfer => ({
  id: record.id,
  timestamp: seconds(record.timestamp),
  currency: record.currency === 'USDTERC20' ? 'USDT' : record.currency,
  amount: Number(record.amount) || 0,
  side: record.type,
  fee: Number(record.fee),
});
