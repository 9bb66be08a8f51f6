import type { AppStateStatus } from 'react-native';
import { WebsocketProvider } from '../account/WebsocketProvider';
import { getStore } from '../store/dispatch';

/** Coming back from "inactive", as under a phone call on iOS, is no return from the background. */
let wasInBackground = false;

/** Nobody needs the pushes of the account socket while the app can't be seen. */
export function onAppStateChanged(state: AppStateStatus): void {
  const { accountWebSocket } = WebsocketProvider;
  if (state === 'background') {
    wasInBackground = true;
    accountWebSocket.close();
  } else if (state === 'active' && wasInBackground) {
    wasInBackground = false;
    const { isInitialized, userId } = getStore().getState().accountInfo;
    if (isInitialized && userId) accountWebSocket.open();
  }
}
