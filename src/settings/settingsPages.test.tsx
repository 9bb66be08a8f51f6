/*
 * Tests the settings pages by opening them by route and acting on them as a user would. The
 * account is set by dispatching to the app's shared store, and only the outer edges are replaced:
 * the native push module, the access token and the axios adapter. The tests about timing hold back
 * the server's answer until the page has reached the state in question.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import axios, { AxiosError } from 'axios';
import { NativeModules } from 'react-native';
import { of } from 'rxjs';
import { beforeAll, expect, it, vi } from 'vitest';
import { AccountManager } from '../account/AccountManager';
import { openPage } from '../start/__fixtures__/openPage';
import { AppState } from '../start/AppState';
import { DataProviderConfigure } from '../start/hostServices';

// Loaded modules are cached, so loading these pages does not use up the waiting time of the first
// queries.
beforeAll(() => Promise.all([import('./SettingsPage'), import('./RuntimeStatePage')]));

/**
 * The store is shared by all tests, so each one sets the account before its page opens. Without
 * `userId`, nobody is signed in.
 */
async function open(route: string, userId?: string) {
  AppState.store.dispatch({ type: 'type_account_init', data: { userId } });
  await openPage(route);
}

it('hides the settings that need an account until the user signs in', async () => {
  await open('Settings');
  await screen.findByText('Dark mode');
  const forUsers = ['Create bot button settings', 'Notification Settings', 'Hide small holdings'];
  // Proves something only because the line above has waited for a row that needs no account; on a
  // page not yet drawn, nothing would be found either.
  expect(forUsers.filter((title) => screen.queryByText(title))).toEqual([]);

  // The page is not opened again: it has to react to the sign-in while it is open.
  act(() => AppState.store.dispatch({ type: 'type_account_init', data: { userId: '1' } }));
  expect(forUsers.filter((title) => screen.queryByText(title))).toEqual(forUsers);
});

it('shows an error for a push value that cannot be read, and still shows the others', async () => {
  vi.spyOn(NativeModules.PushService, 'getInstallationId').mockRejectedValue(new Error('none'));
  vi.spyOn(NativeModules.PushService, 'getToken').mockResolvedValue('push-token');
  await open('RuntimeState');
  const facts = async () => (await screen.findAllByRole('button')).map((fact) => fact.textContent);
  // Title and value are joined without a space, so "FI id" and "error" read "FI iderror". The wait
  // is needed because these facts start as "loading".
  await waitFor(async () =>
    expect(await facts()).toEqual(expect.arrayContaining(['FI iderror', 'FCM tokenpush-token'])),
  );
  expect(screen.queryByText('User id')).toBeNull();
});

it('finds a currency although the keyboard has added a space', async () => {
  await open('ExchangeRate');
  fireEvent.click(await screen.findByRole('button', { name: 'Search currencies' }));
  fireEvent.change(screen.getByRole('textbox'), { target: { value: 'eur ' } });
  // `getByText` throws if there is no match, so this line is the assertion.
  screen.getByText('EUR');
});

it('shows the saved notification settings when the answer to a change is lost', async () => {
  // Stands for the server's copy. The `set` request changes it and then fails, as when the change
  // arrives but the response is lost.
  const saved = { bot_report: true, price_change: true };
  const requests: string[] = [];
  DataProviderConfigure();
  vi.spyOn(AccountManager.shared, 'requireAccessToken').mockReturnValue(of('token'));
  axios.defaults.adapter = async (config) => {
    // Gives "set" or "all" for the two notification requests and undefined for other addresses,
    // which are not recorded.
    const [, request] = /notification_setting\/(\w+)/.exec(config.url ?? '') ?? [];
    if (request) requests.push(request);
    if (request === 'set') {
      Object.assign(saved, JSON.parse(config.data));
      throw new AxiosError('Network Error', 'ERR_NETWORK');
    }
    return { data: { code: 0, data: saved }, status: 200, statusText: 'OK', headers: {}, config };
  };
  await open('NotificationSetting', '1');
  const botAlert = await screen.findByRole('switch', { name: 'Bot Alert' });
  fireEvent.click(botAlert);
  // The setting must be fetched after the save. The switch goes off with the tap and on again with
  // the error, so only this fetch can turn it off for the last check.
  await waitFor(() => expect(requests.slice(-2)).toEqual(['set', 'all']));
  await waitFor(() => expect(botAlert).toHaveProperty('checked', false));
});

/** The push service sends `data` as the user's setting only when the returned function is called. */
function delaySetting(data: unknown): () => void {
  // Does nothing until the page has asked for the setting, so a test must wait for the page before
  // it sends the answer.
  let sendAnswer = () => {};
  DataProviderConfigure();
  vi.spyOn(AccountManager.shared, 'requireAccessToken').mockReturnValue(of('token'));
  axios.defaults.adapter = (config) =>
    new Promise((resolve) => {
      // Other requests, a save among them, stay unanswered for the whole test.
      if (!config.url?.includes('notification_setting/all')) return;
      const response = { status: 200, statusText: 'OK', headers: {}, config };
      sendAnswer = () => resolve({ ...response, data: { code: 0, data } });
    });
  // Looks up `sendAnswer` when called. Returning the variable itself would hand out the empty
  // function from above.
  return () => sendAnswer();
}

it.each([null, { bot_report: 'on' }])('offers no switches for the answer %j', async (data) => {
  const sendAnswer = delaySetting(data);
  await open('NotificationSetting', '1');
  // The switches are on the page before any answer, so their absence at the end is the effect of
  // the answer.
  await screen.findByRole('switch', { name: 'Bot Alert' });
  await act(async () => sendAnswer());
  await waitFor(() => expect(screen.queryByRole('switch', { name: 'Bot Alert' })).toBeNull());
});

it('does not turn a switch back when an older response arrives after the tap', async () => {
  const sendAnswer = delaySetting({ bot_report: true, price_change: true });
  await open('NotificationSetting', '1');
  const priceAlert = await screen.findByRole('switch', { name: 'Picks Coin Alert' });
  expect(priceAlert).toHaveProperty('checked', true);
  fireEvent.click(priceAlert);
  // This answer still says true for the switch that the tap has just turned off, while the save is
  // still running.
  await act(async () => sendAnswer());
  // Gives a wrong update time to appear. A `waitFor` would pass at once, because the value is
  // already right before the answer is handled.
  await act(() => new Promise((resolve) => setTimeout(resolve, 50)));
  expect(priceAlert).toHaveProperty('checked', false);
});
