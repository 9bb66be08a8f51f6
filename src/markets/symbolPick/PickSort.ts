/**
 * The possible orders of the favourites and of the pairs in the pair picker. These texts are stored
 * on the device.
 */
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
