/*
 * Builds the coins, their starting prices and the pairs that each exchange lists. The coin tables
 * become `Coin` objects first, and `seedMarkets` then combines them with the listings. One seeded
 * random source supplies the starting volumes and stays in the result for later use. The daily
 * figures are updated last, as that step needs the finished `Prices` object.
 */
import { seededRandom } from '../core/random';
import { updateDay } from '../markets/priceHistory';
import type { Coin, Market, Prices } from '../markets/prices';
import { dollarCoins, seedCoins, seedLeveragedTokens } from './coins';
import { seedListings } from './exchanges';

/**
 * A fixed seed gives the same starting volumes on each start.
 */
const SEED = 20261230;

export function seedPrices(): Prices {
  const random = seededRandom(SEED);
  // Starts a coin with all its prices of the day at the anchor and a volume of 2% to 10% of its
  // market value. Each call draws one random number, so adding or reordering coins changes the
  // volumes of those after them.
  const coin = (symbol: string, name: string, anchor: number, circulating: number): Coin => ({
    symbol,
    name,
    circulating,
    anchor,
    relativeVolatility: dollarCoins.has(symbol) ? 0.01 : 1,
    price: anchor,
    openOfDay: anchor,
    high: anchor,
    low: anchor,
    volumeOfDay: anchor * circulating * (0.02 + random() * 0.08),
    isPriceFixed: false,
  });
  // Returns 0 for a symbol that isn't in the table.
  const anchorOf = (name: string) => seedCoins.find(([symbol]) => symbol === name)?.[2] ?? 0;
  const listedCoins = seedCoins.map(([symbol, name, price, supply]) =>
    coin(symbol, name, price, supply),
  );
  const leveragedTokens = seedLeveragedTokens.map(([symbol, name, price]) =>
    coin(symbol, name, price, 400_000),
  );
  // Priced at a thousandth of BTC: 60 when BTC is at 60,000. A supply of 0 makes its starting
  // volume 0.
  const milliBitcoin = coin('MBTC', 'Milli-Bitcoin', anchorOf('BTC') / 1000, 0);
  // The override must follow the spread, which sets `isPriceFixed` to false.
  const dollar: Coin = { ...coin('USDT', 'Tether', 1, 184e9), isPriceFixed: true };
  const prices: Prices = {
    coins: new Map(
      [...listedCoins, ...leveragedTokens, milliBitcoin, dollar].map((item) => [item.symbol, item]),
    ),
    markets: [
      ...seedMarkets(listedCoins, leveragedTokens),
      // MBTC/USDT, which the app proposes for small grids on BTC. Only this exchange lists it.
      { exchange: 'okex', base: 'MBTC', quote: 'USDT', fullName: milliBitcoin.name },
      // Coin-margined contracts, which have prices but aren't in the exchange's listing.
      ...listedCoins
        .filter(({ symbol }) => ['BTC', 'ETH', 'BNB'].includes(symbol))
        .map(({ symbol, name }) => ({
          exchange: 'quilmo.binance.swap',
          base: `${symbol}.CMSWAP`,
          quote: 'USD',
          fullName: name,
        })),
    ],
    random,
    history: { startedAt: Date.now(), minutes: new Map() },
  };
  for (const each of prices.coins.values()) updateDay(prices, each);
  return prices;
}

function seedMarkets(listedCoins: readonly Coin[], leveragedTokens: readonly Coin[]): Market[] {
  return Object.entries(seedListings).flatMap(([exchange, listing]) => {
    // Cuts the list before it filters, so dropped coins aren't replaced by smaller ones.
    const spot = Object.entries(listing.quotes).flatMap(([quote, count]) =>
      listedCoins
        .slice(0, count)
        .filter(({ symbol }) => symbol !== quote && (symbol !== 'BTC' || quote === 'USDT'))
        .map(({ symbol, name }) => ({ exchange, base: symbol, quote, fullName: name })),
    );
    // Filters before it cuts, so leaving out USDC doesn't lower the count.
    const perpetuals = listedCoins
      .filter(({ symbol }) => symbol !== 'USDC')
      .slice(0, listing.perpetuals ?? 0)
      .map(({ symbol, name }) => ({
        exchange,
        base: `${symbol}.SWAP`,
        quote: 'USDT',
        fullName: name,
      }));
    const tokens = (listing.leveragedTokens ? leveragedTokens : []).map(({ symbol, name }) => ({
      exchange,
      base: symbol,
      quote: 'USDT',
      fullName: name,
    }));
    return [...spot, ...perpetuals, ...tokens];
  });
}
