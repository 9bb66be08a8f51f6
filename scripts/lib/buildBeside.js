import { randomUUID } from 'node:crypto';
import { cp, readdir, rename, rm, stat } from 'node:fs/promises';
import { join } from 'node:path';
import { setTimeout as pause } from 'node:timers/promises';
import { build } from 'vite';
import { keepNodeEnv } from './loadTypeScript.js';
import { root } from './run.js';

/** How long parts of older builds are kept. Pages that stay open for longer must be reloaded. */
const MAX_AGE_MS = 86_400_000;

/**
 * Copies the files of the former build into the new one, since open pages still load them. The
 * builds never use the same name for different files.
 */
async function copyFormerParts(formerFolder, newFolder) {
  const names = await readdir(join(formerFolder, 'assets')).catch(() => []);
  for (const name of names) {
    const part = join(formerFolder, 'assets', name);
    if (Date.now() - (await stat(part)).mtimeMs > MAX_AGE_MS) continue;
    await cp(part, join(newFolder, 'assets', name), { force: false, preserveTimestamps: true });
  }
}

const RENAME_ATTEMPTS = 50;

/**
 * Renames a folder. Windows refuses that while a virus scanner reads one of the files, which it does
 * with all new ones: then tries again for some seconds.
 */
async function renameFolder(from, to) {
  for (let attempt = 1; ; attempt++) {
    try {
      return await rename(from, to);
    } catch (error) {
      const isBusy = ['EACCES', 'EBUSY', 'EPERM'].includes(error.code);
      if (!isBusy || attempt === RENAME_ATTEMPTS) throw error;
      await pause(100);
    }
  }
}

/**
 * Builds the app into a new folder and renames it to `outDir` when the build is complete, so that a
 * server can use `outDir` all the time. `finish` may add files before the folder is renamed.
 */
export async function buildBeside(outDir, { keepsParts = true, finish, ...settings }) {
  const newFolder = `${outDir}.${randomUUID()}`;
  const formerFolder = `${newFolder}.former`;
  try {
    await keepNodeEnv(() => {
      // A test runner sets NODE_ENV to "test". The build would then contain the libraries' checks for
      // developers, and print errors in the users' console.
      process.env.NODE_ENV = 'production';
      return build({
        root,
        logLevel: 'warn',
        ...settings,
        build: { outDir: newFolder, emptyOutDir: true },
      });
    });
    await finish?.(newFolder);
    if (keepsParts) await copyFormerParts(outDir, newFolder);
    await renameFolder(outDir, formerFolder).catch(() => {});
    await renameFolder(newFolder, outDir);
  } finally {
    for (const folder of [newFolder, formerFolder])
      await rm(folder, { recursive: true, force: true, maxRetries: 10 });
  }
}
