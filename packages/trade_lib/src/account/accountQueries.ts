import type { Observable } from 'rxjs';
import { get, getV2, postV2 } from '../http/plainRequests';
import { hosts } from '../http/serviceCalls';

export const requestLoanRecords = (
  orderId: string,
  page = 1,
  page_size = 20,
): Observable<unknown> =>
  get(`${hosts().TRADE_HOST}/order/${orderId}/loan_records`, { page_size, page }, null, true);

/** The plan that insures arbitrage bots against liquidation. */
export const fsaRiskPlanStatus = (): Observable<unknown> =>
  getV2(`${hosts().TRADE_HOST}/orders/insurance_fund/`, null, null, true);

export const joinFSARiskPlan = (): Observable<unknown> =>
  postV2(`${hosts().TRADE_HOST}/orders/insurance_fund/join/`, null, null, true);
