import type { PushService as Push, TappedNotification } from 'react-native';
import { AppState } from '../phone/AppState';
import { pushEvents, sendNativeEvent } from './events';
import { readSaved, save } from './savedValues';

const OPENED_BY = 'opened_by_push';

/** A message arrives while the app runs, in front or in the background. */
export function receivePush(data: Record<string, string>): void {
  const event = AppState.currentState === 'active' ? 'push_message' : 'push_background_message';
  sendNativeEvent(event, { data });
}

/** The user taps a notification while the app lies in the background. */
export function tapPush(data: Record<string, string>): void {
  sendNativeEvent('push_opened', { data } satisfies TappedNotification);
}

/** The user taps a notification while the app is closed: it starts anew and finds it. */
export function startFromPush(data: Record<string, string>): void {
  save(OPENED_BY, JSON.stringify({ data } satisfies TappedNotification));
  location.reload();
}

/** No push service reaches the page: its token is a made-up one, the same at every start. */
export const PushService: Push = {
  ...pushEvents.module,
  getToken: async () => `browser-${readSaved('device_id')}`,
  async getInitialNotification() {
    const notification = readSaved(OPENED_BY);
    save(OPENED_BY, null);
    return notification && JSON.parse(notification);
  },
  requestPermission: async () => 'authorized',
  registerDeviceForRemoteMessages: async () => {},
  getAPNSToken: async () => null,
  getInstallationId: async () => `installation-${readSaved('device_id')}`,
};
