/*
 * Stores the push token that a phone sends, keyed by its device ID, along with the user when the
 * call carries an account.
 */
import { answer } from '../core/reply';
import type { Services } from '../core/services';
import { anything, filledText, oneOf, record, text } from '../core/shapes';

const readDevice = record({
  platform: oneOf('android', 'ios_cn', 'ios_foreign'),
  token: filledText,
  device_id: filledText,
  lang: filledText,
  region: text,
  package_name: text,
  client_version: anything,
  push_version: oneOf(2),
});

/** Registers phones for push notifications. */
export function pushDevices({ router, state }: Services): void {
  router.post(
    'pushHost',
    '/account_device/sync_device_info/',
    { access: 'accountIfSent' },
    (call) => {
      const device = call.body(readDevice);
      // A repeated sync replaces the whole entry, so a call without an account also drops the
      // earlier user ID.
      state.devices.set(device.device_id, { token: device.token, userId: call.user?.id });
      return answer();
    },
  );
}
