import { randomBytes, randomUUID } from 'node:crypto';
import { deriveSession, generateEphemeral } from 'secure-remote-password/server';
import { expect, it } from 'vitest';
import { createClientEphemeral, createProof, createVerifier } from './srp';

/** Throws unless an independent server takes the proof of `password`. */
function signIn(userId: string, password: string, provenPassword = password) {
  const salt = randomBytes(32).toString('hex');
  const verifier = createVerifier({ userId, password, salt });
  const client = createClientEphemeral();
  const server = generateEphemeral(verifier);
  const credentials = { userId, password: provenPassword, salt };
  const proof = createProof(credentials, client, server.public);
  deriveSession(server.secret, client.public, salt, userId, verifier, proof);
}

it('convinces an independent server, every time', { timeout: 60_000 }, () => {
  for (let run = 0; run < 100; run += 1) {
    signIn(String(run), `pä ss:${randomUUID()}`);
  }
});

it('convinces nobody with another password', () => {
  expect(() => signIn('1', 'secret-word', 'secret-wort')).toThrow();
});

it.each(['', '0'])('gives no proof to a server whose key is "%s"', (serverPublic) => {
  const credentials = { userId: '1', password: 'secret-word', salt: 'ab' };
  expect(() => createProof(credentials, createClientEphemeral(), serverPublic)).toThrow();
});
