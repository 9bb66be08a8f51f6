import { getStore } from '../store/dispatch';

/** Tells later whether the app still shows the user of now: answers for a former one are dropped. */
export function watchUser(): () => boolean {
  const initialAccount = getStore().getState().accountInfo;
  return () => {
    const { userId, isInitialized } = getStore().getState().accountInfo;
    return userId === initialAccount.userId && isInitialized === initialAccount.isInitialized;
  };
}
