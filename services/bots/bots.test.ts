/*
 * Tests bots from the outside, through the requests and push streams that clients use. All tests
 * share one trading service, which is reset and given fixed prices before each of them. A typical
 * test creates a bot, sets prices, advances the simulated clock, and then compares the account's
 * value or the bot's record with figures worked out by hand. The clock matters: opening steps,
 * trades and transfers need simulated seconds to pass, so a reading taken too early shows the old
 * state.
 */
import { afterAll, beforeAll, beforeEach, describe, expect, it } from 'vitest';
import { startTrading, type Trader, type Trading } from '../__fixtures__/trader';
import { type BotType, creationPathOf } from './botTypes';

const demo = 'demo@kestrelvane.example';
const more = 'more@kestrelvane.example';
/**
 * `worth` and `totalShown` value coins at these prices even after a test has moved a price. A
 * price change alone therefore doesn't look like a gain of the account.
 */
const prices = { BTC: 50_000, ETH: 3000, SOL: 100 };

let trading: Trading;
beforeAll(async () => {
  trading = await startTrading();
});
beforeEach(async () => {
  await trading.reset();
  for (const [coin, price] of Object.entries(prices)) await trading.setPrice(coin, price);
});
afterAll(() => trading.close());

/**
 * The 21 rows from 2800 to 3200 leave 20 steps of 400 / 20 = 20 USDT each. The price moves and
 * expected profits of several tests depend on this spacing, and on the start price of 3000, which
 * is the middle row.
 */
const grid = {
  top: '3200',
  bottom: '2800',
  row: '21',
  grid_type: 'arithmetic',
  earn_coin: 'USDT',
  trend: 'long',
  base_total_investment: '0',
  quote_total_investment: '1000',
  open_position_buy_limit: null,
  open_position_sell_limit: null,
  loss_stop: null,
  profit_stop: null,
  condition: null,
  condition_direction: null,
  leverage: null,
  per_volume: null,
  open_price: null,
};
/**
 * The reverse case puts in the coin and not dollars: 0.5 ETH, worth 1500 USDT at the start price,
 * with the profit counted in ETH.
 */
const shortGrid = {
  ...grid,
  earn_coin: 'ETH',
  trend: 'short',
  base_total_investment: '0.5',
  quote_total_investment: '0',
};
const swap = { swap_exchange: 'quilmo.binance.swap', swap_key_id: 's', swap_quote: 'USDT' };

/** Parameters with which a bot starts at once, for every bot type on the spot account. */
const paramsByType: Readonly<Record<Exclude<BotType, 'future_grid'>, object>> = {
  grid_v3: grid,
  grid_pro: grid,
  grid_classic: grid,
  short_grid: shortGrid,
  leverage_grid: { ...grid, leverage: '2' },
  short_leverage_grid: { ...shortGrid, leverage: '3' },
  loan_grid: { ...grid, leverage: '0.5' },
  grid: { top: '3200', bottom: '2800', row: 20, per_volume: '0.02', loss_stop: '0' },
  ig: { invest: '800', invest_allocate: '700', bottom: '1500', rate: '0.01', invest_coin: 'both' },
  aip: { per_volume: 20, interval: 5, side: 'buy' },
  twap: { total_volume: 300, total_times: 100, side: 'buy', interval: 2 },
  trailing_stop: {
    buy: '3000',
    trigger: '3000',
    trailing_percentage: '0.05',
    amount: '0.1',
    loss_stop: '0',
  },
  'stop-limit': { amount: 0.1, stop: '3100', limit: '3110', placed: 3000, side: 'sell' },
  stop_limit_pro: {
    type: 'limit',
    side: 'buy',
    condition: '2900',
    condition_direction: '-1',
    price: '2890',
    amount: '0.1',
    quantity: null,
  },
  smart_trade: {
    smart_type: 'smart_trade',
    buy: '0',
    trigger: '0',
    amount: '100',
    trailing_percentage: '0.05',
    loss_stop: '0',
  },
  fsa: {
    ...swap,
    swap_base: 'ETH.SWAP',
    investment: '500',
    leverage: '2',
    direction: 'long',
    price_diff_limit: '-0.01',
    price_ratio: '1',
  },
  cm_fsa: { ...swap, swap_base: 'ETH.CMSWAP', investment: '500', open_price_diff_limit: '-0.01' },
  smart_rebalance: {
    portfolio: [
      { base: 'BTC', percent: '0.5' },
      { base: 'SOL', percent: '0.5' },
    ],
    kv_order_sub_type: 'double_coins',
    quote_total_investment: '400',
    rebalance_enabled: false,
    rebalance_trigger_type: 'periodic',
    rebalance_param: 600,
  },
};
/** Creates a bot of any type, on ETH or as a basket. `params` replace some of the usual ones. */
const createBot = (trader: Trader, type: string, params: object = {}) =>
  trader.create(creationPathOf(type) ?? '', type, type === 'smart_rebalance' ? '_' : 'ETH', {
    ...new Map(Object.entries(paramsByType)).get(type),
    ...params,
  });

/**
 * Adds up free and used coins of the trader's key in USDT. Coins outside the price table count as
 * 0. `startBot` takes a bot's funds out of the account and `finishClosing` puts them back, so the
 * test of a bot's life reads this before the start and after the end.
 */
async function worth(trader: Trader): Promise<number> {
  const { keys } = await trader.fetchServerState();
  const key = keys.find((each: { key_id: string }) => each.key_id === trader.keyId);
  const coins: Record<string, { free: number; used: number }> = key.balances;
  const values = Object.entries(coins).map(
    ([coin, { free, used }]) => (free + used) * ({ USDT: 1, ...prices }[coin] ?? 0),
  );
  return values.reduce((sum, value) => sum + value, 0);
}

/** Reads the value of the spot account that clients see. It includes the coins of bots. */
async function totalShown(trader: Trader): Promise<number> {
  const path = '/apis/eapi/v1/quilmo.v2/spot/private/balance/';
  // The reply also has prices of its own, but the sum uses the fixed ones, as `worth` does, so the
  // two results can be compared.
  const { currencies } = (await trader.v2('GET', path)).data;
  const values = Object.entries<{ total: number }>(currencies).map(
    ([coin, { total }]) => total * ({ USDT: 1, ...prices }[coin] ?? 0),
  );
  return values.reduce((sum, value) => sum + value, 0);
}

