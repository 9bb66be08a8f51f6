import { map, type Observable } from 'rxjs';
import { whenSignedIn } from '../http/accountToken';
import { get } from '../http/plainRequests';
import { hosts } from '../http/serviceCalls';
import { sendToBotService } from './botRequests';

/** Stops an arbitrage bot that is changing its position; gives its id when the service agrees. */
export const interruptFsaAdjustPosition = (
  orderType: string,
  orderId: string,
): Observable<string | undefined> =>
  whenSignedIn(undefined, (token) =>
    sendToBotService(token, `/orders/${orderType}/${orderId}/interrupt/`, {}).pipe(
      map(({ code }) => (code === 0 ? orderId : '')),
    ),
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
