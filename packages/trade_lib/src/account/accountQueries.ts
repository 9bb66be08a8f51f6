import type { Observable } from 'rxjs';
import { get, getV2, postV2 } from '../http/plainRequests';
import { hosts } from '../http/serviceCalls';

export const requestLoanRecords = (
  orderId: string,
  page = 1,
  page_size = 20,
): Observable<unknown> =>
  get(`${hosts().TRADE_HOST}/order/${orderId}/loan_records`, { page_size, page }, null, true);

/** Amounts are in USDT. */
export interface FSARiskPlanStatus {
  is_joined?: boolean;
  accumulative_investment?: number | string;
  /** Whoever has invested that much takes part without asking. */
  auto_join_investment?: number | string;
}

/** The plan that insures arbitrage bots against liquidation. */
export const fsaRiskPlanStatus = (): Observable<FSARiskPlanStatus> =>
  getV2<FSARiskPlanStatus>(`${hosts().TRADE_HOST}/orders/insurance_fund/`, null, null, true);

export const joinFSARiskPlan = (): Observable<FSARiskPlanStatus> =>
  postV2<FSARiskPlanStatus>(`${hosts().TRADE_HOST}/orders/insurance_fund/join/`, null, null, true);
