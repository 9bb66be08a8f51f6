/*
 * Ranks coins by market value and serves them as a list, as a total with its changes, and one at a
 * time. The list and the single coin both take their rows from `rankedCoins`, so their ranks and
 * shares follow the same rules. The total sums the unrounded values of the same coins. Each
 * request calculates everything anew from the shared prices.
 */
import { sumOf } from '../core/amounts';
import { answer, refuse } from '../core/reply';
import type { Services } from '../core/services';
import { seedCoins } from '../seed/coins';
import { priceAt } from './priceHistory';
import { type Coin, coinOf, type Prices } from './prices';

const DAY = 86_400_000;
const UNKNOWN_COIN = -1;

const marketValue = ({ price, circulating }: Coin): number => price * circulating;
/**
 * Shares and changes are fractions of one, not percents: a rise from 200 to 205 becomes 0.025.
 */
const fraction = (value: number): number => Number(value.toFixed(6));

/** All coins except leveraged tokens. */
const listedCoins = (prices: Prices): Coin[] =>
  seedCoins.flatMap(([symbol]) => prices.coins.get(symbol) ?? []);

/** The listed coins with their figures, the largest market value first. */
function rankedCoins(prices: Prices) {
  const coins = listedCoins(prices);
  const total = sumOf(coins, marketValue);
  return coins
    .toSorted((a, b) => marketValue(b) - marketValue(a))
    .map((coin, index) => ({
      rank: index + 1,
      symbol: coin.symbol,
      name: coin.name,
      total_value: Math.round(marketValue(coin)),
      cap_percent: fraction(marketValue(coin) / total),
      price: Number(coin.price.toPrecision(6)),
      change_percent: fraction(coin.price / coin.openOfDay - 1),
      volume_24h: Math.round(coin.volumeOfDay),
      turnover_rate: fraction(coin.volumeOfDay / marketValue(coin)),
    }));
}

type RankedCoin = ReturnType<typeof rankedCoins>[number];

const sortFigures: Readonly<Record<string, (coin: RankedCoin) => number>> = {
  change: (coin) => coin.change_percent,
  volume: (coin) => coin.volume_24h,
  turnover_rate: (coin) => coin.turnover_rate,
};

export function coinCap({ router, state }: Services): void {
  const open = { access: 'open' } as const;

  router.get('coinCapHost', '/query_coin_market_cap_list', open, ({ query }) => {
    const figure = sortFigures[query.get('order') ?? ''];
    const sign = query.get('sort') === 'asc' ? 1 : -1;
    // Ranks are filtered before another order is applied, so a `max_rank` of 100 with the order
    // `change` sorts the 100 largest coins by their change. A missing or zero `max_rank` sets no
    // bound.
    const coins = rankedCoins(state.prices).filter(
      ({ rank }) => rank <= (Number(query.get('max_rank')) || Number.POSITIVE_INFINITY),
    );
    // Without an order, the coins stay ranked by market value and `sort` has no effect.
    if (figure) coins.sort((a, b) => sign * (figure(a) - figure(b)));
    // A limit that is missing, zero or not a number becomes `undefined`, with which `slice`
    // returns the whole list.
    return answer(coins.slice(0, Number(query.get('limit')) || undefined));
  });

  router.get('coinCapHost', '/query_coin_market_cap_total_value', open, () => {
    const coins = listedCoins(state.prices);
    const total = sumOf(coins, marketValue);
    const changeSince = (days: number) => {
      const time = Date.now() - days * DAY;
      // Today's circulating amounts are applied to the past as well, so the change reflects prices
      // alone.
      const then = sumOf(coins, (coin) => priceAt(state.prices, coin, time) * coin.circulating);
      return fraction(total / then - 1);
    };
    return answer({
      cap_total: Math.round(total),
      cap_change_percent_24h: changeSince(1),
      cap_change_percent_7d: changeSince(7),
      cap_change_percent_30d: changeSince(30),
    });
  });

  router.get('coinCapHost', '/query_coin_market_cap', open, ({ query }) => {
    const coin = coinOf(state.prices, query.get('symbol') ?? '');
    // `coinOf` can find a coin that has no row here, because the ranking covers only the seed
    // list.
    const row = rankedCoins(state.prices).find(({ symbol }) => symbol === coin?.symbol);
    if (!coin || !row) refuse(UNKNOWN_COIN, 'ServerError: no such coin');
    return answer({ ...row, circulate: coin.circulating, supply: coin.circulating });
  });
}
