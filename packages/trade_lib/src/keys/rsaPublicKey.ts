import { bytesToHex } from '@noble/hashes/utils.js';
import { base64 } from '@scure/base';

export interface RsaPublicKey {
  modulus: bigint;
  exponent: bigint;
  /** Length of the modulus, and so of every ciphertext, in bytes. */
  size: number;
}

const SEQUENCE = 0x30;
const INTEGER = 0x02;
const BIT_STRING = 0x03;

export const toNumber = (bytes: Uint8Array) => BigInt(`0x${bytesToHex(bytes)}`);

/** Reads the DER element at `position`. The next element starts at `end`. */
function readElement(bytes: Uint8Array, tag: number, position = 0) {
  const [found, firstLength = 0] = bytes.subarray(position);
  if (found !== tag) throw new Error('no RSA public key');
  let start = position + 2;
  let length = firstLength;
  if (firstLength > 0x7f) {
    const end = start + firstLength - 0x80;
    length = Number(toNumber(bytes.subarray(start, end)));
    start = end;
  }
  return { content: bytes.subarray(start, start + length), end: start + length };
}

/** Reads the PEM text of a "PUBLIC KEY"; fails when it holds no RSA key. */
export function readRsaPublicKey(pem: string): RsaPublicKey {
  const der = base64.decode(pem.replace(/-----[^-]+-----|\s/g, ''));
  const info = readElement(der, SEQUENCE).content;
  const algorithm = readElement(info, SEQUENCE);
  const bits = readElement(info, BIT_STRING, algorithm.end).content;
  // A bit string begins with the number of bits that its last byte leaves unused.
  const numbers = readElement(bits, SEQUENCE, 1).content;
  const modulus = readElement(numbers, INTEGER);
  const exponent = readElement(numbers, INTEGER, modulus.end);
  return {
    modulus: toNumber(modulus.content),
    exponent: toNumber(exponent.content),
    // Don't count a leading zero: it only says that the number isn't negative.
    size: modulus.content.length - (modulus.content[0] === 0 ? 1 : 0),
  };
}
