import {
  concatMap,
  defaultIfEmpty,
  defer,
  EMPTY,
  expand,
  forkJoin,
  map,
  type Observable,
  of,
  reduce,
  take,
} from 'rxjs';
import type { BaseTradingApi } from '../adapters/BaseTradingApi';
import { createExchangeApiAdapterWithKey } from '../adapters/createTradeAPI';
import { type ApiKeyInfo, emptyKey } from '../keys/ApiKeyInfo';
import { SafeDecimal } from '../numbers/SafeDecimal';
import type { SpotOrderRecord } from '../orders/wire/spotOrderRecord';
import { getTradeDependencyInstance } from '../registry/DataRetriver';
import { acquireKeyResolver, type KeyResolver } from '../signing/KeyResolver';
import type { DepositWithdrawRecord } from '../wallet/WalletService';
import type {
  AccountBalance,
  Fetcher,
  FetchKeyInfo,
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

/** Starts from a key that the user has typed in, and puts it into the vault. */
export class KVCloudFetcherAdapter extends KVBaseCloudFetchAdapter {
  readonly keyResolver: KeyResolver = acquireKeyResolver();

  constructor(
    readonly fetchKeyInfo: FetchKeyInfo,
    readonly market: string,
  ) {
    super();
  }

  private get typedKey(): ApiKeyInfo {
    const { apiKey: key, apiSecret: secret, phrase: extra = '' } = this.fetchKeyInfo;
    return { ...emptyKey, key, secret, extra, market: this.market };
  }

  ensureUploadKeyObservable() {
    return this.keyResolver.uploadApiKeyInfo(this.typedKey);
  }

  private storedKey(): Observable<ApiKeyInfo> {
    const host = getTradeDependencyInstance();
    const { apiKey } = this.fetchKeyInfo;
    return host.getApiKeyCloudId(apiKey).pipe(
      take(1),
      defaultIfEmpty(''),
      concatMap((cloudKeyId) => {
        if (cloudKeyId) return of({ ...this.typedKey, cloudKeyId });
        return this.ensureUploadKeyObservable().pipe(
          concatMap(({ result, keyId }) => {
            if (!result) throw 'key_upload_err';
            return host.refreshApiCloudKeyId(keyId, apiKey).pipe(
              take(1),
              map(() => ({ ...this.typedKey, cloudKeyId: keyId })),
            );
          }),
        );
      }),
    );
  }

  override getExchangeAdapter(): Observable<BaseTradingApi> {
    return this.storedKey().pipe(
      concatMap((key) =>
        this.keyResolver.tradingTokenManager
          .requestTradingBotToken(false, this.market, key.key, key.cloudKeyId)
          .pipe(map(() => createExchangeApiAdapterWithKey(key))),
      ),
    );
  }
}

/** Starts from a key that lies in the vault already. */
export class KVCloudKeyIDFetcherAdapter extends KVBaseCloudFetchAdapter {
  constructor(
    readonly market: string,
    readonly keyId: string,
  ) {
    super();
  }

  override getExchangeAdapter(): Observable<BaseTradingApi> {
    const { market, keyId } = this;
    const { tradingTokenManager } = acquireKeyResolver();
    return forkJoin([
      defer(() =>
        of(
          createExchangeApiAdapterWithKey({
            ...emptyKey,
            market,
            cloudKeyId: keyId,
            isCN: getTradeDependencyInstance().getIsChina(),
            source: 'web',
          }),
        ),
      ),
      tradingTokenManager.requestTradingBotToken(false, market, undefined, keyId),
    ]).pipe(map(([adapter]) => adapter));
  }
}
