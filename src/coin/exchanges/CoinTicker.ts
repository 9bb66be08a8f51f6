/** A market of a coin, as the ticker socket lists it. */
export interface CoinTicker {
  /** Exchange id. */
  market: string;
  base: string;
  quote: string;
  full_name: string;
  /** The price in the quote coin. */
  price: number;
  /** The price in US dollars. */
  fiat: number;
  /** The change in 24 hours, as a fraction. */
  change_percent: number;
  /** The volume of 24 hours in US dollars. */
  volume_to: number;
}

export const CoinTickerSort = {
  exchangeAsc: 'exchangeAsc',
  exchangeDesc: 'exchangeDesc',
  volumeAsc: 'volumeAsc',
  volumeDesc: 'volumeDesc',
  priceAsc: 'priceAsc',
  priceDesc: 'priceDesc',
  changeAsc: 'changeAsc',
  changeDesc: 'changeDesc',
} as const;
export type CoinTickerSort = (typeof CoinTickerSort)[keyof typeof CoinTickerSort];

export const coinTickerKey = ({ market, base, quote }: CoinTicker): string =>
  `${market}-${base}/${quote}`;
