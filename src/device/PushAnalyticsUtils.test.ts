/*
 * Runs the push registration against a fake service and counts the requests that reach
 * sync_device_info, first across a long offline spell and then across a sign-out.
 */
import { NativeModules } from 'react-native';
import { expect, it, vi } from 'vitest';
import { moveApp } from '../../web/phone/AppState';
import { settle, startApp } from '../start/__fixtures__/phone';
import { PushAnalyticsUtils } from './PushAnalyticsUtils';

it('registers the device for notifications even after a long time without a connection', async () => {
  vi.useFakeTimers();
  let isOffline = true;
  let registrations = 0;
  startApp((path) => {
    if (isOffline) throw new Error('offline');
    if (path.endsWith('/sync_device_info/')) registrations += 1;
    return { code: 0, data: {} };
  });
  PushAnalyticsUtils.shared.syncDeviceInfo('token');
  // Ten minutes give the limited retries time to run out, after which the registration waits for
  // the app's next return to the foreground.
  await vi.advanceTimersByTimeAsync(600_000);
  moveApp('background');
  moveApp('foreground');
  // Right after the return, a phone often has no connection yet.
  await vi.advanceTimersByTimeAsync(500);
  // The connection comes back only after the return, so the new round must itself retry to
  // succeed.
  isOffline = false;
  await vi.advanceTimersByTimeAsync(1000);
  expect(registrations).toBe(1);
});

it('registers the device again after a sign-out although the push token can not be read', async () => {
  const registrations: unknown[] = [];
  startApp((path) => {
    if (path.endsWith('/sync_device_info/')) registrations.push(path);
    return { code: 0, data: {} };
  });
  // A new instance starts without the token and account that the shared one keeps.
  const push = new PushAnalyticsUtils();
  const getToken = vi.spyOn(NativeModules.PushService, 'getToken').mockResolvedValueOnce('token');
  await push.updateAccountInfo({ userId: '1' });
  await settle();
  const count = registrations.length;
  // The failed read makes the sign-out fall back on the token remembered from the sign-in.
  getToken.mockRejectedValueOnce(new Error('service not available'));
  await push.updateAccountInfo({});
  await settle();
  expect(registrations).toHaveLength(count + 1);
});
