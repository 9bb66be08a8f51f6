import { createHash, createHmac } from 'node:crypto';
import { refuseFor } from './exchangeCore';

type Encoding = 'hex' | 'base64' | 'base64url';

export const hmacOf = (
  hash: string,
  secret: string,
  text: string,
  encoding: Encoding = 'hex',
): string => createHmac(hash, secret).update(text).digest(encoding);

export const hashOf = (hash: string, text: string): string =>
  createHash(hash).update(text).digest('hex');

export function checkSignature(given: unknown, expected: string | undefined): void {
  if (given !== expected) refuseFor('signature');
}

/**
 * Refuses a request whose time is missing, too early or too late. All times are in milliseconds.
 */
export function checkTime(given: unknown, now: number, tolerance: number): void {
  const isInTime = Math.abs(Number(given) - now) <= tolerance;
  if (!isInTime) refuseFor('clock');
}

/**
 * Returns the claims of a JSON Web Token, its signature, and the text that the signature covers.
 */
export function readToken(authorization: unknown) {
  const [, token = ''] = String(authorization).split(' ');
  const [header = '', content = '', signature = ''] = token.split('.');
  if (!signature) refuseFor('key');
  const claims: Record<string, unknown> = JSON.parse(Buffer.from(content, 'base64url').toString());
  return { claims, signature, text: `${header}.${content}` };
}
