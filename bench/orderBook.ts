import { mergeInDecimals } from '@kestrelvane/quilmo_trade_ui/src/manual/orderBook/__fixtures__/mergeInDecimals';
import { transferOrderbookToOrderbookView } from '@kestrelvane/quilmo_trade_ui/src/manual/orderBook/mergeOrderbook';
import { medianTime, type ReadBenchmark } from './benchmark';
import { mainThreadPercent, openPhone, startApp, withApp } from './phone';

const LEVELS = 1000;
const ROUNDS = 20;
const BOOKS_A_SECOND = 50;
const SECONDS = 5;
/** The goal: how much of a processor the page's main thread may use, in per cent. */
const GOAL_PERCENT = 10;

/**
 * Creates one side of the order book, with levels one cent apart. The page merges them by whole
 * prices into ten rows, so each level changes a row.
 */
const side = (direction: 1 | -1, turn = 0) =>
  Array.from({ length: LEVELS }, (_, i) => ({
    price: (2_700_000 + direction * (i + 1)) / 100,
    quantity: (((i + turn) * 7919) % 100_000) / 10_000,
  }));

const book = { bids: side(-1), asks: side(1) };

const timeOf = (merge: typeof transferOrderbookToOrderbookView) =>
  (medianTime(() => {
    for (let round = 0; round < ROUNDS; round += 1) merge(book, 10, 0, 4);
  }) *
    1000) /
  ROUNDS;

const frameOf = (turn: number) => {
  const texts = (direction: 1 | -1) =>
    side(direction, turn).map(({ price, quantity }) => [String(price), String(quantity)]);
  const data = [{ e: 'binance', b: 'BTC', q: 'USDT', d: texts(-1), a: texts(1) }];
  return { path: '/stream/v2', text: JSON.stringify({ channel: 'order.book', data }) };
};

/**
 * Measures the load of the page's main thread while the order book is visible and changes all the
 * time.
 */
const measureOnScreen = () =>
  withApp(async (services, browser) => {
    const page = await openPhone(browser);
    await startApp(page, services);
    await page.evaluate(() =>
      window.kestrelvaneDevice.tapPush({
        page: 'CoinMarket',
        exchange: 'binance',
        base: 'BTC',
        quote: 'USDT',
      }),
    );
    await page.getByRole('tab', { name: 'Depth' }).tap();
    await page.getByText('OrderBook').scrollIntoViewIfNeeded();
    const frames = Array.from({ length: 10 }, (_, turn) => frameOf(turn));
    let sent = 0;
    const timer = setInterval(() => {
      services.local('sockets/send', frames[sent % frames.length]);
      sent += 1;
    }, 1000 / BOOKS_A_SECOND);
    try {
      await page.waitForTimeout(2000);
      return await mainThreadPercent(page, () => page.waitForTimeout(SECONDS * 1000));
    } finally {
      clearInterval(timer);
    }
  });

export default [
  {
    name: `Both sides of a ${LEVELS}-level order book into ten rows`,
    unit: 'µs',
    async read() {
      return { ours: timeOf(transferOrderbookToOrderbookView), reference: timeOf(mergeInDecimals) };
    },
  },
  {
    name: `An order book that changes ${BOOKS_A_SECOND} times a second, on screen`,
    unit: '%',
    async read() {
      return { ours: await measureOnScreen(), reference: GOAL_PERCENT };
    },
  },
] satisfies ReadBenchmark[];
