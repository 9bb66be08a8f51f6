import type { Page } from 'playwright-core';
import { measureFrameTime } from '../e2e/measureFrameTime';
import type { ReadBenchmark } from './benchmark';
import { openPhone, startApp, withApp } from './phone';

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

const measureWith = (openContent: (page: Page) => Promise<void>) => () =>
  withApp(async (services, browser) => {
    await services.local('busy_grid', { account: ACCOUNT, lines: LINES });
    const page = await openPhone(browser);
    await startApp(page, services, ACCOUNT);
    await openDetails(page);
    await openContent(page);
    await services.local('quotations/storm', { ticks: TICKS });
    await page.waitForTimeout(3000);
    return { ours: await measureFrameTime(page), reference: GOAL_MS };
  });

/**
 * Measures how smoothly the details of a grid scroll while its price moves. With each price, every
 * line shows a new distance, and trades may show a new profit.
 */
export default [
  {
    name: `a grid of ${LINES} lines, a moving price: 99 % of frames`,
    unit: 'ms',
    read: measureWith(async (page) => {
      await page.getByText('1', { exact: true }).last().waitFor();
    }),
  },
  {
    name: `${TRADES} paired trades, a moving price: 99 % of frames`,
    unit: 'ms',
    read: measureWith(loadTrades),
  },
] satisfies ReadBenchmark[];
