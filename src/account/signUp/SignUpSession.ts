/*
 * Runs a sign-up on top of the shared account session. The base class gets the callbacks for codes
 * and cancelling, while this class keeps those for the password, success and errors. A successful
 * registration updates the store before the page hears of it.
 */
import type { AccountType } from '@kestrelvane/account_client';
import { bindCallback, type Observable } from 'rxjs';
import type { AccountInfo } from '../../store/AppStoreState';
import { TYPE_ACCOUNT_SIGN_UP } from '../../store/actionTypes';
import { dispatch } from '../../store/dispatch';
import { AccountManager } from '../AccountManager';
import { AccountSession, type RequestVerifyData } from '../AccountSession';
import type { RequestPassword } from '../setPassword/SetPasswordParams';
import { codeKindOf } from '../verifyKinds';

export class SignUpSession extends AccountSession {
  constructor(
    requestVerifyData: RequestVerifyData,
    private readonly requestPassword: RequestPassword,
    private readonly onSuccess: (account: AccountInfo) => void,
    onCancel: () => void,
    private readonly onError: (error: unknown) => void,
  ) {
    super(requestVerifyData, onCancel);
    // Can't move above super(): a derived class has no this until then.
    this.isSignUp = true;
  }

  /** Starts the sign-up. The service sends the first verification code by itself. */
  sendVerifyCode(account: string, account_type: AccountType, lang: string): void {
    // Derived from the account and set before the request starts, because the codes belong to that
    // request.
    this.verifyCodeType = codeKindOf(account);
    const manager = AccountManager.shared;
    this.run(manager.register({ account, account_type, lang }, this.sessionHandler), {
      next: (user) => {
        // Stores the user first, so that the refreshes and onSuccess find the new account in the
        // store.
        dispatch(TYPE_ACCOUNT_SIGN_UP, user);
        manager.refreshInfo();
        manager.refreshOtp();
        this.onSuccess(user);
      },
      error: this.onError,
    });
  }

  getPassword(): Observable<string> {
    // Turns the callback into an Observable: requestPassword is called on subscribing, and the
    // password it passes back is emitted once before completion.
    return bindCallback(this.requestPassword)();
  }
}
