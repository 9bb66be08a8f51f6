import type { Observable } from 'rxjs';
import type { WholeAnswer } from '../http/serviceCalls';
import type { RequestOptions } from '../http/transport';
import type { KeyHolder } from '../keys/ApiKeyInfo';
import type { TradingTokenRequest } from '../keys/TradingToken';
import { acquireKeyResolver } from './KeyResolver';
import type { SignedMethod, SigningKey } from './Signer';

const signingKey = ({ apiKey }: KeyHolder): SigningKey => ({
  market: apiKey.market,
  apiKey: apiKey.key,
  keyId: apiKey.cloudKeyId,
});

export const tokenRequestOf = ({ apiKey }: KeyHolder): TradingTokenRequest => ({
  market: apiKey.market,
  apiKey: apiKey.key,
  cloudKeyId: apiKey.cloudKeyId,
});

/** Calls the trade RPC service on the account of the key. */
export const postSigned = <T>(
  holder: KeyHolder,
  path: string,
  body: object,
  options?: RequestOptions,
): Observable<WholeAnswer<T>> =>
  acquireKeyResolver().signer.getSignRequest<WholeAnswer<T>>(
    signingKey(holder),
    'POST',
    path,
    JSON.stringify(body),
    options,
  );

/** Like `postSigned`, for a request that only reads, and so may be repeated after a failure. */
export const fetchSigned = <T>(
  holder: KeyHolder,
  path: string,
  body: object,
): Observable<WholeAnswer<T>> => postSigned<T>(holder, path, body, { mayBeSentTwice: true });

/** Calls the spot, futures and wallet services on the account of the key. */
export const callSignedV2 = <T>(
  holder: KeyHolder,
  method: SignedMethod,
  url: string,
  body?: object,
): Observable<WholeAnswer<T>> =>
  acquireKeyResolver().signer.getSignRequestV2<WholeAnswer<T>>(
    signingKey(holder),
    method,
    url,
    body && JSON.stringify(body),
  );
