import { fileURLToPath } from 'node:url';
import { chromium, type Page } from 'playwright-core';
import { scrolledFrames } from '../e2e/scrolledFrames';
import { chromiumFlags, findChromium } from '../scripts/lib/chromium.js';
import { buildForServices } from '../scripts/lib/serve.js';
import { startServicesThread } from '../services/thread';
import type { ReadBenchmark } from './benchmark';

const ACCOUNT = 'demo@kestrelvane.example';
const BOTS = 200;
const TICKS = 2000;
const GOAL_MS = 25;

async function openBots(page: Page, address: string): Promise<void> {
  await page.goto(address);
  await page.getByRole('tab').first().waitFor();
  const loaded = page.waitForEvent('load');
  await page.evaluate((account) => {
    void window.kestrelvaneDevice.startSession(account);
  }, ACCOUNT);
  await loaded;
  await page.getByRole('tab', { name: 'Trade' }).tap();
  await page.getByRole('button', { name: 'Stop' }).first().waitFor();
}

/** Only the cards that can be seen may work, however many bots run and prices change. */
export default {
  name: `${BOTS} bots, ${TICKS} prices a second: 99 % of scrolled frames`,
  unit: 'ms',
  async read() {
    process.env.APP_BUILD ||= 'bench';
    const appFolder = await buildForServices(fileURLToPath(new URL('..', import.meta.url)));
    const services = await startServicesThread({ appFolder });
    const browser = await chromium.launch({ executablePath: findChromium(), args: chromiumFlags });
    try {
      await services.local('grids', { account: ACCOUNT, count: BOTS });
      const page = await browser.newPage({
        viewport: { width: 390, height: 844 },
        deviceScaleFactor: 2,
        hasTouch: true,
        isMobile: true,
      });
      await openBots(page, services.address);
      await services.local('quotations/storm', { ticks: TICKS });
      await page.waitForTimeout(3000);
      return { ours: await scrolledFrames(page), reference: GOAL_MS };
    } finally {
      await browser.close();
      await services.stop();
    }
  },
} satisfies ReadBenchmark;
