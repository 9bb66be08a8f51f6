import {
  isAnswerLost,
  isRefusal,
  type ReleasableProfit,
  requestWithRetry,
  SafeDecimal,
  type TradeAPIImpl,
  type TransferReceipt,
  type TransferRecord,
  type TransferRequest,
  TransferType,
} from '@kestrelvane/trade_lib';
import {
  catchError,
  filter,
  merge,
  mergeMap,
  NEVER,
  type Observable,
  of,
  switchMap,
  take,
  takeUntil,
  throwError,
  timer,
} from 'rxjs';
import { finalRecord } from '../transferWaits';
import { releaseAmount } from './releasable';

type ReleaseApi = Pick<TradeAPIImpl, 'transferProfit' | 'queryTransferRecord'>;

const MAX_MS_PER_BOT = 10_000;

/**
 * Emits the record of one bot's transfer once the transfer has ended, or undefined if it failed.
 */
export const queryOrderExtractObservable = (
  receipt: TransferReceipt,
  tradeApi: ReleaseApi,
  orderType: string,
  orderId: string,
): Observable<TransferRecord | undefined> =>
  requestWithRetry(
    () =>
      tradeApi.queryTransferRecord(orderType, orderId).pipe(
        take(1),
        switchMap((records) => {
          // The service keeps no transfer records for this bot: don't ask again.
          if (!records) return NEVER;
          const record = finalRecord(records, receipt);
          if (!record) throw new Error('The transfer is under way');
          return of(record.status === 'success' ? record : undefined);
        }),
      ),
    { name: 'queryOrderExtractObservable' },
  );

/**
 * Finds the receipt of a transfer whose response was lost. Completes without a value when the
 * service has no such transfer. The amount identifies it: no two releases of a bot have the same
 * amount, down to the eighth decimal.
 */
const findReceipt = (
  { amount, coin }: TransferRequest,
  tradeApi: ReleaseApi,
  orderType: string,
  orderId: string,
): Observable<TransferReceipt> =>
  requestWithRetry(() => tradeApi.queryTransferRecord(orderType, orderId), {
    name: 'findReceipt',
  }).pipe(
    take(1),
    mergeMap((records) =>
      (records ?? []).filter(
        (record) => record.coin === coin && new SafeDecimal(record.amount).equals(amount),
      ),
    ),
    take(1),
  );

/**
 * Releases the profit of one bot. Only a rejected request is sent again. After a lost response the
 * profit may have left the bot already, so the bot's transfer records are checked instead.
 */
const releaseOne = (
  { orderId, orderType, maxAmount, quote }: ReleasableProfit,
  tradeApi: ReleaseApi,
): Observable<TransferRecord | undefined> => {
  const request = {
    type: TransferType.profit,
    direction: 'out',
    amount: releaseAmount(maxAmount),
    coin: quote,
  } as const;
  return requestWithRetry(() => tradeApi.transferProfit(orderType, orderId, request), {
    name: 'batchRelease',
    retryIf: isRefusal,
  }).pipe(
    catchError((failure: unknown) =>
      isAnswerLost(failure)
        ? findReceipt(request, tradeApi, orderType, orderId)
        : throwError(() => failure),
    ),
    take(1),
    switchMap((receipt) => queryOrderExtractObservable(receipt, tradeApi, orderType, orderId)),
    catchError(() => of(undefined)),
  );
};

/**
 * Releases the profit of all given bots at once. Emits the record of each successful transfer, and
 * completes when all transfers have ended or the time is up.
 */
export const batchRelease = (
  rows: readonly ReleasableProfit[],
  tradeApi: ReleaseApi,
): Observable<TransferRecord> =>
  merge(...rows.map((row) => releaseOne(row, tradeApi))).pipe(
    filter((record) => record !== undefined),
    takeUntil(timer(MAX_MS_PER_BOT * rows.length)),
  );

/** Adds up the released amounts by coin, in the order of each coin's first transfer. */
export const releasedByCoin = (records: readonly TransferRecord[]): Map<string, number> => {
  const sums = new Map<string, number>();
  for (const { coin = '', amount } of records) {
    sums.set(coin, SafeDecimal.add(sums.get(coin), amount).toNumber());
  }
  return sums;
};
