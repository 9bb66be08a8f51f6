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

const TIME_PER_BOT = 10_000;

/** Waits for the outcome of one bot's transfer: its record, or nothing when it has failed. */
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
          // The service keeps no list for this bot: there is nothing to ask for again.
          if (!records) return NEVER;
          const record = finalRecord(records, receipt);
          if (!record) throw new Error('The transfer is under way');
          return of(record.status === 'success' ? record : undefined);
        }),
      ),
    { name: 'queryOrderExtractObservable' },
  );

/**
 * The receipt of a transfer whose answer was lost, if the service has got it at all: no two
 * releases of a bot come to the same sum, down to the eighth decimal.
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
 * Only a refusal is answered with another try. When the answer is lost, the profit may have left
 * the bot already: the bot's records tell.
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
    switchMap((receipt) =>
      queryOrderExtractObservable(receipt, tradeApi, orderType, orderId).pipe(take(1)),
    ),
    catchError(() => of(undefined)),
  );
};

/**
 * Releases the profit of all these bots at once. Gives the record of each success as it comes, and
 * completes when every bot has its outcome, or when that has taken too long.
 */
export const batchRelease = (
  rows: readonly ReleasableProfit[],
  tradeApi: ReleaseApi,
): Observable<TransferRecord> =>
  merge(...rows.map((row) => releaseOne(row, tradeApi))).pipe(
    filter((record) => record !== undefined),
    takeUntil(timer(TIME_PER_BOT * rows.length)),
  );

/** What has been released of each coin, in the order in which the coins first came. */
export const releasedByCoin = (records: readonly TransferRecord[]): Map<string, number> => {
  const sums = new Map<string, number>();
  for (const { coin = '', amount } of records) {
    sums.set(coin, SafeDecimal.add(sums.get(coin), amount).toNumber());
  }
  return sums;
};
