import { map, type Observable, of } from 'rxjs';
import { hosts, postAnswer, userHeaders, withAccountToken } from '../api/serviceCalls';
import { get } from '../http/plainRequests';

/** Stops an arbitrage bot that is changing its position; gives its id when the service agrees. */
export const interruptFsaAdjustPosition = (
  orderType: string,
  orderId: string,
): Observable<string | undefined> =>
  withAccountToken((token) =>
    token
      ? postAnswer(
          `${hosts().TRADE_HOST}/orders/${orderType}/${orderId}/interrupt/`,
          {},
          userHeaders(token),
        ).pipe(map(({ code }) => (code === 0 ? orderId : '')))
      : of(undefined),
  );

/** One page of what a bot has earned, as the service gives it. */
export const fetchOrderIncomes = (
  orderId: string,
  orderType: string,
  page_token?: string | null,
): Observable<unknown> =>
  get(`${hosts().TRADE_HOST}/orders/${orderType}/${orderId}/incomes/`, { page_token }, null, true);

export const fetchFutureSpotIncome = (
  orderId: string,
  page_token?: string | null,
): Observable<unknown> => fetchOrderIncomes(orderId, 'fsa', page_token);
