import {
  type AccountFields,
  type AccountToken,
  isSignInExpired,
  type KVAccount,
  NOT_LOGGED_IN,
  type OtpBinding,
  type OtpSecret,
  type RegisterFields,
  type ResetOtpFields,
  type SessionHandler,
  type TokenResult,
} from '@kestrelvane/account_client';
import {
  getTradeDependencyInstance,
  networkError,
  ObservableUtils,
  postAsUser,
  withAccountToken,
} from '@kestrelvane/trade_lib';
import { catchError, defer, map, type Observable, type ObservableInput, of, tap } from 'rxjs';
import { getHostConfig } from '../device/HostConfigManager';
import type { AccountInfo } from '../store/AppStoreState';
import {
  TYPE_ACCOUNT_INIT,
  TYPE_ACCOUNT_REFRESH_INFO,
  TYPE_ACCOUNT_REFRESH_OTP,
  TYPE_ACCOUNT_SIGN_OUT,
  TYPE_ACCOUNT_UPDATE_INVITE_URL,
  TYPE_ACCOUNT_UPDATE_NICKNAME,
} from '../store/actionTypes';
import { dispatch, getStore } from '../store/dispatch';
import { signedInUserId } from '../store/signedInUserId';
import { createAccountClient, fetchAccountInfo } from './accountClient';
import { parseErrorTips, parseVerifyCodeErrorMsg } from './accountErrorTips';
import { isEmail, isPassword, isPhoneNumber, isVerifyCode } from './accountRules';
import { askToSignInAgain } from './askToSignInAgain';
import { deleteStoredTokens } from './KVAccountTokenStorageImpl';
import { restoreSignIn } from './restoreSignIn';
import { resetOtpWithSeparateClient, signInWithSeparateClient } from './separateClient';
import { watchUser } from './watchUser';

interface InviteInfo {
  data?: { share_link?: string };
}

const headersOf = (Authorization: string) => ({
  'Content-Type': 'application/json',
  Authorization,
});

/**
 * The signed-in user's account service. Each stream sends its request when it is subscribed to,
 * emits one value and completes.
 */
export class AccountManager {
  static readonly shared = new AccountManager();

  // The app's own screens import these functions directly.
  static readonly isPhoneNumber = isPhoneNumber;
  static readonly isEmail = isEmail;
  static readonly isPassword = isPassword;
  static readonly isVerifyCode = isVerifyCode;
  static readonly parseVerifyCodeErrorMsg = parseVerifyCodeErrorMsg;
  static readonly parseErrorTips = parseErrorTips;

  readonly kvAccount = createAccountClient();

  /**
   * State of an expired sign-in. 0: no sign-in has expired since the app started; 2: the dialog
   * about it was shown; 1: the user chose to sign in again.
   */
  expired: 0 | 1 | 2 = 0;

  /**
   * Whether the dialog about the expired sign-in was shown. It appears only once for each sign-in.
   */
  signExpiredModalShown = false;

  get<Body>(address: string): Observable<Body> {
    return withAccountToken((token) =>
      ObservableUtils.createGetRequestObservable<Body, Body>(
        address,
        headersOf(token),
        (body) => body,
      ),
    );
  }

  post<Body>(address: string, body: object): Observable<Body> {
    return withAccountToken((token) =>
      ObservableUtils.createPostRequestObservable<Body, Body>(
        address,
        headersOf(token),
        body,
        (answer) => answer,
      ),
    );
  }

  initFromLocal(): void {
    restoreSignIn(this);
  }

  initFromServer(): void {
    const isSameUser = watchUser();
    this.requestAccountInfo().subscribe({
      next: (info) => {
        if (!isSameUser()) return;
        dispatch(TYPE_ACCOUNT_INIT, info);
        this.refreshOtp();
        this.refreshUserInviteUrl();
      },
      error: () => {
        if (isSameUser()) dispatch(TYPE_ACCOUNT_INIT, {});
      },
    });
  }

  refreshInfo(): void {
    const { nickname, avatar } = getStore().getState().accountInfo;
    this.applyIfSameUser(this.requestAccountInfo(), (info) => {
      const current = getStore().getState().accountInfo;
      const hasChanged = current.nickname !== nickname || current.avatar !== avatar;
      // Ignores a profile from before the user gave themselves a new name or picture.
      if (!hasChanged) dispatch(TYPE_ACCOUNT_REFRESH_INFO, info);
    });
  }

  refreshOtp(): void {
    this.syncOtp().subscribe({ error: () => {} });
  }

  /**
   * Fetches and stores whether signing in needs the authenticator. Unlike `refreshOtp`, lets the
   * caller wait for the answer and see failures.
   */
  syncOtp(): Observable<unknown> {
    return defer(() => {
      const isSameUser = watchUser();
      return this.queryOTP().pipe(
        tap(({ type }) => {
          if (isSameUser()) dispatch(TYPE_ACCOUNT_REFRESH_OTP, { otpState: type });
        }),
      );
    });
  }

  refreshUserInviteUrl(onUrl?: (inviteUrl: string) => void): void {
    const { TRADE_HOST } = getTradeDependencyInstance().getRunTimeHost();
    const address = `${TRADE_HOST}/share_grid/invite_info`;
    this.applyIfSameUser(this.get<InviteInfo>(address), ({ data }) => {
      const inviteUrl = data?.share_link;
      if (!inviteUrl) return;
      onUrl?.(inviteUrl);
      dispatch(TYPE_ACCOUNT_UPDATE_INVITE_URL, { inviteUrl });
    });
  }

  /** Like `refreshOtp`; with `isWithInfo`, also fetches the profile. */
  refreshAccountInfo(isWithInfo = false): void {
    if (isWithInfo) this.refreshInfo();
    this.refreshOtp();
  }

