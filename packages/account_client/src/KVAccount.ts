import type { SessionHandler } from './AccountStep';
import type { AccountType } from './accountEnums';
import { isSignInExpired } from './failures';
import { loadPasswordCrypto } from './password/loadPasswordCrypto';
import type { SrpContext } from './password/passwordCrypto';
import type { OtpBinding, OtpSecret, TokenResult, UserInfo } from './serviceRecords';
import { apiRequest } from './steps/apiRequest';
import type { FetchOptions } from './steps/handleFetch';
import {
  type AccountToken,
  type KVAccountTokenStorage,
  KVAccountTokenUsage,
  toAccountToken,
} from './tokens/AccountToken';
import { KVAccountTokenManager } from './tokens/KVAccountTokenManager';

const createSrpContext = async () => (await loadPasswordCrypto()).createSrpContext();

/**
 * The account's e-mail address or phone number, and the language in which the service writes to the
 * user.
 */
export interface AccountFields {
  account: string;
  lang: string;
}

export interface RegisterFields extends AccountFields {
  account_type: AccountType;
}

export interface ResetOtpFields extends AccountFields {
  action: 'reset_otp';
}

interface Operation extends FetchOptions {
  /** The body of the first request. */
  fields?: object;
  /** Answers the steps in which the service asks for more; absent when it never does. */
  handler?: SessionHandler;
  /** The key pair whose public half is in `fields`, for operations that prove a password. */
  context?: SrpContext;
}

/**
 * The client of the account service. Operations with a session handler ask it for codes and
 * passwords. Passwords are never sent themselves, only a proof or an encrypted verifier.
 */
export class KVAccount {
  readonly tokenManager: KVAccountTokenManager;

  constructor(
    /**
     * Tells the service which app sends the requests, such as "kestrelvane_android_1". With an id
     * that begins with "web", the refresh token is never renewed.
     */
    readonly clientId: string,
    readonly deviceId: string,
    readonly host: string,
  ) {
    this.tokenManager = new KVAccountTokenManager(host);
    if (clientId.startsWith('web')) this.tokenManager.shouldRefreshRefreshToken = false;
  }

  get tokenStorate(): KVAccountTokenStorage | undefined {
    return this.tokenManager.tokenStorage;
  }

  set tokenStorate(storage: KVAccountTokenStorage | undefined) {
    this.tokenManager.tokenStorage = storage;
  }

  register(fields: RegisterFields, handler: SessionHandler): Promise<TokenResult> {
    const sent = { ...fields, ...this.device };
    return this.runForTokens('account/register_v2', { fields: sent, handler });
  }

  async login(fields: AccountFields, handler: SessionHandler): Promise<TokenResult> {
    const { srp_A, context } = await createSrpContext();
    const sent = { ...fields, srp_A, ...this.device };
    return this.runForTokens('account/login_v2', { fields: sent, handler, context });
  }

  getAccessToken(isForced?: boolean): Promise<AccountToken> {
    return this.tokenManager.getAccessToken(isForced);
  }

  /**
   * Returns a valid access token after a service has rejected `rejectedToken`. Requests a new one
   * only if `rejectedToken` is still the current token.
   */
  replaceAccessToken(rejectedToken: string): Promise<AccountToken> {
    return this.getAccessToken(this.tokenManager.currentAccessToken?.token === rejectedToken);
  }

  logout(): Promise<object> {
    return this.endSignIn('account/logout');
  }

  verifyAccount(fields: object, handler: SessionHandler): Promise<unknown> {
    const sent = { ...fields, ...this.device };
    return this.runSignedIn('account/send_kyc_verify_code', { fields: sent, handler });
  }

  /** Signs out on all devices of the user. */
  logout_all(): Promise<object> {
    return this.endSignIn('account/logout_all');
  }

  forgetPassword(fields: AccountFields, handler: SessionHandler): Promise<unknown> {
    const sent = { ...fields, ...this.device };
    return this.run('account/forget_password_v2', { fields: sent, handler });
  }

  async changePassword(handler: SessionHandler): Promise<unknown> {
    const { srp_A, context } = await createSrpContext();
    const sent = { srp_A, ...this.device };
    return this.runSignedIn('account/change_password', { fields: sent, handler, context });
  }

  getUserInfo(): Promise<UserInfo> {
    return this.runSignedIn('account/user_info', { mayBeSentTwice: true });
  }

