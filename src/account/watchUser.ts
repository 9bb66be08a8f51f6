import { getStore } from '../store/dispatch';

/**
 * Returns a function that tells whether the same user is still signed in. Callers use it to drop
 * answers for a former user.
 */
export function watchUser(): () => boolean {
  const initialAccount = getStore().getState().accountInfo;
  return () => {
    const { userId, isInitialized } = getStore().getState().accountInfo;
    return userId === initialAccount.userId && isInitialized === initialAccount.isInitialized;
  };
}
