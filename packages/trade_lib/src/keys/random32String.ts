import { randomBytes } from '@noble/hashes/utils.js';

/** Letters and digits that can't be mistaken for one another. */
const ALPHABET = 'ABCDEFGHJKMNPQRSTWXYZabcdefhijkmnprstwxyz2345678';
const LENGTH = 32;
/**
 * Random bytes from this value on are skipped: they would make the first letters of the alphabet
 * more likely.
 */
const FAIR_BYTES = 256 - (256 % ALPHABET.length);

/**
 * Creates a random text of 32 characters. It is also used as an AES key, so the bytes come from the
 * device's secure random source.
 */
export function random32String(): string {
  let text = '';
  while (text.length < LENGTH) {
    for (const byte of randomBytes(LENGTH)) {
      if (byte < FAIR_BYTES) text += ALPHABET.charAt(byte % ALPHABET.length);
    }
  }
  return text.slice(0, LENGTH);
}
