import { getStore } from '../store/dispatch';

/**
 * Returns a function that tells whether the same user is still signed in: answers for a former user
 * are dropped.
 */
export function watchUser(): () => boolean {
  const initialAccount = getStore().getState().accountInfo;
  return () => {
    const { userId, isInitialized } = getStore().getState().accountInfo;
    return userId === initialAccount.userId && isInitialized === initialAccount.isInitialized;
  };
}