/**
 * One side of a listed pair. It is undefined while that side hasn't traded, and its amounts are
 * text, so they need `Number` before they are added.
 */
type ListedTrade = Record<'tag' | 'amount' | 'cost', string> | undefined;

/**
 * The five types listed here are those of `olderTypes`: their route takes the id from the body,
 * while the newer route has type and id in its path. With `convert`, the bot sells its coins for
 * its earn coin before it returns them.
 */
const cancel = (trader: Trader, type: string, id: string, convert = true) =>
  ['grid', 'aip', 'twap', 'trailing_stop', 'stop-limit'].includes(type)
    ? trader.bots('POST', '/order/cancel', { kv_order_id: id, convert_into_earn_coin: convert })
    : trader.bots('POST', `/orders/${type}/${id}/cancel/`, {
        kv_order_id: id,
        convert_into_earn_coin: convert,
      });

/** Creates a bot of any type, and waits until it runs. Returns the path of its details. */
async function createRunning(trader: Trader, type: string, params: object = {}) {
  const { data } = await createBot(trader, type, params);
  // `runStep` completes at most one opening step in a second, so this leaves time for ten steps. A
  // bot with a longer opening would still be on its way when the path is returned.
  await trading.advanceTime(10);
  // The path ends with a slash: tests append `transfer/` or `history_chart/` to it, and split it
  // at the slashes to get the type and the id back.
  return `/orders/${type}/${data.kv_order_id}/`;
}

const dataOf = async (trader: Trader, bot: string) =>
  (await trader.bots('GET', bot)).data.kv_order_data;

it("the demo's account with more bots holds the coins that their periodic trades need", async () => {
  const trader = await trading.trader(more, 'quilmo.v2');
  await trading.advanceTime(600);
  const query = 'status=running&kv_order_types=twap';
  const { data } = await trader.bots('GET', '/orders/v2/', undefined, query);
  // The empty close times carry this check. The list of running bots also contains plans that
  // stopped for lack of money and can be retried, so being listed doesn't prove that a plan still
  // runs.
  expect(data.results).toMatchObject([{ close_time: null }, { close_time: null }]);
});

