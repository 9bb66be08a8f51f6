/*
 * Checks that an answer pairs each entered code with the ids of the latest sending, whichever
 * channel brought it.
 */
import { expect, it } from 'vitest';
import type { CodeIds } from '../verifyKinds';
import { buildVerifyAnswer, withSentCode } from './codeAnswer';

/**
 * Differ from each other, so that a code under the wrong name fails the test.
 */
const codes = { sms_code: '222222', email_code: '111111', verify_otp: '333333' };
const first: CodeIds = { sms_code_id: 's1', email_code_id: 'e1' };

it.each<[string, CodeIds[], object]>([
  ['the first SMS', [], { sms_code: '222222', sms_code_id: 's1' }],
  ['a call', [{ voice_code_id: 'v1' }], { voice_code: '222222', voice_code_id: 'v1' }],
  [
    'an SMS after a call',
    [{ voice_code_id: 'v1' }, { sms_code_id: 's2' }],
    { sms_code: '222222', sms_code_id: 's2' },
  ],
])('sends the code of %s under the name of its channel', (_, sent, expected) => {
  // Replays the replies in order: s1, then v1, then s2 leaves only s2 beside e1.
  const ids = sent.reduce((known, reply) => withSentCode(known, 'sms_code', reply), first);
  // The id e1 is expected although no e-mail code is asked for, because the answer starts as a
  // copy of all known ids.
  expect(buildVerifyAnswer(['sms_code', 'verify_otp'], codes, ids)).toEqual({
    ...expected,
    otp_code: '333333',
    email_code_id: 'e1',
  });
});

it('keeps the id of the SMS when an e-mail is sent again, and sends no code that is too short', () => {
  const ids = withSentCode(first, 'email_code', { email_code_id: 'e2' });
  expect(buildVerifyAnswer(['sms_code', 'email_code'], codes, ids)).toEqual({
    sms_code: '222222',
    sms_code_id: 's1',
    email_code: '111111',
    email_code_id: 'e2',
  });
  // Five digits in one code are enough to withhold the whole answer, even though the SMS code is
  // complete.
  expect(
    buildVerifyAnswer(['sms_code', 'email_code'], { ...codes, email_code: '11111' }, ids),
  ).toBe(undefined);
});
