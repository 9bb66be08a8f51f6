import { fileURLToPath } from 'node:url';
import { buildForServices } from '../scripts/lib/serve.js';

const root = fileURLToPath(new URL('..', import.meta.url));

/** Builds the app once for all browser tests (Vitest's `globalSetup`). */
export default async function buildOnce() {
  await buildForServices(root);
}
