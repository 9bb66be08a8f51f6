import type { AppStateStatus } from 'react-native';
import { WebsocketProvider } from '../account/WebsocketProvider';
import { getStore } from '../store/dispatch';

/**
 * Whether the app was in the background since its last return. The state "inactive", which iOS
 * reports during a phone call, for instance, doesn't count as the background.
 */
let wasInBackground = false;

/**
 * Disconnects the account socket while the app is in the background, where nobody sees its updates.
 */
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
