/*
 * Checks the client's SRP functions against the server half of the secure-remote-password library.
 * `signIn` creates a verifier, lets the library derive a server key pair from it, and hands the
 * client's proof to `deriveSession`, which throws on a mismatch. The seeded test fixes the random
 * bytes of both sides, so each row repeats the same numbers; the other tests draw random keys.
 */
import crypto, { createHash, randomBytes } from 'node:crypto';
import { deriveSession, generateEphemeral } from 'secure-remote-password/server';
import { afterEach, expect, it, vi } from 'vitest';
import { type ClientEphemeral, createClientEphemeral, createProof, createVerifier } from './srp';

// Without this, the spy on `crypto.randomBytes` would carry its calls into the next row, and
// `toHaveBeenCalledOnce` would fail there.
afterEach(() => vi.restoreAllMocks());

const hashOf = (text: string) => createHash('sha256').update(text).digest();

interface SignIn {
  userId: string;
  password: string;
  /**
   * The password behind the proof, when it should differ from the one behind the verifier.
   */
  provenPassword?: string;
  salt?: string;
  client?: ClientEphemeral;
}

/**
 * Signs a user in by the client's proof of the password. Throws unless an independent server
 * accepts the proof.
 */
function signIn({ userId, password, provenPassword = password, ...drawn }: SignIn) {
  const { salt = randomBytes(32).toString('hex'), client = createClientEphemeral() } = drawn;
  const verifier = createVerifier({ userId, password, salt });
  const server = generateEphemeral(verifier);
  const credentials = { userId, password: provenPassword, salt };
  const proof = createProof(credentials, client, server.public);
  deriveSession(server.secret, client.public, salt, userId, verifier, proof);
}

// Faulty implementations drop a leading zero byte. Each row is a seed with which the named value
// begins with one.
it.each([
  [0, 'no number'],
  [28, 'the salt'],
  [41, 'the verifier'],
  [63, "the client's public key"],
  [113, "the server's secret"],
  [128, "the server's public key"],
  [141, "the client's secret"],
  [220, 'the shared secret'],
  [353, 'the hashed password'],
  [593, 'the hash of both keys'],
])('convinces an independent server with the seed %i, where %s begins with zeros', (seed) => {
  vi.spyOn(globalThis.crypto, 'getRandomValues').mockImplementationOnce((bytes) => {
    if (bytes instanceof Uint8Array) bytes.set(hashOf(`client ${seed}`));
    return bytes;
  });
  const client = createClientEphemeral();
  // Confirms that the seeded bytes became the secret. With random ones, the row would lose its
  // leading zero and test nothing special.
  expect(client.secret).toBe(hashOf(`client ${seed}`).toString('hex'));
  vi.spyOn(crypto, 'randomBytes').mockImplementationOnce(() => hashOf(`server ${seed}`));
  const salt = hashOf(`salt ${seed}`).toString('hex');
  // The umlaut, the space and the colon check the hashed text: for seed 28 it is "28:pä ss:28",
  // encoded as UTF-8.
  signIn({ userId: String(seed), password: `pä ss:${seed}`, salt, client });
  expect(crypto.randomBytes).toHaveBeenCalledOnce();
});

it('fails to sign in with another password', () => {
  expect(() =>
    signIn({ userId: '1', password: 'secret-word', provenPassword: 'secret-wort' }),
  ).toThrow();
});

// `hexToNumber` reads both texts as 0, a multiple of N, which `createProof` must refuse.
it.each(['', '0'])('creates no proof for a server whose key is "%s"', (serverPublic) => {
  const credentials = { userId: '1', password: 'secret-word', salt: 'ab' };
  expect(() => createProof(credentials, createClientEphemeral(), serverPublic)).toThrow();
});
