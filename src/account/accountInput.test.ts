/*
 * Checks the account, password and code rules and the error texts with tables of inputs and
 * results. The native toast is a spy that is reset before each case, so a case can tell whether an
 * input was refused silently or with a message. `str` returns the id it gets, so the input cases
 * compare message ids, while the error cases compare finished English texts.
 */
import { NativeModules } from 'react-native';
import { beforeEach, expect, it, vi } from 'vitest';
import { parseErrorTips } from './accountErrorTips';
import { checkAccountIsCanPress, checkAndGetAccount, checkAndGetPassword } from './accountInput';
import { type AccountKind, isVerifyCode } from './accountRules';

const toast = vi.spyOn(NativeModules.Toast, 'show');
beforeEach(() => toast.mockReset());

const str = (id: string) => id;
const MAIL = 'invalid_username_toast_email';
const PHONE = 'invalid_username_toast_phone';

it.each<[AccountKind, string, string | undefined, string?]>([
  ['email', ' ada.l+x@mail-1.example.org ', 'ada.l+x@mail-1.example.org'],
  ['email', '\u200b\u202aada@example.org\u202c.\u200b ', 'ada@example.org'],
  ['email', 'ada@example.org;', 'ada@example.org'],
  ['email', 'write to a@b.co', 'write to a@b.co'],
  ['email', '+886912345678', undefined, MAIL],
  ['email', 'ada@example', undefined, MAIL],
  ['email', 'ada@-a.co', undefined, MAIL],
  ['phone_number', ' +886912345678', '+886912345678'],
  ['phone_number', '+12', undefined, PHONE],
  ['phone_number', '+886', undefined, PHONE],
  ['phone_number', '886912345678', undefined, PHONE],
  ['', 'a@b.co', 'a@b.co'],
  ['', '+123', '+123'],
  ['', 'ada', undefined, PHONE],
])('reads the account of kind "%s" from "%s"', (kind, text, account, tip) => {
  // The check for the button must agree with the final one but stay silent, so the toast is
  // examined between the two calls.
  expect(checkAccountIsCanPress(kind, text)).toBe(account !== undefined);
  expect(toast).not.toHaveBeenCalled();
  expect(checkAndGetAccount(kind, text, str)).toBe(account);
  expect(toast.mock.calls).toEqual(tip ? [[tip]] : []);
});

// Both limits, 8 and 16 characters, are inclusive and count after trimming. The line break inside
// the last text fails because `.` in the pattern doesn't match it, although the length would fit.
it.each([
  [' 12345678 ', '12345678'],
  ['1234567890123456', '1234567890123456'],
  ['1234567', undefined],
  ['12345678901234567', undefined],
  ['1234\n5678', undefined],
])('reads the password from "%s"', (text, password) => {
  expect(checkAndGetPassword(text, str)).toBe(password);
  expect(toast).toHaveBeenCalledTimes(password ? 0 : 1);
});

it.each([
  ['123456', true],
  ['12345', false],
  ['1234567', false],
  ['12345a', false],
])('accepts %s as a code: %s', (text, isCode) => {
  expect(isVerifyCode(text)).toBe(isCode);
});

// Code -99998 has a fixed tip, so its message is dropped. Code -99900 has none, so its message
// decides: "Network Error" gives the text with two dots, and "status:500" is shown after the code.
it.each([
  [undefined, 'Unknown error'],
  ['', 'Unknown error'],
  ['not logged in', 'not logged in'],
  [{ code: -4209 }, 'Wrong verification code'],
  [{ code: -4212, message: 'refused type=sms' }, 'Wrong SMS code'],
  [{ code: -4212 }, 'Wrong verification code'],
  [{ code: -99998, message: 'timeout of 10000ms exceeded' }, 'Network error'],
  [{ message: 'Network request failed' }, 'Network error.'],
  [{ code: -99900, message: 'unexpected response: Network Error' }, 'Network error..'],
  [{ code: -99900, message: 'status:500' }, '-99900: status:500'],
  [new Error('seesion_id not matched'), 'seesion_id not matched'],
])('shows for %o: %s', (error, text) => {
  expect(parseErrorTips(error)).toBe(text);
});

it('tells a user with a rejected SMS code to wait a minute', () => {
  const texts = [false, true].map((isLimited) => parseErrorTips({ code: -3210 }, isLimited));
  expect(texts).toEqual([
    expect.stringContaining('frequently'),
    expect.stringContaining('1 minute'),
  ]);
});
