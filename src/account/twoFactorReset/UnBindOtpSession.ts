/*
 * Passes the account, the language and the session's handler to AccountManager and reports the
 * outcome through the callbacks given to the constructor. The password is not among the request's
 * fields; it is kept here and handed out by getPassword.
 */
import { type Observable, of } from 'rxjs';
import { AccountManager } from '../AccountManager';
import { AccountSession, type RequestVerifyData } from '../AccountSession';
import { codeKindOf } from '../verifyKinds';

/** Requests the removal of a lost authenticator. Support reviews each request by hand. */
export class UnBindOtpSession extends AccountSession {
  private password = '';

  constructor(
    requestVerifyData: RequestVerifyData,
    private readonly onSuccess: () => void,
    onCancel: () => void,
    private readonly onError: (error: unknown) => void,
  ) {
    super(requestVerifyData, onCancel);
  }

  unBindOtp(account: string, password: string, lang: string): void {
    this.password = password;
    // Set before run, so that the kind of code already fits the account when the request starts:
    // e-mail for a mail address, otherwise SMS.
    this.verifyCodeType = codeKindOf(account);
    const manager = AccountManager.shared;
    const fields = { action: 'reset_otp', account, lang } as const;
    this.run(manager.unbindOTPDangerously(fields, this.sessionHandler), {
      next: () => {
        manager.refreshAccountInfo();
        this.onSuccess();
      },
      error: this.onError,
    });
  }

  /**
   * Reads the password at the time of the call, so it gives an empty string before unBindOtp has
   * stored one.
   */
  getPassword(): Observable<string> {
    return of(this.password);
  }
}
