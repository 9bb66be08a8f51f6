import type { ExchangeCore, Order } from './exchangeCore';

type Book = ReturnType<ExchangeCore['book']>;

/**
 * Converts a level of the order book into two texts, price and quantity, as most exchanges send it.
 */
export const levelTexts = ([price, quantity]: readonly [number, number]): [string, string] => [
  String(price),
  String(quantity),
];

/** Converts an order book into texts, too. */
export const bookTexts = ({ bids, asks }: Book) => ({
  bids: bids.map(levelTexts),
  asks: asks.map(levelTexts),
});

/** The smallest step of a price or amount: "0.01" for two decimals. */
export const stepText = (decimals: number): string => (10 ** -decimals).toFixed(decimals);

/**
 * Converts an order book into rows with a bid and an ask each, as Bithumb and Upbit send it. Where
 * one side has fewer levels, its numbers are 0.
 */
export const bookUnits = ({ bids, asks }: Book) =>
  Array.from({ length: Math.max(bids.length, asks.length) }, (_, index) => {
    const [bid_price, bid_size] = bids[index] ?? [0, 0];
    const [ask_price, ask_size] = asks[index] ?? [0, 0];
    return { bid_price, bid_size, ask_price, ask_size };
  });

/** The average price of the filled part of an order; 0 when nothing has been filled. */
export const averagePrice = ({ filled, cost }: Order): number => (filled > 0 ? cost / filled : 0);
