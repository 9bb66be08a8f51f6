import { getStore } from './dispatch';

/** The id of the signed-in user at this moment. Components use `useAccountInfo`. */
export const signedInUserId = () => getStore().getState().accountInfo.userId;
