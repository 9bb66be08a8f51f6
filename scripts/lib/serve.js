import { randomUUID } from 'node:crypto';
import { mkdir, rm, writeFile } from 'node:fs/promises';
import { createServer as createPortCheck } from 'node:net';
import { dirname, join } from 'node:path';
import { pathToFileURL } from 'node:url';
import { build, createServer } from 'vite';
import { buildBeside } from './buildBeside.js';

/** Fails early when the port is taken, before the build makes anybody wait; 0 finds a free one. */
const checkPort = (port) =>
  new Promise((resolve, reject) => {
    const check = createPortCheck().once('error', reject);
    check.listen(port, '127.0.0.1', () => {
      const { port: free } = check.address();
      check.close(() => resolve(free));
    });
  });

/** In the one file of the bundle, every module still finds its own folder. */
const keepAddresses = {
  name: 'keep-addresses',
  transform: (code, id) =>
    code
      .replaceAll('import.meta.url', JSON.stringify(pathToFileURL(id).href))
      .replaceAll('import.meta.dirname', JSON.stringify(dirname(id))),
};

/** Loads a module that is TypeScript: as one file, since the many of the services take seconds. */
export async function loadTypeScript(root, entry) {
  const { NODE_ENV } = process.env;
  const { output } = await build({
    root,
    configFile: false,
    publicDir: false,
    logLevel: 'error',
    plugins: [keepAddresses],
    build: { ssr: entry, write: false },
  });
  // A build declares the whole process to be in production; a development server may follow.
  if (NODE_ENV === undefined) delete process.env.NODE_ENV;
  const folder = join(root, '.cache/services');
  const file = join(folder, `${randomUUID()}.mjs`);
  await mkdir(folder, { recursive: true });
  await writeFile(file, output[0].code);
  try {
    return await import(pathToFileURL(file).href);
  } finally {
    await rm(file);
  }
}

export const loadServices = (root) => loadTypeScript(root, 'services/index.ts');

/**
 * Builds the app as it runs beside the local services: with the hand that moves its phone from
 * outside (`kestrelvaneDevice`), which the production build leaves out. APP_BUILD names a folder of
 * its own for each of several builds that run side by side.
 */
export async function buildForServices(root) {
  const outDir = join(root, '.cache', process.env.APP_BUILD || 'app');
  const { NODE_ENV } = process.env;
  // A test runner has declared another one, and the libraries' parts for developers would come in.
  process.env.NODE_ENV = 'production';
  await buildBeside(outDir, { root, mode: 'services' });
  if (NODE_ENV === undefined) delete process.env.NODE_ENV;
  else process.env.NODE_ENV = NODE_ENV;
  return outDir;
}

/** Serves the app, built or (with `dev`) from its sources, and the local services on one port. */
export async function serve({ port, dev, root }) {
  await checkPort(port);
  const { startServices } = await loadServices(root);
  if (!dev) return startServices({ port, appFolder: await buildForServices(root) });
  // Left alone, the socket that tells of changes takes the same port for every copy of the project,
  // and is open to the whole network.
  const ws = { host: '127.0.0.1', port: await checkPort(0) };
  const vite = await createServer({ root, server: { middlewareMode: true, ws } });
  return startServices({ port, appHandler: vite.middlewares });
}
