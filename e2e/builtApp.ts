import { existsSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { build } from 'vite';

const root = fileURLToPath(new URL('..', import.meta.url));

/** The browser tests run the built app. `npm test` has just built it; alone they build it here. */
export default async function buildOnce() {
  if (process.env.npm_lifecycle_event === 'test' && existsSync(`${root}/dist/index.html`)) return;
  await build({ root, logLevel: 'warn', mode: 'production' });
}
