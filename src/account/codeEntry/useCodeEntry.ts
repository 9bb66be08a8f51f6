import { toast } from '@kestrelvane/quilmo_trade_ui';
import { useStr } from '@kestrelvane/ui_base';
import { useEffect, useState } from 'react';
import { showToast } from '../../device/nativeHelpers';
import { parseErrorTips } from '../accountErrorTips';
import type { CodeIds, CodeKind, VerifyAnswer } from '../verifyKinds';
import type { CodeInputParams } from './CodeInputParams';
import { buildVerifyAnswer, type EnteredCodes, withSentCode } from './codeAnswer';

const DISPLAY_ORDER: CodeKind[] = ['sms_code', 'email_code', 'verify_otp'];
const AUTHENTICATOR_ONLY: CodeKind[] = ['verify_otp'];
const NO_IDS: CodeIds = {};
const NO_CODES: EnteredCodes = { sms_code: '', email_code: '', verify_otp: '' };

const areSameIds = (one: CodeIds, other: CodeIds) =>
  one.sms_code_id === other.sms_code_id && one.email_code_id === other.email_code_id;

/**
 * State of the page for verification codes: the codes that the user has entered, and the ids of the
 * codes that the service has sent. The page stays open while the service asks for further codes.
 */
export function useCodeEntry({
  verifyTypes = AUTHENTICATOR_ONLY,
  codeIds = NO_IDS,
  verify_failed,
  verify,
}: Partial<CodeInputParams>) {
  const str = useStr();
  const [codes, setCodes] = useState(NO_CODES);
  const [ids, setIds] = useState(codeIds);
  const [isLoading, setLoading] = useState(false);

  const [request, setRequest] = useState({ verify, codeIds });
  if (request.verify !== verify) {
    setRequest({ verify, codeIds });
    setLoading(false);
    // After a wrong code, the service asks again with the ids of its first codes. If the user has
    // requested newer codes since, keep the ids of those.
    if (!areSameIds(request.codeIds, codeIds)) setIds(codeIds);
    if (verify_failed) setCodes(NO_CODES);
  }
  useEffect(() => {
    if (verify_failed) toast(parseErrorTips(verify_failed));
  }, [verify_failed]);

  const codeKinds = DISPLAY_ORDER.filter((kind) => verifyTypes.includes(kind));

  const submit = (answer: VerifyAnswer) =>
    // Submits the codes in a timeout, so that the page shows the last digit first.
    setTimeout(() => {
      setLoading(true);
      verify?.(answer);
    });

  return {
    codeKinds,
    codes,
    isLoading,
    /** Whether no field is empty. The codes may still be too short. */
    isFilled: codeKinds.every((kind) => codes[kind]),

    enterCode(kind: CodeKind, text: string) {
      const newCodes = { ...codes, [kind]: text };
      setCodes(newCodes);
      const isOnlyCode = verifyTypes.length === 1;
      const answer = isOnlyCode ? buildVerifyAnswer(codeKinds, newCodes, ids) : undefined;
      if (answer) submit(answer);
    },

    addCodeIds: (kind: CodeKind, sent: CodeIds) =>
      setIds((known) => withSentCode(known, kind, sent)),

    confirm() {
      const answer = buildVerifyAnswer(codeKinds, codes, ids);
      if (answer) submit(answer);
      else showToast(str('invalid_verification_code_toast'));
    },
  };
}
