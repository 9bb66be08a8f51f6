import { randomUUID } from 'node:crypto';
import { mkdir, rm, writeFile } from 'node:fs/promises';
import { dirname, join } from 'node:path';
import { pathToFileURL } from 'node:url';
import { build } from 'vite';
import { root } from './run.js';

/**
 * Runs a build, then restores NODE_ENV. The build sets it to "production", which a development
 * server in this process must not see.
 */
export async function keepNodeEnv(run) {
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
export async function loadTypeScript(entry) {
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
