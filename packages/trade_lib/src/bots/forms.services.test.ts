/*
 * Runs the requests behind the bot forms against services that are started locally: suggested
 * pairs and ranges, bots of other users, fee rates and limits, and the checks of whether a balance
 * is enough. The tests share one set of services, started once with ETH at 3000, and the ranges
 * and grids below are placed around that price. The last test builds up in steps: a grid that is
 * too poor is refused, the amounts from the refusal are fed back until it passes, and then
 * injected faults separate a refusal from a lost connection.
 */
import { afterAll, beforeAll, expect, it } from 'vitest';
import { startLocalServices } from '../__fixtures__/localServices';
import { isAnswerLost } from '../errors/refusal';
import { answerOf, BOT_USER, tradeAPIOf } from './__fixtures__/tradeAPI';
import type { OldGridCheck } from './oldGridChecks';

let services: Awaited<ReturnType<typeof startLocalServices>>;

beforeAll(async () => {
  services = await startLocalServices();
  await services.startAppOf(BOT_USER);
  // The price has to be set before the tests run, because they expect suggested ranges to enclose
  // 3000 and use it as the `check_price` of a grid.
  await services.local('price', { base: 'ETH', price: 3000 });
});
afterAll(() => services.stop());

const api = () => tradeAPIOf('binance');
const pair = ['binance', 'ETH', 'USDT'] as const;

it('suggests pairs and ranges for new bots', async () => {
  const range = await answerOf(api().requireAIStrategyWithSymbol(...pair));
  expect(range.low).toBeLessThan(3000);
  expect(range.high).toBeGreaterThan(3000);
  expect((await answerOf(api().requireIGAIStrategy(...pair))).low).toBeLessThan(3000);

  const [best] = await answerOf(api().requireTopGridAIStrategy('binance'));
  expect(best).toMatchObject({ quote: 'USDT', annualized: expect.any(Number) });
  const markets = ['binance', 'okex'];
  for (const suggested of [
    api().requireTopGridAIStrategyBatch(markets),
    api().requireStableAIStrategyBatch(markets),
    api().requireMainStreamAIStrategyBatch(markets),
  ]) {
    // Comparing sets ignores the order and the number of suggestions, but still requires at least
    // one for both markets and none for another market.
    expect(new Set((await answerOf(suggested)).map(({ market }) => market))).toEqual(
      new Set(markets),
    );
  }
  expect(await answerOf(api().requireAITradePairWithMarket('binance'))).not.toEqual([]);
  const [detail] = await answerOf(api().requireAITradePairDetailWithMarket('binance'));
  // With an empty list `detail` is undefined, and the assertion fails instead of the property
  // access.
  expect(detail?.volume).toBeGreaterThan(0);
});

it('shows the bots of other users, and the profit of the user’s own', async () => {
  const pool = await answerOf(api().requestBotPoolData('grid_pro', undefined, 'ETH', 'BTC'));
  // The cast only names the two fields that this test reads; it checks nothing at run time.
  const [bot] = pool.data as { bot_id: string; base: string }[];
  expect(bot?.base).toBe('ETH');
  // The bot to copy comes from the pool above. If the pool is empty, the assertion on `base` has
  // already failed, so the empty id is not sent.
  expect(await answerOf(api().copyTradingBot(bot?.bot_id ?? ''))).toMatchObject({ code: 0 });
  expect(await answerOf(api().requestMyBotData('grid_pro'))).toMatchObject({ code: 0 });
  expect(await answerOf(api().requestStrategyScores())).not.toEqual([]);
  expect(await answerOf(api().requestGridProfitData('grid_pro'))).toHaveProperty('total_profit');
  const ratio = await answerOf(api().requestGridProPairsBearishRatio('ETH', 'USDT'));
  expect(ratio).toMatchObject({ data: { bearish_ratio: expect.any(Number) } });
});

it('loads the fee rates and limits of a pair', async () => {
  const symbol = await answerOf(api().getSymbolInfoObservable('ETH', 'USDT'));
  const rates = [
    await answerOf(api().queryExchangeFeeRate('binance')),
    await answerOf(tradeAPIOf('kucoin').queryExchangeFeeRate('kucoin', 'ETH/USDT')),
    await answerOf(tradeAPIOf('quilmo.v2').queryExchangeFeeRate('quilmo.v2', 'ETH/USDT')),
    (await answerOf(api().queryQuilmoFeeRate('ETH', 'USDT'))).makerFeeRate,
    (await answerOf(api().requestSwapFee())).taker,
  ];
  // The rates arrive in different shapes, so each is converted first. A missing rate becomes NaN
  // or 0, and both fail the comparison.
  for (const rate of rates) expect(Number(rate)).toBeGreaterThan(0);
  const limits = await answerOf(api().queryTradeLimit('2000', '4000', symbol));
  expect(Number(limits.cost.min)).toBeGreaterThan(0);
  expect(await answerOf(api().queryAipLimit(symbol, 'binance'))).toHaveProperty('cost.min');
  expect(await answerOf(api().queryAipBackTest('ETH', 'USDT', 'binance'))).toMatchObject({
    profit_percent: expect.stringMatching(/\d/),
  });
  const { leverage_levels } = await answerOf(api().requestBinanceLeverageConfigures('binance'));
  // This passes when the first table lists at least one string; the other entries are not checked.
  expect(leverage_levels[0]?.symbols).toEqual(expect.arrayContaining([expect.any(String)]));
  expect(await answerOf(api().fetchFutureSpotFundingFeeRate())).not.toEqual([]);
  expect(await answerOf(api().fetchCoinMarginedFundingFeeRate())).not.toEqual([]);
});

