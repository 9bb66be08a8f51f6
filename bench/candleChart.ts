/*
 * Compares the processor load of the app's coin screen with that of a bare page that holds only
 * the chart library. One run sets alerts, starts a stream of prices and opens the chart, then
 * measures both pages with one page of candles. It then scrolls the app back to the maximum and
 * measures again beside a new reference of that size. Both benchmarks at the end read their
 * figures from this single run.
 */
import { fileURLToPath } from 'node:url';
import type * as Klinecharts from 'klinecharts';
import type { Browser, Page } from 'playwright-core';
import { commonParameters } from '../services/__fixtures__/commonParameters';
import { pathOf } from '../services/core/hosts';
import { median, once, type ReadBenchmark } from './benchmark';
import { mainThreadPercent, openPhone, type Services, startApp, withApp } from './phone';

const PRICES_A_SECOND = 20;
const SECONDS = 3;
/**
 * Used twice, for the alerts in the app and for the price lines of the reference, so that both
 * charts draw the same number.
 */
const LINES = 20;
/**
 * An unset or empty variable gives 2. The text '0' counts as set, so it runs no turns and the
 * medians become NaN.
 */
const TURNS = Number(process.env.TURNS || 2);
/** The maximum number of candles that the chart keeps, however far a user scrolls back. */
const MAX_CANDLES = 5000;
const CANDLES_A_PAGE = 500;
const TIMEOUT_MS = 300_000;
const ACCOUNT = 'demo@kestrelvane.example';
const PAIR = { exchange: 'binance', base: 'BTC', quote: 'USDT' };

/**
 * The UMD build, since a plain script tag can load it and it puts `klinecharts` on `window`.
 */
const library = fileURLToPath(
  new URL('../node_modules/klinecharts/dist/umd/klinecharts.min.js', import.meta.url),
);

const pause = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));

/** Sets price alerts near the price, since each of them draws a line across the chart. */
async function setAlerts({ address, local }: Services): Promise<void> {
  // `account_token` is itself JSON text, so it needs its own parsing.
  const session = await local('session', { account: ACCOUNT });
  const { token } = JSON.parse(session.account_token).access;
  const path = `${pathOf('pushHost')}/price_alarm/set_alarm/?${commonParameters}`;
  for (let line = 0; line < LINES; line += 1) {
    const answer = await fetch(address + path, {
      method: 'POST',
      headers: { 'Content-Type': 'application/json', Authorization: token },
      body: JSON.stringify({ ...PAIR, price: 88_000 + line * 200, direction: 0 }),
    });
    const { code } = await answer.json();
    // A refusal is reported in the body. Going on would compare charts with different numbers of
    // lines.
    if (code !== 0) throw new Error(`alert refused: ${code}`);
  }
}

/**
 * The wait runs in Node, so it adds no work to the page that is measured.
 */
const measureMainThread = (page: Page) => mainThreadPercent(page, () => pause(SECONDS * 1000));

async function openChart(services: Services, browser: Browser): Promise<Page> {
  const page = await openPhone(browser);
  await startApp(page, services, ACCOUNT);
  // The function runs inside the page and can't see this module's constants, so the pair is passed
  // as an argument.
  await page.evaluate((pair) => {
    window.kestrelvaneDevice.tapPush({ page: 'CoinMarket', ...pair });
  }, PAIR);
  await page.getByRole('button', { name: 'Chart settings' }).tap();
  await page.getByRole('checkbox', { name: 'MACD' }).tap();
  await page.getByText('Confirm').tap();
  await page.locator('canvas').first().waitFor();
  await pause(2000);
  return page;
}

/**
 * Opens the reference: a page with only the chart library, but with the same candles, indicators
 * and lines as in the app. This page draws every price.
 */
