import { ExchangeDisplay } from '../../markets/ExchangeDisplay';
import { allExchanges } from '../../markets/exchangeLists';
import type { CoinTicker, CoinTickerSort } from './CoinTicker';

type Compare = (a: CoinTicker, b: CoinTicker) => number;

const byFigure =
  (field: 'volume_to' | 'fiat' | 'change_percent', sign: 1 | -1): Compare =>
  (a, b) =>
    sign * ((a[field] ?? 0) - (b[field] ?? 0));

const compareFunctions: Readonly<Record<CoinTickerSort, Compare>> = {
  exchangeAsc: (a, b) =>
    a.market === b.market
      ? a.quote.localeCompare(b.quote)
      : ExchangeDisplay.display(a.market).localeCompare(ExchangeDisplay.display(b.market)),
  // Downwards it goes by the exchange's id.
  exchangeDesc: (a, b) =>
    a.market === b.market ? b.quote.localeCompare(a.quote) : b.market.localeCompare(a.market),
  volumeAsc: byFigure('volume_to', 1),
  volumeDesc: byFigure('volume_to', -1),
  priceAsc: byFigure('fiat', 1),
  priceDesc: byFigure('fiat', -1),
  changeAsc: byFigure('change_percent', 1),
  changeDesc: byFigure('change_percent', -1),
};

const knownExchanges = new Set(allExchanges);

/** Exchanges that a key can be imported for come first, however the markets are sorted. */
export function sortCoinTickers(
  tickers: readonly CoinTicker[],
  sort: CoinTickerSort,
): CoinTicker[] {
  const isKnown = ({ market }: CoinTicker) => knownExchanges.has(market);
  const compare = compareFunctions[sort];
  return [
    ...tickers.filter(isKnown).sort(compare),
    ...tickers.filter((ticker) => !isKnown(ticker)).sort(compare),
  ];
}
