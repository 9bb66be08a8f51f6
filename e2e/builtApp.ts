import { fileURLToPath } from 'node:url';
import { build } from 'vite';
import { buildForServices } from '../scripts/lib/serve.js';

const root = fileURLToPath(new URL('..', import.meta.url));

/** Builds the page with all UI components (`web/kit`), which isn't part of the app's build. */
const buildKit = () =>
  build({
    root,
    logLevel: 'error',
    mode: 'production',
    build: {
      outDir: '.cache/kit',
      emptyOutDir: true,
      rolldownOptions: { input: `${root}/kit.html` },
    },
  });

/** Builds the app and the kit's page once for all browser tests (Vitest's `globalSetup`). */
export default async function buildOnce() {
  await Promise.all([buildForServices(), buildKit()]);
}
