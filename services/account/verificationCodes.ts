/*
 * Sends one verification code by mail, text message or voice. The token in the `authorization`
 * header is looked up as a grant of a running operation first, and otherwise must be the access
 * token of a signed-in user. It decides which accounts may receive the code.
 */
import { answer, refusalCode, refuse } from '../core/reply';
import type { Services } from '../core/services';
import { filledText, list, oneOf, record } from '../core/shapes';
import { accountsOf } from './accountState';
import { codeActions, sendCodeAgain } from './codes';
import { userOfToken } from './users';

const readPayload = record({
  action: oneOf(...codeActions),
  language: filledText,
  code_types: list(oneOf('email', 'sms', 'voice')),
});

/** Sends a code again during an operation, or a new code to a signed-in user. */
export function verificationCodes({ router, state, log }: Services): void {
  router.post(
    'accountServiceHost',
    '/account/send_verification_code',
    { access: 'open', commonParameters: false },
    ({ headers, body }) => {
      const { action, code_types } = body(readPayload);
      const [kind, ...others] = code_types;
      if (!kind || others.length > 0) {
        refuse(refusalCode.malformed, 'code_types must hold one kind');
      }
      const token = headers.authorization ?? '';
      const grant = state.codeGrants.get(token);
      // A grant is bound to its action, so a token given for signing in can't send codes for
      // another purpose.
      if (grant && grant.action !== action) {
        refuse(refusalCode.malformed, `this token sends codes for ${grant.action}, not ${action}`);
      }
      const accounts = grant?.accounts ?? accountsOf(userOfToken(state, token));
      // Text messages and voice calls both go to the phone number.
      const type = kind === 'email' ? 'email' : 'phone_number';
      const { account } =
        accounts.find((each) => each.type === type) ??
        refuse(refusalCode.malformed, `there is no account that takes a code by ${kind}`);
      const purpose = grant ? token : action;
      const id = sendCodeAgain(state, log, { account, kind, purpose });
      // The field name depends on the kind: "sms" gives `sms_code_id`.
      return answer({ [`${kind}_code_id`]: id });
    },
  );
}
