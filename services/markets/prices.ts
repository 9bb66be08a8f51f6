import { seedListings } from '../seed/exchanges';

/** A coin with its current market data. All prices and values are in dollars. */
export interface Coin {
  readonly symbol: string;
  readonly name: string;
  readonly circulating: number;
  /** The random walk returns to this price, so that prices stay realistic in a long run. */
  readonly anchor: number;
  /** How much the price moves compared with other coins, from 0 to 1. */
  readonly relativeVolatility: number;
  price: number;
  /** The price 24 hours ago. `high` and `low` are those since then. */
  openOfDay: number;
  high: number;
  low: number;
  volumeOfDay: number;
  /** Whether a test has fixed the price. */
  isPriceFixed: boolean;
}

export interface Market {
  readonly exchange: string;
  readonly base: string;
  readonly quote: string;
  readonly fullName: string;
}

export interface PriceSpan {
  readonly open: number;
  high: number;
  low: number;
  close: number;
}

interface RecordedMinute extends PriceSpan {
  /** The time when the minute begins, in milliseconds since 1970. */
  readonly start: number;
}

interface PriceHistory {
  /**
   * The time when the live prices begin. Earlier prices are invented, but the same in each call.
   */
  readonly startedAt: number;
  /** The live prices of each coin, minute by minute. A computer that sleeps leaves a gap. */
  readonly minutes: Map<string, RecordedMinute[]>;
}

export interface Prices {
  readonly coins: ReadonlyMap<string, Coin>;
  readonly markets: readonly Market[];
  readonly random: () => number;
  readonly history: PriceHistory;
}

const MAX_STEP = 0.0012;
const PULL_TO_ANCHOR = 0.002;

export function movePrices({ coins, random }: Prices): void {
  for (const coin of coins.values()) {
    const randomStep = (random() + random() - 1) * MAX_STEP * coin.relativeVolatility;
    const step = randomStep + PULL_TO_ANCHOR * Math.log(coin.anchor / coin.price);
    if (!coin.isPriceFixed) setCoinPrice(coin, coin.price * Math.exp(step));
  }
  const [bitcoin, milliBitcoin] = [coins.get('BTC'), coins.get('MBTC')];
  if (bitcoin && milliBitcoin) setCoinPrice(milliBitcoin, bitcoin.price / 1000);
}

export function setCoinPrice(coin: Coin, price: number): void {
  coin.price = price;
  coin.high = Math.max(coin.high, price);
  coin.low = Math.min(coin.low, price);
}

/** Rounds a figure to six digits, as most services send it. */
export const rounded = (value: number): number => Number(value.toPrecision(6));

/** Returns how many decimals show five digits of a price: 94250.1, 2.1402, 0.00000835. */
export const priceDecimals = (price: number): number =>
  Math.min(12, Math.max(1, 4 - Math.floor(Math.log10(price))));

/**
 * Returns the number of decimals for amounts of a coin with this price. The last decimal is worth
 * some cents.
 */
export const amountDecimals = (dollars: number): number =>
  Math.min(8, Math.max(0, Math.ceil(Math.log10(dollars)) + 1));

/** Rounds a price to the decimals with which exchanges list it. */
const roundedPrice = (price: number): number => Number(price.toFixed(priceDecimals(price)));

/** Whether a name is that of a perpetual, such as "BTC.SWAP" or the coin-margined "BTC.CMSWAP". */
export const isContract = (base: string): boolean => base.endsWith('SWAP');

/**
 * Finds the coin that determines a price. A perpetual follows its coin, so "BTC.SWAP" gives BTC.
 * "USD" gives USDT.
 */
export const coinOf = ({ coins }: Prices, base: string): Coin | undefined =>
  coins.get(
    base
      .toUpperCase()
      .replace(/\.(CM)?SWAP$/, '')
      .replace(/^USD$/, 'USDT'),
  );

/** How much is traded against each quote coin, compared with USDT. */
const quoteFractions: Readonly<Partial<Record<string, number>>> = {
  BTC: 0.08,
  ETH: 0.03,
  BNB: 0.02,
};

/** Returns how many coins are traded on a market in 24 hours. */
export function marketVolume({ volumeOfDay, price }: Coin, { exchange, quote }: Market): number {
  const percent = (seedListings[exchange]?.volumePercent ?? 0) * (quoteFractions[quote] ?? 1);
  return (volumeOfDay / price) * (percent / 100);
}

export interface Ticker extends Market {
  readonly price: number;
  readonly fiat: number;
  readonly change: number;
  readonly high: number;
  readonly low: number;
  readonly baseVolume: number;
  readonly quoteVolume: number;
}

export function tickerOf(prices: Prices, market: Market): Ticker | undefined {
  const base = coinOf(prices, market.base);
  const quote = coinOf(prices, market.quote);
  if (!base || !quote) return undefined;
  const price = base.price / quote.price;
  const volume = marketVolume(base, market);
  return {
    ...market,
    price: roundedPrice(price),
    fiat: roundedPrice(base.price),
    change: rounded(price / (base.openOfDay / quote.openOfDay) - 1),
    high: rounded(base.high / quote.price),
    low: rounded(base.low / quote.price),
    baseVolume: rounded(volume),
    quoteVolume: rounded(volume * price),
  };
}

export const findMarket = (
  { markets }: Prices,
  exchange: string,
  base: string,
  quote: string,
): Market | undefined =>
  markets.find(
    (market) => market.exchange === exchange && market.base === base && market.quote === quote,
  );

/**
 * Returns the price of a coin in dollars and in bitcoin, with its change since the day's opening.
 */
export function worthOf(prices: Prices, symbol: string) {
  const coin = coinOf(prices, symbol);
  const bitcoin = coinOf(prices, 'BTC');
  const price = coin?.price ?? 0;
  const change = coin ? coin.price / coin.openOfDay : 1;
  const bitcoinChange = bitcoin ? bitcoin.price / bitcoin.openOfDay : 1;
  return {
    fullName: coin?.name ?? symbol,
    usd: rounded(price),
    usdChange: rounded(change - 1),
    btc: rounded(price / (bitcoin?.price ?? 1)),
    btcChange: rounded(change / bitcoinChange - 1),
  };
}

export const rateOf = (prices: Prices, base: string, quote: string): number =>
  (coinOf(prices, base)?.price ?? 0) / (coinOf(prices, quote)?.price ?? 1);

/** Returns a function for the price of a pair like "BTC/USDT". */
export const symbolPrice =
  (prices: Prices) =>
  (symbol: string): number => {
    const [base = '', quote = ''] = symbol.split('/');
    return rateOf(prices, base, quote);
  };
