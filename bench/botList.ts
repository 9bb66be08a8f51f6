import type { ReadBenchmark } from './benchmark';
import { measureFrameTime } from './frameTime';
import { openPhone, startApp, withApp } from './phone';

const ACCOUNT = 'demo@kestrelvane.example';
const BOTS = 200;
const TICKS = 2000;
const GOAL_MS = 25;

/**
 * Measures how smoothly the bot list scrolls while prices change. Only visible cards may use
 * processor time, however many bots there are.
 */
export default {
  name: `${BOTS} bots, ${TICKS} prices a second: 99 % of scrolled frames`,
  unit: 'ms',
  read: () =>
    withApp(async (services, browser) => {
      await services.local('grids', { account: ACCOUNT, count: BOTS });
      const page = await openPhone(browser);
      await startApp(page, services, ACCOUNT);
      await page.getByRole('tab', { name: 'Trade' }).tap();
      await page.getByRole('button', { name: 'Stop' }).first().waitFor();
      await services.local('quotations/storm', { ticks: TICKS });
      await page.waitForTimeout(2000);
      return { ours: await measureFrameTime(page), reference: GOAL_MS };
    }),
} satisfies ReadBenchmark;
