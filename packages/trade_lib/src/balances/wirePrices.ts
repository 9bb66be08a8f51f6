import { numberOrZero, type WireNumber } from '../orders/wire/wireValues';
import type { CoinPrices } from './FullBalance';

export type ByCoin<T> = Readonly<Record<string, T>>;

/** Services leave out what a key doesn't have, or write null in its place. */
export type Maybe<T> = T | null | undefined;

/** What an answer says of each coin. */
export const coinRows = <T>(coins: Maybe<ByCoin<Maybe<T>>>): [coin: string, row: T][] =>
  Object.entries(coins ?? {}).flatMap(([coin, row]) =>
    row === null || row === undefined ? [] : [[coin, row]],
  );

/** A coin's worth beside its amounts, as the signed calls of the trade RPC send it. */
export interface PricedCoin {
  full_name?: string;
  usd_price?: WireNumber;
  usd_change_percent?: WireNumber;
  btc_price?: WireNumber;
  btc_change_percent?: WireNumber;
}

/** The same in the price tables of the newer services. */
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

/** Coins that the table doesn't know have no price. */
export const readPriceTable = (row: Maybe<PriceTableRow>): CoinPrices => ({
  usdPrice: numberOrZero(row?.price_in_usd),
  usdChangePercent: numberOrZero(row?.change_24h_in_usd),
  btcPrice: numberOrZero(row?.price_in_btc),
  btcChangePercent: numberOrZero(row?.change_24h_in_btc),
});

export const noPrices = readCoinPrices({});
