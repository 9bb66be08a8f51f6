import { expect, it } from 'vitest';
import { type CoinTicker, CoinTickerSort } from './CoinTicker';
import { sortCoinTickers } from './sortCoinTickers';

const market = (name: string, quote: string, volume_to: number): CoinTicker => ({
  market: name,
  base: 'BTC',
  quote,
  full_name: 'Bitcoin',
  price: 1,
  fiat: 1,
  change_percent: 0,
  volume_to,
});

const tickers = [
  market('kraken', 'USDT', 900),
  market('okex', 'BTC', 5),
  market('quilmo.v2', 'USDT', 7),
  market('okex', 'USDT', 7),
  market('binance', 'USDT', 3),
];

it.each<[CoinTickerSort, string]>([
  // Sorted by the exchange's displayed name, then by the quote.
  [CoinTickerSort.exchangeAsc, 'binance okex/BTC okex quilmo.v2 kraken'],
  // Sorted by the exchange's id, then by the quote.
  [CoinTickerSort.exchangeDesc, 'quilmo.v2 okex okex/BTC binance kraken'],
  // Equal volumes keep their order. Exchanges without key import come last, whatever their volume.
  [CoinTickerSort.volumeDesc, 'quilmo.v2 okex okex/BTC binance kraken'],
  [CoinTickerSort.volumeAsc, 'binance okex/BTC quilmo.v2 okex kraken'],
])('sorts by %s', (sort, expected) => {
  const names = sortCoinTickers(tickers, sort).map(({ market: name, quote }) =>
    quote === 'USDT' ? name : `${name}/${quote}`,
  );
  expect(names.join(' ')).toBe(expected);
});
