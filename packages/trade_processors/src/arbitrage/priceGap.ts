import { formatPercent, type OrderBook, SafeDecimal } from '@kestrelvane/trade_lib';
import { useMemo } from 'react';
import {
  asyncScheduler,
  distinctUntilChanged,
  map,
  type Observable,
  scan,
  throttleTime,
} from 'rxjs';
import { useQuery } from '../shared/useQuery';

export interface MarketPair {
  market: string;
  base: string;
  quote: string;
}

/**
 * Returns a stream of the order books of a spot pair and a swap. Each event contains one of the two
 * books.
 */
export type OrderBookSource = (
  pairs: [spot: MarketPair, swap: MarketPair],
) => Observable<OrderBook>;

/** Shown instead of the price gap until the prices on both markets are known. */
export const UNKNOWN_GAP = '--%';

interface TradePrices {
  swapPrice: number | undefined;
  spotPrice: number | undefined;
  /**
   * The price at which the bot buys: the spot price when it opens its positions, the swap's price
   * when it closes them.
   */
  buyPrice: number | undefined;
}

/**
 * Formats how far the swap's price lies above the spot price, as a percentage of the price at which
 * the bot buys.
 */
function gapText({ swapPrice, spotPrice, buyPrice }: TradePrices): string {
  if (!swapPrice || !spotPrice || !buyPrice) return UNKNOWN_GAP;
  return formatPercent(SafeDecimal.sub(swapPrice, spotPrice).div(buyPrice), { decimals: 3 });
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
 * Emits the price gap between a coin's swap and its spot market, at most once a second. The order
 * books of both markets are combined before they are throttled: otherwise all books of one market
 * could be skipped.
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

/**
 * The price gap between a coin's swap and its spot market, kept up to date while the component is
 * visible. It is "--%" until known.
 */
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
  const request = useMemo(() => {
    const isComplete = spotMarket && spotBase && spotQuote && swapMarket && swapBase && swapQuote;
    if (!enabled || !isComplete || !fetchOrderBooks) return undefined;
    return () =>
      queryFSAPriceGap(
        spotMarket,
        spotBase,
        spotQuote,
        swapMarket,
        swapBase,
        swapQuote,
        fetchOrderBooks,
        isOpening,
      );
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
  const [gap = UNKNOWN_GAP] = useQuery(request);
  return gap;
}
