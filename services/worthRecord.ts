import { type Prices, worthOf } from './prices';

/** A coin's name and worth, as the signed calls write them beside its amounts. */
export function worthRecord(prices: Prices, coin: string) {
  const worth = worthOf(prices, coin);
  return {
    full_name: worth.fullName,
    usd_price: worth.usd,
    usd_change_percent: worth.usdChange,
    btc_price: worth.btc,
    btc_change_percent: worth.btcChange,
  };
}

/** The same in the words of the V2 API, which has prices in a table of their own. */
export function priceTable(prices: Prices, coins: Iterable<string>) {
  return Object.fromEntries(
    [...coins].map((coin) => {
      const worth = worthOf(prices, coin);
      const record = {
        full_name: worth.fullName,
        price_in_usd: worth.usd,
        change_24h_in_usd: worth.usdChange,
        price_in_btc: worth.btc,
        change_24h_in_btc: worth.btcChange,
      };
      return [coin, record];
    }),
  );
}
