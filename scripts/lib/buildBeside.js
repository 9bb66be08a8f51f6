import { randomUUID } from 'node:crypto';
import { cp, readdir, rename, rm, stat } from 'node:fs/promises';
import { join } from 'node:path';
import { build } from 'vite';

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

/**
 * Builds the app into a new folder and renames it to `outDir` when the build is complete, so that a
 * server can use `outDir` all the time. `finish` may add files before the folder is renamed.
 */
export async function buildBeside(outDir, { keepsParts = true, finish, ...settings }) {
  const newFolder = `${outDir}.${randomUUID()}`;
  const formerFolder = `${newFolder}.former`;
  try {
    await build({ logLevel: 'warn', ...settings, build: { outDir: newFolder, emptyOutDir: true } });
    await finish?.(newFolder);
    if (keepsParts) await copyFormerParts(outDir, newFolder);
    await rename(outDir, formerFolder).catch(() => {});
    await rename(newFolder, outDir);
  } finally {
    for (const folder of [newFolder, formerFolder])
      await rm(folder, { recursive: true, force: true });
  }
}
