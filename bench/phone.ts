import { fileURLToPath } from 'node:url';
import { type Browser, type CDPSession, chromium, type Page } from 'playwright-core';
import { chromiumFlags, findChromium } from '../scripts/lib/chromium.js';
import { buildForServices } from '../scripts/lib/serve.js';
import { startServicesThread } from '../services/thread';

export type Services = Awaited<ReturnType<typeof startServicesThread>>;

let appFolder: Promise<string> | undefined;

/** All benchmarks of a run measure the same build. */
function builtAppFolder(): Promise<string> {
  process.env.APP_BUILD ||= 'bench';
  appFolder ??= buildForServices(fileURLToPath(new URL('..', import.meta.url)));
  return appFolder;
}

/** The built app beside services and a browser of its own, which end with the work. */
export async function withApp<Result>(
  work: (services: Services, browser: Browser) => Promise<Result>,
): Promise<Result> {
  const services = await startServicesThread({ appFolder: await builtAppFolder() });
  const browser = await chromium.launch({ executablePath: findChromium(), args: chromiumFlags });
  try {
    return await work(services, browser);
  } finally {
    await browser.close();
    await services.stop();
  }
}

/** An empty page; closing it ends its phone, too. */
export const openPhone = (browser: Browser): Promise<Page> =>
  browser.newPage({
    viewport: { width: 390, height: 844 },
    deviceScaleFactor: 2,
    hasTouch: true,
    isMobile: true,
  });

/** Waits for the tabs; with an account, signs in to it. */
export async function startApp(page: Page, { address }: Services, account?: string) {
  await page.goto(address);
  await page.getByRole('tab').first().waitFor();
  if (!account) return;
  const loaded = page.waitForEvent('load');
  await page.evaluate((name) => {
    void window.kestrelvaneDevice.startSession(name);
  }, account);
  await loaded;
  await page.getByRole('tab').first().waitFor();
}

/** Seconds of a processor that the page's main thread has used. */
async function mainThreadSeconds(devTools: CDPSession): Promise<number> {
  const { metrics } = await devTools.send('Performance.getMetrics');
  return metrics.find(({ name }) => name === 'TaskDuration')?.value ?? Number.NaN;
}

/**
 * How long a processor works for the page's main thread while `act` goes on, in ms. What else runs
 * on the machine doesn't count.
 */
export async function mainThreadTime(page: Page, act: () => Promise<unknown>): Promise<number> {
  const devTools = await page.context().newCDPSession(page);
  await devTools.send('Performance.enable', { timeDomain: 'threadTicks' });
  const before = await mainThreadSeconds(devTools);
  await act();
  const seconds = (await mainThreadSeconds(devTools)) - before;
  await devTools.detach();
  return seconds * 1000;
}

/** How much of a processor the page's main thread uses while `act` goes on, in per cent. */
export async function mainThreadPercent(page: Page, act: () => Promise<unknown>): Promise<number> {
  const began = performance.now();
  const time = await mainThreadTime(page, act);
  return (time / (performance.now() - began)) * 100;
}
