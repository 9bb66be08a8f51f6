import { randomBytes } from 'node:crypto';
import { refusalCode, refuse } from '../core/reply';
import type { RsaKey } from '../core/rsa';
import { anything, filledText, list, optional, record, text } from '../core/shapes';
import type { Requirement, User } from './accountState';
import { isCurrentCode } from './authenticatorCode';
import { type Credentials, challenge, newSalt, readNumber } from './passwordProof';

const WRONG_PASSWORD = -8209;
const WRONG_AUTHENTICATOR_CODE = -5203;
const CAPTCHA_REFUSED = -1101;

/** Version of the key that encrypts new passwords. The key built into clients has no version. */
const KEY_VERSION = 'local-1';

/**
 * Requires a captcha. The simulated phone sends the challenge back with `confirmed` once the user
 * has passed it.
 */
export function captcha(): Requirement {
  const id = randomBytes(8).toString('hex');
  const readResponse = record({
    captcha_response: record({ challenge: text, confirmed: anything }),
  });
  return {
    kind: 'verify_captcha',
    data: { captcha_data: JSON.stringify({ challenge: id }) },
    check(body) {
      const { challenge: returned, confirmed } = body(readResponse).captcha_response;
      if (returned !== id || confirmed !== true) refuse(CAPTCHA_REFUSED, 'captcha not passed');
    },
  };
}

/**
 * Requires a proof of the password. `clientPublic` is the `srp_A` of the operation's first request.
 */
export function passwordProof({ id, credentials }: User, clientPublic: string): Requirement {
  const opened =
    readNumber(clientPublic) ??
    refuse(refusalCode.malformed, 'srp_A must be 512 lower-case hexadecimal digits, and not 0');
  const { serverPublic, accepts } = challenge(id, credentials, opened);
  return {
    kind: 'verify_password',
    data: { user_id: id, salt: credentials.salt, srp_B: serverPublic },
    check(body) {
      if (!accepts(body(record({ client_M: filledText })).client_M)) {
        refuse(WRONG_PASSWORD, 'the proof of the password is wrong');
      }
    },
  };
}

interface NewPassword {
  readonly userId: string;
  readonly key: RsaKey;
  /**
   * Whether clients get the key that encrypts the password. If not, they use their built-in key.
   */
  readonly sendKey: boolean;
}

/**
 * Requires a new password. Once the client has sent it, `credentials` returns what the service
 * stores.
 */
export function newPassword({ userId, key, sendKey }: NewPassword) {
  const salt = newSalt();
  const keyVersion = sendKey ? KEY_VERSION : undefined;
  let verifier: bigint | undefined;

  function decryptVerifier(encrypted: string): bigint {
    const digits =
      key.decrypt(encrypted) ??
      refuse(refusalCode.malformed, "password_secret was not encrypted with this service's key");
    return (
      readNumber(digits) ??
      refuse(refusalCode.malformed, 'password_secret must hold 512 hexadecimal digits')
    );
  }

  return {
    kind: 'password_secret',
    data: {
      user_id: userId,
      salt,
      ...(sendKey ? { key: key.publicKey, key_ver: keyVersion } : {}),
    },
    check(body) {
      const answer = body(record({ password_secret: filledText, key_ver: optional(text) }));
      if (answer.key_ver !== keyVersion) {
        refuse(refusalCode.malformed, `key_ver must be ${keyVersion ?? 'left out'} here`);
      }
      verifier = decryptVerifier(answer.password_secret);
    },
    credentials(): Credentials {
      if (verifier === undefined) throw new Error('the new password was not asked for yet');
      return { salt, verifier };
    },
  } satisfies Requirement & { credentials(): Credentials };
}

export const authenticatorCode = ({ authenticator }: User): Requirement => ({
  kind: 'verify_otp',
  check(body) {
    const { otp_code: code } = body(record({ otp_code: filledText }));
    if (!authenticator || !isCurrentCode(authenticator.key, code)) {
      refuse(WRONG_AUTHENTICATOR_CODE, 'wrong authenticator code');
    }
  },
});

const readAnswers = list(record({ question: filledText, answer: text }));

function parseJson(json: string): unknown {
  try {
    return JSON.parse(json);
  } catch {
    return undefined;
  }
}

/**
 * The answers to the questions for the manual review of a lost authenticator. Clients send them
 * without being asked.
 */
export const reviewAnswers: Requirement = {
  check(body) {
    const { questions } = body(record({ questions: filledText }));
    if (readAnswers(parseJson(questions), 'questions').length !== 4) {
      refuse(refusalCode.malformed, 'questions must hold four answers');
    }
  },
};
