/*
 * Builds the requests that save, delete and list exchange keys in the operator's vault. They carry
 * the user's account token in the `Authorization` header, and share one way to build the URL. The
 * answer is passed on whole, so it is up to the caller to look at its `code` before using the
 * data.
 */
import type { Observable } from 'rxjs';
import { buildUrlWithCommonParams } from '../http/queryText';
import type { ResponseEnvelope } from '../http/responseEnvelope';
import { createGetRequestObservable, createPostRequestObservable } from '../http/transport';
import { getTradeDependencyInstance } from '../registry/DataRetriver';

/** An exchange key as the operator's vault lists it; the key itself stays there. */
export interface CloudApiKeyInfo {
  exchange: string;
  key_id: string;
  alias: string;
}

/** Has no `code` when something else than the vault has answered. */
export type VaultAnswer<T = unknown> = Partial<ResponseEnvelope<T>>;

const asReceived = <T>(answer: VaultAnswer<T>) => answer;

function vaultUrl(path: string): string {
  // The host and the common parameters are read again for each request, so a change in the
  // registry applies from the next request on.
  const { TRADE_HOST, commonParam } = getTradeDependencyInstance().getRunTimeHost();
  return buildUrlWithCommonParams(TRADE_HOST + path, commonParam);
}

const vaultHeaders = (accountToken: string) => ({
  Authorization: accountToken,
  'Content-Type': 'application/json;charset=UTF-8',
});

export function postToVault<T>(
  accountToken: string,
  path: '/key/save' | '/key/delete',
  body: object,
): Observable<VaultAnswer<T>> {
  return createPostRequestObservable(
    vaultUrl(path),
    vaultHeaders(accountToken),
    body,
    asReceived<T>,
  );
}

export function requestKeyList(accountToken: string): Observable<VaultAnswer<CloudApiKeyInfo[]>> {
  return createGetRequestObservable(
    vaultUrl('/key/get_all'),
    vaultHeaders(accountToken),
    asReceived<CloudApiKeyInfo[]>,
  );
}
