import { map, type Observable } from 'rxjs';
import type { SRRecordStatus } from '../enums/tradeEnums';
import { acceptedData, hosts } from '../http/serviceCalls';
import { postAsUser } from '../http/userRequests';
import { fetchBotServiceAnswer, sendBotChange } from './botRequests';
import {
  type RebalanceRecord,
  readRebalance,
  readSnapshot,
  type SnapshotRecord,
  type SRRecord,
  type SRSnapshot,
} from './rebalanceRecords';

export interface SRRecordQuery {
  orderType: string;
  orderId: string;
  /**
   * The quote coin of the rebalance bot. It determines under which names the bot's other coins are
   * shown.
   */
  quote: string;
  nextPageToken?: string | null;
  status?: SRRecordStatus;
}

export interface SRRecordPage {
  nextPageToken?: string;
  records: SRRecord[];
}

/** The trades with which a bot keeps its coins at their percentages. */
export function querySROrderRecords(query: SRRecordQuery): Observable<SRRecordPage> {
  const { orderType, orderId, quote, nextPageToken, status } = query;
  return fetchBotServiceAnswer<{ results?: RebalanceRecord[]; next_page_token?: string | null }>(
    `/orders/${orderType}/${orderId}/rebalance_records/`,
    { page_token: nextPageToken, status },
  ).pipe(
    map(({ data }) => ({
      nextPageToken: data?.next_page_token || undefined,
      records: (data?.results ?? []).map((record) => readRebalance(record, quote)),
    })),
  );
}

/** Renames a bot, and gives the name that the service has stored. */
export const modifySRBotName = (
  user_order_name: string,
  orderType: string,
  orderId: string,
): Observable<string> =>
  sendBotChange<{ user_order_name: string }>(
    `/orders/${orderType}/${orderId}/rename/`,
    { user_order_name },
    { mayBeSentTwice: true },
  ).pipe(
    acceptedData(),
    map((data) => data?.user_order_name ?? user_order_name),
  );

export const modifySRRules = (
  rules: object,
  orderType: string,
  orderId: string,
): Observable<unknown> =>
  sendBotChange(`/orders/${orderType}/${orderId}/update_rebalance_param/`, rules, {
    mayBeSentTwice: true,
  }).pipe(acceptedData());

export const smartRebalanceUpdatePortfolio = (
  orderId: string,
  portfolio: readonly object[],
): Observable<unknown> =>
  postAsUser(`${hosts().TRADE_HOST}/orders/smart_rebalance/${orderId}/update_portfolio/`, {
    portfolio,
  });

/** The coins of a bot before each change. */
export const querySRModifyCoinRecord = (orderId: string): Observable<SRSnapshot[]> =>
  fetchBotServiceAnswer<SnapshotRecord[]>(`/orders/smart_rebalance/${orderId}/snapshots/`).pipe(
    acceptedData(),
    map((snapshots) => (snapshots ?? []).map(readSnapshot)),
  );
