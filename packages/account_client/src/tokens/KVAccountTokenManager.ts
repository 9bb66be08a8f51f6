import { isSignInExpired } from '../failures';
import { KVAccountConfig } from '../KVAccountConfig';
import { apiRequest } from '../steps/apiRequest';
import {
  type AccountToken,
  type KVAccountTokenStorage,
  KVAccountTokenUsage,
  type ServiceToken,
  toAccountToken,
} from './AccountToken';

/** The error when no user is signed in, or when the user signed out during the request. */
export const NOT_LOGGED_IN = 'not logged in';

/** An access token that expires sooner than this many seconds is refreshed before it is used. */
const MIN_ACCESS_SECONDS = 300;
/** A refresh token is renewed when it expires within this many seconds: 7 days. */
const MIN_REFRESH_SECONDS = 604_800;

const secondsLeft = ({ expireAt }: AccountToken) => expireAt - Math.round(Date.now() / 1000);

/**
 * Holds the tokens of the signed-in user and renews them. Responses that belong to a former sign-in
 * are ignored: they can't sign in the former user again, or sign out the next one.
 */
export class KVAccountTokenManager {
  tokenStorage?: KVAccountTokenStorage;
  shouldRefreshRefreshToken = true;
  isRefreshingAccessToken = false;
  isRefreshingRefreshToken = false;
  /** Callers that wait for a new access token, oldest first. */
  accesTokenNotifier: ((token: AccountToken) => void)[] = [];
  accesTokenErrorNotifier: ((error: unknown) => void)[] = [];

  private accessToken: AccountToken | null = null;
  private refreshToken: AccountToken | null = null;
  /** When the access token was last refreshed, in milliseconds since 1970. */
  private accessRefreshedAt = 0;
  /**
   * Tells sign-ins apart: changes with every sign-in and sign-out, but not when a token is renewed.
   */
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

  /** Setting a refresh token starts a new sign-in. Setting null signs the user out. */
  set currentRefreshToken(token: AccountToken | null) {
    this.signInCount += 1;
    this.isRefreshingRefreshToken = false;
    for (const fail of this.endAccessRefresh().failed) fail(NOT_LOGGED_IN);
    this.storeRefreshToken(token);
  }

  /** Returns a function that checks later whether the same sign-in is still active. */
  watchSignIn(): () => boolean {
    const { signInCount } = this;
    return () => signInCount === this.signInCount;
  }

  /**
   * Returns an access token, and renews it first if it expires soon. With `isForced`, it is always
   * renewed.
   */
  async getAccessToken(isForced = false): Promise<AccountToken> {
    const access = this.currentAccessToken;
    if (!isForced && access && this.isUsable(access)) return access;
    const refresh = this.currentRefreshToken;
    if (!refresh) return Promise.reject(NOT_LOGGED_IN);

    return new Promise((resolve, reject) => {
      this.accesTokenNotifier.push(resolve);
      this.accesTokenErrorNotifier.push(reject);
      if (!this.isRefreshingAccessToken) this.refreshAccessToken(refresh);
    });
  }

  /**
   * Whether an access token needs no refresh. On a device whose clock is fast, even a new token
   * seems to have expired: it is used nevertheless, instead of refreshing it before each request.
   */
  private isUsable(access: AccountToken): boolean {
    const age = Date.now() - this.accessRefreshedAt;
    const isNew = access.token !== '' && age < MIN_ACCESS_SECONDS * 1000;
    return isNew || secondsLeft(access) > MIN_ACCESS_SECONDS;
  }

  /** Renews the refresh token when it expires soon. Runs in the background and never fails. */
  async refreshRefreshToken(): Promise<void> {
    const { refreshToken } = this;
    if (!this.shouldRefreshRefreshToken || !refreshToken || this.isRefreshingRefreshToken) return;
    if (secondsLeft(refreshToken) > MIN_REFRESH_SECONDS) return;

    const isSameSignIn = this.watchSignIn();
    this.isRefreshingRefreshToken = true;
    try {
      const renewal = await this.tokenStorage?.fetchRenewal?.(refreshToken);
      const renewed =
        renewal?.refresh ?? (await this.requestToken(KVAccountTokenUsage.refresh, refreshToken));
      if (isSameSignIn()) this.storeRefreshToken(renewed);
    } catch (error) {
      KVAccountConfig.log(`refresh refresh token error: ${JSON.stringify(error)}`);
    }
    if (isSameSignIn()) this.isRefreshingRefreshToken = false;
  }

  private async refreshAccessToken(refreshToken: AccountToken): Promise<void> {
    // Checked with every new access token, because the app may run for weeks without a restart.
    this.refreshRefreshToken();
    const isSameSignIn = this.watchSignIn();
    this.isRefreshingAccessToken = true;
    try {
      const token = await this.requestToken(KVAccountTokenUsage.access, refreshToken).catch(
        async (error: unknown) => {
          if (!isSignInExpired(error)) throw error;
          // A refresh token also ends when another window has replaced it.
          const renewal = await this.tokenStorage?.fetchRenewal?.(refreshToken);
          if (!renewal) throw error;
          if (isSameSignIn()) this.storeRefreshToken(renewal.refresh);
          return renewal.access;
        },
      );
      if (!isSameSignIn()) return;
      this.currentAccessToken = token;
      this.accessRefreshedAt = Date.now();
      for (const succeed of this.endAccessRefresh().succeeded) succeed(token);
    } catch (error) {
      if (!isSameSignIn()) return;
      for (const fail of this.endAccessRefresh().failed) fail(error);
    }
  }

  /**
   * Marks the renewal of the access token as finished, and returns the callers that wait for it.
   * The next caller starts a new one.
   */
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

  private async requestToken(
    use: KVAccountTokenUsage,
    { token }: AccountToken,
  ): Promise<AccountToken> {
    const path = `account/refresh_${use}_token`;
    const fields = { refresh_token: token };
    const options = { mayBeSentTwice: true } as const;
    return toAccountToken(
      use,
      await apiRequest<ServiceToken>(this.host, path, fields, {}, null, options),
    );
  }
}
