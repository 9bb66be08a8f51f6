/*
 * Checks the `Cache-Control` header that the app folder sends for the page, a plain file and a
 * built asset, using real files in a temporary folder.
 */
import { mkdir, mkdtemp, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, it, onTestFinished } from 'vitest';
import { createAppFolder } from './appFolder';

it('lets browsers keep the parts of the app, but not its page', async () => {
  const folder = await mkdtemp(join(tmpdir(), 'kestrelvane-'));
  // Registered before anything can fail, so the folder goes away even after a failed expectation.
  onTestFinished(() => rm(folder, { recursive: true }));
  await mkdir(join(folder, 'assets'));
  for (const name of ['index.html', 'icon.svg', 'assets/part.js']) {
    await writeFile(join(folder, name), '');
  }
  const serveFile = createAppFolder(folder, false);
  const cacheControl = async (path: string) => {
    const reply = await serveFile({ path, acceptEncoding: '', securityHeaders: {} });
    return reply?.headers?.['Cache-Control'];
  };
  expect(await cacheControl('/')).toBe('no-store');
  expect(await cacheControl('/index.html')).toBe('no-store');
  // `no-cache` still lets browsers store the icon, but they must revalidate it before each use.
  expect(await cacheControl('/icon.svg')).toBe('no-cache');
  expect(await cacheControl('/assets/part.js')).toContain('immutable');
});