describe('the life of a bot', () => {
  it.each(Object.keys(paramsByType))(
    '%s runs, is listed, stops, and returns its money except for the fees',
    async (type) => {
      const trader = await trading.trader(demo, 'quilmo.v2');
      // Advance the clock first, so that the user's other bots have reacted to the prices of this
      // test before the account's value is read.
      await trading.advanceTime(1);
      // Both figures are read before the bot exists. `worth` is compared again only after the bot
      // has returned its coins, `totalShown` also while it runs.
      const before = await worth(trader);
      const shownBefore = await totalShown(trader);
      const created = await createBot(trader, type);
      expect(created).toMatchObject({ code: 0, status: 0, data: { kv_order_type: type } });
      const id = created.data.kv_order_id;
      await trading.advanceTime(20);

      const listed = await trader.bots(
        'GET',
        '/orders/v2/',
        undefined,
        `status=running&kv_order_types=${type}`,
      );
      // The new bot has to come first in the list, ahead of other bots of its type that the
      // account may have.
      expect(listed.data.results[0]).toMatchObject({
        kv_order_id: id,
        status: 'open',
        close_time: null,
      });
      expect((await trader.bots('GET', `/orders/${type}/${id}/`)).data.kv_order_id).toBe(id);
      // Adds the fees of the filled orders and the interest on loans, in USDT. Interest on
      // borrowed ETH is converted: 0.001 ETH counts as 3. A bot without a loan has no
      // `total_interest`, hence the default of 0. The function is called anew for each comparison,
      // since closing a bot causes more fees.
      const costs = async () => {
        const orders = await trader.bots('GET', `/orders/${type}/${id}/closed_exchange_orders/`);
        const fees = orders.data.results.reduce(
          (sum: number, { fee_in_quote }: { fee_in_quote: string }) => sum + Number(fee_in_quote),
          0,
        );
        const { total_interest = 0, coin } = (await trader.bots('GET', `/order/${id}/loan_records`))
          .data;
        return fees + Number(total_interest) * (coin === 'ETH' ? prices.ETH : 1);
      };
      // Coins inside the bot are part of the shown total, so a running bot may lower it only by
      // its costs so far.
      expect(shownBefore - (await totalShown(trader))).toBeCloseTo(await costs(), 4);

      expect(await cancel(trader, type, id)).toMatchObject({ code: 0 });
      // No time has passed since the first request, so the bot is still closing. A second stop is
      // refused already in this stage, not only after the end.
      expect(await cancel(trader, type, id)).toMatchObject({ code: -8 });
      await trading.advanceTime(20);
      // This list isn't filtered by type, so the test looks for its bot anywhere among the
      // finished ones.
      const finished = await trader.bots('GET', '/orders/v2/', undefined, 'status=finished');
      expect(finished.data.results).toContainEqual(
        expect.objectContaining({ kv_order_id: id, status: 'canceled' }),
      );

      // Now that the coins are back in the account, both ways to value it must show the same loss.
      expect(before - (await worth(trader))).toBeCloseTo(await costs(), 4);
      expect(shownBefore - (await totalShown(trader))).toBeCloseTo(await costs(), 4);
    },
  );

  it('pushes every step, fills orders when the price moves, and earns the profit of each grid step', async () => {
    const trader = await trading.trader(demo, 'kucoin');
    const pushes = await trader.listen('/account-stream/user');
    const { data } = await trader.create('/orders/:type/', 'grid_v3', 'ETH', grid);
    await trading.advanceTime(10);
    // The stream carries all bots of the user, so frames of other bots are left out. The first
    // word is the status of the order, the second that of the bot within it.
    const steps = () =>
      pushes
        .filter((frame) => frame.data.kv_order_id === data.kv_order_id)
        .map((frame) => `${frame.data.status} ${frame.data.kv_order_data.status}`);
    // The list has to match exactly, so a missing step fails the test, and so does a push for a
    // second in which nothing changed. Polling is needed because frames arrive independently of
    // the requests.
    await expect
      .poll(steps)
      .toEqual([
        'prepare prepare',
        'open lock_currency',
        'open fee_allocation',
        'open open_position',
        'open init_grid',
        'open running',
      ]);

    // The price falls by two levels of the grid, which are 20 apart, and rises again: the bot makes
    // two purchases and the two sales that close them.
    for (const price of [2959, 3001]) {
      // Each price lies 1 beyond a level: 2959 passes 2980 and 2960, and 3001 passes 2980 and
      // 3000. A bot trades when it is advanced, so each price needs a second of its own.
      await trading.setPrice('ETH', price);
      await trading.advanceTime(1);
    }
    const bot = (await trader.bots('GET', `/orders/grid_v3/${data.kv_order_id}/`)).data;
    const { per_volume, grid_profit, exchange_order_paired_count } = bot.kv_order_data;
    expect(exchange_order_paired_count).toBe(2);
    // Each pair earns the step of 20 on its volume. With a volume of 0.016 that is 0.32 for one
    // pair and 0.64 for both. The figure leaves out the trading fees.
    expect(Number(grid_profit)).toBeCloseTo(2 * 20 * Number(per_volume), 8);
    // Of the 21 rows, 20 hold an open order and one stays empty.
    expect(bot.exchange_open_orders_count).toBe(20);
    const pairs = await trader.bots(
      'GET',
      `/orders/grid_v3/${data.kv_order_id}/paired_exchange_orders/`,
    );
    // The level 2980 appears twice: as the purchase of the upper pair and as the sale of the lower
    // one.
    expect(pairs.data.results).toMatchObject([
      { buy: { price: '2980' }, sell: { price: '3000' } },
      { buy: { price: '2960' }, sell: { price: '2980' } },
    ]);
  });

  it.each(['grid_v3', 'grid_classic', 'short_grid', 'grid', 'ig'])(
    'shows for a %s the profit that its listed trades add up to',
    async (type) => {
      const trader = await trading.trader(demo, 'quilmo.v2');
      const { data } = await createBot(trader, type);
      await trading.advanceTime(15);
      // The first rise makes the bot sell the coins that it bought at its start. The later prices
      // make it buy and sell again.
      for (const price of [3095, 2905, 3000]) {
        await trading.setPrice('ETH', price);
        await trading.advanceTime(1);
      }
      const details = `/orders/${type}/${data.kv_order_id}/`;
      const { kv_order_data: bot } = (await trader.bots('GET', details)).data;
      const pairs = (await trader.bots('GET', `${details}paired_exchange_orders/`)).data.results;
      // A sale tagged `init_sell` sells coins from the bot's start, which no grid purchase paid
      // for, so its cost is the start price times the amount: 0.02 ETH bought at 3000 and sold for
      // 62 earns 2. In a pair that lacks a side, `Number(undefined)` makes the result NaN, which
      // `|| 0` turns into 0.
      const profits: number[] = pairs.map(({ buy, sell }: Record<'buy' | 'sell', ListedTrade>) => {
        const cost =
          sell?.tag === 'init_sell' ? bot.init_price * Number(sell.amount) : Number(buy?.cost);
        return Number(sell?.cost) - cost || 0;
      });
      const earned = profits.reduce((sum, profit) => sum + profit, 0);
      // Without this check, a bot that never traded would pass too, since 0 equals 0.
      expect(profits.filter(Boolean).length).toBeGreaterThan(4);
      // Some types report the figure as `grid_profit` and others as `profit`.
      expect(Number(bot.grid_profit ?? bot.profit)).toBeCloseTo(earned, 6);
    },
  );

  const pro = { type: 'limit', condition_direction: -1 };
  // In each row the limit is far worse than the market: the sales would accept 1500, and the
  // purchase would pay up to 3500. All three trigger at 2990, so the drop to 2980 sets them off,
  // and 2980 is the price they must get.
  it.each([
    ['stop-limit', { side: 'sell', stop: '2990', limit: '1500', placed: '3000' }],
    ['stop_limit_pro', { ...pro, side: 'sell', condition: '2990', price: '1500' }],
    ['stop_limit_pro', { ...pro, side: 'buy', condition: '2990', price: '3500' }],
  ])(
    'fills a %s at the market price when that is better than the limit: %o',
    async (type, params) => {
      const trader = await trading.trader(demo, 'quilmo.v2');
      const path = type === 'stop-limit' ? '/order/create' : '/orders/:type/';
      const { data } = await trader.create(path, type, 'ETH', { ...params, amount: '0.1' });
      await trading.setPrice('ETH', 2980);
      await trading.advanceTime(20);
      const orders = `/orders/${type}/${data.kv_order_id}/closed_exchange_orders/`;
      expect((await trader.bots('GET', orders)).data.results).toMatchObject([
        { price: '2980', amount: '0.1' },
      ]);
    },
  );

  it('returns the coins of a stopped bot unsold when the user chooses so', async () => {
    const trader = await trading.trader(demo, 'kucoin');
    const { data } = await trader.create('/orders/:type/', 'grid_v3', 'ETH', grid);
    await trading.advanceTime(10);
    // With `false`, the ETH that the grid bought for its sell orders goes back to the account as
    // it is.
    await cancel(trader, 'grid_v3', data.kv_order_id, false);
    await trading.advanceTime(10);
    const { keys } = await trader.fetchServerState();
    const { balances } = keys.find((key: { exchange: string }) => key.exchange === 'kucoin');
    expect(balances.ETH.free).toBeGreaterThan(1.35);
  });

  it.each([true, false])(
    'closes the position of a stopped futures grid if the user chooses so: %s',
    async (convert) => {
      const trader = await trading.trader(more, 'binance');
      const params = { ...grid, trend: 'short', leverage: '2' };
      const total = async () =>
        (await trader.rpc('/trades/get_balance', { exchange: 'binance' })).data.trade.swap.USDT
          .total;
      // As in the test of a bot's life, other bots of the account react to the new prices before
      // the first reading.
      await trading.advanceTime(1);
      const before = await total();
      const { data } = await trader.create(
        '/order/:type/create',
        'future_grid',
        'ETH.SWAP',
        params,
      );
      await trading.advanceTime(10);
      // A precision of 3 allows a deviation below 0.0005. For an account of 5000 USDT that is 2.5,
      // which leaves room for fees but not for a lost margin.
      expect((await total()) / before).toBeCloseTo(1, 3);
      await cancel(trader, 'future_grid', data.kv_order_id, convert);
      await trading.advanceTime(10);
      expect((await total()) / before).toBeCloseTo(1, 3);
      const positions = (await trader.v2('GET', '/apis/fapi/v1/position/')).data;
      // A closed position disappears from the list. Otherwise the account takes over the bot's
      // short position, which shows as a single negative amount of more than 0.3 ETH.
      expect(positions.map((each: { position: string }) => Number(each.position) < -0.3)).toEqual(
        convert ? [] : [true],
      );
      const { total_wallet_balance } = (await trader.v2('GET', '/apis/fapi/v1/balance/')).data;
      // Check that the account has lost nothing but the trading fees.
      expect(Number(total_wallet_balance) / 5000).toBeCloseTo(1, 3);
    },
  );

  it.each([
    ['smart_trade', { smart_type: 'smart_trade', trailing_percentage: '0.05' }],
    ['stop_limit_pro', { type: 'limit', side: 'buy', condition: '2995', condition_direction: 1 }],
  ])('%s can spend the whole balance, and pays the fee from it', async (type, params) => {
    const trader = await trading.trader(demo, 'quilmo.v2');
    const usdt = async () => {
      const { keys } = await trader.fetchServerState();
      return keys.find(({ key_id }: { key_id: string }) => key_id === trader.keyId).balances.USDT;
    };
    const price = 3010.7;
    await trading.setPrice('ETH', price);
    // Rounds down to five decimals: 10000 USDT at 3010.7 would buy 3.321487 ETH, which becomes
    // 3.32148. Rounding up could ask for more than the account has. `toFixed` then only formats
    // the number.
    const amount = (Math.floor(((await usdt()).free / price) * 1e5) / 1e5).toFixed(5);
    // This hides the outer `prices` within the test. The purchase price is the current one, so the
    // bot can buy at once, and the trigger of 4000 is too far away for a sale to follow.
    const prices = { price, buy: price, trigger: '4000', loss_stop: '0' };
    const created = await trader.create('/orders/:type/', type, 'ETH', {
      ...params,
      ...prices,
      amount,
    });
    expect(created.code).toBe(0);
    await trading.advanceTime(20);
    // Rounding down leaves at most 0.00001 ETH unbought, which is about 0.03 USDT, so less than 1
    // USDT shows that the balance was spent.
    expect((await usdt()).free).toBeLessThan(1);
    const orders = `/orders/${type}/${created.data.kv_order_id}/closed_exchange_orders/`;
    const [bought] = (await trader.bots('GET', orders)).data.results;
    // The fee may reduce what is bought, but by less than 0.3 percent: an order for 2 ETH must
    // bring more than 1.994.
    expect(Number(bought.amount)).toBeGreaterThan(Number(amount) * 0.997);
  });

  it('waits for its trigger price', async () => {
    const trader = await trading.trader(demo, 'kucoin');
    const gridWithTrigger = { ...grid, condition: '3050', condition_direction: '1' };
    const { data } = await trader.create('/orders/:type/', 'grid_v3', 'ETH', gridWithTrigger);
    const state = async () =>
      (await trader.bots('GET', `/orders/grid_v3/${data.kv_order_id}/`)).data.kv_order_data;
    // A minute is far longer than the other grids here need to open, so a bot that is still locked
    // is really waiting for its price.
    await trading.advanceTime(60);
    expect(await state()).toMatchObject({ status: 'condition_lock', trigger_time: null });
    await trading.setPrice('ETH', 3060);
    // The price of 3060 is above the condition of 3050, and direction 1 means a rise, so the bot
    // may go on with its opening.
    await trading.advanceTime(10);
    expect(await state()).toMatchObject({ status: 'running', trigger_time: expect.any(Number) });
  });
});

