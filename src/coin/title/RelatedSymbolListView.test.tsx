/*
 * Renders the list with fixed pairs and tickers in place of its two data hooks, and checks the
 * text of a row in three cases: a ticker with a dollar price, a ticker without one, and no ticker.
 */
import type { Ticker } from '@kestrelvane/trade_lib';
import { render, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { InApp } from '../../start/__fixtures__/InApp';
import { startApp } from '../../start/__fixtures__/phone';
import { listedPair } from '../../trade/__fixtures__/selection';
import { RelatedSymbolListView } from './RelatedSymbolListView';

vi.mock('../../markets/symbols/useRelatedSymbols', () => ({
  useRelatedSymbols: () => ['BTC/USDT', 'BTC/EUR', 'BTC/KRW'].map(listedPair),
}));
// BTC/KRW has no entry, so its row takes the path without a ticker.
vi.mock('../../markets/live/useTickerMap', () => ({
  useTickerMap: () => ({
    'kucoin-BTC/USDT': { latest: 5, fiat: 5 } as Ticker,
    'kucoin-BTC/EUR': { latest: 4 } as Ticker,
  }),
}));

it('shows N/A instead of a price of 0 for pairs without a known price in dollars', () => {
  startApp();
  render(
    <RelatedSymbolListView
      exchange="kucoin"
      base="BTC"
      quote="USDT"
      isVisible
      changeSymbol={() => {}}
    />,
    { wrapper: InApp },
  );
  const texts = screen.getAllByRole('menuitem').map(({ textContent }) => textContent);
  // A row's texts are joined without a separator: 'N/AN/A' is a missing price followed by a
  // missing dollar price.
  expect(texts).toEqual(['BTC / USDT5.00= 5.0000 USD', 'BTC / EUR4.00= N/A', 'BTC / KRWN/AN/A']);
});
