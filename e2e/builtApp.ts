import { fileURLToPath } from 'node:url';
import { buildForServices } from '../scripts/lib/serve.js';

const root = fileURLToPath(new URL('..', import.meta.url));

/** The browser tests run the built app. */
export default async function buildOnce() {
  await buildForServices(root);
}
