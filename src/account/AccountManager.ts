import { type Observable, of } from 'rxjs';
import { Config } from '../device/Config';
import { ConfigKey } from '../device/storageKeys';
import { isRecord, parseJson } from '../device/storedValue';
import type { AccountProfile } from '../store/accountSlice';
import { TYPE_ACCOUNT_INIT } from '../store/actionTypes';
import { dispatch } from '../store/dispatch';

const isSignedInProfile = (stored: unknown): stored is AccountProfile =>
  isRecord(stored) && typeof stored.userId === 'string' && stored.userId !== '';

async function readProfile(): Promise<AccountProfile> {
  if (!(await Config.getString(ConfigKey.ACCOUNT_TOKEN))) return {};
  const profile = parseJson(await Config.getString(ConfigKey.ACCOUNT_INFO));
  return isSignedInProfile(profile) ? profile : {};
}

/** The signed-in user's account service. */
export class AccountManager {
  static readonly shared = new AccountManager();

  /** Whether the sign-in has expired in this run. 2: the user is being asked; 1: they sign in again. */
  expired: 0 | 1 | 2 = 0;

  /** Puts back the user that the device remembers, or tells that nobody is signed in. */
  initFromLocal(): void {
    readProfile().then((profile) => dispatch(TYPE_ACCOUNT_INIT, profile));
  }

  /** The account token; empty when none can be had. */
  getAccessToken(): Observable<string> {
    return of('');
  }
}
