/*
 * Tests the code page inside the running app: each case starts the app, opens the page through
 * `navigationRef` and uses the fields and buttons as a user would. `verify` and `cancel` are mocks
 * passed as route params, so their calls show what the page collected and when it gave up. As the
 * page calls `verify` from a timeout, the cases wait with `settle` before they look, also where
 * they expect no call.
 */
import { act, fireEvent, screen } from '@testing-library/react';
import { NativeModules } from 'react-native';
import { beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { pressBack } from '../../../web/phone/BackHandler';
import { navigationRef } from '../../navigation/navigationRef';
import { showApp } from '../../start/__fixtures__/openPage';
import type { CodeInputParams } from './CodeInputParams';

// Loads the page's module in advance, so no case has to wait for this import.
beforeAll(() => import('./CodeInputPage'));

const toast = vi.spyOn(NativeModules.Toast, 'show');
const verify = vi.fn();
const cancel = vi.fn();
const codeIds = { sms_code_id: 's1' };

beforeEach(async () => {
  vi.clearAllMocks();
  await showApp();
});

const open = (params: Partial<CodeInputParams>) =>
  act(() => navigationRef.navigate('CodeInput', { codeIds, verify, cancel, ...params }));
const type = async (hint: RegExp, code: string) =>
  fireEvent.change(await screen.findByLabelText(hint), { target: { value: code } });
const confirm = () => fireEvent.click(screen.getByRole('button', { name: 'Confirm' }));
/** Waits for the timeout in which the page calls `verify`. */
const settle = () => act(() => new Promise((resolve) => setTimeout(resolve, 20)));

// Five digits must not submit. In " 123 456." the blanks and the full stop are dropped, which
// leaves the six digits 123456. They reach `verify` together with the code ids from the params.
it('submits a single code as soon as it has six digits, also when pasted from a message', async () => {
  open({ verifyTypes: ['verify_otp'] });
  await type(/Authenticator/, '12345');
  await settle();
  expect(verify).not.toHaveBeenCalled();
  await type(/Authenticator/, ' 123 456.');
  await settle();
  expect(verify.mock.calls).toEqual([[{ ...codeIds, otp_code: '123456' }]]);
});

it('submits several codes together, and only when all have six digits', async () => {
  open({ verifyTypes: ['verify_otp', 'sms_code'] });
  const suggestions = screen
    .getAllByRole<HTMLInputElement>('textbox')
    .map((field) => field.autocomplete);
  // The SMS field comes first although the params name the authenticator first, so the order on
  // the page isn't that of `verifyTypes`.
  expect(suggestions).toEqual(['one-time-code', 'off']);
  await type(/SMS/, '12345');
  await type(/Authenticator/, '654321');
  confirm();
  expect(toast).toHaveBeenCalledWith('The verification code is a 6-digit number');
  await type(/SMS/, '123456');
  // With two fields, completing the last code must not submit by itself: `verify` is called only
  // after the button is pressed.
  await settle();
  expect(verify).not.toHaveBeenCalled();
  confirm();
  await settle();
  expect(verify.mock.calls).toEqual([[{ ...codeIds, sms_code: '123456', otp_code: '654321' }]]);
});

// The two cases take different ways out: with a screen below, the page goes back; without one, it
// is replaced by the main screen. Both remove the page, and `cancel` must run exactly once.
it.each([
  ['above another screen', 'Settings'],
  ['without a screen below', undefined],
])('cancels the operation once when the back key closes the page %s', async (_, below) => {
  const routes = [...(below ? [{ name: below }] : []), { name: 'CodeInput', params: { cancel } }];
  act(() => navigationRef.reset({ index: routes.length - 1, routes }));
  await screen.findByRole('heading', { name: '2-Factor authentication' });
  act(() => void pressBack());
  expect(cancel).toHaveBeenCalledOnce();
  expect(navigationRef.getCurrentRoute()?.name).not.toBe('CodeInput');
});
