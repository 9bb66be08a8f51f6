import { defer, map, type Observable, tap } from 'rxjs';
import { ErrorGenerate } from '../errors/ErrorGenerate';
import type { TradingToken, TradingTokenRequest } from '../keys/TradingToken';
import { getTradeDependencyInstance } from '../registry/DataRetriver';
import { firstText } from '../registry/firstText';

/** Tokens are renewed this long before they expire, so that requests with them arrive in time. */
const MIN_VALIDITY_MS = 180_000;

/** Adds the current account token, which may be newer than the cached trading token. */
const withCurrentAccountToken = (cached: TradingToken): Observable<TradingToken> =>
  firstText(getTradeDependencyInstance().requireAccessToken()).pipe(
    map((awsToken) => ({ ...cached, awsToken })),
  );

/** Caches one trading token for each key, in memory only, and renews it before it expires. */
export abstract class BaseTokenManager {
  readonly tokenCacheMap = new Map<string, TradingToken>();
  private userId = '';
  /** Counts deletions of tokens: a token that was requested before one must not be cached. */
  private deletionCount = 0;

  /** `now` returns the time of the services, because they decide when a token expires. */
  constructor(private readonly now = () => Date.now()) {}

  /**
   * The trading token of a key, which is identified by its text or by its id in the vault. With
   * `swap` the token must be valid for the swap account, too. Replaces `rejectedToken`, which a
   * service no longer accepts, even if it hasn't expired.
   */
  requestTradingBotToken(
    swap: boolean,
    market: string,
    apiKey: string | undefined,
    keyId: string,
    rejectedToken?: string,
  ): Observable<TradingToken> {
    const cacheKey = apiKey || keyId;
    if (!cacheKey) throw ErrorGenerate.generateError(-1, 'Invalid param');
    return defer(() => {
      const { deletionCount } = this;
      if (rejectedToken && this.getTokenCache(cacheKey)?.tradingToken === rejectedToken) {
        this.tokenCacheMap.delete(cacheKey);
      }
      const cached = this.getValidToken(cacheKey, swap);
      const answer = cached
        ? withCurrentAccountToken(cached)
        : this.requestTradingBotTokenImpl(market, apiKey, keyId);
      return answer.pipe(
        tap((token) => {
          const isOutdated = deletionCount !== this.deletionCount;
          if (token.tradingToken && !isOutdated) this.updateTokenCacheResult(cacheKey, token);
        }),
      );
    });
  }

  /** The trading token of a key, for all requests but those to its swap account. */
  requestSpotToken(key: TradingTokenRequest, rejectedToken?: string): Observable<TradingToken> {
    const { market, apiKey, cloudKeyId } = key;
    return this.requestTradingBotToken(false, market, apiKey, cloudKeyId, rejectedToken);
  }

  _checkTradingTokenValid(cacheKey: string, swap: boolean): boolean {
    const token = this.getTokenCache(cacheKey);
    return (
      !!token?.tradingToken &&
      (!swap || !!token.swapToken) &&
      token.tokenExpire - this.now() >= MIN_VALIDITY_MS
    );
  }

  private getValidToken(cacheKey: string, swap: boolean): TradingToken | undefined {
    const isValid = this._checkTradingTokenValid(cacheKey, swap);
    return isValid ? this.getTokenCache(cacheKey) : undefined;
  }

  updateTokenCacheResult(cacheKey: string, token: TradingToken): void {
    this.tokenCacheMap.set(cacheKey, token);
  }

  getTokenCache(cacheKey: string): TradingToken | undefined {
    return this.tokenCacheMap.get(cacheKey);
  }

  /** Deletes the tokens of a key, which may be cached under its text and under its id. */
  forgetKey(keyId: string): void {
    this.deletionCount += 1;
    for (const [cacheKey, { apiKeyId }] of this.tokenCacheMap) {
      if (apiKeyId === keyId) this.tokenCacheMap.delete(cacheKey);
    }
  }

  /** Clears the cache when the user changes: API secrets of the former user must not remain. */
  setUser(userId: string): void {
    if (userId === this.userId) return;
    this.userId = userId;
    this.deletionCount += 1;
    this.tokenCacheMap.clear();
  }

  /** Fetches a new token; its `tradingToken` is empty when the key gives no right to trade. */
  abstract requestTradingBotTokenImpl(
    market: string,
    apiKey: string | undefined,
    keyId: string,
  ): Observable<TradingToken>;
}
