import { mkdir, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { buildBeside } from './buildBeside.js';
import { checkSettings } from './checkSettings.js';
import { loadTypeScript } from './loadTypeScript.js';
import { nginxFiles } from './nginxFiles.js';

/**
 * Builds what an operator puts on a server: the folder `site`, `headers.txt` with the headers for its
 * pages, and the folder `nginx` with settings that send them. The last argument has the settings for
 * `/host-config.js`, with the host table as a record. For missing settings, the app uses its built-in
 * ones.
 */
export async function buildSite(folder, operatorSettings = {}) {
  const { securityHeaders } = await loadTypeScript('services/core/securityHeaders.ts');
  const { crossOriginHeaders } = await loadTypeScript('services/core/httpServer.ts');
  const builtIn = await loadTypeScript('src/device/hostTable.ts');
  const { PRODUCTION_HOSTS, BUILT_IN_ADDRESSES } = builtIn;
  checkSettings(operatorSettings, PRODUCTION_HOSTS);
  const { hostConfig, ...given } = operatorSettings;
  // Give the operator's host table the version of the app's built-in one, unless it has a version:
  // the app ignores older tables.
  const table = hostConfig && { version: PRODUCTION_HOSTS.version, ...hostConfig };
  const settings = table ? { ...given, hostConfig: JSON.stringify(table) } : given;
  const headers = securityHeaders({
    ...BUILT_IN_ADDRESSES,
    ...given,
    hostConfig: JSON.stringify({ ...PRODUCTION_HOSTS, ...table }),
  });

  await buildBeside(join(folder, 'site'), {
    mode: 'production',
    keepsParts: false,
    finish: (site) =>
      writeFile(
        join(site, 'host-config.js'),
        `globalThis.kestrelvaneHost = ${JSON.stringify(settings)};\n`,
      ),
  });
  const lines = Object.entries(headers).map(([name, value]) => `${name}: ${value}\n`);
  await writeFile(join(folder, 'headers.txt'), lines.join(''));
  await mkdir(join(folder, 'nginx'), { recursive: true });
  for (const [name, text] of Object.entries(nginxFiles(headers, crossOriginHeaders)))
    await writeFile(join(folder, 'nginx', name), text);
}
