/*
 * Runs a password reset on top of `AccountSession`. The request gets the inherited
 * `sessionHandler`, through which the service's demands for codes or a new password come back.
 */
import { bindCallback, type Observable } from 'rxjs';
import { AccountManager } from '../AccountManager';
import { AccountSession, type RequestVerifyData } from '../AccountSession';
import type { RequestPassword } from '../setPassword/SetPasswordParams';
import { codeKindOf } from '../verifyKinds';

export class ResetPasswordSession extends AccountSession {
  constructor(
    requestVerifyData: RequestVerifyData,
    private readonly requestPassword: RequestPassword,
    private readonly onSuccess: () => void,
    onCancel: () => void,
    private readonly onError: (error: unknown) => void,
  ) {
    super(requestVerifyData, onCancel);
  }

  /** Starts to reset the password. The service sends the first verification code by itself. */
  sendVerifyCode(account: string, lang: string): void {
    // Set before the request starts, so that it is in place when the service asks for a code.
    this.verifyCodeType = codeKindOf(account);
    const manager = AccountManager.shared;
    this.run(manager.forgetPassword({ account, lang }, this.sessionHandler), {
      next: this.onSuccess,
      error: this.onError,
    });
  }

  getPassword(): Observable<string> {
    // Asks for the password only on subscription, then emits it once and completes.
    return bindCallback(this.requestPassword)();
  }
}
