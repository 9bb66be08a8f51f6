// npm run build: builds all that an operator needs into dist: the site with its headers, and the
// bundles for phones. To set the site's services and keys: npm run build -- host-config.json
import { mkdir, readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { installPackages } from './lib/install.js';
import { root, run } from './lib/run.js';

const args = process.argv.slice(2);
/**
 * `npm test` passes `--check`. This builds only the site, since the bundles are checked in separate
 * steps, and not into `dist`: a site that an operator has built with their settings stays there.
 */
const isCheck = args.includes('--check');
const settingsFile = args.find((arg) => !arg.startsWith('--'));
const folder = join(root, isCheck ? '.cache/checked' : 'dist');

async function readSettings() {
  if (!settingsFile) return {};
  try {
    return JSON.parse(await readFile(settingsFile, 'utf8'));
  } catch (error) {
    throw new Error(`Can't read the settings in ${settingsFile}: ${error.message}`);
  }
}

async function bundleForPhones() {
  for (const platform of ['android', 'ios']) {
    const script = join(root, 'scripts/bundle.js');
    const code = await run(process.execPath, [script, platform, '--release']);
    if (code !== 0) throw new Error(`The bundle for ${platform} failed: the reason is above.`);
  }
}

try {
  const settings = await readSettings();
  await installPackages();
  const { buildSite } = await import('./lib/buildSite.js');
  await mkdir(folder, { recursive: true });
  await buildSite(folder, settings);
  if (!isCheck) await bundleForPhones();
} catch (error) {
  console.error(error?.message ?? error);
  process.exit(1);
}
process.exit(0);
