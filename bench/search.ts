/*
 * Measures in a phone-sized page how quickly the search reacts to typing. The invented markets
 * replace the service's answer, an observer inside the page notes the delay until rows change, and
 * the benchmark types ten texts and collects those notes. The observer has to be in place before
 * the first key, as the delays are recorded only there.
 */
import { median, type ReadBenchmark } from './benchmark';
import { openPhone, startApp, withApp } from './phone';

const PAIRS = 20_000;
const FRAME_MS = 16;

const EXCHANGES = ['binance', 'okex', 'kucoin', 'huobi', 'gate.io', 'mxc', 'bybit', 'bitget'];
const QUOTES = ['USDT', 'BTC', 'ETH', 'USDC', 'EUR'];

/** The pairs to search: invented coins with three-letter symbols, each on all exchanges. */
const markets = Array.from({ length: PAIRS }, (_, index) => {
  const coin = Math.floor(index / (EXCHANGES.length * QUOTES.length));
  // The first two letters alone tell the 500 coins apart; the third follows from the first. Index
  // 85 gives coin 2, so C, A and O, on mxc against USDT.
  const letters = [coin % 26, Math.floor(coin / 26) % 26, (coin * 7) % 26];
  const base = letters.map((letter) => String.fromCharCode(65 + letter)).join('');
  return {
    exchange: EXCHANGES[index % EXCHANGES.length],
    base,
    quote: QUOTES[Math.floor(index / EXCHANGES.length) % QUOTES.length],
    fullName: `${base.toLowerCase()} coin`,
  };
});

/**
 * Searches for pairs, and types as fast as a quick user. Returns the median time from the last key
 * to the results.
 */
const timeOfKeys = () =>
  withApp(async (services, browser) => {
    const page = await openPhone(browser);
    // Must come before the app starts, since a route catches only later requests.
    await page.route('**/local/markets', (route) => route.fulfill({ json: markets }));
    await startApp(page, services);
    await page.evaluate(() => window.kestrelvaneDevice.tapPush({ page: 'Search' }));
    const field = page.getByPlaceholder('BTC USDT Binance');
    await field.waitFor();
    await page.waitForTimeout(1000);
    const times = await page.evaluateHandle(() => {
      const found: number[] = [];
      let pressedAt = 0;
      document.addEventListener('beforeinput', () => {
        pressedAt = performance.now();
      });
      new MutationObserver((changes) => {
        const isOfRows = changes.some(({ target }) => {
          const element = target instanceof Element ? target : target.parentElement;
          return element && !element.querySelector('input');
        });
        if (pressedAt && isOfRows) found.push(performance.now() - pressedAt);
        // Only the first change of rows after a key counts: later ones find 0 and are skipped.
        if (isOfRows) pressedAt = 0;
      }).observe(document.body, { subtree: true, childList: true, characterData: true });
      return found;
    });
    const lastKeys: number[] = [];
    for (const text of [
      'ba',
      'c usdt',
      'dab',
      'e b',
      'fa',
      'g okex e',
      'ha',
      'i e',
      'jau',
      'k u',
    ]) {
      await field.fill('');
      await field.pressSequentially(text.slice(0, -1), { delay: 150 });
      // Empties the array in place, since the observer keeps pushing to this same one. Only the
      // last key's delay is left to read.
      await times.evaluate((found) => found.splice(0));
      await field.press(text.slice(-1));
      await page.waitForTimeout(300);
      lastKeys.push(...(await times.jsonValue()));
    }
    return median(lastKeys);
  });

export default {
  name: `The last key of a search among ${PAIRS} pairs, until its results appear`,
  unit: 'ms',
  async read() {
    return { ours: await timeOfKeys(), reference: FRAME_MS };
  },
} satisfies ReadBenchmark;
