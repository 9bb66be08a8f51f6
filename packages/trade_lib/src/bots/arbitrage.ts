import { map, type Observable } from 'rxjs';
import { whenSignedIn } from '../http/accountToken';
import { hosts } from '../http/serviceCalls';
import { getAsUser } from '../http/userRequests';
import { sendToBotService } from './botRequests';

/**
 * Interrupts the position change of an arbitrage bot. Gives the bot's id when the service agrees,
 * else an empty text.
 */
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
