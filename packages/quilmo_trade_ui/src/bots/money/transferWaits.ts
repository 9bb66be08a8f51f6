import {
  ErrorGenerate,
  type ExchangeOrder,
  markLostAnswer,
  requestWithRetry,
  type TradeAPIImpl,
  type TransferReceipt,
  type TransferRecord,
} from '@kestrelvane/trade_lib';
import {
  catchError,
  filter,
  map,
  merge,
  mergeMap,
  NEVER,
  type Observable,
  take,
  throwError,
  timeout,
  timer,
} from 'rxjs';

type TransferQuery = Pick<TradeAPIImpl, 'queryTransferRecord'>;
type BotAddress = Pick<ExchangeOrder, 'id' | 'orderType'>;
type RecordList = readonly TransferRecord[] | null | undefined;

/**
 * The record of a transfer that has succeeded or failed; undefined while the transfer is pending.
 */
export const finalRecord = (
  records: RecordList,
  { transfer_id }: TransferReceipt,
): TransferRecord | undefined =>
  records?.find(
    (record) =>
      record.transfer_id === transfer_id &&
      (record.status === 'success' || record.status === 'error'),
  );

const pendingError = () => ErrorGenerate.generateError(undefined, '');

/**
 * Marks each error of a wait as a lost answer. The service has accepted the transfer, so the money
 * may have moved all the same.
 */
const withUnknownOutcome = <T>(wait: Observable<T>): Observable<T> =>
  wait.pipe(catchError((failure: unknown) => throwError(() => markLostAnswer(failure))));

const POLL_RETRIES = 15;
const WATCH_INTERVAL_MS = 1000;
const WATCH_RETRIES = 3;
/**
 * How long to wait for the end of a transfer: the sum of the delays between the polls, which are 1
 * to 9 seconds, then six times 10 seconds.
 */
const MAX_WAIT_MS = 105_000;

/**
 * Fetches a transfer at growing intervals until it has ended. Fails when it is still pending after
 * 105 seconds.
 */
export const queryOrderTransferRecordObservable = (
  tradeApi: TransferQuery,
  { orderType, id }: BotAddress,
  receipt: TransferReceipt,
): Observable<TransferRecord> =>
  requestWithRetry(
    () =>
      tradeApi.queryTransferRecord(orderType, id).pipe(
        take(1),
        map((records) => {
          const record = finalRecord(records, receipt);
          if (!record) throw pendingError();
          return record;
        }),
      ),
    { maxRetryCount: POLL_RETRIES, name: 'queryOrderTransferRecordObservable' },
  ).pipe(withUnknownOutcome);

/**
 * Waits for the end of a transfer. Queries its record every second, without waiting for earlier
 * responses, and also reads the records that `pushed` emits with other updates of the bot. A failed
 * query ends the wait.
 */
export const watchTransfer = (
  query: () => Observable<RecordList>,
  receipt: TransferReceipt,
  pushed: Observable<RecordList> = NEVER,
): Observable<TransferRecord> =>
  merge(timer(0, WATCH_INTERVAL_MS).pipe(mergeMap(() => query().pipe(take(1)))), pushed).pipe(
    map((records) => finalRecord(records, receipt)),
    filter((record) => record !== undefined),
    timeout({ first: MAX_WAIT_MS, with: () => throwError(pendingError) }),
    withUnknownOutcome,
  );

/** Like `watchTransfer`, but retries failed queries. */
export const watchOrderTransferRecord = (
  tradeApi: TransferQuery,
  { orderType, id }: BotAddress,
  receipt: TransferReceipt,
  pushed?: Observable<RecordList>,
): Observable<TransferRecord> =>
  watchTransfer(
    () =>
      requestWithRetry(() => tradeApi.queryTransferRecord(orderType, id), {
        maxRetryCount: WATCH_RETRIES,
        name: 'watchOrderTransferRecord',
      }),
    receipt,
    pushed,
  );
