import { answer } from './core/reply';
import type { Services } from './core/services';
import { coinOf } from './markets/prices';

interface RankedBot {
  readonly account: string;
  readonly exchange: string;
  readonly base: string;
  readonly quote?: string;
  readonly rate: number;
  /**
   * How wide the bot's grid is: with 0.3, its upper limit is the current price times 1.3, and its
   * lower limit the price divided by 1.3.
   */
  readonly width?: number;
  readonly number?: number;
  readonly ageHours?: number;
}

/** Today's best bots with their yearly returns. */
const gainers: readonly RankedBot[] = [
  { account: 'harbour_owl', exchange: 'binance', base: 'SOL', rate: 4.218, number: 40 },
  { account: '42north', exchange: 'kucoin', base: 'ETH', rate: 3.0471, number: 60 },
  { account: '~tidepool', exchange: 'binance', base: 'BTC', rate: 2.6133, number: 200 },
  { account: 'Marlow', exchange: 'kucoin', base: 'LINK', rate: 1.94, width: 0.3 },
  // An example of a pair that no exchange lists.
  { account: 'quince', exchange: 'binance', base: 'KCS', quote: 'EUR', rate: 1.571 },
  // An example of a grid whose upper limit is far above the highest price that an exchange accepts.
  { account: 'wide_awake', exchange: 'binance', base: 'XRP', rate: 1.2, width: 200 },
  { account: '渡り鳥', exchange: 'okex', base: 'DOGE', rate: 0.8842 },
];

/** The month's best traders with their win rates. */
const whales: readonly RankedBot[] = [
  {
    account: 'deep_current',
    exchange: 'binance',
    base: 'BTC',
    rate: 0.57,
    number: 80,
    ageHours: 740,
  },
  { account: 'Ostrava7', exchange: 'kucoin', base: 'XRP', rate: 0.9412, ageHours: 51.5 },
  { account: 'silent_reef', exchange: 'okex', base: 'ADA', rate: 0.9, ageHours: 3.2 },
  { account: 'newcomer', exchange: 'binance', base: 'AVAX', rate: 0.8333 },
];

const hotPairs: readonly (readonly [base: string, points: number])[] = [
  ['BTC', 9821],
  ['ETH', 7410],
  ['SOL', 5233],
  ['DOGE', 3105],
  ['PEPE', 1822],
  ['KCS', 640],
];

/** Serves the best bots of the day and the month, and the pairs that most people trade. */
export function ranks({ router, state }: Services): void {
  const open = { access: 'open' } as const;

  const entryOf = (list: string) => (bot: RankedBot, index: number) => {
    const { account, exchange, base, rate, ageHours } = bot;
    const { quote = 'USDT', width = 0.1, number = 30 } = bot;
    const price = coinOf(state.prices, base)?.price ?? 10;
    return {
      account,
      win_rate: rate,
      rank: index + 1,
      apr: rate,
      order: {
        id: `ranked-${list}-${index + 1}`,
        exchange,
        base,
        quote,
        apr: rate,
        high: String(Number((price * (1 + width)).toPrecision(6))),
        low: String(Number((price / (1 + width)).toPrecision(6))),
        number,
        grid_type: index % 2 ? 'geometric' : 'arithmetic',
        ...(ageHours && { create_timestamp: Math.round(Date.now() / 1000 - ageHours * 3600) }),
      },
    };
  };

  router.get('rankApiHost', '/rank/daily_gainers', open, () =>
    answer(gainers.map(entryOf('gainer'))),
  );
  router.get('rankApiHost', '/rank/monthly_win_users', open, () =>
    answer(whales.map(entryOf('whale'))),
  );
  router.get('rankApiHost', '/rank/daily_hot_pairs', open, () =>
    answer(hotPairs.map(([base, num]) => ({ base, quote: 'USDT', num }))),
  );
}
