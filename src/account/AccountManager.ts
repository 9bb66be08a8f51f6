import type {
  AccountFields,
  KVAccount,
  OtpBinding,
  OtpSecret,
  RegisterFields,
  ResetOtpFields,
  SessionHandler,
  TokenResult,
} from '@kestrelvane/account_client';
import { getTradeDependencyInstance, ObservableUtils } from '@kestrelvane/trade_lib';
import {
  catchError,
  concatMap,
  defer,
  map,
  type Observable,
  type ObservableInput,
  of,
  tap,
} from 'rxjs';
import { getHostConfig } from '../device/HostConfigManager';
import type { AccountInfo } from '../store/accountSlice';
import {
  TYPE_ACCOUNT_INIT,
  TYPE_ACCOUNT_REFRESH_INFO,
  TYPE_ACCOUNT_REFRESH_OTP,
  TYPE_ACCOUNT_SIGN_OUT,
  TYPE_ACCOUNT_UPDATE_INVITE_URL,
  TYPE_ACCOUNT_UPDATE_NICKNAME,
} from '../store/actionTypes';
import { dispatch, getStore } from '../store/dispatch';
import { createAccountClient, fetchAccountInfo } from './accountClient';
import { isSignInExpired, parseErrorTips, parseVerifyCodeErrorMsg } from './accountErrorTips';
import { isEmail, isPassword, isPhoneNumber, isVerifyCode } from './accountRules';
import { askToSignInAgain } from './askToSignInAgain';
import { restoreSignIn } from './restoreSignIn';
import { resetOtpApart, signInApart } from './signInApart';
import { watchUser } from './watchUser';

interface InviteInfo {
  data?: { share_link?: string };
}

/**
 * The signed-in user's account service. Its streams start when they are subscribed to, give one
 * value and end.
 */
export class AccountManager {
  static readonly shared = new AccountManager();

  static readonly isPhoneNumber = isPhoneNumber;
  static readonly isEmail = isEmail;
  static readonly isPassword = isPassword;
  static readonly isVerifyCode = isVerifyCode;
  static readonly parseVerifyCodeErrorMsg = parseVerifyCodeErrorMsg;
  static readonly parseErrorTips = parseErrorTips;

  readonly kvAccount = createAccountClient();

  /** Whether a sign-in has expired in this run. 2: the user was told; 1: they chose to sign in again. */
  expired: 0 | 1 | 2 = 0;

  /** The question comes once for each sign-in. */
  signExpiredModalShown = false;

  get<Body>(address: string): Observable<Body> {
    return this.authorized((headers) =>
      ObservableUtils.createGetRequestObservable<Body, Body>(address, headers, (body) => body),
    );
  }

  post<Body>(address: string, body: object): Observable<Body> {
    return this.authorized((headers) =>
      ObservableUtils.createPostRequestObservable<Body, Body>(
        address,
        headers,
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
    this.forPresentUser(this.requestAccountInfo(), (info) =>
      dispatch(TYPE_ACCOUNT_REFRESH_INFO, info),
    );
  }

  refreshOtp(): void {
    this.forPresentUser(this.queryOTP(), ({ type }) =>
      dispatch(TYPE_ACCOUNT_REFRESH_OTP, { otpState: type }),
    );
  }

  refreshUserInviteUrl(onUrl?: (inviteUrl: string) => void): void {
    const { TRADE_HOST } = getTradeDependencyInstance().getRunTimeHost();
    const address = `${TRADE_HOST}/share_grid/invite_info`;
    this.forPresentUser(this.get<InviteInfo>(address), ({ data }) => {
      const inviteUrl = data?.share_link;
      if (!inviteUrl) return;
      onUrl?.(inviteUrl);
      dispatch(TYPE_ACCOUNT_UPDATE_INVITE_URL, { inviteUrl });
    });
  }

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
    return resetOtpApart(this.kvAccount, fields, handler);
  }

  /** The new password ends every sign-in, this device's too. */
  forgetPassword(fields: AccountFields, handler: SessionHandler): Observable<unknown> {
    return defer(() => this.kvAccount.forgetPassword(fields, handler)).pipe(
      tap(() => this.kvAccount.forgetTokens()),
    );
  }

  updateNickname(nickname: string): Observable<unknown> {
    return defer(() => {
      const isSameUser = watchUser();
      const address = `${getHostConfig().accountServiceHost}/user/update_nickname`;
      return this.post(address, { nickname }).pipe(
        tap(() => {
          if (isSameUser()) dispatch(TYPE_ACCOUNT_UPDATE_NICKNAME, { nickname });
        }),
      );
    });
  }

  /**
   * Runs what needs the user's account token. The service can end a sign-in before its time, and
   * this may be the first to hear of it; the refresh token has the last word on that.
   */
  asUser<T>(operation: () => ObservableInput<T>): Observable<T> {
    return defer(operation).pipe(
      tap({
        error: (error: unknown) => {
          if (isSignInExpired(error)) this.requestToken(true).subscribe();
        },
      }),
    );
  }

  /** The account token; empty when none can be had. */
  getAccessToken(): Observable<string> {
    return this.requestToken();
  }

  onSignExpired(): void {
    if (this.signExpiredModalShown) return;
    this.signExpiredModalShown = true;
    dispatch(TYPE_ACCOUNT_SIGN_OUT, undefined);
    this.expired = 2;
    askToSignInAgain(() => {
      this.expired = 1;
    });
  }

  requestAccountInfo(): Observable<AccountInfo> {
    return this.asUser(() => fetchAccountInfo(this.kvAccount));
  }

  /** Gives the new user's record. */
  register(fields: RegisterFields, handler: SessionHandler): Observable<AccountInfo> {
    return this.enter((client) => client.register(fields, handler));
  }

  /** Gives the user's record. */
  signIn(fields: AccountFields, handler: SessionHandler): Observable<AccountInfo> {
    return this.enter((client) => client.login(fields, handler));
  }

  signOut(): Observable<unknown> {
    return defer(() => {
      const isSameUser = watchUser();
      return defer(() => this.kvAccount.logout()).pipe(
        tap(() => {
          if (isSameUser()) dispatch(TYPE_ACCOUNT_SIGN_OUT, undefined);
        }),
      );
    });
  }

  private enter(start: (client: KVAccount) => Promise<unknown>): Observable<AccountInfo> {
    return signInApart(this.kvAccount, start).pipe(
      tap(() => {
        this.signExpiredModalShown = false;
      }),
    );
  }

  /** Nobody waits for these answers: a failed one, or one for a former user, changes nothing. */
  private forPresentUser<T>(answer: Observable<T>, use: (value: T) => void): void {
    const isSameUser = watchUser();
    // What can't be read fails in the stream: in a subscriber it would end the app on a phone.
    answer.pipe(tap((value) => isSameUser() && use(value))).subscribe({ error: () => {} });
  }

  private requestToken(isForced = false): Observable<string> {
    return defer(() => {
      const { isInitialized, userId } = getStore().getState().accountInfo;
      return isInitialized && userId ? this.kvAccount.getAccessToken(isForced) : of({ token: '' });
    }).pipe(
      map(({ token }) => token),
      catchError((error: unknown) => {
        if (isSignInExpired(error)) this.onSignExpired();
        return of('');
      }),
    );
  }

  private authorized<Body>(
    send: (headers: Record<string, string>) => Observable<Body>,
  ): Observable<Body> {
    return this.asUser(() =>
      this.getAccessToken().pipe(
        concatMap((Authorization) => send({ 'Content-Type': 'application/json', Authorization })),
      ),
    );
  }
}
