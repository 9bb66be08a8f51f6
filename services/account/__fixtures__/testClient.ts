/*
 * Plays a user's device against a running account service, over HTTP and with its own SRP key
 * pair. `begin` opens an operation and remembers the step that the service asked for last; `next`
 * answers that step and moves on only when the service accepts the answer. `run` repeats `next`
 * until the operation is done or refused. One-time codes are read from the service's `/local`
 * interface, so no mail or phone is involved.
 */
import { constants, publicEncrypt } from 'node:crypto';
import srp from 'secure-remote-password/client.js';
import { commonParameters } from '../../__fixtures__/commonParameters';

const caller = { lang: 'en', client_id: 'test_1', device_id: 'd1' };

type Fields = Record<string, unknown>;

/** A small client of the account service that shares no code with the app's. */
export function createTestClient(address: string, builtInKey: string) {
  async function call(method: string, path: string, headers: HeadersInit = {}, body?: Fields) {
    const answer = await fetch(address + path, {
      method,
      headers: { 'Content-Type': 'application/json', ...headers },
      ...(body ? { body: JSON.stringify(body) } : {}),
    });
    return answer.json();
  }
  const post = (path: string, body: Fields, headers?: HeadersInit) =>
    call('POST', path, headers, body);

  function encryptPassword(password: string, step: Record<string, string>): Fields {
    const { user_id = '', salt = '', key = builtInKey, key_ver } = step;
    const verifier = srp.deriveVerifier(srp.derivePrivateKey(salt, user_id, password));
    // RSA with PKCS #1 padding holds 11 bytes less than the key's length, so the verifier is
    // encrypted in two pieces. One of 512 hex characters gives pieces of 501 and 11, joined in
    // this order.
    const pieces = [verifier.slice(0, 501), verifier.slice(501)].map((piece) =>
      publicEncrypt({ key, padding: constants.RSA_PKCS1_PADDING }, Buffer.from(piece)),
    );
    const password_secret = pieces.map((piece) => piece.toString('base64')).join('|||');
    return key_ver === undefined ? { password_secret } : { password_secret, key_ver };
  }

  /**
   * Starts an operation of several steps, such as a sign-in. Each call of the returned `next`
   * answers one step correctly, except for the fields in `changes`.
   */
  async function begin(path: string, fields: Fields, password = '') {
    // One pair serves the whole operation: the proof in `verify_password` matches only the public
    // key that the first request sent.
    const own = srp.generateEphemeral();
    const send = (body: Fields) => post(`/account${path}?${commonParameters}`, body);
    // `fields` comes last, so a test can replace `srp_A`, or drop `client_id` by passing
    // undefined, which JSON leaves out.
    const first = await send({ version: '2.0', ...caller, srp_A: own.public, ...fields });
    let step = first.data;
    let sent: Fields = {};

    const answers: Record<string, () => Fields | Promise<Fields>> = {
      verify_captcha: () => ({
        captcha_response: { ...JSON.parse(step.data.captcha_data), confirmed: true },
      }),
      verify_password() {
        const { salt, user_id, srp_B } = step.data;
        const privateKey = srp.derivePrivateKey(salt, user_id, password);
        return {
          client_M: srp.deriveSession(own.secret, srp_B, salt, user_id, privateKey).proof,
        };
      },
      password_secret: () => encryptPassword(password, step.data),
      async verify_otp() {
        const account = encodeURIComponent(String(fields.account));
        return { otp_code: (await call('GET', `/local/otp?account=${account}`)).code };
      },
    };
    const newestCode = async (kind: string) => {
      const outbox: { kind: string; code: string }[] = await call('GET', '/local/codes');
      // Searches from the end, as older codes stay in the list. `sms_code` matches the kind `sms`,
      // while `verify_code` takes the last code of whatever kind.
      return outbox.findLast((sent) => kind === 'verify_code' || kind === `${sent.kind}_code`);
    };
    const code = (kind: string) => async () => ({
      [kind]: (await newestCode(kind))?.code,
      [`${kind}_id`]: step.data[`${kind}_id`],
    });

    return {
      first,
      token: () => step.data.verification_code_token_data.token,
      async next(changes: Fields = {}) {
        sent = { session_id: step.session_id };
        // A kind without an entry in `answers` counts as a code: `email_code` gives the fields
        // `email_code` and `email_code_id`.
        for (const kind of step.require) Object.assign(sent, await (answers[kind] ?? code(kind))());
        Object.assign(sent, changes);
        const answer = await send(sent);
        // After a refusal the old step stays, so the next call answers it again, in the same
        // session.
        if (answer.code === 0) step = answer.data;
        return answer;
      },
      repeat: () => send(sent),
    };
  }

  /** Runs a whole operation. Returns its result or error code, and what each step required. */
  async function run(path: string, fields: Fields, password?: string) {
    const operation = await begin(path, fields, password);
    const required: string[][] = [];
    let answer = operation.first;
    while (answer.code === 0 && !answer.data.done) {
      required.push(answer.data.require);
      answer = await operation.next();
    }
    return { required, code: answer.code, result: answer.data?.data };
  }

  return { call, post, begin, run };
}
