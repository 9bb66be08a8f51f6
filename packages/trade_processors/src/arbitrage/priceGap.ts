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

/** Emits the order books of both pairs, one at a time. */
export type OrderBookSource = (
  pairs: [spot: MarketPair, swap: MarketPair],
) => Observable<OrderBook>;

/** The text for the price gap until both prices are known. */
export const UNKNOWN_GAP = '--%';

interface TradePrices {
  swapPrice: number | undefined;
  spotPrice: number | undefined;
  /** The price at which the bot buys: one of the other two. */
  buyPrice: number | undefined;
}

/** How far the swap price lies above the spot price, in percent of the price that is paid. */
function gapText({ swapPrice, spotPrice, buyPrice }: TradePrices): string {
  if (!swapPrice || !spotPrice || !buyPrice) return UNKNOWN_GAP;
  const percent = new SafeDecimal(swapPrice).minus(spotPrice).div(buyPrice).mul(100);
  return unsignedPercent(percent, 3);
}

interface Books {
  spot?: OrderBook;
  swap?: OrderBook;
}

function openingGap({ spot, swap }: Books): string {
  const buyPrice = spot?.asks[0]?.price;
  return gapText({ swapPrice: swap?.bids[0]?.price, spotPrice: buyPrice, buyPrice });
}

function closingGap({ spot, swap }: Books): string {
  const buyPrice = swap?.asks[0]?.price;
  return gapText({ swapPrice: buyPrice, spotPrice: spot?.bids[0]?.price, buyPrice });
}

/**
 * The price gap between the two markets, at most once a second. The books are collected before they
 * are throttled: otherwise all books of one pair could be skipped.
 */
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
  const isBookOf = (book: OrderBook, { base, quote }: MarketPair) =>
    book.base === base && book.quote === quote;

  return fetchOrderBooks([spot, swap]).pipe(
    scan((books: Books, book) => {
      if (isBookOf(book, spot)) return { ...books, spot: book };
      return isBookOf(book, swap) ? { ...books, swap: book } : books;
    }, {}),
    throttleTime(1000, asyncScheduler, { leading: true, trailing: true }),
    map(isOpening ? openingGap : closingGap),
    distinctUntilChanged(),
  );
}

/** The price gap while the component is mounted; "--%" until known. */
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
    const subscription = queryFSAPriceGap(
      spotMarket,
      spotBase,
      spotQuote,
      swapMarket,
      swapBase,
      swapQuote,
      fetchOrderBooks,
      isOpening,
    ).subscribe({ next: setGap, error: () => {} });
    return () => subscription.unsubscribe();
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
