/*
 * Issues trading tokens for a signed-in user's vault keys, so that each key's secret reaches the
 * client only in encrypted form. The client sends its one-time AES key encrypted; the route
 * decrypts it, looks up the requested keys and has a token issued for each. Every token is
 * recorded in the shared state with its plain secret and expiry, while the reply carries the
 * encrypted secret.
 */
import { createCipheriv, randomBytes } from 'node:crypto';
import { answer, refusalCode, refuse } from '../core/reply';
import type { Services } from '../core/services';
import { filledText, list, record } from '../core/shapes';
import { OPERATOR } from '../exchangeRules';
import type { ServicesState, TradingToken, VaultKey } from '../state';

const LIFETIME_MS = 30 * 60_000;

const readRequest = record({ key_ids: list(filledText), secret: filledText });

/**
 * Encrypts a secret with AES-256-CBC and the client's one-time key. The first half of the key is
 * the initialisation vector.
 */
function encrypt(secret: string, aesKey: Buffer): string {
  const cipher = createCipheriv('aes-256-cbc', aesKey, aesKey.subarray(0, 16));
  return Buffer.concat([cipher.update(secret), cipher.final()]).toString('base64');
}

interface TokenRequest {
  readonly key: VaultKey;
  readonly account: TradingToken['account'];
  readonly accountToken: string;
  readonly aesKey: Buffer;
}

function issueToken(state: ServicesState, { key, account, accountToken, aesKey }: TokenRequest) {
  const token = randomBytes(24).toString('hex');
  // A swap token gets a secret of its own: for the key secret "abc" it is "abc-swap".
  const secret = account === 'swap' ? `${key.secret}-swap` : key.secret;
  const expireAt = Date.now() + LIFETIME_MS;
  state.tradingTokens.set(token, { keyId: key.id, account, accountToken, secret, expireAt });
  return { api_secret: encrypt(secret, aesKey), token, expire_at: expireAt };
}

export function tradeTokens({ router, state, uploadKey }: Services): void {
  router.post(
    'manageApiHost',
    '/trade_token/',
    { access: 'bearer' },
    ({ user, accountToken, body }) => {
      const { key_ids, secret } = body(readRequest);
      const aesKey = Buffer.from(uploadKey.decrypt(secret) ?? '');
      // AES-256 takes exactly 32 bytes, and the cipher would throw on any other length. The length
      // counts UTF-8 bytes, not characters.
      if (aesKey.length !== 32) refuse(refusalCode.malformed, 'secret must hold a key of 32 signs');
      // All ids are resolved before any token is issued, and another user's key is refused just
      // like an unknown id.
      const keys = key_ids.map(
        (id) =>
          state.keys.find((key) => key.id === id && key.userId === user.id) ??
          refuse(refusalCode.tradingTokenRefused, 'the vault holds no such key'),
      );
      const [only] = keys;
      // On the operator's own exchange, issue two tokens: spot and futures accounts have separate
      // ones.
      if (only?.exchange === OPERATOR && keys.length === 1) {
        const request = { key: only, accountToken, aesKey };
        const { api_secret, token } = issueToken(state, { ...request, account: 'swap' });
        return answer({
          spot: issueToken(state, { ...request, account: 'spot' }),
          swap: { api_secret, token },
        });
      }
      // An id sent twice gets two recorded tokens, but the reply keeps only the later one.
      return answer(
        Object.fromEntries(
          keys.map((key) => [
            key.id,
            issueToken(state, { key, account: 'both', accountToken, aesKey }),
          ]),
        ),
      );
    },
  );

  router.get('publicApiHost', '/timestamp/', { access: 'open', commonParameters: false }, () =>
    answer({ timestamp: Date.now() }),
  );
}
