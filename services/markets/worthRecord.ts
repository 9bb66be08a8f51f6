import { type Prices, worthOf } from './prices';

/** Returns a coin's name and prices, with the field names that balances have. */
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

/** Returns the names and prices of several coins, with the field names of the V2 API. */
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
