import type { Browser, Page } from 'playwright-core';
import { drag, readScrollTop } from '../e2e/touch';
import { pathOf } from '../services/core/hosts';
import { median, once, type ReadBenchmark } from './benchmark';
import { recordFrames } from './frameTime';
import { mainThreadPercent, openPhone, type Services, startApp, withApp } from './phone';

/**
 * The number of prices that the service sends in a second. On a slow or busy machine, set a lower
 * rate: TICKS=10000
 */
const TICKS = Number(process.env.TICKS || 50_000);
const TICKS_A_FRAME = 10;
const SECONDS = 5;
const PAIRS = 200;
const TIMEOUT_MS = 30_000;
const ACCOUNT = 'more@kestrelvane.example';
const STREAM = '/stream/v2';
/** The number of measurements. To measure only once: TURNS=1 npm run bench -- tickPath */
const TURNS = Number(process.env.TURNS || 2);

interface Pair {
  exchange: string;
  base: string;
  quote: string;
}

const pause = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));

/** Makes many pairs the account's favourites, so that the app subscribes to their prices. */
async function chooseFavourites({ address, local }: Services): Promise<Pair[]> {
  const markets: Pair[] = await (await fetch(`${address}/local/markets`)).json();
  const pairs = markets
    .filter(
      ({ exchange, quote }) => ['binance', 'kucoin', 'okex'].includes(exchange) && quote === 'USDT',
    )
    .slice(0, PAIRS)
    .map(({ exchange, base, quote }) => ({ exchange, base, quote }));
  await local('favourites', { account: ACCOUNT, pairs });
  return pairs;
}

interface Connection {
  path: string;
  tickers: number;
  lastPrices: Record<string, number>;
}

/** Reads what the service has sent to the page. Only one page may be connected. */
async function fetchConnection({ address }: Services): Promise<Connection> {
  const connections: Connection[] = await (await fetch(`${address}/local/quotations`)).json();
  const connection = connections.find(({ path }) => path === STREAM);
  if (!connection) throw new Error('no page listens to the service');
  return connection;
}

interface Load {
  /** The load of the page's main thread, in per cent of a processor. */
  percent: number;
  /**
   * The number of prices that the page received in a second. A busy service may send fewer than
   * `TICKS`.
   */
  ticks: number;
}

/**
 * Lets the service send `TICKS` prices a second. Waits until they arrive, which takes up to a
 * second, and until the page's JavaScript engine has warmed up.
 */
async function startStorm({ local }: Services): Promise<void> {
  await local('quotations/storm', { ticks: TICKS, perFrame: TICKS_A_FRAME });
  await pause(2000);
}

/**
 * Measures the load of a page in the storm of prices, while `act` runs again and again. Then ends
 * the storm.
 */
async function measureLoad(
  services: Services,
  page: Page,
  act: () => Promise<unknown>,
): Promise<Load> {
  const [before, began] = [await fetchConnection(services), performance.now()];
  const percent = await mainThreadPercent(page, async () => {
    while (performance.now() - began < SECONDS * 1000) await act();
  });
  const seconds = (performance.now() - began) / 1000;
  const ticks = ((await fetchConnection(services)).tickers - before.tickers) / seconds;
  await services.local('quotations/storm', { ticks: 0 });
  return { percent, ticks };
}

/**
 * Measures the reference: a page that subscribes to the same prices as the app, but only parses
 * them.
 */
async function parseOnly(services: Services, browser: Browser, pairs: Pair[]): Promise<Load> {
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
      `${services.address.replace('http', 'ws')}${pathOf('webSocketHost')}${STREAM}`,
      JSON.stringify(frame),
    ],
  );
  await startStorm(services);
  const load = await measureLoad(services, page, () => pause(500));
  await page.close();
  return load;
}

/**
 * Returns the text lines of each visible row. Hidden rows are left out, since they don't show every
 * price.
 */
const visibleRows = (page: Page): Promise<string[][]> =>
  page.getByRole('button').evaluateAll((buttons) =>
    buttons.flatMap((button) => {
      const { left, top, width, height } = button.getBoundingClientRect();
      // Check what is in front of the row: the bars above and below the list hide rows, too.
      const inFront = document.elementFromPoint(left + width / 2, top + height / 2);
      const isVisible = button instanceof HTMLElement && button.contains(inFront);
      // biome-ignore lint/performance/useDomNodeTextContent: the other text has no lines
      return isVisible ? [button.innerText.split('\n')] : [];
    }),
  );

