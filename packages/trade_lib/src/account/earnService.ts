/*
 * Talks to the earn service: lists coins, positions and records, and starts transactions.
 * Everything goes through two helpers, `read` for GET and `move` for POST, which build the URL and
 * attach the tokens only on subscription. A transaction takes two steps: `move` emits an id, and
 * `readMove` looks up the record under the same path with that id. Responses are then copied from
 * the names of the wire to those of the app, and absent lists become empty ones.
 */
import { defer, map, type Observable } from 'rxjs';
import type { AdapterState } from '../context/AdapterContext';
import { ErrorGenerate } from '../errors/ErrorGenerate';
import { _buildUrlWithParam } from '../http/queryText';
import { acceptedData, dataOf, hosts, jsonHeaders, type WholeAnswer } from '../http/serviceCalls';
import { getWithAwsAndSpotAuth, postWithAwsAndSpotAuth } from '../http/tradingTokenRequests';
import { tokenRequestOf } from '../signing/signedCalls';

/**
 * Figures are handed on as they arrive, so a caller must convert them before calculating.
 */
type Figure = number | string;

interface FMCoin {
  canInvest: boolean;
  canRedeem: boolean;
  coin: string;
  dailyInterest: Figure;
  InvestQuota: Figure;
  leftInvestQuota: Figure;
  leftRedeemQuota: Figure;
  minInvest: Figure;
  minRedeem: Figure;
  redeemQuota: Figure;
}

interface FMTransaction {
  amount: Figure;
  clientDepositId: string;
  coin: string;
  confirmTime: number;
  createTime: number;
  depositType: string;
  status: string;
}

/**
 * The wire uses the same names, so this type describes both sides.
 */
interface FMPosition {
  coin: string;
  hold: Figure;
  total: Figure;
}

interface FMRecordQuery {
  coin?: string;
}

interface CoinRecord {
  can_invest: boolean;
  can_redeem: boolean;
  coin: string;
  daily_interest: Figure;
  invest_quota: Figure;
  left_invest_quota: Figure;
  left_redeem_quota: Figure;
  min_invest: Figure;
  min_redeem: Figure;
  redeem_quota: Figure;
}

interface TransactionRecord {
  amount: Figure;
  client_deposit_id: string;
  coin: string;
  confirm_time: number;
  create_time: number;
  deposit_type: string;
  status: string;
}

/**
 * Copies field by field, so that other fields which the service may send don't reach the callers.
 */
const readCoin = (coin: CoinRecord): FMCoin => ({
  canInvest: coin.can_invest,
  canRedeem: coin.can_redeem,
  coin: coin.coin,
  dailyInterest: coin.daily_interest,
  InvestQuota: coin.invest_quota,
  leftInvestQuota: coin.left_invest_quota,
  leftRedeemQuota: coin.left_redeem_quota,
  minInvest: coin.min_invest,
  minRedeem: coin.min_redeem,
  redeemQuota: coin.redeem_quota,
});

/**
 * Investments, redemptions and the list of records share this form.
 */
const readTransaction = (transaction: TransactionRecord): FMTransaction => ({
  amount: transaction.amount,
  clientDepositId: transaction.client_deposit_id,
  coin: transaction.coin,
  confirmTime: transaction.confirm_time,
  createTime: transaction.create_time,
  depositType: transaction.deposit_type,
  status: transaction.status,
});

/**
 * The URL of a request to the earn service. Throws in editions of the app without this service, so
 * that they send no tokens.
 */
function earnUrl(path: string, query?: object): string {
  // The host is read for each request, not once when the module loads.
  const { FM_HOST } = hosts();
  // An empty host counts as absent too.
  if (!FM_HOST) throw ErrorGenerate.generateError(-1, 'no earn service');
  return _buildUrlWithParam(`${FM_HOST}/deposit/${path}/`, query);
}

/**
 * `defer` turns a throw of `earnUrl` into an error of the observable, and makes each subscription
 * send its own request. The URL is also built before the token request, so without a host nothing
 * touches the tokens. The data may be undefined, which every caller has to handle.
 */
const read = <T>(api: AdapterState, path: string, query?: object): Observable<T | undefined> =>
  defer(() =>
    getWithAwsAndSpotAuth<WholeAnswer<T>>(earnUrl(path, query), tokenRequestOf(api), jsonHeaders),
  ).pipe(acceptedData());

/**
 * Invests coins, redeems them, or pays out interest, once for each subscription. Emits the id by
 * which `readMove` finds the transaction.
 */
const move = (api: AdapterState, path: string, request: object): Observable<string> =>
  defer(() =>
    postWithAwsAndSpotAuth<WholeAnswer<{ client_deposit_id: string }>>(
      earnUrl(path),
      tokenRequestOf(api),
      jsonHeaders,
      request,
    ),
  ).pipe(map((answer) => dataOf(answer).client_deposit_id));

/**
 * For the id d1 and the path `invest`, this reads `/deposit/invest/?client_deposit_id=d1`. A
 * response without data stays undefined instead of reaching `readTransaction`.
 */
const readMove = (
  api: AdapterState,
  path: string,
  client_deposit_id: string,
): Observable<FMTransaction | undefined> =>
  read<TransactionRecord>(api, path, { client_deposit_id }).pipe(
    map((transaction) => transaction && readTransaction(transaction)),
  );

/**
 * Without `coin` the parameter is left out of the URL, and the request isn't limited to one coin.
 */
export const queryFMCoins = (api: AdapterState, coin?: string): Observable<FMCoin[]> =>
  read<{ coins?: CoinRecord[] }>(api, 'coins', { coin }).pipe(
    map((data) => (data?.coins ?? []).map(readCoin)),
  );

export const investFMCoin = (api: AdapterState, request: object) => move(api, 'invest', request);

/**
 * Takes an id that `investFMCoin` emitted. Ids from `redeemFMCoin` belong to `queryFMCoinRedeem`,
 * since the path has to match.
 */
export const queryFMCoinInvest = (api: AdapterState, id: string) => readMove(api, 'invest', id);

export const redeemFMCoin = (api: AdapterState, request: object) => move(api, 'redeem', request);

export const queryFMCoinRedeem = (api: AdapterState, id: string) => readMove(api, 'redeem', id);

export const queryFMTransactions = (
  api: AdapterState,
  query: FMRecordQuery,
): Observable<FMTransaction[]> =>
  read<{ records?: TransactionRecord[] }>(api, 'records', query).pipe(
    map((data) => (data?.records ?? []).map(readTransaction)),
  );

/**
 * Picks the three fields by name, so nothing else of a position is passed on.
 */
export const queryFMPositions = (api: AdapterState): Observable<FMPosition[]> =>
  read<{ positions?: FMPosition[] }>(api, 'positions').pipe(
    map((data) => (data?.positions ?? []).map(({ coin, hold, total }) => ({ coin, hold, total }))),
  );

/** Pays out the interest that the user's coins have earned in the earn service. */
export const releaseFMInterest = (api: AdapterState, request: object) =>
  move(api, 'collect', request);

/**
 * The entries are passed on unread, with the names that the service gives them, as are those of
 * `queryFMInterestAggregate`.
 */
export const queryFMInterestRecord = (
  api: AdapterState,
  query: FMRecordQuery,
): Observable<unknown[]> =>
  read<{ interests?: unknown[] }>(api, 'interests', query).pipe(
    map((data) => data?.interests ?? []),
  );

export const queryFMInterestAggregate = (api: AdapterState): Observable<unknown[]> =>
  read<{ accrues?: unknown[] }>(api, 'accrue').pipe(map((data) => data?.accrues ?? []));
