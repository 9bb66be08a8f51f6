/** How the favourites and the pair picker are sorted. Stored as these texts. */
export const PickSort = {
  baseAsc: 'baseAsc',
  baseDesc: 'baseDesc',
  exchangeAsc: 'exchangeAsc',
  exchangeDesc: 'exchangeDesc',
  priceAsc: 'priceAsc',
  priceDesc: 'priceDesc',
  priceChangeAsc: 'priceChangeAsc',
  priceChangeDesc: 'priceChangeDesc',
} as const;
export type PickSort = (typeof PickSort)[keyof typeof PickSort];
