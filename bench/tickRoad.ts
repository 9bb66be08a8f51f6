/*
 * Compares the app, whose favourites scroll while the service sends a storm of prices, with a bare
 * page that only parses the same messages. Each turn measures both pages one after the other
 * through the same function, which starts the storm, reads the main thread's processor time before
 * and after, and ends the storm. The app's page also records the gaps between its frames, and must
 * show the last prices once the storm is over. Medians over all turns feed the two exported
 * benchmarks, which share one measurement.
 */
import { fileURLToPath } from 'node:url';
import { type Browser, type CDPSession, chromium, type Page } from 'playwright-core';
import { chromiumFlags, findChromium } from '../scripts/lib/chromium.js';
import { buildForServices } from '../scripts/lib/serve.js';
import { pathOf } from '../services/core/hosts';
import { startServicesThread } from '../services/thread';
import { median, type ReadBenchmark } from './benchmark';

/** A busy machine can't carry the whole storm: TICKS=10000 for a smaller one. */
const TICKS = Number(process.env.TICKS || 50_000);
const TICKS_A_FRAME = 10;
const SECONDS = 20;
const PAIRS = 200;
const PATIENCE_MS = 30_000;
const ACCOUNT = 'more@kestrelvane.example';
/** One turn alone: TURNS=1 npm run bench -- tickRoad */
const TURNS = Number(process.env.TURNS || 7);

interface Pair {
  exchange: string;
  base: string;
  quote: string;
}

type Services = Awaited<ReturnType<typeof startServicesThread>>;

const pause = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));

const common =
  'device_id=bench&app_ver=10000&os=android&os_api=30&tz_name=&sys_lang=en&sys_region=US&brand=B&model=M';

/** Makes many pairs the account's favourites. */
async function addFavourites({ address, local }: Services): Promise<Pair[]> {
  const markets: Pair[] = await (await fetch(`${address}/local/markets`)).json();
  const pairs = markets
    .filter(
      ({ exchange, quote }) => ['binance', 'kucoin', 'okex'].includes(exchange) && quote === 'USDT',
    )
    .slice(0, PAIRS);
  const session = await local('session', { account: ACCOUNT });
  // The token sits in a JSON text inside the session's answer, so it has to be parsed on its own.
  const headers = {
    'Content-Type': 'application/json',
    Authorization: JSON.parse(session.account_token).access.token,
  };
  for (const { exchange, base, quote } of pairs) {
    const body = JSON.stringify({ exchange, base, quote });
    const url = `${address}/strategy/v1.8/user/collect/add?${common}`;
    await fetch(url, { method: 'POST', headers, body });
  }
  return pairs;
}

/** Seconds of a processor that the page's main thread has used: others on the machine don't count. */
async function worked(devTools: CDPSession): Promise<number> {
  const { metrics } = await devTools.send('Performance.getMetrics');
  // The metric is a running total, so callers subtract two readings. If it is missing, NaN spreads
  // to the share instead of passing for 0.
  return metrics.find(({ name }) => name === 'TaskDuration')?.value ?? Number.NaN;
}

/** The page's share of its main thread during the storm, while `act` goes on. */
async function underStorm(
  { local }: Services,
  page: Page,
  act: (devTools: CDPSession) => Promise<unknown>,
): Promise<number> {
  const devTools = await page.context().newCDPSession(page);
  // Counts the processor time of the thread instead of elapsed time, so that waiting for a
  // processor isn't taken for work.
  await devTools.send('Performance.enable', { timeDomain: 'threadTicks' });
  await local('quotations/storm', { ticks: TICKS, perFrame: TICKS_A_FRAME });
  // Until the storm has its full strength, and the engine knows the road.
  await pause(3000);
  const before = await worked(devTools);
  const began = performance.now();
  while (performance.now() - began < SECONDS * 1000) await act(devTools);
  const share = (await worked(devTools)) - before;
  // The last `act` may end after the 20 seconds, so the work is divided by the time that really
  // passed: 5 s of work in 21 s make a share of 0.24.
  const seconds = (performance.now() - began) / 1000;
  // The app's rows are compared with the last prices afterwards, and these stand still only when
  // the storm has ended.
  await local('quotations/storm', { ticks: 0 });
  return share / seconds;
}

/** A page that listens to the same pairs, parses every frame and does nothing else. */
async function parseOnly(services: Services, browser: Browser, pairs: Pair[]): Promise<number> {
  const page = await browser.newPage();
  const frame = {
    action: 'subscribe',
    channel: 'tickers.price',
    data: pairs.map(({ exchange, base, quote }) => ({ base, quote, exchange, interval: '' })),
  };
  await page.evaluate(
    ([url = '', text = '']) => {
      const socket = new WebSocket(url);
      socket.onopen = () => socket.send(text);
      socket.onmessage = ({ data }) => JSON.parse(data);
    },
    [
      `${services.address.replace('http', 'ws')}${pathOf('webSocketHost')}/stream/v2`,
      JSON.stringify(frame),
    ],
  );
  const share = await underStorm(services, page, () => pause(500));
  await page.close();
  return share;
}

/** The time between drawings that 99 % of them stay below, in milliseconds. */
const slowest = (gaps: number[]): number =>
  gaps.sort((a, b) => a - b)[Math.floor(gaps.length * 0.99)] ?? Number.NaN;

