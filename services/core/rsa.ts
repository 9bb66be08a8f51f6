import {
  constants,
  createPublicKey,
  generateKeyPairSync,
  privateDecrypt,
  randomUUID,
} from 'node:crypto';
import { existsSync, linkSync, mkdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';

const folder = fileURLToPath(new URL('../../.cache/services/', import.meta.url));

/**
 * Loads a private key, or creates it. It is stored in a folder of this checkout that Git ignores.
 */
function privateKeyOf(name: string, bits: number): string {
  const location = join(folder, `${name}.pem`);
  if (!existsSync(location)) {
    const { privateKey } = generateKeyPairSync('rsa', { modulusLength: bits });
    mkdirSync(folder, { recursive: true });
    const draft = `${location}.${randomUUID()}`;
    writeFileSync(draft, privateKey.export({ type: 'pkcs8', format: 'pem' }), { mode: 0o600 });
    try {
      // `linkSync` fails when the file exists. So all servers use the first key when several start
      // at once.
      linkSync(draft, location);
    } catch (error) {
      if (!existsSync(location)) throw error;
    } finally {
      rmSync(draft);
    }
  }
  return readFileSync(location, 'utf8');
}

/**
 * Removes the padding of PKCS #1 v1.5 from a decrypted block: 00 02, at least eight random bytes
 * without a zero, and 00. The message follows.
 */
function withoutPadding(block: Buffer): Buffer | undefined {
  const end = block.indexOf(0, 2);
  return block[0] === 0 && block[1] === 2 && end >= 10 ? block.subarray(end + 1) : undefined;
}

export interface RsaKey {
  /** The public key for clients, as PEM text. */
  readonly publicKey: string;
  /**
   * Decrypts a text of Base64 pieces joined by "|||". Returns `undefined` when a piece wasn't
   * encrypted with this key.
   */
  decrypt(encrypted: string): string | undefined;
}

export function loadRsaKey(name: string, bits = 2048): RsaKey {
  const key = privateKeyOf(name, bits);
  const publicKey = createPublicKey(key).export({ type: 'spki', format: 'pem' }).toString().trim();

  const decryptPiece = (piece: string): Buffer | undefined => {
    const bytes = Buffer.from(piece, 'base64');
    if (bytes.length !== bits / 8) return undefined;
    try {
      // Node refuses to remove PKCS #1 v1.5 padding, so `withoutPadding` does it.
      return withoutPadding(privateDecrypt({ key, padding: constants.RSA_NO_PADDING }, bytes));
    } catch {
      return undefined;
    }
  };

  return {
    publicKey,
    decrypt(encrypted) {
      const pieces = encrypted.split('|||').map(decryptPiece);
      const readable = pieces.filter((piece) => piece !== undefined);
      return readable.length === pieces.length ? Buffer.concat(readable).toString() : undefined;
    },
  };
}
