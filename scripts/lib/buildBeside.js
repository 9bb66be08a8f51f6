import { randomUUID } from 'node:crypto';
import { cp, readdir, rename, rm, stat } from 'node:fs/promises';
import { join } from 'node:path';
import { build } from 'vite';

/** Pages that stay open for longer than a day start anew by themselves, or by their user. */
const KEPT_MS = 86_400_000;

/** Open pages still ask for parts of the build that they came from. Their names never come again. */
async function keepParts(former, made) {
  const names = await readdir(join(former, 'assets')).catch(() => []);
  for (const name of names) {
    const part = join(former, 'assets', name);
    if (Date.now() - (await stat(part)).mtimeMs > KEPT_MS) continue;
    await cp(part, join(made, 'assets', name), { force: false, preserveTimestamps: true });
  }
}

/**
 * Builds the app into `outDir`, which somebody may be using: so the build is made beside it, and
 * takes its place when it is whole. `finish` adds to it what the build itself doesn't know.
 */
export async function buildBeside(outDir, { keepsParts = true, finish, ...settings }) {
  const made = `${outDir}.${randomUUID()}`;
  const former = `${made}.former`;
  try {
    await build({ logLevel: 'warn', ...settings, build: { outDir: made, emptyOutDir: true } });
    await finish?.(made);
    if (keepsParts) await keepParts(outDir, made);
    await rename(outDir, former).catch(() => {});
    await rename(made, outDir);
  } finally {
    for (const folder of [made, former]) await rm(folder, { recursive: true, force: true });
  }
}
