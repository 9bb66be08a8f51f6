/*
 * Signs a message with a secret key and returns the digest as text or as raw bytes. The name of
 * the hash selects a function from one table, and the encoding selects a converter from another.
 * Without these two arguments, the result is an HMAC-SHA256 in Base64.
 */
import { hmac as hmacBytes } from '@noble/hashes/hmac.js';
import { md5, sha1 } from '@noble/hashes/legacy.js';
import { sha256, sha512 } from '@noble/hashes/sha2.js';
import { bytesToHex, type CHash, utf8ToBytes } from '@noble/hashes/utils.js';
import { base64 } from '@scure/base';

/**
 * The names must be in lower case here, because `hmac` converts the requested name before it looks
 * it up.
 */
const hashes = new Map<string, CHash>([
  ['sha256', sha256],
  ['sha512', sha512],
  ['md5', md5],
  ['sha1', sha1],
]);
const encodings = {
  base64: (bytes: Uint8Array) => base64.encode(bytes),
  hex: bytesToHex,
  /** Converts each byte to the Latin-1 character with its number. */
  binary: (bytes: Uint8Array) => String.fromCharCode(...bytes),
};

type Encoding = keyof typeof encodings;

/** The HMAC of a message. An empty encoding returns its bytes. */
export function hmac(
  message: string,
  key: string | Uint8Array,
  hashName?: string,
  encoding?: Encoding,
): string;
export function hmac(
  message: string,
  key: string | Uint8Array,
  hashName: string,
  encoding: '',
): Uint8Array;
export function hmac(
  message: string,
  key: string | Uint8Array,
  hashName = 'sha256',
  encoding: Encoding | '' = 'base64',
): string | Uint8Array {
  const hash = hashes.get(hashName.toLowerCase());
  if (!hash) throw new Error(`no hash named ${hashName}`);
  const keyBytes = typeof key === 'string' ? utf8ToBytes(key) : key;
  const digest = hmacBytes(hash, keyBytes, utf8ToBytes(message));
  // The empty encoding is falsy, so it skips the table and returns the digest itself.
  return encoding ? encodings[encoding](digest) : digest;
}
