import { catchError, map, type Observable, of } from 'rxjs';
import type { WireNumber } from '../checks/wireValues';
import type { AdapterState } from '../context/AdapterContext';
import { fetchIfExchangeHasBots } from './botRequests';

export interface GridBalancePoint {
  /** The time of a point in the balance chart, in seconds since 1970. */
  time_block: number;
  profit: string;
  balance: string;
  transactions: string;
  investment: string;
}

export interface GridBalanceHistory {
  /** The number of days that the balance chart covers. */
  period_type: 1 | 7 | 30;
  previous_history_trx: number;
  sequence: GridBalancePoint[];
}

interface HistoryRecord {
  /** The time of a balance in the service's response, in milliseconds since 1970. */
  timestamp: number;
  profit: WireNumber;
  balance: WireNumber;
  transaction: WireNumber;
  investment?: WireNumber;
}

const DAY = 86_400;

const readPoint = (record: HistoryRecord): GridBalancePoint => ({
  time_block: Math.trunc(record.timestamp / 1000),
  profit: String(record.profit),
  balance: String(record.balance),
  transactions: String(record.transaction),
  investment: String(record.investment ?? 0),
});

function periodOf(points: readonly GridBalancePoint[]): GridBalanceHistory['period_type'] {
  const [first, last] = [points[0], points.at(-1)];
  const span = first && last ? last.time_block - first.time_block : 0;
  if (span >= 30 * DAY) return 30;
  return span <= DAY ? 1 : 7;
}

/** A bot's balance over time; undefined when the request fails. */
export const queryGridProBalanceSequence = (
  api: AdapterState,
  orderType: string,
  orderId: string,
): Observable<GridBalanceHistory | undefined> =>
  fetchIfExchangeHasBots<HistoryRecord[]>(
    api,
    `/orders/${orderType}/${orderId}/history_chart/`,
    {},
  ).pipe(
    map((records) => {
      if (!records) return undefined;
      const sequence = records.map(readPoint);
      return {
        period_type: periodOf(sequence),
        previous_history_trx: records.reduce(
          (sum, { transaction }) => sum + Number(transaction),
          0,
        ),
        sequence,
      };
    }),
    catchError(() => of(undefined)),
  );
