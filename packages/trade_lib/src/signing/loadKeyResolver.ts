import type { KeyResolver } from './KeyResolver';

/** For code of the start: only signed-in users need keys, and the ciphers are a large script. */
export async function loadKeyResolver(): Promise<KeyResolver> {
  const { acquireKeyResolver } = await import('./KeyResolver');
  return acquireKeyResolver();
}
