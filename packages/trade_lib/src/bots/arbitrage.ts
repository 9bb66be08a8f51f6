import { map, type Observable } from 'rxjs';
import { whenSignedIn } from '../http/accountToken';
import { hosts } from '../http/serviceCalls';
import { getAsUser } from '../http/userRequests';
import { sendToBotService } from './botRequests';

/** Stops an arbitrage bot that is changing its position; gives its id when the service agrees. */
export const interruptFsaAdjustPosition = (
  orderType: string,
  orderId: string,
): Observable<string | undefined> =>
  whenSignedIn(
    (token) =>
      sendToBotService(token, `/orders/${orderType}/${orderId}/interrupt/`, {}).pipe(
        map(({ code }) => (code === 0 ? orderId : '')),
      ),
    { otherwise: undefined },
  );

/** One page of what a bot has earned, as the service gives it. */
export const fetchOrderIncomes = (
  orderId: string,
  orderType: string,
  page_token?: string | null,
): Observable<unknown> =>
  getAsUser(`${hosts().TRADE_HOST}/orders/${orderType}/${orderId}/incomes/`, { page_token });

export const fetchFutureSpotIncome = (
  orderId: string,
  page_token?: string | null,
): Observable<unknown> => fetchOrderIncomes(orderId, 'fsa', page_token);