it('creates a second bot when a request is repeated', async () => {
  const trader = await trading.trader(demo, 'kucoin');
  const count = async () => (await trader.fetchServerState()).bots.length;
  const before = await count();
  // The fault hits one request: the service carries it out, but the client gets no reply.
  await trading.local('POST', 'faults', { path: '/orders/grid_v3', kind: 'lost', times: 1 });
  await expect(trader.create('/orders/:type/', 'grid_v3', 'ETH', grid)).rejects.toThrow();
  expect(await trader.create('/orders/:type/', 'grid_v3', 'ETH', grid)).toMatchObject({ code: 0 });
  // The failed call has created a bot as well, so the count rises by 2 although the client saw
  // only one success.
  expect(await count()).toBe(before + 2);
});

describe('refusals', () => {
  it.each(['stop-limit', 'stop_limit_pro'])(
    'refuses a %s with more decimals than its exchange accepts',
    async (type) => {
      const trader = await trading.trader(demo, 'quilmo.v2');
      // Nine decimals are more than either type may use for this pair.
      const tooPrecise = { amount: '0.123456789' };
      expect(await createBot(trader, type, tooPrecise)).toMatchObject({ code: -35 });
    },
  );

  it.each([
    ['fsa', 'margin', -15],
    ['smart_rebalance', 'investment', -30004],
  ])('refuses to pay out more than a %s has', async (type, money, code) => {
    const trader = await trading.trader(demo, 'quilmo.v2');
    const bot = await createRunning(trader, type);
    const transfer = async (direction: 'in' | 'out', amount: string) => {
      const request = { type: money, direction, coin: 'USDT', amount };
      const reply = await trader.bots('POST', `${bot}transfer/`, request);
      // A transfer is due after two seconds. Waiting for three finishes it, so the next request
      // isn't refused because of a pending one.
      await trading.advanceTime(3);
      return reply;
    };
    expect(await transfer('in', '150')).toMatchObject({ code: 0 });
    // The basket holds about 400 + 150 = 550 USDT, so 600 is too much. The last request then shows
    // that the refusal hasn't blocked later payments.
    expect(await transfer('out', '600')).toMatchObject({ code });
    expect(await transfer('out', '150')).toMatchObject({ code: 0 });
  });

  // State 1 is a warning and state 2 a stop. Each has two codes, since the two creation routes
  // number their refusals differently.
  it.each([
    [-49, '/order/:type/create', 'grid_pro', { state: 1 }],
    [-50004, '/orders/:type/', 'grid_v3', { state: 1 }],
    [-50, '/order/:type/create', 'grid_pro', { state: 2 }],
    [-50005, '/orders/:type/', 'grid_v3', { state: 2 }],
  ])(
    'refuses with %i on %s and names the pair; users can override only a warning',
    async (code, path, type, { state }) => {
      const trader = await trading.trader(demo, 'quilmo.v2');
      await trading.local('POST', 'pair', { base: 'ETH', quote: 'USDT', state });
      const pair = { base: 'ETH', quote: 'USDT' };
      expect(await trader.create(path, type, 'ETH', grid)).toMatchObject({ code, data: pair });
      const again = await trader.create(path, type, 'ETH', grid, { ignore_state: true });
      // `ignore_state` gets past state 1 and the bot is created, while state 2 gives the same code
      // again.
      expect(again.code).toBe(state === 1 ? 0 : code);
    },
  );

  // The `fsa` row sends the settings of a grid, which lack what an arbitrage bot needs. The
  // expected code thus also requires that the country is checked before the settings.
  it.each([
    [-98, '/order/:type/create', 'grid_pro', 'BTC3P'],
    [-99070, '/orders/:type/', 'grid_v3', 'BTC3P'],
    [-99080, '/orders/:type/', 'fsa', 'ETH'],
  ])(
    'refuses with %i in a country where the bot is not allowed',
    async (code, path, type, base) => {
      const trader = await trading.trader(demo, 'quilmo.v2');
      await trading.local('POST', 'country', { country_code: 'CN' });
      expect(await trader.create(path, type, base, grid)).toMatchObject({
        code,
        data: { base, quote: 'USDT', country: 'CN' },
      });
    },
  );

  it('refuses another bot when a key of another exchange has too many', async () => {
    const trader = await trading.trader(demo, 'okex');
    const small = { ...grid, quote_total_investment: '150' };
    const codes: number[] = [];
    for (let count = 0; count < 11; count += 1) {
      codes.push((await trader.create('/orders/:type/', 'grid_v3', 'ETH', small)).code);
    }
    // Only the two ends are checked: the first bot is accepted and the eleventh is refused. The
    // exact count at which refusals begin isn't fixed by this test.
    expect(codes.at(0)).toBe(0);
    expect(codes.at(-1)).toBe(-45);
  });
});

