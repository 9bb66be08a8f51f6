import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { build } from 'vite';
import { beforeAll, expect, it } from 'vitest';
import { useKestrelvane } from './kestrelvane';

const root = fileURLToPath(new URL('..', import.meta.url));
const folder = join(root, '.cache/shipped');

beforeAll(() =>
  build({
    root,
    logLevel: 'error',
    mode: 'production',
    build: { outDir: folder, emptyOutDir: true },
  }),
);
const kestrelvane = useKestrelvane({
  folder: '../.cache/shipped',
  stands: (page) => page.getByRole('tab').first().waitFor(),
});

it('ships nothing of the local services, and nothing that tests reach', async () => {
  const files = readdirSync(folder, { recursive: true }).map(String);
  const texts = files.filter((name) => /\.(js|html|css)$/.test(name));
  const telling = /\/local\/|kestrelvaneDevice|startSession|kestrel-demo|demo@/;
  const found = texts.filter((name) => telling.test(readFileSync(join(folder, name), 'utf8')));
  expect(texts.length).toBeGreaterThan(10);
  expect(found).toEqual([]);

  const { page } = await kestrelvane.open();
  await page.getByRole('tab', { name: 'Account' }).tap();
  await page.getByText('Sign in / Sign up').waitFor();
});
