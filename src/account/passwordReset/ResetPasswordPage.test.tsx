/*
 * Tests how the password reset moves between its pages when the service asks for codes and a new
 * password. `forgetPassword` is replaced by a fake that keeps the session's handler and never
 * emits, so each test plays the service by calling `requestAnswers`. The promise it returns
 * settles with what the pages collect.
 */
import type { SessionHandler } from '@kestrelvane/account_client';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { NEVER } from 'rxjs';
import { beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { navigationRef } from '../../navigation/navigationRef';
import { openPage } from '../../start/__fixtures__/openPage';
import { AccountManager } from '../AccountManager';

// Loads the pages beforehand, so that importing them does not use up the time for which the
// `findBy` queries wait.
beforeAll(() =>
  Promise.all([
    import('./ResetPasswordPage'),
    import('../codeEntry/CodeInputPage'),
    import('../setPassword/SetPasswordPage'),
  ]),
);

const heading = (name: string) => screen.findByRole('heading', { name });
const type = async (hint: string, value: string) =>
  fireEvent.change(await screen.findByLabelText(hint), { target: { value } });
const next = () => fireEvent.click(screen.getByRole('button', { name: 'Next step' }));
const openRoutes = () => navigationRef.getRootState()?.routes.map(({ name }) => name);

/**
 * Set only when the page calls `forgetPassword`, which the click at the end of `beforeEach` brings
 * about.
 */
let requestAnswers: (...kinds: string[]) => Promise<object>;

beforeEach(async () => {
  vi.spyOn(AccountManager.shared, 'forgetPassword').mockImplementation((_, handler) => {
    requestAnswers = requestAnswersFrom(handler);
    return NEVER;
  });
  await openPage('ResetPassword');
  await type('Input email address here', 'ada@example.org');
  next();
});

const requestAnswersFrom =
  (handler: SessionHandler) =>
  (...kinds: string[]) => {
    // The handler may open a page at once, so it runs inside `act`. The pages settle the promise
    // later through `resolve` or `reject`.
    const answer = new Promise<object>((resolve, reject) =>
      act(() => handler({ done: false, require: kinds }, resolve, reject)),
    );
    // Avoids an "unhandled rejection" error: when a test fails before it awaits this promise, that
    // error would hide the test's own failure.
    answer.catch(() => {});
    return answer;
  };

async function setPassword() {
  await heading('Set your password');
  await type('Tap to input password', 'secret-word');
  await type('Click here to confirm the password', 'secret-word');
  next();
}

it('returns to the code page when a step asks for a code besides the new password', async () => {
  const first = requestAnswers('email_code');
  await type('Input email code', '111111');
  await first;
  // One request for two answers: the password page opens first, then the code page that is already
  // in the stack.
  const second = requestAnswers('password_secret', 'sms_code');
  await setPassword();
  await type('Input SMS code', '222222');
  await expect(second).resolves.toMatchObject({ password: 'secret-word', sms_code: '222222' });
  // `SetPassword` is gone and `CodeInput` occurs once: the app went back to the open code page
  // instead of stacking another.
  expect(openRoutes()).toEqual(['Main', 'ResetPassword', 'CodeInput']);
});

it('cancels the reset when the user leaves the code page after entering a new password', async () => {
  const answer = requestAnswers('password_secret', 'email_code');
  await setPassword();
  await heading('2-Factor authentication');
  act(() => navigationRef.goBack());
  // The password was already entered, but a request counts as a whole: leaving before the code is
  // given must reject it.
  await expect(answer).rejects.toMatchObject({ code: -10 });
  await waitFor(() => expect(openRoutes()).toEqual(['Main', 'ResetPassword']));
  expect(screen.queryByRole('progressbar')).toBeNull();
});
