/*
 * Checks how `AlertService` reads alerts: which device token it sends to the former push service,
 * how the numeric direction is translated, and which entries of a list are dropped. Each test
 * gives `startApp` a fixed answer and replaces the native or account call that supplies a token,
 * so that the service's own code runs between the two.
 */
import axios from 'axios';
import { NativeModules } from 'react-native';
import { firstValueFrom, of } from 'rxjs';
import { afterEach, expect, it, vi } from 'vitest';
import { AccountManager } from '../account/AccountManager';
import { Constants } from '../device/Constants';
import { startApp } from '../start/__fixtures__/phone';
import { AlertDirection, AlertService } from './alertService';

const { isIos } = Constants;
// `Object.assign` changes the `Constants` object that the service reads, too. Without this reset,
// a later test would run on the platform of the last case.
afterEach(() => Object.assign(Constants, { isIos }));

it.each([
  [true, 'apple-token'],
  [false, 'message-token'],
])('finds the alerts of the former push service (iOS: %s) by the %s', async (onIos, token) => {
  startApp(() => ({ code: 0, data: [] }));
  Object.assign(Constants, { isIos: onIos });
  const { PushService } = NativeModules;
  // The token exists only after the registration. If the service asked for it first, it would get
  // null, send no request, and the iOS case would fail.
  let appleToken: string | null = null;
  vi.spyOn(PushService, 'registerDeviceForRemoteMessages').mockImplementation(async () => {
    appleToken = 'apple-token';
  });
  vi.spyOn(PushService, 'getAPNSToken').mockImplementation(async () => appleToken);
  vi.spyOn(PushService, 'getToken').mockResolvedValue('message-token');
  const request = vi.spyOn(axios, 'request');
  await firstValueFrom(AlertService.getOldAlerts());
  const addresses = request.mock.calls.map(([{ url }]) => url);
  expect(addresses).toContainEqual(
    expect.stringContaining(`query_price_alarm_push?register_token=${token}`),
  );
});

it('keeps the direction of the alerts of the former push service', async () => {
  const pair = { base: 'BTC', quote: 'USDT', price: '70000' };
  // Makes two alerts that differ only in `alarmway`, 1 and 2. Only 2 stands for a rise, so the
  // result must be `down`, then `up`.
  const alerts = [1, 2].map((alarmway) => ({ ...pair, market: 'binance', alarmway }));
  startApp(() => ({ code: 0, data: alerts }));
  vi.spyOn(NativeModules.PushService, 'getToken').mockResolvedValue('message-token');
  expect(await firstValueFrom(AlertService.getOldAlerts())).toEqual([
    { ...pair, exchange: 'binance', direction: AlertDirection.down },
    { ...pair, exchange: 'binance', direction: AlertDirection.up },
  ]);
});

it('ignores alerts without a pair, which no screen could show', async () => {
  const alert = { id: 1, exchange: 'binance', base: 'BTC', quote: 'USDT', price: 70000 };
  // One entry lacks its base and one is null itself. Both must go without failing the whole list.
  startApp(() => ({ code: 0, data: [{ ...alert, base: null }, null, alert] }));
  vi.spyOn(AccountManager.shared, 'requireAccessToken').mockReturnValue(of('token'));
  expect(await firstValueFrom(AlertService.getAlerts())).toEqual([alert]);
});
