import type { Observable } from 'rxjs';
import { hosts } from '../http/serviceCalls';
import { getAsUser, getV2AsUser, postV2AsUser } from '../http/userRequests';

export const requestLoanRecords = (
  orderId: string,
  page = 1,
  page_size = 20,
): Observable<unknown> =>
  getAsUser(`${hosts().TRADE_HOST}/order/${orderId}/loan_records`, { page_size, page });

/** The user's state in the risk plan; amounts are in USDT. */
export interface FSARiskPlanStatus {
  is_joined?: boolean;
  accumulative_investment?: number | string;
  /** Users who have invested at least this much join the plan automatically. */
  auto_join_investment?: number | string;
}

/** Fetches the user's state in the plan that insures arbitrage bots against liquidation. */
export const fsaRiskPlanStatus = (): Observable<FSARiskPlanStatus> =>
  getV2AsUser<FSARiskPlanStatus>(`${hosts().TRADE_HOST}/orders/insurance_fund/`);

export const joinFSARiskPlan = (): Observable<FSARiskPlanStatus> =>
  postV2AsUser<FSARiskPlanStatus>(`${hosts().TRADE_HOST}/orders/insurance_fund/join/`);
