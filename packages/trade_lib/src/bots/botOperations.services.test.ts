/*
 * Exercises the bot operations end to end against services started locally: a test changes a bot
 * through the API and then reads the bot or its transfers again to see the effect. One set of
 * services and one API, both created before the first test, serve the whole file. Nothing here
 * resets them between tests, so what one test changes is still there for the next. Where an effect
 * needs time, the test first tells the services that some seconds have passed.
 */
import { afterAll, beforeAll, expect, it } from 'vitest';
import { startLocalServices } from '../__fixtures__/localServices';
import type { ExchangeOrderType } from '../enums/tradeEnums';
import { answerOf, BOT_USER, fetchAllBots, tradeAPIOf } from './__fixtures__/tradeAPI';

let services: Awaited<ReturnType<typeof startLocalServices>>;
let api: ReturnType<typeof tradeAPIOf>;

beforeAll(async () => {
  services = await startLocalServices();
  await services.startAppOf(BOT_USER);
  api = tradeAPIOf('quilmo.v2');
});
afterAll(() => services.stop());

/**
 * Takes the first bot of the answer, so "newest" rests on the order in which the service lists
 * bots.
 */
async function fetchNewestRunningBot(orderType: ExchangeOrderType) {
  const { orders } = await answerOf(
    api.queryAllBotOrdersV4({ status: 'running', orderTypes: [orderType] }),
  );
  const [bot] = orders;
  // The last test expects this exact text as its sign that no bot of the type is left, so the two
  // must change together.
  if (!bot) throw new Error(`no ${orderType} runs`);
  return bot;
}

/**
 * Reduces each transfer to its id and status, so that `toEqual` also fails when the bot has a
 * transfer that the test didn't start.
 */
const fetchTransfers = async (type: string, id: string) =>
  (await answerOf(api.queryTransferRecord(type, id))).map(({ transfer_id, status }) => [
    transfer_id,
    status,
  ]);

it('adds margin to a bot, and withdraws profit from another', async () => {
  const { id } = await fetchNewestRunningBot('leverage_grid');
  const margin = { type: 'margin', direction: 'in', amount: '20', coin: 'USDT' } as const;
  const charged = await answerOf(api.transferMargin('leverage_grid', id, margin));
  expect(await fetchTransfers('leverage_grid', id)).toEqual([[charged.transfer_id, 'processing']]);

  // This must be another bot than the one that got the margin: each list below is expected to hold
  // exactly one transfer.
  const [rich] = await answerOf(api.getAllReleaseProfit());
  if (!rich) throw new Error('no bot has profit to release');
  const { orderType, orderId, withdrawCurrency: coin } = rich;
  const profit = { type: 'profit', direction: 'out', amount: '0.01', coin } as const;
  const released = await answerOf(api.transferProfit(orderType, orderId, profit));

  await services.local('time', { seconds: 3 });
  expect(await fetchTransfers('leverage_grid', id)).toEqual([[charged.transfer_id, 'success']]);
  expect(await fetchTransfers(orderType, orderId)).toEqual([[released.transfer_id, 'success']]);
});

it('restarts a bot that had run out of money, but not a running bot', async () => {
  const { orders } = await answerOf(
    api.queryAllBotOrdersV4({ status: 'running', orderTypes: ['aip'] }),
  );
  // The service's "running" list also holds bots whose `isRunning` is false, so the status filter
  // alone doesn't tell the two kinds apart.
  const stopped = orders.find((order) => !order.isRunning);
  const running = orders.find((order) => order.isRunning);
  expect(await answerOf(api.recoverGridOrder(stopped?.id ?? ''))).toBe(true);
  // `recoverGridOrder` turns every error into `false`, which is how a refusal by the service
  // arrives here.
  expect(await answerOf(api.recoverGridOrder(running?.id ?? ''))).toBe(false);
});

it('changes the price that starts an arbitrage', async () => {
  const { id: orderId } = await fetchNewestRunningBot('fsa');
  // The direction goes in as text and is sent as a number. The price is sent as the text "0.03"
  // and is read back as the number 0.03.
  const change = { orderId, orderType: 'fsa', priceType: 'price_diff_limit', direction: '1' };
  await answerOf(api.changeOrderTriggerPrices({ ...change, triggerPrices: '0.03' }));
  expect((await fetchNewestRunningBot('fsa')).exchangeFSAOrder).toMatchObject({
    priceDiffLimit: 0.03,
  });
});

it('adds up the value of all bots', async () => {
  const { botAssets, initAssets } = await answerOf(api.queryCurrentDayProfitAndLoss());
  expect(initAssets).toBeGreaterThan(0);
  const investments = botAssets.map(({ investment }) => investment);
  // `toSorted` works on a copy, so this compares the order in which the bots arrived with a
  // descending one.
  expect(investments).toEqual(investments.toSorted((a, b) => b - a));
  const percent = botAssets.reduce((sum, { investPercent }) => sum + investPercent, 0);
  // The percentages are floating-point numbers, so their sum may miss 100 by a rounding error; six
  // digits allow a difference below 0.0000005.
  expect(percent).toBeCloseTo(100, 6);
  expect(botAssets).toContainEqual(expect.objectContaining({ baseDisplay: 'BTC/ETH/SOL' }));
});

it('pages through the history, and leaves out only the unreadable record', async () => {
  const record = { kv_order_id: 'b0', kv_order_type: 'grid_v3', exchange: 'nowhere' };
  await services.local('bots', { account: BOT_USER, record });
  const ids = (await fetchAllBots(api, { status: 'finished' })).map(({ id }) => id);
  const count = await answerOf(api.getMarketBotOrdersCountByStatus({ status: 'finished' }));
  expect(ids.length).toBeGreaterThanOrEqual(count);
  expect(count).toBeGreaterThan(20);
  // A bot that appeared on two pages would make the set smaller than the list.
  expect(new Set(ids).size).toBe(ids.length);
  expect(ids).not.toContain('b0');
});

it('shows the purchases of a DCA bot', async () => {
  const { id } = await fetchNewestRunningBot('aip');
  const [latest] = await answerOf(api.queryAIPOrTWAPCustomOrdersOnce(id));
  expect(latest).toMatchObject({ state: 'filled', exchangeCustomOrder: { side: 'buy' } });
  expect(latest?.exchangeCustomOrder?.avgDealPrice).toBeGreaterThan(0);
});

it('stops all bots of a type at once', async () => {
  await answerOf(api.cancelAllOrderObservable({ kv_order_type: 'twap' }));
  await services.local('time', { seconds: 10 });
  await expect(fetchNewestRunningBot('twap')).rejects.toThrow('no twap runs');
});
