import type { Observable } from 'rxjs';
import { getAnswer, hosts, postAnswer, userHeaders, type WholeAnswer } from '../http/serviceCalls';

/** An exchange key as the operator's vault lists it; the key itself stays there. */
export interface CloudApiKeyInfo {
  exchange: string;
  key_id: string;
  alias: string;
}

export const postToVault = <T>(
  accountToken: string,
  path: '/key/save' | '/key/delete',
  body: object,
): Observable<WholeAnswer<T>> =>
  postAnswer(hosts().TRADE_HOST + path, body, userHeaders(accountToken));

export const requestKeyList = (accountToken: string): Observable<WholeAnswer<CloudApiKeyInfo[]>> =>
  getAnswer(`${hosts().TRADE_HOST}/key/get_all`, userHeaders(accountToken));
