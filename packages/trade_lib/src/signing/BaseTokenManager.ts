import { defer, map, type Observable, tap } from 'rxjs';
import { ErrorGenerate } from '../errors/ErrorGenerate';
import type { TradingToken } from '../keys/TradingToken';
import { getTradeDependencyInstance } from '../registry/DataRetriver';
import { firstText } from '../registry/firstText';

/** A token is renewed so long before its end that a call made with it still arrives in time. */
const MIN_VALIDITY_MS = 180_000;

/** The account token may have been renewed since the trading token was fetched. */
const withAccountToken = (cached: TradingToken): Observable<TradingToken> =>
  firstText(getTradeDependencyInstance().requireAccessToken()).pipe(
    map((awsToken) => ({ ...cached, awsToken })),
  );

/** Keeps one trading token a key, in memory only, and fetches another when it no longer serves. */
export abstract class BaseTokenManager {
  readonly tokenCacheMap = new Map<string, TradingToken>();
  private userId = '';

  /** `now`: the services' time, since they say when a token ends. */
  constructor(private readonly now = () => Date.now()) {}

  /**
   * The right to trade with a key, which is named by its text or by its id in the vault. With
   * `swap` the token must open the swap account too. `refused` is a token that a service takes no
   * longer, whatever its time says.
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
      const { userId } = this;
      if (rejectedToken && this.getTokenCache(cacheKey)?.tradingToken === rejectedToken) {
        this.tokenCacheMap.delete(cacheKey);
      }
      const cached = this._checkTradingTokenValid(cacheKey, swap) && this.getTokenCache(cacheKey);
      const answer = cached
        ? withAccountToken(cached)
        : this.requestTradingBotTokenImpl(market, apiKey, keyId);
      return answer.pipe(
        tap((token) => {
          const isStillWanted = token.tradingToken && userId === this.userId;
          if (isStillWanted) this.updateTokenCacheResult(cacheKey, token);
        }),
      );
    });
  }

  _checkTradingTokenValid(cacheKey: string, swap: boolean): boolean {
    const token = this.getTokenCache(cacheKey);
    return (
      !!token?.tradingToken &&
      (!swap || !!token.swapToken) &&
      token.tokenExpire - this.now() >= MIN_VALIDITY_MS
    );
  }

  updateTokenCacheResult(cacheKey: string, token: TradingToken): void {
    this.tokenCacheMap.set(cacheKey, token);
  }

  getTokenCache(cacheKey: string): TradingToken | undefined {
    return this.tokenCacheMap.get(cacheKey);
  }

  /** No API secret of one user stays in memory once another has signed in. */
  setUser(userId: string): void {
    if (userId !== this.userId) this.tokenCacheMap.clear();
    this.userId = userId;
  }

  /** Fetches a new token; its `tradingToken` is empty when the key gives no right to trade. */
  abstract requestTradingBotTokenImpl(
    market: string,
    apiKey: string | undefined,
    keyId: string,
  ): Observable<TradingToken>;
}
