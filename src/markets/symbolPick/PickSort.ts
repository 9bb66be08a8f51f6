/** How the favourites and the pair picker are sorted. These texts are stored on the device. */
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
