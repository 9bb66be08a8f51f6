import { type OrderBook, SafeDecimal, unsignedPercent } from '@kestrelvane/trade_lib';
import { useEffect, useState } from 'react';
import {
  asyncScheduler,
  distinctUntilChanged,
  map,
  type Observable,
  scan,
  throttleTime,
} from 'rxjs';

export interface MarketPair {
  market: string;
  base: string;
  quote: string;
}

/** Gives the order books of both pairs, one at a time. */
export type OrderBookSource = (
  pairs: [spot: MarketPair, swap: MarketPair],
) => Observable<OrderBook>;

/** The text in place of the gap until both prices are known. */
export const UNKNOWN_GAP = '--%';

/** The price difference between the two markets, as a fraction of `from`. */
function gapText(to: number | undefined, from: number | undefined, base: number | undefined) {
  if (!to || !from || !base) return UNKNOWN_GAP;
  const percent = new SafeDecimal(to).minus(from).div(base).mul(100);
  return unsignedPercent(percent, 3);
}

interface Books {
  spot?: OrderBook;
  swap?: OrderBook;
}

function openingGap({ spot, swap }: Books): string {
  const ask = spot?.asks[0]?.price;
  return gapText(swap?.bids[0]?.price, ask, ask);
}

function closingGap({ spot, swap }: Books): string {
  const ask = swap?.asks[0]?.price;
  return gapText(ask, spot?.bids[0]?.price, ask);
}

/** The gap of the two markets, at most once a second. Every book counts, so neither pair starves. */
export function queryFSAPriceGap(
  spotMarket: string,
  spotBase: string,
  spotQuote: string,
  swapMarket: string,
  swapBase: string,
  swapQuote: string,
  fetchOrderBooks: OrderBookSource,
  isOpening = true,
): Observable<string> {
  const spot = { market: spotMarket, base: spotBase, quote: spotQuote };
  const swap = { market: swapMarket, base: swapBase, quote: swapQuote };
  const isOf = (book: OrderBook, { base, quote }: MarketPair) =>
    book.base === base && book.quote === quote;

  return fetchOrderBooks([spot, swap]).pipe(
    scan((books: Books, book) => {
      if (isOf(book, spot)) return { ...books, spot: book };
      return isOf(book, swap) ? { ...books, swap: book } : books;
    }, {}),
    throttleTime(1000, asyncScheduler, { leading: true, trailing: true }),
    map(isOpening ? openingGap : closingGap),
    distinctUntilChanged(),
  );
}

/** The same as a text that lives with its screen; "--%" until known. */
export function useFSAPriceGap(
  spotMarket: string | undefined,
  spotBase: string | undefined,
  spotQuote: string | undefined,
  swapMarket: string | undefined,
  swapBase: string | undefined,
  swapQuote: string | undefined,
  fetchOrderBooks: OrderBookSource | undefined,
  isOpening = true,
  enabled = true,
): string {
  const [gap, setGap] = useState(UNKNOWN_GAP);
  useEffect(() => {
    setGap(UNKNOWN_GAP);
    const isComplete = spotMarket && spotBase && spotQuote && swapMarket && swapBase && swapQuote;
    if (!enabled || !isComplete || !fetchOrderBooks) return undefined;
    const books = queryFSAPriceGap(
      spotMarket,
      spotBase,
      spotQuote,
      swapMarket,
      swapBase,
      swapQuote,
      fetchOrderBooks,
      isOpening,
    ).subscribe({ next: setGap, error: () => {} });
    return () => books.unsubscribe();
  }, [
    spotMarket,
    spotBase,
    spotQuote,
    swapMarket,
    swapBase,
    swapQuote,
    fetchOrderBooks,
    isOpening,
    enabled,
  ]);
  return gap;
}
