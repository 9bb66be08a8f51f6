import { isVerifyCode } from '../accountRules';
import { type CodeIds, type CodeKind, type VerifyAnswer, VerifyDataKey } from '../verifyKinds';

export type EnteredCodes = Readonly<Record<CodeKind, string>>;

/**
 * Adds the ids of a code that was sent to the user again. A phone number can get its code by SMS or
 * by phone call: only the last id is kept, because it decides which of the two the answer names.
 */
export function withSentCode(ids: CodeIds, kind: CodeKind, sent: CodeIds): CodeIds {
  const all = { ...ids, ...sent };
  if (kind !== 'sms_code') return all;
  const { sms_code_id, voice_code_id, ...others } = all;
  return sent.sms_code_id ? { ...others, sms_code_id } : { ...others, voice_code_id };
}

const answerField = (kind: CodeKind, ids: CodeIds) =>
  kind === 'sms_code' && 'voice_code_id' in ids ? 'voice_code' : VerifyDataKey[kind];

/**
 * The answer for the service: the entered codes and their ids. Undefined while a code is
 * incomplete.
 */
export function buildVerifyAnswer(
  kinds: readonly CodeKind[],
  codes: EnteredCodes,
  ids: CodeIds,
): VerifyAnswer | undefined {
  const answer: VerifyAnswer = { ...ids };
  for (const kind of kinds) {
    if (!isVerifyCode(codes[kind])) return undefined;
    answer[answerField(kind, ids)] = codes[kind];
  }
  return answer;
}
