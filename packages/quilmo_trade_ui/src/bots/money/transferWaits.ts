import {
  ErrorGenerate,
  type ExchangeOrder,
  requestWithRetry,
  type TradeAPIImpl,
  type TransferReceipt,
  type TransferRecord,
} from '@kestrelvane/trade_lib';
import {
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

/** Where the records of a bot's transfers are asked for. */
type TransferQuery = Pick<TradeAPIImpl, 'queryTransferRecord'>;
type BotAddress = Pick<ExchangeOrder, 'id' | 'orderType'>;
type RecordList = readonly TransferRecord[] | null | undefined;

/** The outcome of a transfer, once it has one. */
export const finalRecord = (
  records: RecordList,
  { transfer_id }: TransferReceipt,
): TransferRecord | undefined =>
  records?.find(
    (record) =>
      record.transfer_id === transfer_id &&
      (record.status === 'success' || record.status === 'error'),
  );

const stillUnderWay = () => ErrorGenerate.generateError(undefined, '');

const POLL_RETRIES = 15;
const TICK = 1000;
const TICK_RETRIES = 3;
/** As long as the poll takes: 1 to 9 seconds, and then six times 10 seconds. */
const MAX_WAIT_MS = 105_000;

/** Asks for the outcome of a transfer, later and later. Fails when there is none after 105 seconds. */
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
          if (!record) throw stillUnderWay();
          return record;
        }),
      ),
    { maxRetryCount: POLL_RETRIES, name: 'queryOrderTransferRecordObservable' },
  );

/**
 * Asks for the outcome every second, however long an answer takes, and hears it from `pushed` too:
 * the lists that come with other news of the bot. A query that fails ends the wait.
 */
export const watchTransfer = (
  query: () => Observable<RecordList>,
  receipt: TransferReceipt,
  pushed: Observable<RecordList> = NEVER,
): Observable<TransferRecord> =>
  merge(timer(0, TICK).pipe(mergeMap(() => query().pipe(take(1)))), pushed).pipe(
    map((records) => finalRecord(records, receipt)),
    filter((record) => record !== undefined),
    timeout({ first: MAX_WAIT_MS, with: () => throwError(stillUnderWay) }),
  );

/** The same, with a query that is patient with the service. */
export const watchOrderTransferRecord = (
  tradeApi: TransferQuery,
  { orderType, id }: BotAddress,
  receipt: TransferReceipt,
  pushed?: Observable<RecordList>,
): Observable<TransferRecord> =>
  watchTransfer(
    () =>
      requestWithRetry(() => tradeApi.queryTransferRecord(orderType, id), {
        maxRetryCount: TICK_RETRIES,
        name: 'watchOrderTransferRecord',
      }),
    receipt,
    pushed,
  );