it('rejects a grid that the user can’t pay for, and shows how much it needs', async () => {
  const symbol = await answerOf(api().getSymbolInfoObservable('ETH', 'USDT'));
  // Only the investment and the leverage vary between calls. Giving a leverage also changes the
  // order type from `grid_pro` to `leverage_grid`.
  const checkGrid = (investment: number, leverage?: number) =>
    answerOf(
      api().checkGridOrderCanCreate({
        kv_order_type: leverage ? 'leverage_grid' : 'grid_pro',
        symbol,
        market: 'binance',
        top: '4000',
        bottom: '2000',
        row: 20,
        earn_coin: 'USDT',
        trend: 'long',
        grid_type: 'arithmetic',
        leverage,
        quote_total_investment: String(investment),
      }),
    );
  for (const leverage of [undefined, 3]) {
    // An investment of 1 is meant to be too small, because the refusal is what carries the minimum
    // used in the next steps.
    const refusal = await checkGrid(1, leverage);
    expect(refusal.result).toBe(false);
    // Borrowed money counts towards the minimum, so the user's own part may be smaller.
    const own = Number(refusal.min_quote_investment) / (leverage ?? 1);
    // Tests both sides of the limit. If the minimum were 300 at leverage 3, `own` would be 100: 90
    // is refused and 100 is accepted.
    expect(await checkGrid(own * 0.9, leverage)).toMatchObject({ result: false });
    expect(await checkGrid(own, leverage)).toMatchObject({ result: true });
  }

  // `per_volume` is left out while `volume_reset` is 1 and `check_price` is set, so the check has
  // to fill it in. The coins are in lower case, and the pair must be found all the same.
  const grid: OldGridCheck = {
    market: 'binance',
    base: 'eth',
    quote: 'usdt',
    top: 4000,
    bottom: 2000,
    row_cnt: 20,
    got_base_amount: '0',
    got_quote_amount: '10',
    volume_reset: 1,
    check_price: 3000,
  };
  const need = await answerOf(api().checkGridRequireBalance(grid));
  // `needQuote` must be a string from the service: the fallback for an unsuccessful answer without
  // a refusal would give the number 0.
  expect(need).toMatchObject({ enough: false, needQuote: expect.any(String) });
  // The check writes into the record it receives, so the volume and the limits are read from
  // `grid` itself.
  expect(Number(grid.per_volume)).toBeGreaterThan(0);
  expect(grid.limits).toEqual(symbol.limit);

  // The copy owns exactly what the service asked for and keeps the volume that was filled in
  // above. `grid` stays too poor for the checks with faults below.
  const rich = {
    ...grid,
    got_quote_amount: need.needQuote ?? 0,
    got_base_amount: need.needBase ?? 0,
  };
  expect(await answerOf(api().checkGridRequireBalance(rich))).toMatchObject({ enough: true });
  const volume = await answerOf(api().requireGridPervolume({ ...rich, balance_percent: '0.5' }));
  // A rejected request would give -1, so a positive figure shows that the service calculated a
  // volume.
  expect(Number(volume)).toBeGreaterThan(0);

  const infinity = { exchange: 'binance', base: 'ETH', quote: 'USDT', bottom: '2000' };
  const amounts = { rate: '0.01', base_amount: '0', quote_amount: '10', invest: '5000' };
  expect(await answerOf(api().checkIGBalanceEnough({ ...infinity, ...amounts }))).toMatchObject({
    code: 'INSUFFICIENT_FUNDS',
  });

  // Three refusals cover the three calls that follow. Each call turns a refusal into an ordinary
  // value: not enough, -1, or an investment of 0.
  await services.local('faults', { path: '/order/', kind: 'refuse', times: 3 });
  expect(await answerOf(api().checkGridRequireBalance(grid))).toMatchObject({ enough: false });
  expect(await answerOf(api().requireGridPervolume(grid))).toBe(-1);
  expect(await answerOf(api().checkIGBalanceEnough({}))).toMatchObject({ invest: 0 });

  // A lost connection is an error, not an answer about balances or limits.
  await services.local('faults', { path: '/order/', kind: 'cut', times: 4 });
  // `isAnswerLost` receives the error and its result becomes the value. A check that wrongly gave
  // an answer would yield that answer instead of true, and the assertion would fail.
  expect(await answerOf(api().checkGridRequireBalance(grid)).catch(isAnswerLost)).toBe(true);
  expect(await answerOf(api().requireGridPervolume(grid)).catch(isAnswerLost)).toBe(true);
  expect(await answerOf(api().checkIGBalanceEnough({})).catch(isAnswerLost)).toBe(true);
  expect(await answerOf(api().queryAipLimit(symbol, 'binance')).catch(isAnswerLost)).toBe(true);
});
