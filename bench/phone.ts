import type { Browser, CDPSession, Page } from 'playwright-core';
import { launchChromium } from '../scripts/lib/chromium.js';
import { buildForServices } from '../scripts/lib/serve.js';
import { startServicesThread } from '../services/__fixtures__/servicesThread';

export type Services = Awaited<ReturnType<typeof startServicesThread>>;

let appFolder: Promise<string> | undefined;

/** Builds the app once for all benchmarks of a run. */
function builtAppFolder(): Promise<string> {
  process.env.APP_BUILD ||= 'bench';
  appFolder ??= buildForServices();
  return appFolder;
}

/** Runs `work` with the built app, new services and a new browser, and stops them after it. */
export async function withApp<Result>(
  work: (services: Services, browser: Browser) => Promise<Result>,
): Promise<Result> {
  const services = await startServicesThread({ appFolder: await builtAppFolder() });
  const browser = await launchChromium();
  try {
    return await work(services, browser);
  } finally {
    await browser.close();
    await services.stop();
  }
}

/** Opens an empty page of phone size. Closing the page also closes its browser context. */
export const openPhone = (browser: Browser): Promise<Page> =>
  browser.newPage({
    viewport: { width: 390, height: 844 },
    deviceScaleFactor: 2,
    hasTouch: true,
    isMobile: true,
  });

/** Opens the app and waits for its tabs. Signs in when an account is given. */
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

/** Returns the processor time that the page's main thread has used so far. */
async function mainThreadSeconds(devTools: CDPSession): Promise<number> {
  const { metrics } = await devTools.send('Performance.getMetrics');
  return metrics.find(({ name }) => name === 'TaskDuration')?.value ?? Number.NaN;
}

/**
 * Returns the processor time that the page's main thread uses during `act`, in milliseconds. Other
 * processes on the machine don't count.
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

/** Returns the load of the page's main thread during `act`, in per cent of a processor. */
export async function mainThreadPercent(page: Page, act: () => Promise<unknown>): Promise<number> {
  const began = performance.now();
  const time = await mainThreadTime(page, act);
  return (time / (performance.now() - began)) * 100;
}
