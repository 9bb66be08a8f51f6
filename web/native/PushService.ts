import type { PushService as Push, TappedNotification } from 'react-native';
import { DeviceEventEmitter } from 'react-native-web';
import { readKept } from './keptValues';

const OPENED_BY = 'kestrelvane.opened-by-push';

/** The user taps a notification while the app lies in the background. */
export function tapPush(data: Record<string, string>): void {
  DeviceEventEmitter.emit('push_opened', { data } satisfies TappedNotification);
}

/** The user taps a notification while the app is closed: it starts anew and finds it. */
export function startFromPush(data: Record<string, string>): void {
  sessionStorage.setItem(OPENED_BY, JSON.stringify({ data } satisfies TappedNotification));
  location.reload();
}

/** No push service reaches the page: its token is a made-up one, the same at every start. */
export const PushService: Push = {
  getToken: async () => `browser-${readKept('device_id')}`,
  async getInitialNotification() {
    const notification = sessionStorage.getItem(OPENED_BY);
    sessionStorage.removeItem(OPENED_BY);
    return notification && JSON.parse(notification);
  },
  requestPermission: async () => 'authorized',
  registerDeviceForRemoteMessages: async () => {},
  getAPNSToken: async () => null,
  getInstallationId: async () => `installation-${readKept('device_id')}`,
};
