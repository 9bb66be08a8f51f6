/*
 * These tests call the trade API against local services that keep their state. The services start
 * once for the whole file, so renamed bots, moved time and converted coins remain for the tests
 * that follow. `runningBot` supplies a bot of the wanted type, and `services.local` moves the time
 * or makes requests fail, which shows how the library behaves when an answer doesn't arrive.
 */
import { firstValueFrom } from 'rxjs';
import { afterAll, beforeAll, expect, it } from 'vitest';
import { startLocalServices } from '../__fixtures__/localServices';
import { answerOf, BOT_USER, fetchAllBots, tradeAPIOf } from '../bots/__fixtures__/tradeAPI';
import type { ExchangeOrderType } from '../enums/tradeEnums';

let services: Awaited<ReturnType<typeof startLocalServices>>;

beforeAll(async () => {
  services = await startLocalServices();
  // The tests need a user who already owns bots, since none of them creates one.
  await services.startAppOf(BOT_USER);
});
afterAll(() => services.stop());

const api = () => tradeAPIOf('quilmo.v2');

async function runningBot(type: ExchangeOrderType) {
  const bots = await fetchAllBots(api(), { status: 'running', orderTypes: [type] });
  // Choose a bot that is already trading: others may still wait for their trigger price.
  const bot = bots.find(({ innerStatus }) => innerStatus === 'running');
  // Stops with a clear message if the services have no such bot, instead of failing later on an
  // undefined id.
  if (!bot) throw new Error(`no ${type} runs`);
  return bot;
}

it('renames a rebalance bot, changes its rules, and lists its trades', async () => {
  const { id, quote, orderType } = await runningBot('smart_rebalance');
  expect(await answerOf(api().modifySRBotName('Mine', orderType, id))).toBe('Mine');
  const rules = {
    rebalance_enabled: true,
    rebalance_trigger_type: 'threshold',
    rebalance_param: '0.01',
  };
  await firstValueFrom(api().modifySRRules(rules, orderType, id));
  // Moves the time ahead by one day, 24 × 3,600 seconds, so that the bot has trades to list under
  // its new rules.
  await services.local('time', { seconds: 86_400 });

  const { records } = await answerOf(api().querySROrderRecords({ orderType, orderId: id, quote }));
  // Entries marked `noRecord` hold no trades, so the first of the others is checked.
  const [traded] = records.filter(({ noRecord }) => !noRecord);
  expect(traded?.detail[0]).toMatchObject({ side: expect.any(String) });
  expect(traded?.detail[0]?.averagePrice).toBeGreaterThan(0);

  // The shares are fractions of the portfolio and add up to 1.
  const portfolio = [
    { base: 'BTC', percent: '0.5' },
    { base: 'ETH', percent: '0.5' },
  ];
  await firstValueFrom(api().smartRebalanceUpdatePortfolio(id, portfolio));
  const [before] = await answerOf(api().querySRModifyCoinRecord(id));
  expect(before?.portfolio[0]).toMatchObject({ baseDisplay: expect.any(String) });
});

it('reads the income of an arbitrage bot, and interrupts its adjustment', async () => {
  const { id } = await runningBot('fsa');
  // The path `results.0` demands at least one entry, not just a list.
  expect(await answerOf(api().fetchFutureSpotIncome(id))).toHaveProperty('results.0');
  expect(await answerOf(api().interruptFsaAdjustPosition('fsa', id))).toBe(id);
  // The source of the rate depends on the exchange, but the time must be in milliseconds and in
  // the future for both.
  for (const exchange of ['quilmo.v2', 'binance']) {
    const rate = await answerOf(api().queryFutureFundingRate('BTC.SWAP', 'USDT', exchange));
    expect(rate.time).toBeGreaterThan(Date.now());
  }
});

it('lists closed pairs, and treats all others as open', async () => {
  const closed = await answerOf(api().querySymbolsStatus());
  // Status 2 marks a closed pair; 0, expected further down, is what a pair gets when its status
  // can't be read.
  const [pair] = closed.filter(({ status }) => status === 2);
  if (!pair) throw new Error('no pair is closed');
  expect(await answerOf(api().querySymbolStatus(pair))).toEqual(pair);
  const info = await answerOf(api().queryCoinTransferInfo());
  expect(info.spotCoins).toEqual(closed);
  expect(info.futureCoins[0]).toMatchObject({ futureUsdtStatus: 'ENABLED' });

  // With the connection cut, neither query may fail: one falls back to an open pair, the other to
  // empty lists.
  await services.local('faults', { path: 'symbol_status|spot_futures', kind: 'cut', times: 2 });
  expect(await answerOf(api().querySymbolStatus(pair))).toMatchObject({ status: 0 });
  expect(await answerOf(api().queryCoinTransferInfo())).toEqual({ spotCoins: [], futureCoins: [] });
});

it('converts stablecoins only once, even when the answer is lost', async () => {
  // Asks for the balance anew at each call. A missing USDT row counts as 0.
  const dollars = async () => {
    const balances = await answerOf(api().getBalanceOnceObservable());
    return balances.find(({ currency }) => currency === 'USDT')?.available ?? 0;
  };
  const before = await dollars();
  // The service carries out the conversion, but its answer never arrives, so the caller sees an
  // error although the coins have moved.
  await services.local('faults', { path: '/convert/', kind: 'lost', times: 1 });
  const conversion = firstValueFrom(api().convertStableCoin('USDT', 'USDC', '100'));
  await expect(conversion).rejects.toBeDefined();
  // A second attempt by the library would have taken 200 instead of 100. The comparison allows for
  // rounding.
  expect(await dollars()).toBeCloseTo(before - 100);
});

it('reads the assets at the start of the day, and the balance of a bot', async () => {
  const assets = await answerOf(api().getSpotAndFundTodayInitAsset());
  expect(assets.spotInitAssets).toBeGreaterThan(0);
  const { id } = await runningBot('grid_pro');
  // The id limits the answer to this bot, so the first entry must be its balance.
  const [botBalance] = await answerOf(api().fetchQuilmoStrategyBalance(id));
  expect(botBalance).toMatchObject({ strategyId: id, strategyTag: 'grid_pro' });
});
