import { readFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { brotliCompressSync } from 'node:zlib';
import { chromium } from 'playwright-core';
import { build } from 'vite';
import { chromiumFlags, findChromium } from '../scripts/lib/chromium.js';
import { startServices } from '../services';
import type { ReadBenchmark } from './benchmark';

const root = fileURLToPath(new URL('..', import.meta.url));
const GOAL_KB = 275;

/** All script that a first visit loads until the tabs can be touched. */
export default {
  name: 'Script needed until the tabs stand, with Brotli',
  unit: 'kB',
  async read() {
    await build({ root, logLevel: 'error', mode: 'production' });
    const services = await startServices({ port: 0, appFolder: `${root}/dist`, quiet: true });
    const browser = await chromium.launch({ executablePath: findChromium(), args: chromiumFlags });
    try {
      const page = await browser.newPage({ viewport: { width: 390, height: 844 } });
      const scripts = new Set<string>();
      page.on('request', (request) => {
        if (request.resourceType() === 'script') scripts.add(new URL(request.url()).pathname);
      });
      await page.goto(services.address);
      await page.getByRole('tab').first().waitFor();
      const bytes = [...scripts]
        .filter((path) => path !== '/host-config.js')
        .map((path) => brotliCompressSync(readFileSync(`${root}/dist${path}`)).length);
      return { ours: bytes.reduce((sum, size) => sum + size, 0) / 1000, reference: GOAL_KB };
    } finally {
      await browser.close();
      await services.close();
    }
  },
} satisfies ReadBenchmark;
