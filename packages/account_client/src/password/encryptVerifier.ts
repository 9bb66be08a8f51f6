import { encryptWithRSAKey } from '@kestrelvane/trade_lib';

/** The most characters that an RSA key of 4096 bits can encrypt at once. */
const PIECE_LENGTH = 501;
const SEPARATOR = '|||';

/**
 * Encrypts the verifier, which the service stores instead of a new password. It is longer than RSA
 * can encrypt at once, so it is encrypted in pieces.
 */
export function encryptVerifier(publicKey: string, verifier: string): string {
  const pieces: string[] = [];
  for (let start = 0; start < verifier.length; start += PIECE_LENGTH) {
    const encrypted = encryptWithRSAKey(publicKey, verifier.slice(start, start + PIECE_LENGTH));
    if (!encrypted) throw new Error("The service's key can't seal a password");
    pieces.push(encrypted);
  }
  return pieces.join(SEPARATOR);
}
