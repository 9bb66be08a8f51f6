import client from 'secure-remote-password/client.js';
import { expect, it } from 'vitest';
import { challenge, credentialsOf, readNumber } from './passwordProof';

it('agrees with another implementation on verifiers and proofs, every time', {
  timeout: 60_000,
}, () => {
  for (let run = 0; run < 100; run += 1) {
    const userId = String(100000 + run);
    const password = `pässword ${run}`;
    const salt = client.generateSalt();
    const privateKey = client.derivePrivateKey(salt, userId, password);
    const credentials = credentialsOf(userId, password, salt);
    expect(readNumber(client.deriveVerifier(privateKey))).toBe(credentials.verifier);

    const own = client.generateEphemeral();
    const { serverPublic, accepts } = challenge(userId, credentials, BigInt(`0x${own.public}`));
    const { proof } = client.deriveSession(own.secret, serverPublic, salt, userId, privateKey);
    expect(accepts(proof)).toBe(true);
  }
});
