import { numberOrZero, type WireNumber } from '../orders/wire/wireValues';
import type { CoinPrices } from './FullBalance';

export type ByCoin<T> = Readonly<Record<string, T>>;

/** Services omit the data that a key doesn't have, or send null instead. */
export type Maybe<T> = T | null | undefined;

/** The entries of a response by coin, without those that are null. */
export const coinRows = <T>(coins: Maybe<ByCoin<Maybe<T>>>): [coin: string, row: T][] =>
  Object.entries(coins ?? {}).flatMap(([coin, row]) =>
    row === null || row === undefined ? [] : [[coin, row]],
  );

/** Prices as the trade RPC sends them: in the same record as the coin's amounts. */
export interface PricedCoin {
  full_name?: string;
  usd_price?: WireNumber;
  usd_change_percent?: WireNumber;
  btc_price?: WireNumber;
  btc_change_percent?: WireNumber;
}

/** Prices as the V2 services send them: in a separate table. */
export interface PriceTableRow {
  full_name?: string;
  price_in_usd?: WireNumber;
  change_24h_in_usd?: WireNumber;
  price_in_btc?: WireNumber;
  change_24h_in_btc?: WireNumber;
}

export const readCoinPrices = (coin: PricedCoin): CoinPrices => ({
  usdPrice: numberOrZero(coin.usd_price),
  usdChangePercent: numberOrZero(coin.usd_change_percent),
  btcPrice: numberOrZero(coin.btc_price),
  btcChangePercent: numberOrZero(coin.btc_change_percent),
});

/** The prices of one row; 0 when the table lacks the coin. */
export const readPriceTable = (row: Maybe<PriceTableRow>): CoinPrices => ({
  usdPrice: numberOrZero(row?.price_in_usd),
  usdChangePercent: numberOrZero(row?.change_24h_in_usd),
  btcPrice: numberOrZero(row?.price_in_btc),
  btcChangePercent: numberOrZero(row?.change_24h_in_btc),
});

export const noPrices = readCoinPrices({});