it('restarts a purchase plan that stopped because the balance was too low', async () => {
  const trader = await trading.trader(demo, 'quilmo.v2');
  // Each purchase costs 5000 USDT, so the plan uses up the balance within seconds. Two purchases
  // succeed, and the third finds too little money.
  const plan = { per_volume: 5000, interval: 1, side: 'buy' };
  const { data } = await trader.create('/order/create', 'aip', 'ETH', plan);
  const id = data.kv_order_id;
  const running = async () => {
    const list = await trader.bots('GET', '/orders/v2/', undefined, 'status=running');
    return list.data.results.find((bot: { kv_order_id: string }) => bot.kv_order_id === id);
  };
  await trading.advanceTime(10);
  // A plan that can be retried stays in the list of running bots although its status is
  // `canceled`.
  expect(await running()).toMatchObject({
    status: 'canceled',
    kv_order_data: { can_retry: true, error: 'not_enough_balance', traded_count: 2 },
  });
  expect(await trader.bots('POST', '/order/recover', { kv_order_id: id })).toMatchObject({
    code: 0,
  });
  // No time has passed since the request: `recover` puts the bot back into its opening stage at
  // once.
  expect(await running()).toMatchObject({ status: 'prepare' });
});

it('counts only the new purchases when a purchase plan has started again', async () => {
  const trader = await trading.trader(more, 'quilmo.v2');
  const { data } = await trader.bots('GET', '/orders/v2/', undefined, 'kv_order_types=aip');
  const { kv_order_id } = data.results.find(
    (bot: { kv_order_data: { can_retry: boolean } }) => bot.kv_order_data.can_retry,
  );
  await trader.bots('POST', '/order/recover', { kv_order_id });
  await trading.advanceTime(10);
  const { bot_assets } = (await trader.bots('GET', '/assets/today')).data;
  const restarted = bot_assets.find(
    (bot: { kv_order_id: string }) => bot.kv_order_id === kv_order_id,
  );
  // The investment covers just the purchase of about 12 USDT since the restart. `recover` empties
  // the ledger, so the coins of the earlier purchases are no longer counted.
  expect(Number(restarted.investment)).toBeCloseTo(12, 1);
  expect(Math.abs(restarted.total_profit)).toBeLessThan(0.1);
  // `recover` also empties the history, so there is no point from a day ago to subtract, and both
  // figures must be equal.
  expect(restarted.profit_today).toBe(restarted.total_profit);
});

it('adds money to a running basket, and pushes the result', async () => {
  const trader = await trading.trader(demo, 'quilmo.v2');
  const bot = await createRunning(trader, 'smart_rebalance');
  const pushes = await trader.listen('/order-stream/orders');
  const payload = { type: 'investment', direction: 'in', amount: '250', coin: 'USDT' };
  const { transfer_id } = (await trader.bots('POST', `${bot}transfer/`, payload)).data;
  // The first transfer is still being processed, and a bot accepts no second one in the meantime.
  expect(await trader.bots('POST', `${bot}transfer/`, payload)).toMatchObject({ code: -20002 });
  await trading.advanceTime(3);
  await expect
    .poll(() => pushes.at(-1))
    .toMatchObject({
      kv_order_type: 'smart_rebalance',
      transfer_record: [{ transfer_id, status: 'success' }],
      kv_order_data: { quote_total_investment: '650' },
    });
});

it('ends a transfer with an error when the bot is stopped before it', async () => {
  const trader = await trading.trader(demo, 'quilmo.v2');
  const bot = await createRunning(trader, 'fsa');
  // The transfer asks for the whole spot position, the same coins that the bot sells when it
  // closes.
  const { spot_position: amount } = await dataOf(trader, bot);
  const transfer = { type: 'investment', direction: 'out', coin: 'ETH', amount };
  expect(await trader.bots('POST', `${bot}transfer/`, transfer)).toMatchObject({ code: 0 });
  // The path `/orders/fsa/ID/` splits into an empty text, `orders`, the type and the id, so the
  // first two parts are skipped.
  const [, , type = '', id = ''] = bot.split('/');
  await cancel(trader, type, id);
  // Advance in short steps: the bot sells its coins before the transfer would take place.
  for (let step = 0; step < 10; step += 1) await trading.advanceTime(0.4);
  // `beginClosing` marks the pending transfer as failed, so the investment keeps its 500.
  expect((await trader.bots('GET', bot)).data).toMatchObject({
    status: 'canceled',
    transfer_record: [{ status: 'error' }],
    kv_order_data: { investment: '500' },
  });
});

