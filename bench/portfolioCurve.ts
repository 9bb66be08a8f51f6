import type { Page } from 'playwright-core';
import { median, once, type ReadBenchmark } from './benchmark';
import { mainThreadTime, openPhone, startApp, withApp } from './phone';

const ACCOUNT = 'more@kestrelvane.example';
const OWN_KEYS = 3;
const KEYS = 10;
const TURNS = 15;
const MOVES = 120;
const FRAME_MS = 1000 / 60;
/**
 * The history of all API keys counts as loaded when the page has requested no past prices for this
 * long.
 */
const QUIET_MS = 3000;

/** Opens the portfolio and waits until the history of every key has been loaded. */
async function openPortfolio(page: Page): Promise<void> {
  let requestedAt = performance.now();
  page.on('request', (request) => {
    if (request.url().includes('/query_kv_history_hour_price')) requestedAt = performance.now();
  });
  await page.getByRole('tab', { name: 'Trade', exact: true }).tap();
  await page.getByRole('tab', { name: 'Portfolio', exact: true }).tap();
  await page
    .getByText(/^[+-][\d,.]+$/)
    .first()
    .waitFor();
  while (performance.now() - requestedAt < QUIET_MS) await page.waitForTimeout(500);
}

/** Waits for two frames, in which the page draws the changes of the last touch. */
const drawn = (page: Page) =>
  page.evaluate(
    () =>
      new Promise((resolve) => {
        requestAnimationFrame(() => requestAnimationFrame(resolve));
      }),
  );

async function measure() {
  return withApp(async (services, browser) => {
    for (let key = OWN_KEYS; key < KEYS; key += 1) {
      await services.local('keys', { account: ACCOUNT, exchange: 'binance' });
    }
    const page = await openPhone(browser);
    await startApp(page, services, ACCOUNT);
    await openPortfolio(page);

    // Find the buttons of the time ranges before the measurement: searching for them is work for
    // the page, too.
    const middleOf = async (range: string) => {
      const box = await page.getByRole('radio', { name: range, exact: true }).boundingBox();
      if (!box) throw new Error(`${range} can't be seen`);
      return { x: box.x + box.width / 2, y: box.y + box.height / 2 };
    };
    const [other, longest] = [await middleOf('90D'), await middleOf('180D')];
    const redraws: number[] = [];
    for (let turn = 0; turn < TURNS; turn += 1) {
      await page.touchscreen.tap(other.x, other.y);
      await page.waitForTimeout(300);
      redraws.push(
        await mainThreadTime(page, async () => {
          await page.touchscreen.tap(longest.x, longest.y);
          await drawn(page);
        }),
      );
    }

    const y = longest.y - 75;
    const touch = await page.context().newCDPSession(page);
    const send = (type: 'touchStart' | 'touchMove' | 'touchEnd', x?: number) =>
      touch.send('Input.dispatchTouchEvent', { type, touchPoints: x ? [{ x, y }] : [] });
    const moves: number[] = [];
    await send('touchStart', 20);
    for (let move = 1; move <= MOVES; move += 1) {
      moves.push(
        await mainThreadTime(page, async () => {
          await send('touchMove', 20 + (350 * move) / MOVES);
          await drawn(page);
        }),
      );
    }
    await send('touchEnd');
    return { redraw: median(redraws), move: median(moves) };
  });
}

const measureOnce = once(measure);

export default [
  {
    name: `180 days of ${KEYS} keys as another range: main thread`,
    unit: 'ms',
    read: async () => ({ ours: (await measureOnce()).redraw, reference: FRAME_MS }),
  },
  {
    name: 'The same for each move of a finger that reads a day',
    unit: 'ms',
    read: async () => ({ ours: (await measureOnce()).move, reference: FRAME_MS }),
  },
] satisfies ReadBenchmark[];
