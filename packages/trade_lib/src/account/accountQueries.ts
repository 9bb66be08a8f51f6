import type { Observable } from 'rxjs';
import { hosts } from '../http/serviceCalls';
import { getAsUser, getV2AsUser, postV2AsUser } from '../http/userRequests';

export const requestLoanRecords = (
  orderId: string,
  page = 1,
  page_size = 20,
): Observable<unknown> =>
  getAsUser(`${hosts().TRADE_HOST}/order/${orderId}/loan_records`, { page_size, page });

/**
 * Whether the user takes part in the plan that insures arbitrage bots against liquidation. Amounts
 * are in USDT.
 */
export interface FSARiskPlanStatus {
  is_joined?: boolean;
  accumulative_investment?: number | string;
  /** The investment in arbitrage bots from which on a user joins the plan automatically. */
  auto_join_investment?: number | string;
}

export const fsaRiskPlanStatus = (): Observable<FSARiskPlanStatus> =>
  getV2AsUser<FSARiskPlanStatus>(`${hosts().TRADE_HOST}/orders/insurance_fund/`);

export const joinFSARiskPlan = (): Observable<FSARiskPlanStatus> =>
  postV2AsUser<FSARiskPlanStatus>(`${hosts().TRADE_HOST}/orders/insurance_fund/join/`, undefined, {
    mayBeSentTwice: true,
  });
