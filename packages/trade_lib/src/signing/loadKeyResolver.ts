import type { KeyResolver } from './KeyResolver';

/** Loads the ciphers on demand: they are a large script that only signed-in users need. */
export async function loadKeyResolver(): Promise<KeyResolver> {
  const { acquireKeyResolver } = await import('./KeyResolver');
  return acquireKeyResolver();
}
