/**
 * Converts a level of the order book into two texts, price and quantity, as most exchanges send it.
 */
export const levelTexts = ([price, quantity]: readonly [number, number]): [string, string] => [
  String(price),
  String(quantity),
];

/** The smallest step of a price or amount: "0.01" for two decimals. */
export const stepText = (decimals: number): string => (10 ** -decimals).toFixed(decimals);
