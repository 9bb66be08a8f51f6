import { act, render, screen, waitFor } from '@testing-library/react';
import { NativeModules } from 'react-native';
import { beforeAll, expect, it, vi } from 'vitest';
import { navigationRef } from '../navigation/navigationRef';
import { App } from '../start/App';
import { AppState } from '../start/AppState';

beforeAll(() => Promise.all([import('./SettingsPage'), import('./RuntimeStatePage')]));

async function open(route: string, userId?: string) {
  AppState.store.dispatch({ type: 'type_account_init', data: { userId } });
  render(<App />);
  await waitFor(() => expect(navigationRef.isReady()).toBe(true));
  act(() => navigationRef.navigate(route));
}

it('offers only what serves somebody who is not signed in, and the rest with the user', async () => {
  await open('Settings');
  await screen.findByText('Dark mode');
  const forUsers = ['Create bot button settings', 'Notification Settings', 'Hide small holdings'];
  expect(forUsers.filter((title) => screen.queryByText(title))).toEqual([]);

  act(() => AppState.store.dispatch({ type: 'type_account_init', data: { userId: '1' } }));
  expect(forUsers.filter((title) => screen.queryByText(title))).toEqual(forUsers);
});

it('tells of each push value by itself whether it can be had', async () => {
  vi.spyOn(NativeModules.PushService, 'getInstallationId').mockRejectedValue(new Error('none'));
  vi.spyOn(NativeModules.PushService, 'getToken').mockResolvedValue('push-token');
  await open('RuntimeState');
  const facts = async () => (await screen.findAllByRole('button')).map((one) => one.textContent);
  await waitFor(async () =>
    expect(await facts()).toEqual(expect.arrayContaining(['FI iderror', 'FCM tokenpush-token'])),
  );
  expect(screen.queryByText('User id')).toBeNull();
});
