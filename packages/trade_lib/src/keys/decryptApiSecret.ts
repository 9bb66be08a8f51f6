import { cbc } from '@noble/ciphers/aes.js';
import { utf8ToBytes } from '@noble/hashes/utils.js';
import { base64 } from '@scure/base';

/** Decrypts a secret that a service encrypted with a one-time key of 32 characters. */
export function decryptApiSecret(ciphertext: string, aesKey: string): Uint8Array {
  const key = utf8ToBytes(aesKey);
  return cbc(key, key.subarray(0, 16)).decrypt(base64.decode(ciphertext));
}
