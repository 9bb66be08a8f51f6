import { fileURLToPath } from 'node:url';
import { chromium, type Page } from 'playwright-core';
import { drag } from '../e2e/touch';
import { chromiumFlags, findChromium } from '../scripts/lib/chromium.js';
import { buildForServices } from '../scripts/lib/serve.js';
import { startServicesThread } from '../services/thread';
import type { ReadBenchmark } from './benchmark';

const ACCOUNT = 'demo@kestrelvane.example';
const BOTS = 200;
const TICKS = 2000;
const SWIPES = 12;
/** One round alone has so few frames that chance decides on the slowest hundredth. */
const ROUNDS = 3;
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

/** The times between frames while a thumb throws the list down and up again, shortest first. */
async function framesOfSwipes(page: Page): Promise<number[]> {
  const times = await page.evaluateHandle(() => {
    const frames: number[] = [];
    const note = (now: number) => {
      frames.push(now);
      requestAnimationFrame(note);
    };
    requestAnimationFrame(note);
    return frames;
  });
  const low = { x: 195, y: 700 };
  const high = { x: 195, y: 200 };
  for (let round = 0; round < ROUNDS; round += 1) {
    for (let swipe = 0; swipe < SWIPES; swipe += 1) await drag(page, low, high);
    for (let swipe = 0; swipe < SWIPES; swipe += 1) await drag(page, high, low);
  }
  const frames = await times.jsonValue();
  return frames
    .slice(1)
    .map((time, index) => time - (frames[index] ?? time))
    .sort((a, b) => a - b);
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
      const frames = await framesOfSwipes(page);
      return {
        ours: frames[Math.floor(frames.length * 0.99)] ?? Number.NaN,
        reference: GOAL_MS,
      };
    } finally {
      await browser.close();
      await services.stop();
    }
  },
} satisfies ReadBenchmark;