it('releases profit of a running grid, but no money that its orders need', async () => {
  const trader = await trading.trader(more, 'quilmo.v2');
  // Advance the clock by a minute: then all bots have reacted to the prices of this test, and don't
  // trade for a while.
  await trading.advanceTime(60);
  const releasable = (await trader.bots('GET', '/orders/statistical/extractable_profit/')).data;
  // `worth` knows only the coins in `prices`, and only these have a fixed price here, so the bot
  // must trade one of them.
  const bot = releasable.find(({ base }: { base: string }) => base in prices);
  const maxAmount: number = bot.max_amount;
  const path = `/orders/${bot.kv_order_type}/${bot.kv_order_id}/transfer/`;
  const payload = { type: 'profit', direction: 'out', coin: 'USDT' };
  const before = await worth(trader);
  // Twice the maximum is refused, and the reply names the maximum, so a client can correct its
  // request.
  expect(
    await trader.bots('POST', path, { ...payload, amount: String(maxAmount * 2) }),
  ).toMatchObject({
    code: -30004,
    data: { max_amount: String(maxAmount) },
  });
  expect(await trader.bots('POST', path, { ...payload, amount: String(maxAmount) })).toMatchObject({
    code: 0,
  });
  await trading.advanceTime(3);
  // The account gains exactly the released amount, since USDT counts as 1. The refused request
  // must have paid out nothing.
  expect((await worth(trader)) - before).toBeCloseTo(maxAmount, 6);
});

it('returns all margin that was added to a grid, to the last decimal', async () => {
  const trader = await trading.trader(more, 'quilmo.v2');
  const bot = await createRunning(trader, 'leverage_grid');
  const margin = async () => (await dataOf(trader, bot)).quote_margin;
  const transfer = async (direction: 'in' | 'out', amount: string) => {
    const request = { type: 'margin', direction, coin: 'USDT', amount };
    expect(await trader.bots('POST', `${bot}transfer/`, request)).toMatchObject({ code: 0 });
    await trading.advanceTime(3);
  };
  // Eight decimals make rounding errors likely when the bot adds and subtracts the amount.
  await transfer('in', '14250.12345678');
  await transfer('out', await margin());
  // The comparison is with the text `0`, so even a tiny remainder of the subtraction fails the
  // test.
  expect(await margin()).toBe('0');
});

it('shows no negative balance when bots have borrowed more of a coin than the account holds', async () => {
  const account = 'expired@kestrelvane.example';
  const balances = { USDT: 1000, ETH: 0 };
  await trading.local('POST', 'keys', { account, exchange: 'quilmo.v2', balances });
  const trader = await trading.trader(account, 'quilmo.v2');
  await createRunning(trader, 'leverage_grid', { leverage: '3' });
  const path = '/apis/eapi/v1/quilmo.v2/spot/private/balance/';
  const { ETH, USDT } = (await trader.v2('GET', path)).data.currencies;
  // The bot uses all 1000 USDT and borrows more to buy ETH. The debt must not push the dollars
  // below 0.
  expect(USDT.total).toBe(0);
  // The ETH shown is reduced by the debt, so the total still matches the 1000 USDT put in. A
  // precision of -1 allows a deviation below 5.
  expect(ETH.total * prices.ETH).toBeCloseTo(1000, -1);
});

