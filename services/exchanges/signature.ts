import { createHash, createHmac } from 'node:crypto';
import { refuseFor } from './core';

type Encoding = 'hex' | 'base64' | 'base64url';

export const hmacOf = (
  hash: string,
  secret: string,
  text: string,
  encoding: Encoding = 'hex',
): string => createHmac(hash, secret).update(text).digest(encoding);

export const hashOf = (hash: string, text: string): string =>
  createHash(hash).update(text).digest('hex');

export function demandSignature(given: unknown, expected: string | undefined): void {
  if (given !== expected) refuseFor('signature');
}

/** A time in milliseconds that is neither early nor late. */
export function demandTime(given: unknown, now: number, tolerance: number): void {
  if (!(Math.abs(Number(given) - now) <= tolerance)) refuseFor('clock');
}

/** What a web token says, with the part that its signature covers. */
export function readToken(authorization: unknown) {
  const [, token = ''] = String(authorization).split(' ');
  const [header = '', content = '', signature = ''] = token.split('.');
  if (!signature) refuseFor('key');
  const claims: Record<string, unknown> = JSON.parse(Buffer.from(content, 'base64url').toString());
  return { claims, signature, text: `${header}.${content}` };
}
