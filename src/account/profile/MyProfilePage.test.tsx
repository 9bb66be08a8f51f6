/*
 * Tests changing the nickname from the profile page, through the real dialog and store. The first
 * test replaces the network with an adapter that holds a small user record. The second looks at
 * the text field alone, for users who have no name yet.
 */
import { fireEvent, screen, waitFor } from '@testing-library/react';
import axios, { AxiosError } from 'axios';
import { of } from 'rxjs';
import { beforeAll, expect, it, vi } from 'vitest';
import { openPage } from '../../start/__fixtures__/openPage';
import { AppState } from '../../start/AppState';
import { DataProviderConfigure } from '../../start/hostServices';
import { AccountManager } from '../AccountManager';

beforeAll(() => import('./MyProfilePage'));

it('shows the new username although the answer to the change was lost', async () => {
  // The service's side of the user: the adapter below changes this record and answers from it.
  const user = { user_id: '1', accounts: [], nickname: 'Demo' };
  DataProviderConfigure();
  const { shared } = AccountManager;
  const token = { use: 'access', token: 'token', expireAt: 0 } as const;
  // Replaces both sources of tokens, so that requests go out without a real sign-in.
  vi.spyOn(shared, 'requireAccessToken').mockReturnValue(of(token.token));
  vi.spyOn(shared.kvAccount, 'getAccessToken').mockResolvedValue(token);
  axios.defaults.adapter = async (config) => {
    if (config.url?.includes('update_nickname')) {
      // The name is stored before the error is thrown: the service has done its work, and only the
      // answer is lost.
      Object.assign(user, JSON.parse(config.data));
      throw new AxiosError('Network Error', 'ERR_NETWORK');
    }
    // Answers with a copy, so that later changes to `user` cannot reach the store by a shared
    // reference.
    const data = { code: 0, data: { done: true, data: { ...user } } };
    return { data, status: 200, statusText: 'OK', headers: {}, config };
  };
  AppState.store.dispatch({
    type: 'type_account_init',
    data: { userId: '1', accounts: [], nickname: 'Demo' },
  });
  await openPage('MyProfile');

  fireEvent.click(await screen.findByRole('button', { name: /Username/ }));
  fireEvent.change(await screen.findByRole('textbox'), { target: { value: 'Ada' } });
  fireEvent.click(screen.getByText('Confirm'));
  // The failed update brings no name, so 'Ada' can only come from the refresh that follows the
  // failure.
  await waitFor(() => expect(AppState.store.getState().accountInfo.nickname).toBe('Ada'));
});

it.each([
  ['without a name', ''],
  ['who has confirmed the text for a missing name', 'Username not set'],
])('lets a user %s type one at once, also after a click in the field', async (_, nickname) => {
  AppState.store.dispatch({
    type: 'type_account_init',
    data: { userId: '2', accounts: [{ account: 'ada@app.test', account_type: 'email' }], nickname },
  });
  await openPage('MyProfile');
  fireEvent.click(await screen.findByRole('button', { name: /Username/ }));
  const field = await screen.findByRole<HTMLInputElement>('textbox');
  const { value, selectionStart, selectionEnd } = field;
  // The whole text is selected, so the first letter typed replaces it.
  expect(value.slice(selectionStart ?? 0, selectionEnd ?? 0)).toBe('Username not set');
  // Imitates a click, which moves the cursor to the end and drops the selection. The text has 16
  // letters and the field takes 15, so nothing could be typed unless the field is emptied.
  field.setSelectionRange(value.length, value.length);
  fireEvent.mouseDown(field);
  fireEvent.mouseUp(field);
  expect(field.value).toBe('');
});