/** The rows that don't show the last price that the service has sent, once all has arrived. */
async function wrongRows({ address }: Services, page: Page): Promise<string[]> {
  // Takes the first connection, so the app's page has to be the first one listed.
  const [{ lastPrices }] = await (await fetch(`${address}/local/quotations`)).json();
  const rows = (await page.getByRole('button').allInnerTexts())
    .map((text) => text.split('\n'))
    .filter(([pair, , , latest]) => pair?.endsWith('/USDT') && latest?.endsWith(' USDT'));
  // Too few rows are an error, since an empty list would have no wrong price either. The error
  // leaves checkPrices at once, without another try.
  if (rows.length < 10) throw new Error(`only ${rows.length} rows could be compared`);
  return rows.flatMap(([pair = '', exchange = '', , latest = '']) => {
    const expected = lastPrices[`${exchange.toLowerCase()}/${pair}`];
    const figure = latest.replace(/[^\d.]/g, '');
    // A price may differ by one unit of its last shown place: `27,000.50 USDT` is read as
    // 27000.50, with a tolerance of 0.01. A pair without a last price gives NaN and so counts as
    // wrong.
    const lastPlace = 10 ** -(figure.split('.')[1]?.length ?? 0);
    return Math.abs(Number(figure) - expected) <= lastPlace ? [] : `${pair}: ${latest}`;
  });
}

async function checkPrices(services: Services, page: Page): Promise<void> {
  const began = performance.now();
  for (;;) {
    const wrong = await wrongRows(services, page);
    if (wrong.length === 0) return;
    // A machine that can't carry the storm still has frames to deliver.
    if (performance.now() - began > PATIENCE_MS) throw new Error(`old prices: ${wrong.join()}`);
    await pause(200);
  }
}

/** The app with its favourites, which are scrolled up and down all the time. */
async function scrollFavourites(services: Services, browser: Browser) {
  const context = await browser.newContext({
    viewport: { width: 390, height: 844 },
    deviceScaleFactor: 2,
    hasTouch: true,
    isMobile: true,
  });
  const page = await context.newPage();
  await page.goto(services.address);
  await page.getByRole('tab').first().waitFor();
  // Listens before the session starts: the page loads again then, and the event could pass before
  // anyone waits for it.
  const loaded = page.waitForEvent('load');
  await page.evaluate((account) => {
    void window.kestrelvaneDevice.startSession(account);
  }, ACCOUNT);
  await loaded;
  await page.getByRole('tab', { name: 'Picks' }).tap();
  await page.getByText('/USDT').nth(8).waitFor();
  await page.evaluate(() => {
    const gaps: number[] = [];
    // Kept on `window`, since the later `evaluate` that reads the gaps can't see the variables of
    // this function.
    Object.assign(window, { gaps });
    let last = performance.now();
    const step = (now: number) => {
      gaps.push(now - last);
      last = now;
      requestAnimationFrame(step);
    };
    requestAnimationFrame(step);
  });
  // A negative distance scrolls down, and the list starts at its top. At 1500 pixels a second,
  // 4000 pixels take about 2.7 s before the direction changes.
  let direction = -1;
  const share = await underStorm(services, page, async (devTools) => {
    await devTools.send('Input.synthesizeScrollGesture', {
      x: 195,
      y: 500,
      yDistance: direction * 4000,
      speed: 1500,
      gestureSourceType: 'touch',
    });
    direction = -direction;
  });
  // Read before the prices are compared, so that this work adds no gaps. The gaps of the 3 s
  // before the measurement are included, as the recording began earlier.
  const gaps = await page.evaluate(() => (window as unknown as { gaps: number[] }).gaps);
  await checkPrices(services, page);
  await context.close();
  return { share, gap: slowest(gaps) };
}

async function measure() {
  // A name given from outside stays; only an unset or empty one is replaced.
  process.env.APP_BUILD ||= 'bench';
  const appFolder = await buildForServices(fileURLToPath(new URL('..', import.meta.url)));
  const services = await startServicesThread({ appFolder });
  const browser = await chromium.launch({ executablePath: findChromium(), args: chromiumFlags });
  try {
    const pairs = await addFavourites(services);
    const turns = [];
    // A turn has two storms of at least 23 s each, so seven turns take more than five minutes. The
    // app and the parser alternate, so that a machine that slows down affects both.
    for (let turn = 0; turn < TURNS; turn += 1) {
      const { share, gap } = await scrollFavourites(services, browser);
      turns.push({ share, gap, parsing: await parseOnly(services, browser, pairs) });
    }
    // Each figure gets its own median, so the three may stem from different turns.
    return {
      gap: median(turns.map(({ gap }) => gap)),
      share: median(turns.map(({ share }) => share)),
      parsing: median(turns.map(({ parsing }) => parsing)),
    };
  } finally {
    await browser.close();
    await services.stop();
  }
}

let measured: ReturnType<typeof measure> | undefined;

/** Both figures come from the same turns. */
const once = () => {
  // Keeps the promise, not its result: a second call during the measurement joins it instead of
  // starting another, and a failure reaches both readers.
  measured ??= measure();
  return measured;
};

export default [
  {
    name: `200 favourites, ${TICKS.toLocaleString('en')} ticks a second: 99 % of frames`,
    unit: 'ms',
    read: async () => ({ ours: (await once()).gap, reference: 25 }),
  },
  {
    name: 'The same: main thread, beside a page that only parses',
    unit: '%',
    async read() {
      const { share, parsing } = await once();
      return { ours: share * 100, reference: parsing * 100 };
    },
  },
] satisfies ReadBenchmark[];