describe('the figures of a bot', () => {
  const stop = async (trader: Trader, bot: string) => {
    const [, , type = '', id = ''] = bot.split('/');
    await cancel(trader, type, id);
    await trading.advanceTime(20);
  };

  /** Adds up the profit of a stopped arbitrage bot as clients do. */
  const arbitrageProfit = async (trader: Trader, bot: string) => {
    const data = await dataOf(trader, bot);
    const isCoinMargined = bot.includes('cm_fsa');
    // A coin-margined bot gets its funding in the coin, so it is converted at the closing price:
    // 0.001 ETH at 3300 is 3.3 USDT.
    const funding = data.total_funding_fee * (isCoinMargined ? data.closed_price : 1);
    // The amounts are text. Adding them would join them, so both need `Number`, whereas the
    // subtraction of the fees below converts by itself.
    const trades = Number(data.spot_realized_pnl) + Number(data.swap_realized_pnl);
    return funding + trades - data.spot_fee - data.swap_fee;
  };

  it.each(['fsa', 'cm_fsa'])('add up to what a stopped %s has earned', async (type) => {
    const trader = await trading.trader(demo, 'quilmo.v2');
    const before = await worth(trader);
    const bot = await createRunning(trader, type);
    await trading.setPrice('ETH', 3300);
    // Any 25 hours contain each of the three daily funding times at least once, so funding is part
    // of the result.
    await trading.advanceTime(25 * 3600);
    await stop(trader, bot);
    // The stopped bot has sold its coins for USDT, so it doesn't matter that `worth` still counts
    // ETH at 3000 and not at 3300.
    const earned = (await worth(trader)) - before;
    expect(await arbitrageProfit(trader, bot)).toBeCloseTo(earned, 6);
  });

  it('stay right when the investment of an arbitrage bot changes', async () => {
    const trader = await trading.trader(demo, 'quilmo.v2');
    const before = await worth(trader);
    const bot = await createRunning(trader, 'fsa');
    const coins = Number((await dataOf(trader, bot)).spot_position);
    await trading.setPrice('ETH', 3300);
    const change = async (direction: string, coin: string, amount: string) => {
      const transfer = { type: 'investment', direction, coin, amount };
      expect(await trader.bots('POST', `${bot}transfer/`, transfer)).toMatchObject({ code: 0 });
      await trading.advanceTime(3);
      const { spot_position, swap_position, investment } = await dataOf(trader, bot);
      // An arbitrage bot holds as many coins as it has sold short, so price moves cancel out. Each
      // transfer must keep the two sides equal.
      expect(Number(spot_position)).toBeCloseTo(-swap_position, 8);
      return { coins: Number(spot_position), investment: Number(investment) };
    };
    // Paying out half of the coins halves the investment of 500, even though the coins have risen
    // to 3300. The 100 USDT paid in afterwards make it 350.
    const reduced = await change('out', 'ETH', String(coins / 2));
    expect(reduced.coins).toBeCloseTo(coins / 2, 8);
    expect(reduced.investment).toBeCloseTo(250, 6);
    expect((await change('in', 'USDT', '100')).investment).toBeCloseTo(350, 6);
    await stop(trader, bot);
    // The coins that the bot has paid out are worth 300 USDT more than in the prices of `worth`.
    const earned = (await worth(trader)) - before + (coins / 2) * 300;
    expect(await arbitrageProfit(trader, bot)).toBeCloseTo(earned, 6);
  });

  it('include funding fees at the times that clients announce', async () => {
    const trader = await trading.trader(more, 'quilmo.v2');
    const { bots } = await trader.fetchServerState();
    const { kv_order_id: id } = bots.find(
      (bot: { kv_order_type: string }) => bot.kv_order_type === 'fsa',
    );
    const { results } = (await trader.bots('GET', `/orders/fsa/${id}/incomes/`)).data;
    // Turns a time into its hour of the day in UTC: half past eight gives 8.5. A fee at an odd
    // minute would thus add a fraction to the set and fail the test.
    const hours = results.map(({ time }: { time: number }) => (time / 3_600_000) % 24);
    expect(new Set(hours)).toEqual(new Set([0, 8, 16]));
  });

  it('count the dollars in a basket once', async () => {
    const trader = await trading.trader(demo, 'quilmo.v2');
    const bot = await createRunning(trader, 'smart_rebalance', {
      portfolio: [
        { base: 'BTC', percent: '0.4' },
        { base: 'USDT', percent: '0.6' },
      ],
    });
    // Only the BTC share is traded, so only its 160 USDT cost a fee: 160 * 0.0005 = 0.08. The
    // dollars in the basket need no purchase.
    const fees = 400 * 0.4 * 0.0005;
    const running = await dataOf(trader, bot);
    const [bitcoin, dollars] = running.portfolio;
    // The sum must be 399.92. If the 240 USDT of the basket were also part of
    // `current_quote_amount`, it would be about 640.
    expect(
      bitcoin.current_base_amount * prices.BTC +
        Number(dollars.current_base_amount) +
        Number(running.current_quote_amount),
    ).toBeCloseTo(400 - fees, 2);
    await stop(trader, bot);
    const stopped = await dataOf(trader, bot);
    // Selling the BTC costs the fee a second time, which leaves 400 - 0.16 = 399.84.
    expect(
      Number(stopped.portfolio[1].closed_base_amount) + Number(stopped.closed_quote_amount),
    ).toBeCloseTo(400 - 2 * fees, 2);
  });

  it('include the coins that a basket held before each change of its portfolio', async () => {
    const trader = await trading.trader(demo, 'quilmo.v2');
    const bot = await createRunning(trader, 'smart_rebalance');
    const held: string[] = [];
    for (const percents of [
      { BTC: '0.3', SOL: '0.7' },
      { BTC: '0.4', SOL: '0.6' },
    ]) {
      // The amount is read before the change that replaces it. `unshift` puts the latest first,
      // which is the order in which the snapshots are listed.
      held.unshift((await dataOf(trader, bot)).portfolio[0].current_base_amount);
      const portfolio = Object.entries(percents).map(([base, percent]) => ({ base, percent }));
      await trader.bots('POST', `${bot}update_portfolio/`, { portfolio });
    }
    const snapshots: { portfolio: { current_base_amount: string }[] }[] = (
      await trader.bots('GET', `${bot}snapshots/`)
    ).data;
    expect(snapshots.map(({ portfolio }) => portfolio[0]?.current_base_amount)).toEqual(held);
  });

  it.each(['leverage_grid', 'short_leverage_grid', 'loan_grid'])(
    'keep the last liquidation price of a stopped %s',
    async (type) => {
      const trader = await trading.trader(demo, 'quilmo.v2');
      const bot = await createRunning(trader, type);
      const { liquidate_price, liquidate_direction } = await dataOf(trader, bot);
      // A missing or zero price could also stay the same after the stop, so the test first makes
      // sure that there is a real one.
      expect(Number(liquidate_price)).toBeGreaterThan(0);
      await stop(trader, bot);
      expect(await dataOf(trader, bot)).toMatchObject({ liquidate_price, liquidate_direction });
    },
  );

  it('show its balance at even intervals', async () => {
    const trader = await trading.trader(more, 'quilmo.v2');
    const { bots } = await trader.fetchServerState();
    const { kv_order_id: id } = bots.find(
      (bot: { kv_order_type: string; status: string }) =>
        bot.kv_order_type === 'grid_v3' && bot.status === 'open',
    );
    const points = (await trader.bots('GET', `/orders/grid_v3/${id}/history_chart/`)).data;
    const times: number[] = points.map(({ timestamp }: { timestamp: number }) => timestamp);
    const [start = 0, middle = 0, end = 0] = [0, Math.floor(times.length / 2), -1].map((index) =>
      times.at(index),
    );
    expect(times.length).toBeGreaterThan(40);
    // The point in the middle of the list must also lie near the middle of the time, within 0.05.
    // If `recordHistory` didn't thin out old points when its interval grows, they would crowd at
    // the start and the ratio would be too small.
    expect((middle - start) / (end - start)).toBeCloseTo(0.5, 1);
  });

  it.each(['leverage_grid', 'fsa'])(
    'count the margin added to a %s not as profit, but against its liquidation',
    async (type) => {
      const trader = await trading.trader(demo, 'quilmo.v2');
      const bot = await createRunning(trader, type);
      const distanceToLiquidation = async () =>
        Math.abs((await dataOf(trader, bot)).liquidate_price - prices.ETH);
      const distanceBefore = await distanceToLiquidation();
      const transfer = { type: 'margin', direction: 'in', coin: 'USDT', amount: '300' };
      await trader.bots('POST', `${bot}transfer/`, transfer);
      // Ten minutes complete the transfer and let the history gain points that were recorded after
      // it.
      await trading.advanceTime(600);
      // Added margin lets the price move further before the position is liquidated, here by more
      // than 100 USDT.
      expect(await distanceToLiquidation()).toBeGreaterThan(distanceBefore + 100);
      const points = (await trader.bots('GET', `${bot}history_chart/`)).data;
      const { investment, balance, profit } = points.at(-1);
      // The first point was recorded before the transfer and the last one after it, so the margin
      // mustn't appear in the investment.
      expect(investment).toBe(points[0].investment);
      // If the 300 USDT counted as profit, this would be far above 5. The next check requires that
      // the shown balance leaves the margin out as well.
      expect(Math.abs(profit)).toBeLessThan(5);
      expect(balance - investment).toBeCloseTo(profit, 6);
    },
  );
});

