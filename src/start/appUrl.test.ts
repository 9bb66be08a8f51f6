/*
 * Sends links through the native event that initAppUrl listens to, and checks which pairs would be
 * opened. The function that opens a pair is mocked and the navigation's readiness is faked, so no
 * screen is rendered. The listener is registered once for all tests; before each one, the recorded
 * calls are cleared and the app counts as running.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { sendNativeEvent } from '../../web/native/events';
import { openCoinMarketPage } from '../markets/openCoinMarketPage';
import { navigationRef } from '../navigation/navigationRef';
import { initAppUrl } from './appUrl';

vi.mock(import('../markets/openCoinMarketPage'), () => ({
  openCoinMarketPage: vi.fn(async () => {}),
}));

const isReady = vi.spyOn(navigationRef, 'isReady');
const open = (url?: string) => sendNativeEvent('kestrelvane_open_url', { url });
/**
 * Drops the first argument, the navigation object, which leaves base, quote, exchange and full
 * name.
 */
const opened = () => vi.mocked(openCoinMarketPage).mock.calls.map(([, ...pair]) => pair);
/**
 * Outlasts the 10 ms delay of a running app, and lets pending promises finish as well.
 */
const settle = () => vi.advanceTimersByTimeAsync(50);

initAppUrl();

beforeEach(() => {
  vi.useFakeTimers();
  vi.mocked(openCoinMarketPage).mockClear();
  isReady.mockReturnValue(true);
});

const site = 'https://www.kestrelvane.example';

// In the second link, the later base wins and stays undecoded, and the one after "#" isn't read. A
// full name of "100%" can't be decoded and is kept as it is.
it.each([
  [
    `${site}/CoinMarket?base=BTC&quote=USDT&exchange=binance`,
    ['BTC', 'USDT', 'binance', undefined],
  ],
  [
    `kestrelvane://www.kestrelvane.example/CoinMarketPage?base=A&base=%42+C#base=D`,
    ['%42+C', undefined, undefined, undefined],
  ],
  [
    `${site}/CoinMarket?base=BCH&full_name=Bitcoin%20Cash`,
    ['BCH', undefined, undefined, 'Bitcoin Cash'],
  ],
  [`${site}/CoinMarket?base=X&full_name=100%`, ['X', undefined, undefined, '100%']],
  [`${site}/CoinMarket?base=&quote=USDT`, undefined],
  [`${site}/Account?base=BTC`, undefined],
  ['https://www.kestrelvane.example.org/CoinMarket?base=BTC', undefined],
  ['CoinMarket?base=BTC', undefined],
  [undefined, undefined],
])('the link %s opens the pair %j', async (url, pair) => {
  open(url);
  await settle();
  expect(opened()).toMatchObject(pair ? [pair] : []);
});

it('ignores an extremely long link at once', async () => {
  open(`${site}/CoinMarket?base=BTC${'&'.repeat(1_000_000)}`);
  await settle();
  expect(opened()).toEqual([]);
});

it('waits a second for an app that is starting', async () => {
  isReady.mockReturnValue(false);
  open(`${site}/CoinMarket?base=BTC`);
  open(`${site}/CoinMarket?base=ETH`);
  // The delay is chosen when a link arrives, so being ready after 900 ms doesn't shorten it. Both
  // links open once 1000 ms have passed, in the order they came.
  await vi.advanceTimersByTimeAsync(900);
  isReady.mockReturnValue(true);
  expect(opened()).toEqual([]);
  await vi.advanceTimersByTimeAsync(200);
  expect(opened().map(([base]) => base)).toEqual(['BTC', 'ETH']);
});

it('accepts links of the domain that the deployment sets', async () => {
  globalThis.kestrelvaneHost = { webDomain: 'Trade.Example' };
  // The imports below then load fresh modules that see the new domain. They also bring their own
  // navigationRef, so its readiness has to be faked again.
  vi.resetModules();
  const freshModule = await import('../navigation/navigationRef');
  vi.spyOn(freshModule.navigationRef, 'isReady').mockReturnValue(true);
  const { handleUrl } = await import('./appUrl');
  const { openCoinMarketPage: open } = await import('../markets/openCoinMarketPage');
  handleUrl(`${site}/CoinMarket?base=BTC`);
  handleUrl('https://trade.example/CoinMarket?base=ETH');
  await settle();
  expect(vi.mocked(open).mock.calls.map(([, base]) => base)).toEqual(['ETH']);
  globalThis.kestrelvaneHost = undefined;
});