  queryOTP(): Observable<OtpBinding> {
    return this.asUser(() => this.kvAccount.queryOTP());
  }

  bindOTP(username: string): Observable<OtpSecret> {
    return this.asUser(() => this.kvAccount.bindOTP(username));
  }

  confirmOTP(code: string): Observable<unknown> {
    return this.asUser(() => this.kvAccount.confirmOTP(code));
  }

  unbindOTP(code: string): Observable<unknown> {
    return this.asUser(() => this.kvAccount.unbindOTP(code));
  }

  unbindOTPDangerously(fields: ResetOtpFields, handler: SessionHandler): Observable<TokenResult> {
    return resetOtpWithSeparateClient(this.kvAccount, fields, handler);
  }

  /**
   * Sets a new password. This ends all sign-ins on the server, so the device forgets its tokens,
   * too.
   */
  forgetPassword(fields: AccountFields, handler: SessionHandler): Observable<unknown> {
    return defer(() => this.kvAccount.forgetPassword(fields, handler)).pipe(
      tap(() => this.kvAccount.forgetTokens()),
    );
  }

  updateNickname(nickname: string): Observable<unknown> {
    return defer(() => {
      const isSameUser = watchUser();
      const address = `${getHostConfig().accountServiceHost}/user/update_nickname`;
      return postAsUser(address, { nickname }, { mayBeSentTwice: true }).pipe(
        tap(() => {
          if (isSameUser()) dispatch(TYPE_ACCOUNT_UPDATE_NICKNAME, { nickname });
        }),
      );
    });
  }

  /**
   * Runs a request of the account client for the signed-in user. If the service answers that the
   * sign-in has expired, a new access token is fetched: only if that fails for the same reason, the
   * user is signed out. Requests of the trade library, such as `postAsUser`, do this themselves.
   */
  private asUser<T>(operation: () => ObservableInput<T>): Observable<T> {
    return defer(operation).pipe(
      tap({
        error: (error: unknown) => {
          if (isSignInExpired(error)) {
            const fetchNewToken = () => this.kvAccount.getAccessToken(true);
            this.requestToken(fetchNewToken).subscribe({ error: () => {} });
          }
        },
      }),
    );
  }

  /** The account token, or an empty text when there is none. Never fails. */
  getAccessToken(): Observable<string> {
    return this.requireAccessToken().pipe(catchError(() => of('')));
  }

  /**
   * The account token, or an empty text while nobody is signed in. Fails when a user is signed in
   * but no token can be fetched. To replace a token that a service has rejected, pass it as
   * `rejectedToken`.
   */
  requireAccessToken(rejectedToken?: string): Observable<string> {
    return this.requestToken(() =>
      rejectedToken
        ? this.kvAccount.replaceAccessToken(rejectedToken)
        : this.kvAccount.getAccessToken(),
    );
  }

  onSignExpired(): void {
    if (this.signExpiredModalShown) return;
    this.signExpiredModalShown = true;
    // Otherwise the dialog about the expired sign-in would appear again at every start of the app.
    this.kvAccount.forgetTokens();
    dispatch(TYPE_ACCOUNT_SIGN_OUT, undefined);
    this.expired = 2;
    askToSignInAgain(() => {
      this.expired = 1;
    });
  }

  requestAccountInfo(): Observable<AccountInfo> {
    return this.asUser(() => fetchAccountInfo(this.kvAccount));
  }

  /** Creates an account, signs the new user in and emits their account data. */
  register(fields: RegisterFields, handler: SessionHandler): Observable<AccountInfo> {
    return this.signInWith((client) => client.register(fields, handler));
  }

  signIn(fields: AccountFields, handler: SessionHandler): Observable<AccountInfo> {
    return this.signInWith((client) => client.login(fields, handler));
  }

  signOut(): Observable<unknown> {
    return defer(() => {
      const loggedOut = this.kvAccount.logout();
      deleteStoredTokens(signedInUserId());
      // Signs the user out in the app without waiting for the server's answer: `logout` has deleted
      // the tokens already, so the user's open pages would wait for a token in vain.
      dispatch(TYPE_ACCOUNT_SIGN_OUT, undefined);
      return loggedOut;
    });
  }

  private signInWith(start: (client: KVAccount) => Promise<unknown>): Observable<AccountInfo> {
    return signInWithSeparateClient(this.kvAccount, start).pipe(
      tap(() => {
        this.signExpiredModalShown = false;
      }),
    );
  }

  /**
   * Passes the service's answer to `apply` only if the same user is still signed in. Ignores
   * failures: no screen waits for these requests.
   */
  private applyIfSameUser<T>(answer: Observable<T>, apply: (value: T) => void): void {
    const isSameUser = watchUser();
    // Calls `apply` inside the stream, because an exception in a subscriber would crash the app on
    // a phone.
    const applied = answer.pipe(
      tap((value) => {
        if (isSameUser()) apply(value);
      }),
    );
    applied.subscribe({ error: () => {} });
  }

  private requestToken(request: () => Promise<AccountToken>): Observable<string> {
    return defer(() => {
      const { isInitialized, userId } = getStore().getState().accountInfo;
      return isInitialized && userId ? request() : of({ token: '' });
    }).pipe(
      map(({ token }) => token),
      catchError((failure: unknown) => {
        if (failure === NOT_LOGGED_IN) return of('');
        // Callers don't know the account service. They get the error as if the service that they
        // wanted to call couldn't be reached.
        if (!isSignInExpired(failure)) throw networkError();
        this.onSignExpired();
        throw failure;
      }),
    );
  }
}
