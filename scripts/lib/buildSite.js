import { writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { buildBeside } from './buildBeside.js';
import { loadTypeScript } from './serve.js';

/**
 * Builds what an operator puts on a server: `site` in the folder, and `headers.txt` with the headers
 * that must go with its pages. `given` is what `/host-config.js` is to tell them, with the table of
 * hosts as a record; what it lacks, the app has built in.
 */
export async function buildSite(root, folder, { hostConfig, ...given } = {}) {
  const { contentPolicy } = await loadTypeScript(root, 'services/core/contentPolicy.ts');
  const builtIn = await loadTypeScript(root, 'src/device/hostTable.ts');
  const { PRODUCTION_HOSTS, BUILT_IN_ADDRESSES } = builtIn;
  // The app leaves a table aside that is older than its own.
  const table = hostConfig && { version: PRODUCTION_HOSTS.version, ...hostConfig };
  const told = table ? { ...given, hostConfig: JSON.stringify(table) } : given;
  const policy = contentPolicy({
    ...BUILT_IN_ADDRESSES,
    ...given,
    hostConfig: JSON.stringify({ ...PRODUCTION_HOSTS, ...table }),
  });

  await buildBeside(join(folder, 'site'), {
    root,
    mode: 'production',
    keepsParts: false,
    finish: (site) =>
      writeFile(
        join(site, 'host-config.js'),
        `globalThis.kestrelvaneHost = ${JSON.stringify(told)};\n`,
      ),
  });
  await writeFile(join(folder, 'headers.txt'), `Content-Security-Policy: ${policy}\n`);
}
