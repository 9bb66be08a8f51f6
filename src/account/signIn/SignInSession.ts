/*
 * Carries out one sign-in for the form: it keeps the password until the account client asks for
 * it, and puts the user in the store before the page hears of the success.
 */
import { type Observable, of } from 'rxjs';
import type { AccountInfo } from '../../store/AppStoreState';
import { TYPE_ACCOUNT_SIGN_IN } from '../../store/actionTypes';
import { dispatch } from '../../store/dispatch';
import { AccountManager } from '../AccountManager';
import { AccountSession, type RequestVerifyData } from '../AccountSession';
import { codeKindOf } from '../verifyKinds';

export class SignInSession extends AccountSession {
  private password = '';

  constructor(
    requestVerifyData: RequestVerifyData,
    private readonly onSuccess: (account: AccountInfo) => void,
    onCancel: () => void,
    private readonly onError: (error: unknown) => void,
  ) {
    super(requestVerifyData, onCancel);
  }

  signIn(account: string, password: string, lang: string): void {
    // Both fields must be set before `run`, since the operation reads the password through
    // `getPassword` while it is under way.
    this.password = password;
    this.verifyCodeType = codeKindOf(account);
    const manager = AccountManager.shared;
    this.run(manager.signIn({ account, lang }, this.sessionHandler), {
      next: (user) => {
        // The store comes first, so the screen that `onSuccess` reveals already finds the user
        // signed in.
        dispatch(TYPE_ACCOUNT_SIGN_IN, user);
        manager.refreshAccountInfo();
        this.onSuccess(user);
      },
      error: this.onError,
    });
  }

  getPassword(): Observable<string> {
    return of(this.password);
  }
}
