import { concatBytes, hexToBytes, randomBytes, utf8ToBytes } from '@noble/hashes/utils.js';
import { base64 } from '@scure/base';
import { powerModulo } from '../numbers/powerModulo';
import { type RsaPublicKey, readRsaPublicKey, toNumber } from './rsaPublicKey';

/**
 * Length of the shortest padding. PKCS #1 v1.5 puts 00 02, at least eight random bytes and a 00 in
 * front of the text.
 */
const MIN_PADDING_LENGTH = 11;

/** Random bytes other than 0, which would end the padding early. */
function randomFill(length: number): Uint8Array {
  const fill = randomBytes(length);
  while (fill.includes(0)) fill.set(randomBytes(1), fill.indexOf(0));
  return fill;
}

function readKey(pem: string): RsaPublicKey | undefined {
  try {
    return readRsaPublicKey(pem);
  } catch {
    return undefined;
  }
}

/**
 * Encrypts a text as Base64. Empty when the public key is invalid or the text is too long for it.
 */
export function encryptWithRSAKey(publicKey: string, text: string): string {
  const key = readKey(publicKey);
  const message = utf8ToBytes(text);
  if (!key || message.length > key.size - MIN_PADDING_LENGTH) return '';
  const block = concatBytes(
    new Uint8Array([0, 2]),
    randomFill(key.size - message.length - 3),
    new Uint8Array(1),
    message,
  );
  const cipher = powerModulo(toNumber(block), key.exponent, key.modulus).toString(16);
  return base64.encode(hexToBytes(cipher.padStart(key.size * 2, '0')));
}

/** Encrypts the one-time key with which a service encrypts the secrets in its response. */
export const encryptAESKey = encryptWithRSAKey;
