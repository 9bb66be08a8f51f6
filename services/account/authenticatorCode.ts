import { createHmac, randomBytes } from 'node:crypto';

/**
 * Follow RFC 6238 as most authenticator apps do: a new code every 30 seconds, with 6 digits and
 * SHA-1.
 */
const STEP = 30_000;

const letters = 'ABCDEFGHIJKLMNOPQRSTUVWXYZ234567';

/** Creates a key of 32 characters in Base32, which users copy into their authenticator app. */
export const newAuthenticatorKey = (): string =>
  Array.from(randomBytes(32), (byte) => letters[byte % letters.length]).join('');

function bytesOf(key: string): Buffer {
  const bits = [...key].map((letter) => letters.indexOf(letter).toString(2).padStart(5, '0'));
  return Buffer.from((bits.join('').match(/.{8}/g) ?? []).map((byte) => Number.parseInt(byte, 2)));
}

export function currentCode(key: string, time = Date.now()): string {
  const counter = Buffer.alloc(8);
  counter.writeBigUInt64BE(BigInt(Math.floor(time / STEP)));
  const sum = createHmac('sha1', bytesOf(key)).update(counter).digest();
  const start = (sum[sum.length - 1] ?? 0) & 15;
  const number = sum.readUInt32BE(start) & 0x7fffffff;
  return String(number % 1_000_000).padStart(6, '0');
}

/**
 * Whether the code is valid now. Accepts the previous and the next code, too: clocks differ, and
 * typing takes time.
 */
export const isCurrentCode = (key: string, code: string): boolean =>
  [-STEP, 0, STEP].some((shift) => currentCode(key, Date.now() + shift) === code);