  bindOTP(username: string): Promise<OtpSecret> {
    return this.runSignedIn('otp/bind', { fields: { username } });
  }

  confirmOTP(otp_code: string, alias?: string): Promise<unknown> {
    return this.runSignedIn('otp/confirm', { fields: { otp_code, alias } });
  }

  unbindOTP(otp_code: string): Promise<unknown> {
    return this.runSignedIn('otp/unbind', { fields: { otp_code } });
  }

  queryOTP(): Promise<OtpBinding> {
    return this.runSignedIn('otp/query', { mayBeSentTwice: true });
  }

  accountBind(fields: object, handler: SessionHandler): Promise<unknown> {
    return this.runSignedIn('account/account_bind', { fields, handler });
  }

  unbindAccount(fields: object, handler: SessionHandler): Promise<unknown> {
    return this.runSignedIn('account/account_unbind', { fields, handler });
  }

  /** Removes the authenticator of users who have lost it. */
  async unbindOtpDangerously(
    fields: ResetOtpFields,
    handler: SessionHandler,
  ): Promise<TokenResult> {
    const { srp_A, context } = await createSrpContext();
    const sent = { ...fields, srp_A, ...this.device };
    return this.runForTokens('account/request_reset_otp', { fields: sent, handler, context });
  }

  closeAccount(fields: object): Promise<unknown> {
    return this.runSignedIn('account/close_user', { fields: { ...fields, ...this.device } });
  }

  safeCloseAccount(fields: object, handler: SessionHandler): Promise<unknown> {
    return this.runSignedIn('account/close_user', { fields, handler });
  }

  /** Signs out on this device, without notifying the service. */
  forgetTokens(): void {
    this.tokenManager.currentAccessToken = null;
    this.tokenManager.currentRefreshToken = null;
  }

  private get device() {
    return { client_id: this.clientId, device_id: this.deviceId };
  }

  private run<Result>(
    path: string,
    { fields, handler, context = {}, ...options }: Operation,
  ): Promise<Result> {
    return apiRequest<Result>(this.host, path, fields, context, handler ?? null, options);
  }

  /**
   * Runs an operation of the signed-in user. Sends nothing when there is no token. When the service
   * no longer accepts the token, starts the operation again with a new one, unless the user has
   * already been asked for something.
   */
  private async runSignedIn<Result>(
    path: string,
    { fields, handler, ...operation }: Operation = {},
  ): Promise<Result> {
    let hasAskedUser = false;
    const watchedHandler: SessionHandler = (...step) => {
      hasAskedUser = true;
      handler?.(...step);
    };
    const send = (token: string) =>
      this.run<Result>(path, {
        fields: { access_token: token, ...fields },
        handler: handler && watchedHandler,
        ...operation,
      });

    const { token } = await this.getAccessToken();
    try {
      return await send(token);
    } catch (error) {
      if (hasAskedUser || !isSignInExpired(error)) throw error;
      return send((await this.replaceAccessToken(token)).token);
    }
  }

  /**
   * Runs an operation whose result may contain new tokens, such as a sign-in, and stores them. If
   * the result lacks a token, the stored one stays.
   */
  private async runForTokens(path: string, operation: Operation): Promise<TokenResult> {
    const result = await this.run<TokenResult>(path, operation);
    const { access_token, refresh_token } = result;
    const { tokenManager } = this;
    if (access_token) {
      tokenManager.currentAccessToken = toAccountToken(KVAccountTokenUsage.access, access_token);
    }
    if (refresh_token) {
      tokenManager.currentRefreshToken = toAccountToken(KVAccountTokenUsage.refresh, refresh_token);
    }
    return result;
  }

  /**
   * Signs the user out. Deletes the tokens before it notifies the service, and even if that fails:
   * users who close the app during a slow request must not be signed in at the next start.
   */
  private async endSignIn(path: string): Promise<object> {
    const { currentAccessToken, currentRefreshToken } = this.tokenManager;
    this.forgetTokens();
    // The tokens are gone from this client: a separate one sends the request with them, since it
    // may have to renew the access token first.
    const separateClient = new KVAccount(this.clientId, this.deviceId, this.host);
    separateClient.tokenManager.shouldRefreshRefreshToken = false;
    separateClient.tokenManager.currentAccessToken = currentAccessToken;
    separateClient.tokenManager.currentRefreshToken = currentRefreshToken;
    return separateClient.runSignedIn<object>(path).catch(() => ({}));
  }
}
