import { randomUUID } from 'node:crypto';
import { mkdir, rm, writeFile } from 'node:fs/promises';
import { createServer as createPortCheck } from 'node:net';
import { dirname, join } from 'node:path';
import { pathToFileURL } from 'node:url';
import { build, createServer } from 'vite';
import { buildBeside } from './buildBeside.js';

/** Returns the port if it is free, and any free port for port 0. */
const findPort = (port) =>
  new Promise((resolve, reject) => {
    const check = createPortCheck().once('error', reject);
    check.listen(port, '127.0.0.1', () => {
      const { port: free } = check.address();
      check.close(() => resolve(free));
    });
  });

/**
 * Runs a build, then restores NODE_ENV. The build sets it to "production", which a development
 * server in this process must not see.
 */
async function keepNodeEnv(run) {
  const { NODE_ENV } = process.env;
  try {
    return await run();
  } finally {
    if (NODE_ENV === undefined) delete process.env.NODE_ENV;
    else process.env.NODE_ENV = NODE_ENV;
  }
}

/**
 * Vite plugin that lets each module keep its own `import.meta.url`, although all modules are
 * bundled into one file.
 */
const keepAddresses = {
  name: 'keep-addresses',
  transform: (code, id) =>
    code
      .replaceAll('import.meta.url', JSON.stringify(pathToFileURL(id).href))
      .replaceAll('import.meta.dirname', JSON.stringify(dirname(id))),
};

/**
 * Loads a TypeScript module with all its imports. Bundles them into one file first, since loading
 * many files takes seconds.
 */
export async function loadTypeScript(root, entry) {
  const { output } = await keepNodeEnv(() =>
    build({
      root,
      configFile: false,
      publicDir: false,
      logLevel: 'error',
      plugins: [keepAddresses],
      build: { ssr: entry, write: false },
    }),
  );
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
 * Builds the app for the local services. Unlike the production build, it has `kestrelvaneDevice`,
 * with which tests control the simulated phone. Builds that run at the same time need different
 * folder names in APP_BUILD.
 */
export async function buildForServices(root) {
  const outDir = join(root, '.cache', process.env.APP_BUILD || 'app');
  await keepNodeEnv(() => {
    // A test runner sets NODE_ENV to "test", and the build would then contain the libraries' checks
    // for developers.
    process.env.NODE_ENV = 'production';
    return buildBeside(outDir, { root, mode: 'services' });
  });
  return outDir;
}

/** Serves the app, built or (with `dev`) from its sources, and the local services on one port. */
export async function serve({ port, dev, root }) {
  // Report a taken port before the long build.
  await findPort(port);
  const { startServices } = await loadServices(root);
  if (!dev) return startServices({ port, appFolder: await buildForServices(root) });
  // Set a free port on this computer for Vite's reload socket. The default is a fixed port, which a
  // second copy of the project would need too, and which is open to the whole network.
  const ws = { host: '127.0.0.1', port: await findPort(0) };
  const vite = await createServer({ root, server: { middlewareMode: true, ws } });
  return startServices({ port, appHandler: vite.middlewares });
}
