import { expect, test, vi } from 'vitest';
import { searchMarket } from './marketList';

const markets = [
  ['BCH', 'Bitcoin Cash'],
  ['BTC', 'Bitcoin'],
  ['ENS', 'Ethereum Name Service'],
  ['ETC', 'Ethereum Classic'],
  ['ETH', 'Ethereum'],
  ['ETHW', 'EthereumPoW'],
].map(([base, fullName]) => ({ base, quote: 'USDT', exchange: 'binance', fullName }));

vi.stubGlobal('kestrelvaneHost', { marketList: '/markets' });
vi.stubGlobal('fetch', async () => Response.json(markets));

test.each([
  ['BITCOIN', '', ['BTC']],
  ['BITCO', '', ['BCH', 'BTC']],
  ['BITCOIN', 'CASH', ['BCH']],
  ['BITCOIN', 'USD', ['BTC']],
  ['ETH', '', ['ETH', 'ETHW']],
  ['ETHEREUM', 'CLASSIC', ['ETC']],
])('"%s %s" finds %j', async (base, quote, found) => {
  expect((await searchMarket(base, quote, '')).map((market) => market.base)).toEqual(found);
});
