import { isVerifyCode } from '../accountRules';
import { type CodeIds, type CodeKind, type VerifyAnswer, VerifyDataKey } from '../verifyKinds';

export type EnteredCodes = Readonly<Record<CodeKind, string>>;

/**
 * The ids after a code was sent again. The code of an SMS can come by a call instead: of these two
 * only the id of the last one stays, and tells which of them the field takes.
 */
export function withSentCode(ids: CodeIds, kind: CodeKind, sent: CodeIds): CodeIds {
  const all = { ...ids, ...sent };
  if (kind !== 'sms_code') return all;
  const { sms_code_id, voice_code_id, ...others } = all;
  return sent.sms_code_id ? { ...others, sms_code_id } : { ...others, voice_code_id };
}

const answerField = (kind: CodeKind, ids: CodeIds) =>
  kind === 'sms_code' && 'voice_code_id' in ids ? 'voice_code' : VerifyDataKey[kind];

/** What goes back to the service; nothing while one of the codes can't be right. */
export function buildVerifyAnswer(
  kinds: readonly CodeKind[],
  typed: EnteredCodes,
  ids: CodeIds,
): VerifyAnswer | undefined {
  const answer: VerifyAnswer = { ...ids };
  for (const kind of kinds) {
    if (!isVerifyCode(typed[kind])) return undefined;
    answer[answerField(kind, ids)] = typed[kind];
  }
  return answer;
}
