import { readFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { brotliCompressSync } from 'node:zlib';
import { build } from 'vite';
import { launchChromium } from '../scripts/lib/chromium.js';
import { startServices } from '../services';
import { once, type ReadBenchmark } from './benchmark';

const root = fileURLToPath(new URL('..', import.meta.url));
/** Not `dist/site`, which may contain the site that an operator has built with their settings. */
const site = `${root}/.cache/bench-site`;

async function buildApp() {
  const lazyModules = new Set<string>();
  const built = await build({
    root,
    logLevel: 'error',
    mode: 'production',
    build: { outDir: site, emptyOutDir: true },
    plugins: [
      {
        name: 'lazy-modules',
        generateBundle() {
          for (const id of this.getModuleIds()) {
            for (const lazyId of this.getModuleInfo(id)?.dynamicallyImportedIds ?? []) {
              lazyModules.add(lazyId);
            }
          }
        },
      },
    ],
  });
  const parts = 'output' in built ? built.output : [];
  const scripts = new Map(
    parts.flatMap((part) => (part.type === 'chunk' ? [[part.fileName, part]] : [])),
  );
  return { scripts, lazyModules };
}

/**
 * Builds the app once. Returns its scripts by file name, and the modules that are loaded with
 * `import()`.
 */
export const builtApp = once(buildApp);

type Scripts = Awaited<ReturnType<typeof buildApp>>['scripts'];
type Script = Scripts extends Map<string, infer Each> ? Each : never;

/**
 * Returns the chosen scripts with all their static imports, but without the scripts that they load
 * later.
 */
export const withImports = (all: Scripts, isChosen: (script: Script) => boolean): Set<string> => {
  const needed = new Set<string>();
  const follow = (fileName: string) => {
    if (needed.has(fileName)) return;
    needed.add(fileName);
    all.get(fileName)?.imports.forEach(follow);
  };
  for (const script of all.values()) if (isChosen(script)) follow(script.fileName);
  return needed;
};

/** Returns the scripts that start the app, without those of its screens. */
export const startScripts = (all: Scripts) =>
  withImports(all, ({ isEntry, name }) => isEntry || name === 'startPhone');

/** Returns the size of scripts in kB, compressed with Brotli. */
export const weigh = (scripts: string[]) =>
  scripts
    .map((script) => brotliCompressSync(readFileSync(`${site}/${script}`)).length / 1000)
    .reduce((sum, size) => sum + size, 0);

/**
 * Measures the scripts that a first visit loads until the tabs appear: `tabs` is the size of those
 * that start the app, `page` of those that the first page adds.
 */
async function weighFirstVisit() {
  const needed = startScripts((await builtApp()).scripts);
  const services = await startServices({ port: 0, appFolder: site, quiet: true });
  const browser = await launchChromium();
  try {
    const page = await browser.newPage({ viewport: { width: 390, height: 844 } });
    const requested = new Set<string>();
    await page.route('**/assets/*.js', (route) => {
      const script = new URL(route.request().url()).pathname.slice(1);
      requested.add(script);
      // Answer only requests for the scripts that start the app. If the tabs needed other scripts,
      // they would never appear.
      return needed.has(script) ? route.continue() : undefined;
    });
    await page.goto(services.address, { waitUntil: 'commit' });
    await page.getByRole('tab').first().waitFor();
    const scripts = [...requested];
    return {
      tabs: weigh(scripts.filter((script) => needed.has(script))),
      page: weigh(scripts.filter((script) => !needed.has(script))),
    };
  } finally {
    await browser.close();
    await services.close();
  }
}

const weighOnce = once(weighFirstVisit);

const weightOf = (part: 'tabs' | 'page', goal: number) => async () => ({
  ours: (await weighOnce())[part],
  reference: goal,
});

export default [
  { name: 'Script that loads before the tabs appear', unit: 'kB', read: weightOf('tabs', 275) },
  { name: "Script that the first tab's page adds", unit: 'kB', read: weightOf('page', 45) },
] satisfies ReadBenchmark[];