it('leaves the total profit of a reverse grid as it was when some of it is released', async () => {
  // BNB isn't among the fixed `prices`, so this test sets its price itself, before the bots react.
  await trading.setPrice('BNB', 600);
  const trader = await trading.trader(more, 'quilmo.v2');
  await trading.advanceTime(60);
  const isReverse = ({ kv_order_type }: { kv_order_type: string }) =>
    kv_order_type === 'short_grid';
  const figures = async () => {
    const { bot_assets } = (await trader.bots('GET', '/assets/today')).data;
    const { investment, total_profit } = bot_assets.find(isReverse);
    return { investment: Number(investment), profit: Number(total_profit) };
  };
  const before = await figures();
  const releasable = (await trader.bots('GET', '/orders/statistical/extractable_profit/')).data;
  const { kv_order_id: id, max_amount } = releasable.find(isReverse);
  await trader.bots('POST', `/orders/short_grid/${id}/transfer/`, {
    type: 'profit',
    direction: 'out',
    coin: 'USDT',
    amount: String(max_amount),
  });
  await trading.advanceTime(3);
  const after = await figures();
  expect(after.profit).toBeCloseTo(before.profit, 4);
  // The payment counts as a withdrawal of invested money: an investment of 900 falls to 890 when
  // 10 are released, and the profit stays.
  expect(after.investment).toBeCloseTo(before.investment - max_amount, 4);
});

it('changes the settings of running bots, and takes the profit of a finished one', async () => {
  const trader = await trading.trader(more, 'quilmo.v2');
  const { bots } = await trader.fetchServerState();
  // Takes the first bot of the given type and status that the account already has. If there is
  // none, reading the id throws and the test fails.
  const find = (type: string, status: string) =>
    bots.find(
      (bot: { kv_order_type: string; status: string }) =>
        bot.kv_order_type === type && bot.status === status,
    ).kv_order_id;
  const data = async (type: string, id: string) =>
    (await trader.bots('GET', `/orders/${type}/${id}/`)).data.kv_order_data;

  const basket = find('smart_rebalance', 'open');
  const named = { user_order_name: 'Savings' };
  const rename = `/orders/smart_rebalance/${basket}/rename/`;
  expect(await trader.bots('POST', rename, named)).toEqual({ code: 0, data: named });
  expect(await data('smart_rebalance', basket)).toMatchObject(named);

  // This bot has completed its strategy, so the request works on a bot that no longer trades.
  const trade = find('smart_trade', 'closed');
  await trader.bots('POST', '/order/take_profit', { kv_order_id: trade });
  expect(await data('smart_trade', trade)).toMatchObject({ profit_taken: true });

  const running = find('grid_pro', 'open');
  // A stop-loss with direction -1 acts when the price is at or below it. It is set above the
  // current price here, so the bot stops as soon as it is advanced.
  const stopLoss = [{ type: 'stop-loss', price: '3100', direction: -1 }];
  await trader.bots('POST', `/orders/grid_pro/${running}/trigger_price/`, stopLoss);
  await trading.advanceTime(10);
  expect(await data('grid_pro', running)).toMatchObject({
    status: 'canceled',
    reason_by: 'loss_stop',
  });
  // The same request is now refused with the code that a repeated cancellation gets, since the bot
  // has stopped.
  expect(
    await trader.bots('POST', `/orders/grid_pro/${running}/trigger_price/`, stopLoss),
  ).toMatchObject({ code: -8 });
});

it('never sends a user the bots of another user', async () => {
  const [one, other] = await Promise.all([
    trading.trader(demo, 'kucoin'),
    trading.trader(more, 'kucoin'),
  ]);
  // Both streams are open before either bot is created, so neither misses a push.
  const [pushesToOne, pushesToOther] = await Promise.all([
    one.listen('/order-stream/orders'),
    other.listen('/order-stream/orders'),
  ]);
  const mine = (await one.create('/orders/:type/', 'grid_v3', 'ETH', grid)).data.kv_order_id;
  const theirs = (await other.create('/orders/:type/', 'grid_v3', 'ETH', grid)).data.kv_order_id;
  await trading.advanceTime(10);
  // Waits until the other user has received pushes. Only then does their absence from the first
  // stream mean something.
  await expect.poll(() => pushesToOther.length).toBeGreaterThan(5);
  // This shows that the first stream works, since an idle stream would pass the next check as
  // well.
  expect(pushesToOne.map((bot) => bot.kv_order_id)).toContain(mine);
  expect(pushesToOne.map((bot) => bot.kv_order_id)).not.toContain(theirs);
  expect(await one.bots('GET', `/orders/grid_v3/${theirs}/`)).toMatchObject({ code: -400 });
});

it('sends no bots to a device that was signed out', async () => {
  const signedOut = await trading.trader(demo, 'kucoin');
  // New frames are appended to this same array. That is why it is later emptied through its
  // length: a new array would receive nothing and prove nothing.
  const pushes = await signedOut.listen('/order-stream/orders');
  await signedOut.signOut();
  const device = await trading.trader(demo, 'kucoin');
  const pushesToDevice = await device.listen('/order-stream/orders');
  // Forget what running bots have pushed so far. From now on, nothing may arrive.
  pushes.length = 0;
  await createRunning(device, 'grid_v3');
  // The second device belongs to the same user and gets the pushes of the new bot. Once they have
  // arrived there, the empty list of the first device is a real result.
  await expect.poll(() => pushesToDevice.length).toBeGreaterThan(5);
  expect(pushes).toEqual([]);
});

it('recommends the most traded pairs for new bots', async () => {
  const trader = await trading.trader(more, 'binance');
  const markets: { exchange: string; base: string; quote: string }[] = await trading.local(
    'GET',
    'markets',
  );
  // Builds the expected list from the market data that clients can read, without the code in
  // `advice`. The suffix `.SWAP` marks the contracts, which are not recommended.
  const mbq = markets
    .filter(
      ({ exchange, base, quote }) =>
        exchange === 'binance' && quote === 'USDT' && !base.endsWith('.SWAP'),
    )
    .map(({ exchange: market, ...pair }) => ({ market, ...pair }));
  const tickers: { base: string; volume_to: number }[] = (
    await trader.v2('POST', '/portfolio/get_tickers_index', '', { mbq })
  ).data;
  tickers.sort((one, other) => other.volume_to - one.volume_to);
  const recommended = (await trader.bots('POST', '/ai/get_pairs', { exchange: 'binance' })).data;
  // The 12 has to match `MAX_RECOMMENDATIONS`. The order is compared too, so the pairs must be
  // sorted by volume, the largest first.
  expect(recommended).toEqual(tickers.slice(0, 12).map(({ base }) => ({ base, quote: 'USDT' })));
});
