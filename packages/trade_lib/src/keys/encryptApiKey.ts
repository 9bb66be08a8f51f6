import { utf8ToBytes } from '@noble/hashes/utils.js';
import type { ApiKeyInfo } from './ApiKeyInfo';
import { encryptWithRSAKey } from './encryptWithRSAKey';

const SEPARATOR = '|||';
/** The most bytes that an RSA key of 2048 bits can encrypt at once. */
const MAX_PIECE_LENGTH = 245;

/**
 * Cuts a text into pieces that are short enough to encrypt. Never splits a character of several
 * bytes.
 */
function cutIntoPieces(text: string): string[] {
  const pieces: string[] = [];
  let piece = '';
  let size = 0;
  for (const character of text) {
    const length = utf8ToBytes(character).length;
    if (size + length > MAX_PIECE_LENGTH) {
      pieces.push(piece);
      piece = '';
      size = 0;
    }
    piece += character;
    size += length;
  }
  return [...pieces, piece];
}

/** The encrypted exchange key that is sent to the vault; empty when the encryption fails. */
export function encryptApiKey(
  { key, secret, extra }: Pick<ApiKeyInfo, 'key' | 'secret' | 'extra'>,
  publicKey: string,
): string {
  const text = [key, secret, ...(extra ? [extra] : [])].join(SEPARATOR);
  const encrypted = cutIntoPieces(text).map((piece) => encryptWithRSAKey(publicKey, piece));
  return encrypted.includes('') ? '' : encrypted.join(SEPARATOR);
}
