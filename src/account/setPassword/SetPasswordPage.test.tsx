/*
 * Opens the password page with mock callbacks as its route params, then fills in and leaves the
 * form as a user would. Each test looks at both callbacks, because a visit must end in either a
 * commit or a cancel, not both.
 */
import { act, fireEvent, screen } from '@testing-library/react';
import { NativeModules } from 'react-native';
import { beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { navigationRef } from '../../navigation/navigationRef';
import { openPage } from '../../start/__fixtures__/openPage';

beforeAll(() => import('./SetPasswordPage'));

const toast = vi.spyOn(NativeModules.Toast, 'show');
const commitPassword = vi.fn();
const cancel = vi.fn();

beforeEach(async () => {
  vi.clearAllMocks();
  await openPage('SetPassword', { commitPassword, cancel });
});

const enter = async (first: string, second: string) => {
  fireEvent.change(await screen.findByLabelText('Tap to input password'), {
    target: { value: first },
  });
  fireEvent.change(screen.getByLabelText('Click here to confirm the password'), {
    target: { value: second },
  });
  fireEvent.click(screen.getByRole('button', { name: 'Next step' }));
};
const leave = () => act(() => navigationRef.goBack());

// 'short' has 5 characters and fails the length check, before the two entries are compared.
// 'secret-word' has 11 and passes it, so that row reaches the comparison.
it.each([
  ['short', 'short', '8-16 characters only'],
  ['secret-word', 'secret-wort', 'The two passwords are not the same'],
])('rejects %s confirmed as %s, and cancels when the user leaves', async (first, second, text) => {
  await enter(first, second);
  expect(toast).toHaveBeenCalledWith(text);
  expect(commitPassword).not.toHaveBeenCalled();
  leave();
  expect(cancel).toHaveBeenCalledOnce();
});

it('submits the password once, without the spaces around it', async () => {
  await enter(' secret-word ', 'secret-word');
  // The mock doesn't close the page, so the button can be pressed again after the commit. This
  // press must add no second call.
  fireEvent.click(screen.getByRole('button', { name: 'Next step' }));
  leave();
  expect(commitPassword.mock.calls).toEqual([['secret-word']]);
  expect(cancel).not.toHaveBeenCalled();
});
