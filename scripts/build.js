// npm run build: makes in dist all that an operator needs: the site with its headers, and the phones'
// bundles. Which services and keys the site is for: npm run build -- host-config.json
import { cp, mkdir, readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { installPackages, root, run } from './lib/steps.js';

const words = process.argv.slice(2);
/** For `npm test`, which proves the bundles in steps of their own. */
const isSiteAlone = words.includes('--site');
const file = words.find((word) => !word.startsWith('--'));
const dist = join(root, 'dist');

async function readGiven() {
  if (!file) return {};
  try {
    return JSON.parse(await readFile(file, 'utf8'));
  } catch (error) {
    throw new Error(`Can't read the settings in ${file}: ${error.message}`);
  }
}

async function bundleForPhones() {
  const phones = join(dist, 'phones');
  await mkdir(phones, { recursive: true });
  for (const platform of ['android', 'ios']) {
    const code = await run(process.execPath, [join(root, 'scripts/bundle.js'), platform]);
    if (code !== 0) throw new Error(`There is no bundle for ${platform}: the reason stands above.`);
    for (const name of [`${platform}.js`, `${platform}.js.hbc`, `${platform}.js.map`]) {
      await cp(join(root, '.cache/bundles', name), join(phones, name));
    }
  }
}

try {
  const given = await readGiven();
  await installPackages();
  const { buildSite } = await import('./lib/buildSite.js');
  await mkdir(dist, { recursive: true });
  await buildSite(root, dist, given);
  if (!isSiteAlone) await bundleForPhones();
} catch (error) {
  console.error(error?.message ?? error);
  process.exit(1);
}
process.exit(0);
