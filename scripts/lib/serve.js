import { join } from 'node:path';
import { createServer } from 'vite';
import { buildBeside } from './buildBeside.js';
import { loadTypeScript } from './loadTypeScript.js';
import { checkPort, findFreePort } from './ports.js';
import { root } from './run.js';

export const loadServices = () => loadTypeScript('services/index.ts');

/**
 * Builds the app for the local services. Unlike the production build, it has `kestrelvaneDevice`,
 * with which tests control the simulated phone. Builds that run at the same time need different
 * folder names in APP_BUILD.
 */
export async function buildForServices() {
  const outDir = join(root, '.cache', process.env.APP_BUILD || 'app');
  await buildBeside(outDir, { mode: 'services' });
  return outDir;
}

/** Serves the app, built or (with `dev`) from its sources, and the local services on one port. */
export async function serve({ port, dev }) {
  // Report a busy port before the long build.
  await checkPort(port);
  const { startServices } = await loadServices();
  if (!dev) return startServices({ port, appFolder: await buildForServices() });
  // Set a free port on this computer for Vite's reload socket. The default is a fixed port, which a
  // second copy of the project would need too, and which is open to the whole network.
  const ws = { host: '127.0.0.1', port: await findFreePort() };
  const vite = await createServer({ root, server: { middlewareMode: true, ws } });
  return startServices({ port, appHandler: vite.middlewares });
}
