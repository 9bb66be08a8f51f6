import { readFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { brotliCompressSync } from 'node:zlib';
import { chromium } from 'playwright-core';
import { build } from 'vite';
import { chromiumFlags, findChromium } from '../scripts/lib/chromium.js';
import { startServices } from '../services';
import type { ReadBenchmark } from './benchmark';

const root = fileURLToPath(new URL('..', import.meta.url));

/** Builds the app, and gives the scripts that its start imports: all but those of the screens. */
async function buildApp(): Promise<Set<string>> {
  const built = await build({ root, logLevel: 'error', mode: 'production' });
  const parts = 'output' in built ? built.output : [];
  const scripts = new Map(
    parts.flatMap((part) => (part.type === 'chunk' ? [[part.fileName, part]] : [])),
  );
  const needed = new Set<string>();
  const follow = (fileName: string) => {
    if (needed.has(fileName)) return;
    needed.add(fileName);
    scripts.get(fileName)?.imports.forEach(follow);
  };
  for (const { fileName, isEntry, name } of scripts.values()) {
    if (isEntry || name === 'startPhone') follow(fileName);
  }
  return needed;
}

const weigh = (scripts: string[]) =>
  scripts
    .map((script) => brotliCompressSync(readFileSync(`${root}/dist/site/${script}`)).length / 1000)
    .reduce((sum, size) => sum + size, 0);

/** The app's script that a first visit asks for until the tabs can be touched, with Brotli. */
async function weighFirstVisit() {
  const needed = await buildApp();
  const services = await startServices({ port: 0, appFolder: `${root}/dist/site`, quiet: true });
  const browser = await chromium.launch({ executablePath: findChromium(), args: chromiumFlags });
  try {
    const page = await browser.newPage({ viewport: { width: 390, height: 844 } });
    const asked = new Set<string>();
    await page.route('**/assets/*.js', (route) => {
      const script = new URL(route.request().url()).pathname.slice(1);
      asked.add(script);
      // The others never come: so the tabs prove that they need none of them.
      return needed.has(script) ? route.continue() : undefined;
    });
    await page.goto(services.address, { waitUntil: 'commit' });
    await page.getByRole('tab').first().waitFor();
    const scripts = [...asked];
    return {
      tabs: weigh(scripts.filter((script) => needed.has(script))),
      page: weigh(scripts.filter((script) => !needed.has(script))),
    };
  } finally {
    await browser.close();
    await services.close();
  }
}

let visit: ReturnType<typeof weighFirstVisit> | undefined;

const weightOf = (part: 'tabs' | 'page', goal: number) => async () => {
  visit ??= weighFirstVisit();
  return { ours: (await visit)[part], reference: goal };
};

export default [
  { name: 'Script that the tabs need to stand', unit: 'kB', read: weightOf('tabs', 275) },
  { name: "Script that the first tab's page adds", unit: 'kB', read: weightOf('page', 45) },
] satisfies ReadBenchmark[];
