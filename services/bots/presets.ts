/*
 * Answers from the constant tables below, without reading any state or user. The baskets go out
 * through a bearer route of the trade service, the two configuration files through open routes of
 * the configuration host. Only the creation times of the baskets vary, as they are counted back
 * from the present.
 */
import { answer, plain } from '../core/reply';
import type { Services } from '../core/services';

const DAY = 86_400_000;

/**
 * The shares of each basket add up to 1. `changes` is read by position, as the change over 7, 30
 * and 180 days, so its order matters.
 */
const indices = [
  { title: 'Large caps', coins: { BTC: 0.5, ETH: 0.3, BNB: 0.2 }, changes: [0.021, 0.064, 0.212] },
  {
    title: 'Platforms',
    coins: { ETH: 0.4, SOL: 0.3, ADA: 0.15, AVAX: 0.15 },
    changes: [0.034, -0.042, 0.318],
  },
  { title: 'Payments', coins: { XRP: 0.4, LTC: 0.3, BCH: 0.3 }, changes: [-0.012, 0.027, 0.094] },
] as const;

const moon = [
  { base: 'BTC', bottom: '30000', top: '300000', use_mcoin_limit: '3000' },
  { base: 'ETH', bottom: '1000', top: '10000' },
] as const;

/**
 * The maximum leverage for some coins. `levels` are their maintenance margins as [minimum position
 * value, rate, deduction].
 */
const leverageLevels = [
  {
    coins: ['BTC', 'ETH'],
    maxLeverage: 125,
    levels: [
      [0, 0.004, 0],
      [50_000, 0.005, 50],
      [250_000, 0.01, 1300],
    ],
  },
  {
    coins: ['BNB', 'SOL', 'XRP', 'DOGE', 'ADA', 'LTC', 'LINK', 'AVAX'],
    maxLeverage: 75,
    levels: [
      [0, 0.0065, 0],
      [10_000, 0.01, 35],
      [50_000, 0.02, 535],
    ],
  },
] as const;

/** Serves settings that the operator edits by hand: recommended baskets and configuration files. */
export function presets({ router }: Services): void {
  // Ids, order counts and ages follow from the position in the table: the first basket has id 1,
  // 1200 orders and an age of 40 days, the third id 3, 500 orders and 120 days. Reordering the
  // table therefore changes the ids.
  router.get('tradeServiceHost', '/orders/smart_rebalance/indices/', { access: 'bearer' }, () =>
    answer([
      {
        title: 'Indices',
        list: indices.map(({ title, coins, changes }, index) => ({
          index_id: index + 1,
          title,
          description: `${Object.keys(coins).join(', ')}, held in fixed shares.`,
          publisher: 'Kestrelvane',
          publisher_image: 'default.png',
          portfolio: Object.entries(coins).map(([base, percent]) => ({ base, percent })),
          change_7d: changes[0],
          change_30d: changes[1],
          change_180d: changes[2],
          order_count: 1200 - index * 350,
          create_time: Date.now() - (index + 1) * 40 * DAY,
        })),
      },
    ]),
  );

  const files = { access: 'open', commonParameters: false } as const;
  router.get('configHost', '/quilmo_strategy_param.json', files, () =>
    plain({
      moon: Object.fromEntries(
        moon.map((strategy) => {
          // Serves both as the key of the entry and as a field in it.
          const symbol = `${strategy.base}/USDT`;
          const common = { symbol, quote: 'USDT', count: '500', grid_type: 'arithmetic' };
          return [symbol, { ...common, ...strategy }];
        }),
      ),
    }),
  );
  // Each coin is listed twice, as BTC_USDT and BTC.SWAP_USDT. The deductions make the margin
  // continuous where the rate changes: at 50,000 both 50,000 × 0.004 and 50,000 × 0.005 − 50 give
  // 200. Keep this in mind when editing a level.
  router.get('configHost', '/leverage_configs.json', files, () =>
    plain({
      binance: {
        leverage_levels: leverageLevels.map(({ coins, maxLeverage, levels }) => ({
          symbols: coins.flatMap((coin) => [`${coin}_USDT`, `${coin}.SWAP_USDT`]),
          max_leverage: maxLeverage,
          max_position_levels: [
            { leverage: maxLeverage, value: 50_000 },
            { leverage: 20, value: 1_000_000 },
            { leverage: 5, value: 50_000_000 },
          ],
          maintenance_margin_levels: levels.map(([value, ratio, calc_n]) => ({
            value,
            ratio,
            calc_n,
          })),
        })),
      },
    }),
  );
}
