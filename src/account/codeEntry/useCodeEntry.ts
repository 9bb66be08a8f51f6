import { toast } from '@kestrelvane/quilmo_trade_ui';
import { useStr } from '@kestrelvane/ui_base';
import { useEffect, useState } from 'react';
import { showToast } from '../../device/nativeHelpers';
import { parseErrorTips } from '../accountErrorTips';
import type { CodeIds, CodeKind, VerifyAnswer } from '../verifyKinds';
import type { CodeInputParams } from './CodeInputParams';
import { buildVerifyAnswer, type EnteredCodes, withSentCode } from './codeAnswer';

const SHOWN_ORDER: CodeKind[] = ['sms_code', 'email_code', 'verify_otp'];
const AUTHENTICATOR_ONLY: CodeKind[] = ['verify_otp'];
const NO_IDS: CodeIds = {};
const NOTHING_TYPED: EnteredCodes = { sms_code: '', email_code: '', verify_otp: '' };

const isSame = (one: CodeIds, other: CodeIds) =>
  one.sms_code_id === other.sms_code_id && one.email_code_id === other.email_code_id;

/** What is typed and sent on the page for codes. It stays open from one step to the next. */
export function useCodeEntry({
  verifyTypes = AUTHENTICATOR_ONLY,
  codeIds = NO_IDS,
  verify_failed,
  verify,
}: Partial<CodeInputParams>) {
  const str = useStr();
  const [typed, setTyped] = useState(NOTHING_TYPED);
  const [ids, setIds] = useState(codeIds);
  const [isLoading, setLoading] = useState(false);

  const [step, setStep] = useState({ verifyTypes, codeIds, verify_failed });
  if (step.verifyTypes !== verifyTypes || step.verify_failed !== verify_failed) {
    setStep({ verifyTypes, codeIds, verify_failed });
    setLoading(false);
    // After a wrong code the same step comes again, with ids older than those of a code that the
    // user has had sent meanwhile.
    if (!isSame(step.codeIds, codeIds)) setIds(codeIds);
    if (verify_failed) setTyped(NOTHING_TYPED);
  }
  useEffect(() => {
    if (verify_failed) toast(parseErrorTips(verify_failed));
  }, [verify_failed]);

  const shown = SHOWN_ORDER.filter((kind) => verifyTypes.includes(kind));

  const submit = (answer: VerifyAnswer) =>
    // The last digit is drawn first.
    setTimeout(() => {
      setLoading(true);
      verify?.(answer);
    });

  return {
    shown,
    typed,
    isLoading,
    isComplete: shown.every((kind) => typed[kind]),

    type(kind: CodeKind, text: string) {
      const next = { ...typed, [kind]: text };
      setTyped(next);
      const answer = verifyTypes.length === 1 ? buildVerifyAnswer(shown, next, ids) : undefined;
      if (answer) submit(answer);
    },

    /** Takes the ids that came with a code sent again. */
    onSent: (kind: CodeKind, sent: CodeIds) => setIds((known) => withSentCode(known, kind, sent)),

    confirm() {
      const answer = buildVerifyAnswer(shown, typed, ids);
      if (answer) submit(answer);
      else showToast(str('invalid_verification_code_toast'));
    },
  };
}
