import { powerModulo } from '@kestrelvane/trade_lib';
import { sha256 } from '@noble/hashes/sha2.js';
import {
  bytesToHex,
  concatBytes,
  hexToBytes,
  randomBytes,
  utf8ToBytes,
} from '@noble/hashes/utils.js';

/*
 * The client's half of SRP-6a, with the variable names of the standard. It proves to the service
 * that the user knows the password, without revealing the password to the service or a listener.
 */

/** The 2048-bit group of RFC 5054. */
const N_BYTES = hexToBytes(
  `AC6BDB41324A9A9BF166DE5E1389582FAF72B6651987EE07FC3192943DB56050
   A37329CBB4A099ED8193E0757767A13DD52312AB4B03310DCD7F48A9DA04FD50
   E8083969EDB767B0CF6095179A163AB3661A05FBD5FAAAE82918A9962F0B93B8
   55F97993EC975EEAA80D740ADBF4FF747359D041D5C33EA71D281E446B14773B
   CA97B43A23FB801676BD207A436C6481F1D2B9078717461A5B9D32E688F87748
   544523B524B0D57D5EA77A2775D2ECFA032CFBDBF52FB3786160279004E57AE6
   AF874E7303CE53299CCC041C7BC308D82A5698F3A8D0C38271AE35F8E9DBFBB6
   94B5C803D89F7AE435DE236D525F54759B65E372FCD68EF20FA7111F9E4AFF73`.replace(/\s/g, ''),
);
const G_BYTES = new Uint8Array([2]);
const HASH_BYTES = 32;

const H = (...parts: Uint8Array[]) => sha256(concatBytes(...parts));

/** Reads a hexadecimal number. The empty text counts as 0. */
const hexToNumber = (hex: string) => BigInt(`0x0${hex}`);
const toNumber = (bytes: Uint8Array) => hexToNumber(bytesToHex(bytes));
/**
 * Writes a number in hexadecimal, padded to the length of N, since client and service hash the
 * padded value.
 */
const toHex = (value: bigint) => value.toString(16).padStart(N_BYTES.length * 2, '0');
const toBytes = (value: bigint) => hexToBytes(toHex(value));

const N = toNumber(N_BYTES);
const g = toNumber(G_BYTES);
const k = toNumber(H(N_BYTES, G_BYTES));

const modulo = (value: bigint) => ((value % N) + N) % N;

const power = (base: bigint, exponent: bigint) => powerModulo(base, exponent, N);

/** The key pair of one sign-in, in hexadecimal. */
export interface ClientEphemeral {
  secret: string;
  public: string;
}

export function createClientEphemeral(): ClientEphemeral {
  const secret = randomBytes(HASH_BYTES);
  return { secret: bytesToHex(secret), public: toHex(power(g, toNumber(secret))) };
}

export interface Credentials {
  /** The service's id of the user, not the name that they typed. */
  userId: string;
  password: string;
  /** The salt in hexadecimal. */
  salt: string;
}

const privateKey = ({ userId, password, salt }: Credentials) =>
  toNumber(H(hexToBytes(salt), H(utf8ToBytes(`${userId}:${password}`))));

/**
 * Creates the verifier, which the service stores instead of the password. With it, the service can
 * check proofs of the password, but not create any.
 */
export const createVerifier = (credentials: Credentials): string =>
  toHex(power(g, privateKey(credentials)));

/**
 * Creates the proof that the user knows the password, for the service whose public key is
 * `serverPublic`.
 */
export function createProof(
  credentials: Credentials,
  ephemeral: ClientEphemeral,
  serverPublic: string,
): string {
  const a = hexToNumber(ephemeral.secret);
  const A = hexToBytes(ephemeral.public);
  const B = hexToNumber(serverPublic);
  // Rejects a public key of the service that is a multiple of N: with such a key, the proof
  // wouldn't depend on the password.
  if (B % N === 0n) throw new Error('The service sent an unusable key');

  const x = privateKey(credentials);
  const u = toNumber(H(A, toBytes(B)));
  const S = power(modulo(B - k * power(g, x)), a + u * x);
  const K = H(toBytes(S));
  const hashOfG = H(G_BYTES);
  const group = H(N_BYTES).map((byte, index) => byte ^ (hashOfG[index] ?? 0));
  const user = H(utf8ToBytes(credentials.userId));
  return bytesToHex(H(group, user, hexToBytes(credentials.salt), A, toBytes(B), K));
}
