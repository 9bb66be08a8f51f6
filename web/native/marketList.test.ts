/*
 * Runs searches through `searchMarket` on a small list of markets, served by a stubbed `fetch`.
 */
import { expect, test, vi } from 'vitest';
import { searchMarket } from './marketList';

/**
 * Entries without a third value belong to binance.
 */
const markets = [
  ['BCH', 'Bitcoin Cash'],
  ['BTC', 'Bitcoin'],
  ['ENS', 'Ethereum Name Service'],
  ['ETC', 'Ethereum Classic'],
  ['ETH', 'Ethereum'],
  ['ETHW', 'EthereumPoW'],
  ['HOT', 'Holo'],
  ['HOT', 'Token', 'quilmo.v2'],
  ['BTC3M', 'BTC 3x short', 'quilmo.v2'],
].map(([base, fullName, exchange = 'binance']) => ({ base, quote: 'USDT', exchange, fullName }));

// Must be set before the first search, which loads the list and keeps it for all later rows.
vi.stubGlobal('kestrelvaneHost', { marketList: '/markets' });
vi.stubGlobal('fetch', async () => Response.json(markets));

// "BITCO" is no complete name, so it finds both coins; "BITCOIN" is one and leaves out Bitcoin
// Cash.
test.each([
  ['BITCOIN', '', ['BTC']],
  ['BITCO', '', ['BCH', 'BTC']],
  ['BITCOIN', 'CASH', ['BCH']],
  ['BITCOIN', 'USD', ['BTC']],
  ['ETH', '', ['ETH', 'ETHW']],
  ['ETHEREUM', 'CLASSIC', ['ETC']],
  ['BTC3M', '', ['BTC3M']],
  ['BTC3S', '', ['BTC3M']],
  ['HOT', '', ['HOT', 'HOT']],
  ['HYD', '', ['HOT']],
])('"%s %s" finds %j', async (base, quote, found) => {
  expect((await searchMarket(base, quote, '')).map((market) => market.base)).toEqual(found);
});
