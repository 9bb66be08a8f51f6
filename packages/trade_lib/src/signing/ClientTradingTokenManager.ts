import { catchError, concatMap, forkJoin, map, type Observable, of } from 'rxjs';
import { ErrorGenerate } from '../errors/ErrorGenerate';
import { postV2AsUser } from '../http/userRequests';
import { decryptApiSecret } from '../keys/decryptApiSecret';
import { encryptAESKey } from '../keys/encryptWithRSAKey';
import { random32String } from '../keys/random32String';
import type { TradingToken } from '../keys/TradingToken';
import { getTradeDependencyInstance } from '../registry/DataRetriver';
import { firstText } from '../registry/firstText';
import { BaseTokenManager } from './BaseTokenManager';

interface Access {
  /** The secret that signs requests, encrypted with the one-time key of this request. */
  api_secret?: string;
  token: string;
  expire_at: number;
}

/**
 * The tokens in a response: either one entry for all accounts, under the key's id, or the entries
 * "spot" and optionally "swap".
 */
type TokenAnswer = Readonly<Record<string, Access | undefined>>;

type Tokens = Omit<TradingToken, 'apiKeyId' | 'awsToken'>;

const NO_TOKENS: Tokens = {
  apiSecret: '',
  tradingToken: '',
  swapApiSecret: '',
  swapToken: '',
  tokenExpire: 0,
};

function readTokens(answer: TokenAnswer, keyId: string, aesKey: string): Tokens {
  const whole = Object.hasOwn(answer, keyId) ? answer[keyId] : undefined;
  const spot = whole ?? answer.spot;
  const swap = whole ?? answer.swap;
  if (!spot?.api_secret) throw new Error('the answer holds no trading token');
  return {
    apiSecret: decryptApiSecret(spot.api_secret, aesKey),
    tradingToken: spot.token,
    swapApiSecret: swap?.api_secret ? decryptApiSecret(swap.api_secret, aesKey) : '',
    swapToken: swap?.token ?? '',
    tokenExpire: spot.expire_at,
  };
}

function fetchTokens(keyId: string, publicKey: string): Observable<Tokens> {
  const { manageApiHost } = getTradeDependencyInstance().getRunTimeHost();
  const aesKey = random32String();
  return postV2AsUser<TokenAnswer>(
    `${manageApiHost}/trade_token/`,
    { key_ids: [keyId], secret: encryptAESKey(publicKey, aesKey) },
    { mayBeSentTwice: true },
  ).pipe(
    map((answer) => readTokens(answer, keyId, aesKey)),
    // Continue without tokens: the request that needs them is still sent, and its service reports
    // the reason.
    catchError(() => of(NO_TOKENS)),
  );
}

/** Fetches tokens, with the secrets that sign requests, from the service that manages the keys. */
export class ClientTradingTokenManager extends BaseTokenManager {
  override requestTradingBotTokenImpl(
    _market: string,
    apiKey: string | undefined,
    keyId: string,
  ): Observable<TradingToken> {
    const host = getTradeDependencyInstance();
    return forkJoin({
      awsToken: firstText(host.requireAccessToken()),
      apiKeyId: keyId ? of(keyId) : firstText(host.getApiKeyCloudId(apiKey ?? '')),
      publicKey: firstText(host.getRSAPublicKey()),
    }).pipe(
      concatMap(({ awsToken, apiKeyId, publicKey }) => {
        if (!awsToken || !apiKeyId) {
          throw ErrorGenerate.generateError(-1, undefined, 'invalid_param');
        }
        return fetchTokens(apiKeyId, publicKey).pipe(
          map((tokens) => ({ ...tokens, apiKeyId, awsToken })),
        );
      }),
    );
  }
}
