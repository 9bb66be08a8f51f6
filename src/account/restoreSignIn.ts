import { isSignInExpired, type KVAccount } from '@kestrelvane/account_client';
import { Config } from '../device/Config';
import { ConfigKey } from '../device/storageKeys';
import { parseJson } from '../device/storedValue';
import { TYPE_ACCOUNT_INIT } from '../store/actionTypes';
import { dispatch } from '../store/dispatch';
import { isUserProfile } from './isUserProfile';
import { KVAccountTokenStorageImpl, readStoredTokens } from './KVAccountTokenStorageImpl';
import { watchUser } from './watchUser';

/** How long to wait for the account service before the app shows the saved user. */
const TIMEOUT_MS = 2000;

const timeout = () =>
  new Promise<undefined>((resolve) => setTimeout(() => resolve(undefined), TIMEOUT_MS));

/** What `restoreSignIn` needs of the `AccountManager`, which imports it. */
interface RestorableAccount {
  readonly kvAccount: KVAccount;
  initFromServer(): void;
  refreshInfo(): void;
  refreshOtp(): void;
  refreshUserInviteUrl(): void;
  onSignExpired(): void;
}

/**
 * Signs in the user whose tokens and profile the device has saved, or starts the app signed out.
 */
export async function restoreSignIn(manager: RestorableAccount): Promise<void> {
  const isSameUser = watchUser();
  const tokens = await readStoredTokens();
  manager.kvAccount.tokenStorate = new KVAccountTokenStorageImpl(tokens);
  if (!tokens.refresh) return dispatch(TYPE_ACCOUNT_INIT, {});

  const outcome = manager.kvAccount.getAccessToken().then(
    () => undefined,
    (error: unknown) => ({ isExpired: isSignInExpired(error) }),
  );
  const profile = parseJson(await Config.getString(ConfigKey.ACCOUNT_INFO));
  const failure = await (isUserProfile(profile) ? Promise.race([outcome, timeout()]) : outcome);
  // Stops if the user has signed in by themselves while the service was slow to answer.
  if (!isSameUser()) return;
  if (failure?.isExpired) {
    dispatch(TYPE_ACCOUNT_INIT, {});
    manager.onSignExpired();
  } else if (isUserProfile(profile)) {
    // The saved profile is shown even without a network.
    dispatch(TYPE_ACCOUNT_INIT, profile);
    manager.refreshInfo();
    manager.refreshOtp();
    manager.refreshUserInviteUrl();
  } else if (failure) {
    dispatch(TYPE_ACCOUNT_INIT, {});
  } else {
    manager.initFromServer();
  }
}
