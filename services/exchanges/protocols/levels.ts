import type { ExchangeCore } from '../core';

/**
 * Converts a level of the order book into two texts, price and quantity, as most exchanges send it.
 */
export const levelTexts = ([price, quantity]: readonly [number, number]): [string, string] => [
  String(price),
  String(quantity),
];

/** The smallest step of a price or amount: "0.01" for two decimals. */
export const stepText = (decimals: number): string => (10 ** -decimals).toFixed(decimals);

/**
 * Converts an order book into rows with a bid and an ask each, as Bithumb and Upbit send it. Where
 * one side has fewer levels, its numbers are 0.
 */
export const bookUnits = ({ bids, asks }: ReturnType<ExchangeCore['book']>) =>
  Array.from({ length: Math.max(bids.length, asks.length) }, (_, index) => {
    const [bid_price, bid_size] = bids[index] ?? [0, 0];
    const [ask_price, ask_size] = asks[index] ?? [0, 0];
    return { bid_price, bid_size, ask_price, ask_size };
  });
