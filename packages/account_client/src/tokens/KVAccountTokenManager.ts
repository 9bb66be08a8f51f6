import { KVAccountConfig } from '../KVAccountConfig';
import { apiRequest } from '../steps/apiRequest';
import {
  type AccountToken,
  type KVAccountTokenStorage,
  KVAccountTokenUsage,
  type ServiceToken,
  toAccountToken,
} from './AccountToken';

/** How callers learn that there is no user, or that the user has left meanwhile. */
export const NOT_LOGGED_IN = 'not logged in';

/** Seconds that an access token must have left to be handed out. */
const MIN_ACCESS_SECONDS = 300;
/** A refresh token is renewed when it has no more seconds than this left: 7 days. */
const MIN_REFRESH_SECONDS = 604_800;

const secondsLeft = ({ expireAt }: AccountToken) => expireAt - Math.round(Date.now() / 1000);

/**
 * Holds the tokens of the signed-in user and keeps them fresh. An answer counts only for the
 * sign-in that asked for it: a late one can't bring a former user back, or sign out the next one.
 */
export class KVAccountTokenManager {
  tokenStorage?: KVAccountTokenStorage;
  shouldRefreshRefreshToken = true;
  isRefreshingAccessToken = false;
  isRefreshingRefreshToken = false;
  /** Callers that wait for the access token being refreshed, oldest first. */
  accesTokenNotifier: ((token: AccountToken) => void)[] = [];
  accesTokenErrorNotifier: ((error: unknown) => void)[] = [];

  private accessToken: AccountToken | null = null;
  private refreshToken: AccountToken | null = null;
  /** Grows with every sign-in and sign-out; a renewed refresh token continues the same sign-in. */
  private signInCount = 0;

  constructor(readonly host: string) {}

  get currentAccessToken(): AccountToken | null {
    this.accessToken ??= this.tokenStorage?.getToken(KVAccountTokenUsage.access) ?? null;
    return this.accessToken;
  }

  set currentAccessToken(token: AccountToken | null) {
    this.accessToken = token;
    this.tokenStorage?.setToken(KVAccountTokenUsage.access, token);
  }

  get currentRefreshToken(): AccountToken | null {
    if (!this.refreshToken) {
      this.refreshToken = this.tokenStorage?.getToken(KVAccountTokenUsage.refresh) ?? null;
      this.refreshRefreshToken();
    }
    return this.refreshToken;
  }

  /** Begins a sign-in, or ends one with null. */
  set currentRefreshToken(token: AccountToken | null) {
    this.signInCount += 1;
    this.isRefreshingRefreshToken = false;
    for (const fail of this.endAccessRefresh().failed) fail(NOT_LOGGED_IN);
    this.storeRefreshToken(token);
  }

  /** Tells later whether the present sign-in still holds. */
  watchSignIn(): () => boolean {
    const { signInCount } = this;
    return () => signInCount === this.signInCount;
  }

  /** `isForced` refreshes a token that is still fresh, too. */
  async getAccessToken(isForced = false): Promise<AccountToken> {
    const access = this.currentAccessToken;
    if (!isForced && access && secondsLeft(access) > MIN_ACCESS_SECONDS) return access;
    const refresh = this.currentRefreshToken;
    if (!refresh) return Promise.reject(NOT_LOGGED_IN);

    return new Promise((resolve, reject) => {
      this.accesTokenNotifier.push(resolve);
      this.accesTokenErrorNotifier.push(reject);
      if (!this.isRefreshingAccessToken) this.refreshAccessToken(refresh);
    });
  }

  /** Renews the refresh token when it nears its end. Nobody waits for it, and it never fails. */
  async refreshRefreshToken(): Promise<void> {
    const { refreshToken } = this;
    if (!this.shouldRefreshRefreshToken || !refreshToken || this.isRefreshingRefreshToken) return;
    if (secondsLeft(refreshToken) > MIN_REFRESH_SECONDS) return;

    const isSameSignIn = this.watchSignIn();
    this.isRefreshingRefreshToken = true;
    try {
      const renewed = await this.requestToken('account/refresh_refresh_token', refreshToken);
      if (isSameSignIn()) {
        this.storeRefreshToken(toAccountToken(KVAccountTokenUsage.refresh, renewed));
      }
    } catch (error) {
      KVAccountConfig.log(`refresh refresh token error: ${JSON.stringify(error)}`);
    }
    if (isSameSignIn()) this.isRefreshingRefreshToken = false;
  }

  private async refreshAccessToken(refreshToken: AccountToken): Promise<void> {
    const isSameSignIn = this.watchSignIn();
    this.isRefreshingAccessToken = true;
    try {
      const answer = await this.requestToken('account/refresh_access_token', refreshToken);
      if (!isSameSignIn()) return;
      const token = toAccountToken(KVAccountTokenUsage.access, answer);
      this.currentAccessToken = token;
      for (const succeed of this.endAccessRefresh().succeeded) succeed(token);
    } catch (error) {
      if (!isSameSignIn()) return;
      for (const fail of this.endAccessRefresh().failed) fail(error);
    }
  }

  /** Gives those who waited, so that the next caller starts a refresh of their own. */
  private endAccessRefresh() {
    const waiting = { succeeded: this.accesTokenNotifier, failed: this.accesTokenErrorNotifier };
    this.isRefreshingAccessToken = false;
    this.accesTokenNotifier = [];
    this.accesTokenErrorNotifier = [];
    return waiting;
  }

  private storeRefreshToken(token: AccountToken | null): void {
    this.refreshToken = token;
    this.refreshRefreshToken();
    this.tokenStorage?.setToken(KVAccountTokenUsage.refresh, token);
  }

  private requestToken(path: string, { token }: AccountToken): Promise<ServiceToken> {
    return apiRequest<ServiceToken>(this.host, path, { refresh_token: token }, {}, null);
  }
}
