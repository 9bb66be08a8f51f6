import type { Page } from 'playwright-core';
import { once, type ReadBenchmark } from './benchmark';
import { measureFrameTime } from './frameTime';
import { openPhone, type Services, startApp, withApp } from './phone';

const ACCOUNT = 'demo@kestrelvane.example';
const LINES = 150;
const TRADES = 3000;
const TICKS = 2000;
const GOAL_MS = 25;

/**
 * Opens the details of the grid with many trades. It is the last bot of the list, since it is the
 * oldest.
 */
async function openDetails(page: Page): Promise<void> {
  await page.getByRole('tab', { name: 'Trade' }).tap();
  await page.getByRole('button', { name: 'Details' }).first().waitFor();
  await page.mouse.move(195, 500);
  while (!(await page.getByText(/Total: \d{4}$/).isVisible())) {
    await page.mouse.wheel(0, 1000);
    await page.waitForTimeout(50);
  }
  await page.getByRole('button', { name: 'Details' }).last().tap();
}

/** Scrolls down until `TRADES` trades have been loaded. */
async function loadTrades(page: Page): Promise<void> {
  await page.getByRole('tab', { name: 'Transactions' }).tap();
  await page.getByText(/^#\d/).first().waitFor();
  const count = async () => Number((await page.getByText(/^#\d/).last().innerText()).slice(1));
  const newest = await count();
  while (newest - (await count()) < TRADES) {
    await page.mouse.wheel(0, 5000);
    await page.waitForTimeout(30);
  }
}

/** Measures how smoothly the page scrolls while the grid's price moves. */
async function measureScrolling(services: Services, page: Page): Promise<number> {
  await services.local('quotations/storm', { ticks: TICKS });
  await page.waitForTimeout(2000);
  const frameTime = await measureFrameTime(page);
  await services.local('quotations/storm', { ticks: 0 });
  return frameTime;
}

const measureOnce = once(() =>
  withApp(async (services, browser) => {
    await services.local('busy_grid', { account: ACCOUNT, lines: LINES });
    const page = await openPhone(browser);
    await startApp(page, services, ACCOUNT);
    await openDetails(page);
    await page.getByText('1', { exact: true }).last().waitFor();
    const lines = await measureScrolling(services, page);
    await loadTrades(page);
    return { lines, trades: await measureScrolling(services, page) };
  }),
);

/**
 * Measures how smoothly the details of a grid scroll while its price moves. With each price, every
 * line shows a new distance, and trades may show a new profit.
 */
export default [
  {
    name: `a grid of ${LINES} lines, a moving price: 99 % of frames`,
    unit: 'ms',
    read: async () => ({ ours: (await measureOnce()).lines, reference: GOAL_MS }),
  },
  {
    name: `${TRADES} paired trades, a moving price: 99 % of frames`,
    unit: 'ms',
    read: async () => ({ ours: (await measureOnce()).trades, reference: GOAL_MS }),
  },
] satisfies ReadBenchmark[];
