/*
 * Checks how the mounted app reacts to tapped messages, links, screenshots and a new version. The
 * tests show the app, send a native event or change the app's state, and mostly compare the route
 * on top of the navigation stack. Whatever the app reads while it starts, such as the first
 * notification or the stored records, must be prepared before showApp.
 */
import { ask } from '@kestrelvane/quilmo_trade_ui';
import { act, screen, waitFor } from '@testing-library/react';
import { type NativeEvents, NativeModules } from 'react-native';
import { firstValueFrom } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { sendNativeEvent } from '../../web/native/events';
import { moveApp } from '../../web/phone/AppState';
import { LocalStorage } from '../device/LocalStorage';
import { navigationRef } from '../navigation/navigationRef';
import { showApp } from './__fixtures__/openPage';
import { handleUrl, initAppUrl } from './appUrl';

const bitcoinLink =
  'https://www.kestrelvane.example/CoinMarket?base=BTC&quote=USDT&exchange=binance';

const openRoute = () => navigationRef.getRootState()?.routes.at(-1);
/**
 * Inside act, React finishes the updates that the event causes, so a test can check the route
 * right afterwards.
 */
const sendEvent = <Name extends keyof NativeEvents>(event: Name, body: NativeEvents[Name]) =>
  act(() => sendNativeEvent(event, body));

// UpdateKey and CodeInput exist but are excluded for push messages. "constructor" is a property
// that every plain object inherits, so it would slip through a careless lookup by name. In these
// cases, and without a page, the app stays on Main.
it.each([
  [{ page: 'AddAlert', base: 'BTC' }, 'AddAlert'],
  [{ page: 'UpdateKey' }, 'Main'],
  [{ page: 'CodeInput' }, 'Main'],
  [{ page: 'constructor' }, 'Main'],
  [{}, 'Main'],
])('opens the screen that a tapped message names: %j', async (data, route) => {
  await showApp();
  sendEvent('push_opened', { data });
  expect(openRoute()?.name).toBe(route);
  // The parameters equal the whole data, including page, because only the fields params and state
  // are removed.
  if (route !== 'Main') expect(openRoute()?.params).toEqual(data);
});

it.each<Record<string, string>>([{ params: 'text' }, { state: 'text' }])(
  'opens the tab that a message names, and ignores its field %j',
  async (more) => {
    await showApp();
    const account = await screen.findByRole('tab', { name: 'Account' });
    sendEvent('push_opened', { data: { page: 'Main', screen: 'Account', ...more } });
    await waitFor(() => expect(account.getAttribute('aria-selected')).toBe('true'));
  },
);

it('opens the screen of the notification that started the app', async () => {
  const { PushService } = NativeModules;
  const getNotification = vi.spyOn(PushService, 'getInitialNotification');
  // The app asks for this notification when it mounts, so the answer must be set before showApp.
  // The screen opens only after a delay, hence the wait for the route.
  getNotification.mockResolvedValue({ data: { page: 'About' } });
  await showApp();
  await waitFor(() => expect(openRoute()?.name).toBe('About'));
  getNotification.mockRestore();
});

it('opens the link that started the app, however long its first screen takes', async () => {
  initAppUrl();
  // Lets a minute pass at once while no screen exists, which a link kept only for a limited time
  // wouldn't survive. The real timers must be back before the app renders and waitFor polls.
  vi.useFakeTimers();
  sendNativeEvent('kestrelvane_open_url', { url: bitcoinLink });
  vi.advanceTimersByTime(60_000);
  vi.useRealTimers();
  await showApp();
  await waitFor(() => expect(openRoute()?.name).toBe('CoinMarket'));
});

it('closes an open dialog when a link opens a coin', async () => {
  await showApp();
  act(() => void ask({ title: 'Stop the bot?' }).subscribe());
  await screen.findByText('Stop the bot?');
  handleUrl(bitcoinLink);
  await waitFor(() => expect(openRoute()?.name).toBe('CoinMarket'));
  expect(screen.queryByText('Stop the bot?')).toBeNull();
});

it('offers to share a screenshot of the app, but not of another app', async () => {
  await showApp();
  // Without act, the effect might not have removed its listener yet when the screenshot event
  // arrives.
  act(() => moveApp('background'));
  sendEvent('kestrelvane_screen_shot', { uri: 'file:other' });
  expect(openRoute()?.name).toBe('Main');
  act(() => moveApp('foreground'));
  sendEvent('kestrelvane_screen_shot', { uri: 'file:shot' });
  expect(openRoute()).toMatchObject({
    name: 'Share',
    params: { type: 'screen_shot', uri: 'file:shot' },
  });
});

it.each(['ImportKey', 'ImportKeyFromRank', 'UpdateKey', 'GoogleAuthBind'])(
  'does not share a screenshot of the secrets on %s',
  async (route) => {
    await showApp();
    act(() => navigationRef.navigate(route, { exchange: 'binance' }));
    expect(openRoute()?.name).toBe(route);
    sendEvent('kestrelvane_screen_shot', { uri: 'file:secret' });
    expect(openRoute()?.name).toBe(route);
  },
);

it('stores a new version once, and never changes the record of the installation', async () => {
  const read = (name: string) => firstValueFrom(LocalStorage.getObject(`key_app_${name}_info`));
  // Version 1 differs from the app's version 10000, so the version record must be replaced and
  // name 1 as lastVersion. The installation record exists already and must keep its timestamp of
  // 5.
  const installed = { version: 1, timestamp: 5 };
  LocalStorage.setObject('key_app_first_install_info', installed);
  LocalStorage.setObject('key_app_version_info', installed);
  await showApp();
  await waitFor(async () =>
    expect(await read('version')).toMatchObject({ lastVersion: 1, version: 10000 }),
  );
  expect(await read('first_install')).toEqual(installed);
});
