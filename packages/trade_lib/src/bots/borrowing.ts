import type { Observable } from 'rxjs';
import { get } from '../http/plainRequests';
import { hosts } from '../http/serviceCalls';

/** How much of a coin the user can borrow. */
export const queryDeptAvaliable = (coin: string): Observable<unknown> =>
  get(`${hosts().TRADE_HOST}/order/available_amount`, { coin }, null, true);

/** What it costs to borrow the coins of a pair. */
export const queryLeverageTradeInfo = (base: string, quote: string): Observable<unknown> =>
  get(`${hosts().TRADE_HOST}/order/interest_rate`, { base, quote }, null, true);
