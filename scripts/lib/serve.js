import { createServer as createPortCheck } from 'node:net';
import { join } from 'node:path';
import { build, createServer, runnerImport } from 'vite';

/** Fails early when the port is taken, before the build makes anybody wait. */
const checkPort = (port) =>
  new Promise((resolve, reject) => {
    const check = createPortCheck().once('error', reject);
    check.listen(port, '127.0.0.1', () => check.close(resolve));
  });

/** Loads the local services, which are TypeScript. */
export async function loadServices(root) {
  const { module } = await runnerImport(join(root, 'services/index.ts'), { configFile: false });
  return module;
}

/** Serves the app, built or (with `dev`) from its sources, and the local services on one port. */
export async function serve({ port, dev, root }) {
  await checkPort(port);
  const { startServices } = await loadServices(root);
  if (!dev) {
    await build({ root, logLevel: 'warn' });
    return startServices({ port, appFolder: join(root, 'dist') });
  }
  const vite = await createServer({ root, server: { middlewareMode: true } });
  return startServices({ port, appHandler: vite.middlewares });
}
