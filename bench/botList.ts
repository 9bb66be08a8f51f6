import { fileURLToPath } from 'node:url';
import { chromium, type Page } from 'playwright-core';
import { chromiumFlags, findChromium } from '../scripts/lib/chromium.js';
import { buildForServices } from '../scripts/lib/serve.js';
import { startServices } from '../services';
import type { ReadBenchmark } from './benchmark';

const root = fileURLToPath(new URL('..', import.meta.url));
const ACCOUNT = 'demo@kestrelvane.example';
const GOAL_MS = 25;
const SCROLL = { distance: 12_000, speed: 1500 };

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

/** The times between frames while a thumb runs down the list and up again. */
async function scrolledFrames(page: Page): Promise<number[]> {
  await page.evaluate(() => {
    const frames: number[] = [];
    const note = (now: number) => {
      frames.push(now);
      requestAnimationFrame(note);
    };
    requestAnimationFrame(note);
    Object.assign(window, { frames });
  });
  const touch = await page.context().newCDPSession(page);
  for (const yDistance of [-SCROLL.distance, SCROLL.distance]) {
    await touch.send('Input.synthesizeScrollGesture', {
      x: 195,
      y: 400,
      yDistance,
      speed: SCROLL.speed,
      gestureSourceType: 'touch',
    });
  }
  const times = await page.evaluate(() => Reflect.get(window, 'frames') as number[]);
  return times.slice(1).map((time, index) => time - (times[index] ?? time));
}

/** Only the cards that can be seen may work, however many bots run and prices change. */
export default {
  name: '200 bots, 2,000 prices a second: 99 % of scrolled frames',
  unit: 'ms',
  async read() {
    const appFolder = await buildForServices(root);
    const services = await startServices({ port: 0, appFolder, quiet: true });
    const browser = await chromium.launch({ executablePath: findChromium(), args: chromiumFlags });
    const local = (path: string, body: object) =>
      fetch(`${services.address}/local/${path}`, {
        method: 'POST',
        headers: { 'Content-Type': 'application/json' },
        body: JSON.stringify(body),
      });
    try {
      await local('grids', { account: ACCOUNT, count: 200 });
      const context = await browser.newContext({
        viewport: { width: 390, height: 844 },
        deviceScaleFactor: 2,
        hasTouch: true,
        isMobile: true,
      });
      const page = await context.newPage();
      await openBots(page, services.address);
      await local('quotations/storm', { ticks: 2000 });
      await page.waitForTimeout(2000);
      const frames = (await scrolledFrames(page)).sort((a, b) => a - b);
      return {
        ours: frames[Math.floor(frames.length * 0.99)] ?? Number.NaN,
        reference: GOAL_MS,
      };
    } finally {
      await browser.close();
      await services.close();
    }
  },
} satisfies ReadBenchmark;
