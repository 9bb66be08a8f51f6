import { createHash, randomBytes, timingSafeEqual } from 'node:crypto';

/**
 * The service's half of the password protocol SRP-6a. The service stores a verifier from which no
 * password can be read, and checks proofs against it. Prime and generator are those of the 2048-bit
 * group of RFC 5054.
 */
const prime = BigInt(
  [
    '0x',
    'ac6bdb41324a9a9bf166de5e1389582faf72b6651987ee07fc3192943db56050',
    'a37329cbb4a099ed8193e0757767a13dd52312ab4b03310dcd7f48a9da04fd50',
    'e8083969edb767b0cf6095179a163ab3661a05fbd5faaae82918a9962f0b93b8',
    '55f97993ec975eeaa80d740adbf4ff747359d041d5c33ea71d281e446b14773b',
    'ca97b43a23fb801676bd207a436c6481f1d2b9078717461a5b9d32e688f87748',
    '544523b524b0d57d5ea77a2775d2ecfa032cfbdbf52fb3786160279004e57ae6',
    'af874e7303ce53299ccc041c7bc308d82a5698f3a8d0c38271ae35f8e9dbfbb6',
    '94b5c803d89f7ae435de236d525f54759b65e372fcd68ef20fa7111f9e4aff73',
  ].join(''),
);
const generator = 2n;
const generatorBytes = Buffer.of(2);

/**
 * The number of hexadecimal digits of the prime. The public values and the verifier are padded to
 * the same length.
 */
const DIGITS = 512;

export interface Credentials {
  readonly salt: string;
  readonly verifier: bigint;
}

const padded = (value: bigint): Buffer =>
  Buffer.from(value.toString(16).padStart(DIGITS, '0'), 'hex');

const numberOf = (bytes: Buffer): bigint => BigInt(`0x${bytes.toString('hex')}`);

function hash(...parts: readonly (Buffer | string)[]): Buffer {
  const sum = createHash('sha256');
  for (const part of parts) sum.update(part);
  return sum.digest();
}

function power(base: bigint, exponent: bigint): bigint {
  let result = 1n;
  let square = base % prime;
  for (let rest = exponent; rest > 0n; rest >>= 1n) {
    if (rest & 1n) result = (result * square) % prime;
    square = (square * square) % prime;
  }
  return result;
}

/**
 * The multiplier `k` of SRP-6a. Clients calculate it with the generator as one byte, not padded to
 * the prime's length.
 */
const multiplier = numberOf(hash(padded(prime), generatorBytes));

const hashedGenerator = hash(generatorBytes);
const groupMark = Buffer.from(
  hash(padded(prime)).map((byte, index) => byte ^ (hashedGenerator[index] ?? 0)),
);

export const newSalt = (): string => randomBytes(32).toString('hex');

export function credentialsOf(userId: string, password: string, salt = newSalt()): Credentials {
  const privateKey = hash(Buffer.from(salt, 'hex'), hash(`${userId}:${password}`));
  return { salt, verifier: power(generator, numberOf(privateKey)) };
}

/** Reads a padded number in lower-case hexadecimal digits. Undefined for 0 and for other texts. */
export function readNumber(digits: string): bigint | undefined {
  if (digits.length !== DIGITS || !/^[0-9a-f]+$/.test(digits)) return undefined;
  const value = BigInt(`0x${digits}`);
  // Refuse 0 and multiples of the prime: with them, the shared secret would be the same for every
  // password.
  return value % prime === 0n ? undefined : value;
}

export function challenge(userId: string, credentials: Credentials, clientPublic: bigint) {
  const { salt, verifier } = credentials;
  const secret = numberOf(randomBytes(32));
  const serverPublic = (multiplier * verifier + power(generator, secret)) % prime;
  const exchanged = [padded(clientPublic), padded(serverPublic)] as const;
  return {
    serverPublic: padded(serverPublic).toString('hex'),
    accepts(proof: string): boolean {
      const scrambler = numberOf(hash(...exchanged));
      const shared = power(clientPublic * power(verifier, scrambler), secret);
      const expected = hash(
        groupMark,
        hash(userId),
        Buffer.from(salt, 'hex'),
        ...exchanged,
        hash(padded(shared)),
      );
      const given = Buffer.from(proof, 'hex');
      return given.length === expected.length && timingSafeEqual(given, expected);
    },
  };
}
