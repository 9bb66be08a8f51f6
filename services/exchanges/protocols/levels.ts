/** Most exchanges write figures as texts. */
export const levelTexts = ([price, quantity]: readonly [number, number]): [string, string] => [
  String(price),
  String(quantity),
];

export const stepText = (decimals: number): string => (10 ** -decimals).toFixed(decimals);
