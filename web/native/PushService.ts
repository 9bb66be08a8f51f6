import type { PushService as Push, TappedNotification } from 'react-native';
import { AppState } from '../phone/AppState';
import { pushEvents, sendNativeEvent } from './events';
import { readSaved, save } from './savedValues';

const OPENED_BY = 'opened_by_push';

/** Simulates a message that arrives while the app runs, in the foreground or background. */
export function receivePush(data: Record<string, string>): void {
  const event = AppState.currentState === 'active' ? 'push_message' : 'push_background_message';
  sendNativeEvent(event, { data });
}

/** Simulates a tap on a notification while the app is in the background. */
export function tapPush(data: Record<string, string>): void {
  sendNativeEvent('push_opened', { data } satisfies TappedNotification);
}

/**
 * Simulates a tap on a notification while the app is closed: the app starts again and finds the
 * notification.
 */
export function startFromPush(data: Record<string, string>): void {
  save(OPENED_BY, JSON.stringify({ data } satisfies TappedNotification));
  location.reload();
}

/**
 * Simulates the push service. Browsers get no real push messages: the token is invented, and the
 * same at every start.
 */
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
