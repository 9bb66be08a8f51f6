import { numberOrZero, type WireNumber } from '../checks/wireValues';
import type { CoinPrices } from './FullBalance';

export type ByCoin<T> = Readonly<Record<string, T>>;

/**
 * A part of a response that the service may omit or send as null, because the key has no such data.
 */
export type Maybe<T> = T | null | undefined;

/** The entries of a response by coin, without those that are null. */
export const coinRows = <T>(coins: Maybe<ByCoin<Maybe<T>>>): [coin: string, row: T][] =>
  Object.entries(coins ?? {}).flatMap(([coin, row]) =>
    row === null || row === undefined ? [] : [[coin, row]],
  );

/**
 * A coin's prices in responses of the trade RPC service, which sends them in the same record as the
 * coin's balance.
 */
export interface PricedCoin {
  full_name?: string;
  usd_price?: WireNumber;
  usd_change_percent?: WireNumber;
  btc_price?: WireNumber;
  btc_change_percent?: WireNumber;
}

/** A coin's prices in responses of the V2 services, which send them in a table of their own. */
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

/** Reads a coin's prices from its row of the price table; all prices are 0 without a row. */
export const readPriceTable = (row: Maybe<PriceTableRow>): CoinPrices => ({
  usdPrice: numberOrZero(row?.price_in_usd),
  usdChangePercent: numberOrZero(row?.change_24h_in_usd),
  btcPrice: numberOrZero(row?.price_in_btc),
  btcChangePercent: numberOrZero(row?.change_24h_in_btc),
});

export const noPrices = readCoinPrices({});