/** Returns the first visible row that doesn't show the last price sent by the service. */
async function findWrongRow(services: Services, page: Page): Promise<string | undefined> {
  const { lastPrices } = await fetchConnection(services);
  const rows = (await visibleRows(page)).filter(
    ([pair, , , latest]) => pair?.endsWith('/USDT') && latest?.endsWith(' USDT'),
  );
  if (rows.length < 8) return `only ${rows.length} rows`;
  const wrong = rows.find(([pair, exchange = '', , latest = '']) => {
    const expected = lastPrices[`${exchange.toLowerCase()}/${pair}`] ?? Number.NaN;
    const shown = latest.replace(/[^\d.]/g, '');
    const lastDecimal = 10 ** -(shown.split('.')[1]?.length ?? 0);
    const isLastPrice = Math.abs(Number(shown) - expected) <= lastDecimal;
    return !isLastPrice;
  });
  return wrong?.join(' ');
}

async function checkPrices(services: Services, page: Page): Promise<void> {
  const began = performance.now();
  for (;;) {
    const wrong = await findWrongRow(services, page);
    if (!wrong) return;
    // Try again for some time: a slow machine may still be delivering prices.
    if (performance.now() - began > TIMEOUT_MS) throw new Error(`not the last prices: ${wrong}`);
    await pause(200);
  }
}

const TOP = { x: 195, y: 250 };
const BOTTOM = { x: 195, y: 700 };
/** The number of swipes in one direction before the direction changes. */
const SWIPES = 8;

/** Measures the app while the favourites are scrolled up and down all the time. */
async function scrollFavourites(services: Services, browser: Browser) {
  const page = await openPhone(browser);
  await startApp(page, services, ACCOUNT);
  await page.getByRole('tab', { name: 'Picks' }).tap();
  await page.getByText('/USDT').nth(8).waitFor();
  await startStorm(services);
  const readFrameTime = await recordFrames(page);
  let swipes = 0;
  const load = await measureLoad(services, page, async () => {
    const isDown = swipes % (2 * SWIPES) < SWIPES;
    await drag(page, isDown ? BOTTOM : TOP, isDown ? TOP : BOTTOM);
    swipes += 1;
    if (swipes === 1 && (await readScrollTop(page)) < 100)
      throw new Error('the list was not scrolled');
  });
  const frameTime = await readFrameTime();
  await checkPrices(services, page);
  await page.close();
  return { ...load, frameTime };
}

const measure = () =>
  withApp(async (services, browser) => {
    const pairs = await chooseFavourites(services);
    const turns = [];
    for (let turn = 0; turn < TURNS; turn += 1) {
      const { percent, frameTime, ticks } = await scrollFavourites(services, browser);
      const parsing = await parseOnly(services, browser, pairs);
      // Convert the reference to the same number of prices, since the two pages may have got
      // different numbers.
      turns.push({
        percent,
        frameTime,
        ticks,
        parsing: (parsing.percent / parsing.ticks) * ticks,
      });
    }
    const ticks = median(turns.map((turn) => turn.ticks));
    if (ticks < TICKS * 0.95) {
      console.log(
        `This machine could send only ${Math.round(ticks).toLocaleString('en')} a second:`,
      );
    }
    return {
      frameTime: median(turns.map((turn) => turn.frameTime)),
      percent: median(turns.map(({ percent }) => percent)),
      parsing: median(turns.map(({ parsing }) => parsing)),
    };
  });

const measureOnce = once(measure);

export default [
  {
    name: `200 favourites, ${TICKS.toLocaleString('en')} ticks a second: 99 % of frames`,
    unit: 'ms',
    read: async () => ({ ours: (await measureOnce()).frameTime, reference: 25 }),
  },
  {
    name: 'The same: main thread, beside a page that only parses',
    unit: '%',
    async read() {
      const { percent, parsing } = await measureOnce();
      return { ours: percent, reference: parsing };
    },
  },
] satisfies ReadBenchmark[];
