/*
 * Sends loan and insurance requests to the `TRADE_HOST` found in the adapter's state. The host is
 * read at each call, so a changed host applies from the next call on, and the answers are handed
 * back untyped.
 */
import type { Observable } from 'rxjs';
import { get, getV2, postV2 } from '../http/plainRequests';
import type { AdapterState } from './AdapterContext';

/**
 * Without paging arguments this asks for page 1 with 20 records; passing only page 3 keeps the
 * size of 20.
 */
export function requestLoanRecords(
  { extraParamRuntime }: AdapterState,
  orderId: string,
  page = 1,
  page_size = 20,
): Observable<unknown> {
  const url = `${extraParamRuntime.TRADE_HOST}/order/${orderId}/loan_records`;
  return get(url, { page_size, page }, null, true);
}

/** The plan that insures arbitrage bots against liquidation. */
export function fsaRiskPlanStatus({ extraParamRuntime }: AdapterState): Observable<unknown> {
  return getV2(`${extraParamRuntime.TRADE_HOST}/orders/insurance_fund/`, null, null, true);
}

export function joinFSARiskPlan({ extraParamRuntime }: AdapterState): Observable<unknown> {
  return postV2(`${extraParamRuntime.TRADE_HOST}/orders/insurance_fund/join/`, null, null, true);
}
