import crypto, { createHash } from 'node:crypto';
import { syncBuiltinESMExports } from 'node:module';
import client from 'secure-remote-password/client.js';
import { afterEach, expect, it, vi } from 'vitest';
import { challenge, credentialsOf, readNumber } from './passwordProof';

afterEach(() => {
  vi.restoreAllMocks();
  syncBuiltinESMExports();
});

const hashOf = (text: string) => createHash('sha256').update(text).digest();

/**
 * Replaces the random secrets of client and service with fixed ones, so that a round is the same on
 * every run.
 */
function drawSecrets(round: number) {
  const draw = vi.spyOn(crypto, 'randomBytes');
  for (const side of ['client', 'server']) {
    draw.mockImplementationOnce(() => hashOf(`${side} ${round}`));
  }
  syncBuiltinESMExports();
  return draw;
}

// One number in 256 begins with a zero byte, which a faulty implementation may drop. In each of
// these rounds, another number begins with zeros.
it.each([
  [0, 'no number'],
  [28, 'the salt'],
  [41, 'the verifier'],
  [63, "the client's public key"],
  [113, "the service's secret"],
  [128, "the service's public key"],
  [141, "the client's secret"],
  [220, 'the shared secret'],
  [353, 'the hashed password'],
  [593, 'the hash of both keys'],
])('agrees with another implementation in round %i, where %s begins with zeros', (round) => {
  const userId = String(round);
  const password = `pä ss:${round}`;
  const salt = hashOf(`salt ${round}`).toString('hex');
  const privateKey = client.derivePrivateKey(salt, userId, password);
  const credentials = credentialsOf(userId, password, salt);
  expect(readNumber(client.deriveVerifier(privateKey))).toBe(credentials.verifier);

  const draw = drawSecrets(round);
  const own = client.generateEphemeral();
  const { serverPublic, accepts } = challenge(userId, credentials, BigInt(`0x${own.public}`));
  expect(draw).toHaveBeenCalledTimes(2);
  const { proof } = client.deriveSession(own.secret, serverPublic, salt, userId, privateKey);
  expect(accepts(proof)).toBe(true);
});
