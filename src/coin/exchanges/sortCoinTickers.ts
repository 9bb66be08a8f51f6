/*
 * Orders markets in two groups, importable exchanges before the others, and applies the same
 * comparison within each. The comparison is looked up by the sort's name.
 */
import { ExchangeDisplay } from '../../markets/ExchangeDisplay';
import { allExchanges } from '../../markets/exchangeLists';
import type { CoinTicker, CoinTickerSort } from './CoinTicker';

type Compare = (a: CoinTicker, b: CoinTicker) => number;

/**
 * Builds a comparison for one numeric field. A missing number counts as 0. With sign -1, volumes 3
 * and 7 give 4, so 7 comes first.
 */
const byNumber =
  (field: 'volume_to' | 'fiat' | 'change_percent', sign: 1 | -1): Compare =>
  (a, b) =>
    sign * ((a[field] ?? 0) - (b[field] ?? 0));

/**
 * The record type demands an entry for each sort, so a new sort without a comparison does not
 * compile.
 */
const compareFunctions: Readonly<Record<CoinTickerSort, Compare>> = {
  exchangeAsc: (a, b) =>
    a.market === b.market
      ? a.quote.localeCompare(b.quote)
      : ExchangeDisplay.display(a.market).localeCompare(ExchangeDisplay.display(b.market)),
  // Compares the exchanges' ids, unlike the ascending order, which compares their displayed names.
  exchangeDesc: (a, b) =>
    a.market === b.market ? b.quote.localeCompare(a.quote) : b.market.localeCompare(a.market),
  volumeAsc: byNumber('volume_to', 1),
  volumeDesc: byNumber('volume_to', -1),
  priceAsc: byNumber('fiat', 1),
  priceDesc: byNumber('fiat', -1),
  changeAsc: byNumber('change_percent', 1),
  changeDesc: byNumber('change_percent', -1),
};

const importableExchanges = new Set(allExchanges);

/** Sorts a coin's markets. Exchanges that a key can be imported for always come first. */
export function sortCoinTickers(
  tickers: readonly CoinTicker[],
  sort: CoinTickerSort,
): CoinTicker[] {
  const isImportable = ({ market }: CoinTicker) => importableExchanges.has(market);
  const compare = compareFunctions[sort];
  // `filter` makes new arrays, so sorting in place leaves the caller's list untouched.
  return [
    ...tickers.filter(isImportable).sort(compare),
    ...tickers.filter((ticker) => !isImportable(ticker)).sort(compare),
  ];
}