async function openReference(browser: Browser, candles: number): Promise<Page> {
  const page = await browser.newPage({
    viewport: { width: 390, height: 844 },
    deviceScaleFactor: 2,
  });
  await page.setContent('<div id="box" style="width:390px;height:400px"></div>');
  await page.addScriptTag({ path: library });
  await page.evaluate(
    ([count = 0, lines = 0, prices = 1]) => {
      const { klinecharts } = window as unknown as { klinecharts: typeof Klinecharts };
      const chart = klinecharts.init('box');
      if (!chart) throw new Error('no chart');
      let close = 94_000;
      // Candles are the same in each run apart from their times. Each opens at the previous close
      // and moves by at most 0.4 %; the times are 4 hours apart, as in `setPeriod` below.
      const list = Array.from({ length: count }, (_, index) => {
        const open = close;
        close *= 1 + Math.sin(index * 12.9898) * 0.004;
        const [high, low] = [Math.max(open, close) * 1.001, Math.min(open, close) * 0.999];
        const timestamp = Date.now() - (count - index) * 14_400_000;
        return { timestamp, open, high, low, close, volume: 1000 + (index % 7) * 300 };
      });
      chart.setDataLoader({
        getBars: ({ callback }) => callback(list),
        subscribeBar: ({ callback }) => {
          const last = list[list.length - 1];
          if (!last) return;
          // Repeats the last candle with a close up to 0.1 % higher, every 50 ms at 20 prices a
          // second. Its timestamp stays the same, so the chart redraws that candle and adds none.
          setInterval(
            () => callback({ ...last, close: last.close * (1 + Math.random() / 1000) }),
            1000 / prices,
          );
        },
      });
      chart.setSymbol({ ticker: 'BTC' });
      chart.setPeriod({ type: 'hour', span: 4 });
      chart.createIndicator({ name: 'MA', paneId: 'candle_pane', calcParams: [5, 10, 20] }, true);
      for (const name of ['VOL', 'MACD']) chart.createIndicator(name);
      for (let line = 0; line < lines; line += 1) {
        // `close` is now that of the newest candle. The lines go down from it in steps of 0.2 %,
        // the twentieth being 3.8 % lower.
        chart.createOverlay({ name: 'priceLine', points: [{ value: close * (1 - line / 500) }] });
      }
    },
    [candles, LINES, PRICES_A_SECOND],
  );
  await pause(1000);
  return page;
}

/**
 * Scrolls back until the chart has its maximum of candles. Uses the mouse, since the chart follows
 * it faster than a finger.
 */
async function scrollBack(page: Page): Promise<void> {
  // Starts at 1 for the page that came with the chart, before this listener existed. Nine more
  // answers make the 10 pages of 5,000 candles.
  let pages = 1;
  page.on('response', (answer) => {
    if (answer.url().includes('/query_merge_candle_data')) pages += 1;
  });
  const began = performance.now();
  while (pages < MAX_CANDLES / CANDLES_A_PAGE) {
    if (performance.now() - began > TIMEOUT_MS) throw new Error(`only ${pages} pages of candles`);
    // Dragging to the right brings older candles into view, which makes the app request further
    // pages.
    await page.mouse.move(20, 300);
    await page.mouse.down();
    await page.mouse.move(380, 300, { steps: 2 });
    await page.mouse.up();
  }
}

/**
 * Measures the load of the app's page and of the reference in turns. Returns the median of each.
 */
async function compare(page: Page, reference: Page) {
  const results: { ours: number; reference: number }[] = [];
  for (let turn = 0; turn < TURNS; turn += 1) {
    results.push({
      ours: await measureMainThread(page),
      reference: await measureMainThread(reference),
    });
  }
  // `median` takes the upper middle value, so two turns give the higher of both.
  return {
    ours: median(results.map(({ ours }) => ours)),
    reference: median(results.map(({ reference }) => reference)),
  };
}

const measure = () =>
  withApp(async (services, browser) => {
    await setAlerts(services);
    await services.local('quotations/storm', { ticks: PRICES_A_SECOND, perFrame: 1 });
    const page = await openChart(services, browser);
    // Must come before `scrollBack`, which fills the chart with more candles.
    const fresh = await compare(page, await openReference(browser, CANDLES_A_PAGE));
    await scrollBack(page);
    const scrolled = await compare(page, await openReference(browser, MAX_CANDLES));
    return { fresh, scrolled };
  });

/**
 * Keeps the promise, not just its value: a second reader joins a run that is still going, and a
 * failed run fails both benchmarks.
 */
const measureOnce = once(measure);

export default [
  {
    name: `Coin screen at ${PRICES_A_SECOND} prices a second: main thread (goal 5 %)`,
    unit: '%',
    read: async () => (await measureOnce()).fresh,
  },
  {
    name: 'The same after a user has scrolled back for an hour',
    unit: '%',
    read: async () => (await measureOnce()).scrolled,
  },
] satisfies ReadBenchmark[];
