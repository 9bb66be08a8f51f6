import type { Observable } from 'rxjs';
import { ObservableUtils } from './ObservableUtils';
import type { RequestBody, RequestOptions } from './transport';

// Requests with the token of the signed-in user. Without a user they fail and nothing is sent.
// Services of the second version ("V2") expect "Bearer " in front of the token.

export const getAsUser = <T>(url: string, params?: object | null): Observable<T> =>
  ObservableUtils.get<T>(url, params, null, true);

export const getV2AsUser = <T>(url: string, params?: object | null): Observable<T> =>
  ObservableUtils.getV2<T>(url, params, null, true);

export const postAsUser = <T>(
  url: string,
  body?: RequestBody,
  options?: RequestOptions,
): Observable<T> => ObservableUtils.post<T>(url, body, null, true, options);

export const postV2AsUser = <T>(
  url: string,
  body?: RequestBody,
  options?: RequestOptions,
): Observable<T> => ObservableUtils.postV2<T>(url, body, null, true, options);

export const deleteAsUser = <T>(url: string, params?: object | null): Observable<T> =>
  ObservableUtils.delete<T>(url, params, null, true);
