import type { AccountStep } from '@kestrelvane/account_client';
import { NativeModules } from 'react-native';
import { defer, of } from 'rxjs';
import { beforeEach, expect, it, vi } from 'vitest';
import { AccountSession, type RequestVerifyData } from './AccountSession';

let prompts: string[];

const codes = { email_code: '111111', sms_code: '222222', verify_otp: '333333' };
/**
 * The answer's field for each kind of code. Only the authenticator's differs: `verify_otp` is
 * answered as `otp_code`.
 */
const dataKeys = { email_code: 'email_code', sms_code: 'sms_code', verify_otp: 'otp_code' };

/**
 * Answers at once. For `sms_code` and `verify_otp` it logs the single entry `sms_code+verify_otp`,
 * which shows that one page asks for both codes.
 */
const codePage: RequestVerifyData = (kinds, _tokenData, codeIds, _failed, verify) => {
  prompts.push(kinds.join('+'));
  verify({ ...codeIds, ...Object.fromEntries(kinds.map((kind) => [dataKeys[kind], codes[kind]])) });
};

class Session extends AccountSession {
  /**
   * Logs on subscription, so the entry marks when the session really asks for the password.
   */
  getPassword = () =>
    defer(() => {
      prompts.push('password');
      return of('secret-word');
    });
}

const captcha = vi.spyOn(NativeModules.Login, 'getGeeTestAuth');
beforeEach(() => {
  prompts = [];
  // Installed again before each test, because some tests make the captcha reject. It returns the
  // challenge it got, so the expected `{ id: 1 }` also proves that the JSON text was parsed.
  captcha.mockImplementation(async (challenge) => {
    prompts.push('captcha');
    return { solved: challenge };
  });
});

/**
 * Holds both code ids in every step, so the answers show that only the id of a required code is
 * sent.
 */
const data = { captcha_data: '{"id":1}', email_code_id: 'e1', sms_code_id: 's1' };

const stepOf = (...required: string[]): AccountStep => ({ done: false, require: required, data });

const answer = (session: AccountSession, step: AccountStep) =>
  new Promise((resolve, reject) => session.sessionHandler(step, resolve, reject));

const solved = { captcha_response: { solved: { id: 1 } } };
const password = { password: 'secret-word' };
const email = { email_code: '111111', email_code_id: 'e1' };

// Columns: required kinds, expected prompts, merged answer, session fields. Codes come last
// whatever their place in the step, except at a sign-up, where they come first.
it.each<[string[], string[], object, Partial<AccountSession>?]>([
  [[], [], {}],
  [['verify_captcha', 'verify_password'], ['captcha', 'password'], { ...solved, ...password }],
  [
    ['sms_code', 'verify_password', 'otp_code', 'verify_captcha'],
    ['password', 'captcha', 'sms_code+verify_otp'],
    { ...solved, ...password, sms_code: '222222', sms_code_id: 's1', otp_code: '333333' },
  ],
  [
    ['password_secret', 'email_code'],
    ['email_code', 'password'],
    { ...email, ...password },
    { isSignUp: true },
  ],
  [['verify_code'], ['email_code'], { verify_code: '111111' }],
  [['verify_code'], ['sms_code'], { verify_code: '222222' }, { verifyCodeType: 'sms_code' }],
])('answers %s by asking for %s', async (required, expectedPrompts, expected, fields) => {
  // `Object.assign` skips undefined, so rows without fields keep the session's defaults.
  const session = Object.assign(new Session(codePage), fields);
  await expect(answer(session, stepOf(...required))).resolves.toEqual(expected);
  expect(prompts).toEqual(expectedPrompts);
});

it('sends a code that came by phone call as a voice code', async () => {
  // There is no `email_code` to move to `verify_code` here, so the answer must pass through
  // unchanged.
  const voiceAnswer = { voice_code: '4', voice_code_id: 'v1' };
  const session = new Session((_kinds, _tokenData, _codeIds, _failed, verify) =>
    verify(voiceAnswer),
  );
  await expect(answer(session, stepOf('verify_code'))).resolves.toEqual(voiceAnswer);
});

it('fails for an unknown kind of verification, and when the captcha fails', async () => {
  const failure = { code: -1, message: 'verify type not support' };
  await expect(answer(new Session(codePage), stepOf('voice_code'))).rejects.toEqual(failure);
  captcha.mockRejectedValue(new Error('broken'));
  await expect(answer(new Session(codePage), stepOf('verify_captcha'))).rejects.toThrow('broken');
});

const canceled = { code: -10, message: 'Canceled by user' };

it('ends the operation when the user closes the captcha', async () => {
  captcha.mockRejectedValue({ code: '-10' });
  const onCancel = vi.fn();
  const session = new Session(codePage, onCancel);
  await expect(answer(session, stepOf('verify_captcha', 'email_code'))).rejects.toEqual(canceled);
  expect(onCancel).toHaveBeenCalledOnce();
  // Proofs are collected one after the other, so the failed captcha keeps the e-mail code page
  // from opening.
  expect(prompts).toEqual([]);
});

it('cancels the operation when the user leaves, and opens no page for a later step', async () => {
  // Never calls `verify`, so the operation stays pending until `cancel` ends it.
  const showCodePage = vi.fn<RequestVerifyData>();
  const session = new Session(showCodePage);
  const waiting = answer(session, stepOf('email_code'));
  session.cancel();
  await expect(waiting).rejects.toEqual(canceled);
  await expect(answer(session, stepOf('sms_code'))).rejects.toEqual(canceled);
  expect(showCodePage).toHaveBeenCalledOnce();
});
