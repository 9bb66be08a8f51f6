/*
 * Follows a running bot of each grid type through local services and checks that its counts, open
 * orders, history and paired orders agree with each other. The cases share the services and their
 * clock, so the hours that one case adds have also passed for the next.
 */
import { afterAll, beforeAll, expect, it } from 'vitest';
import { startLocalServices } from '../__fixtures__/localServices';
import { answerOf, BOT_USER, fetchAllBots, tradeAPIOf } from './__fixtures__/tradeAPI';
import type { GridPairedOrder } from './pairedOrders';

let services: Awaited<ReturnType<typeof startLocalServices>>;

beforeAll(async () => {
  services = await startLocalServices();
  await services.startAppOf(BOT_USER);
});
afterAll(() => services.stop());

it.each(['grid', 'ig', 'grid_pro'] as const)('shows a bot of type %s at work', async (type) => {
  const api = tradeAPIOf('quilmo.v2');
  const [bot] = await fetchAllBots(api, { status: 'running', orderTypes: [type] });
  const id = bot?.id ?? '';
  const fetchDetails = async () => {
    const info = await answerOf(api.getQueryGridBasicInfoObservable(id, type));
    const open = await answerOf(api.getQueryGridOpenOrdersObservable(id, type));
    const history = await answerOf(api.queryGridProBalanceSequence(type, id));
    return { ...info, open, history };
  };
  const before = await fetchDetails();
  expect(before.gridOrder).toMatchObject({ id, orderType: type, isRunning: true });
  // The count is derived from counters in the bot's record and the list comes from another
  // request, so this compares two sources.
  expect(before.openOrdersCount).toBe(before.open.length);
  // An open order shows a fee of 0 because its fee fields are dropped before conversion.
  expect(before.open[0]).toMatchObject({ exchangeCustomOrder: { filled_amount: 0, fee: 0 } });

  // Six hours pass, in which the bot must close further orders for the strict comparisons below to
  // hold.
  await services.local('time', { seconds: 21_600 });
  const after = await fetchDetails();
  expect(after.closeOrdersCount).toBeGreaterThan(before.closeOrdersCount);
  expect(after.history.previous_history_trx).toBeGreaterThan(before.history.previous_history_trx);

  const cycles: GridPairedOrder[] = [];
  // Undefined requests the first page; a page without a token is the last one.
  let pageToken: string | null | undefined;
  do {
    const page = await answerOf(api.queryGridPairedCloseOrderList(id, type, pageToken));
    cycles.push(...page.pairedOrderList);
    pageToken = page.nextPageToken;
  } while (pageToken);
  const latest = await answerOf(api.getQueryGridCloseOrdersObservable(id, 30, type));
  // The pages must begin with the same cycles, in the same order, as the single request for 30.
  expect(cycles.slice(0, 30)).toEqual(latest);
  const orders = cycles.flatMap(({ buyOrder, sellOrder }) => [buyOrder, sellOrder]);
  // A cycle may lack one side, which adds no id here. An order that appeared on two pages would
  // make the set smaller than the list.
  const ids = orders.flatMap((order) => order?.id ?? []);
  expect(new Set(ids).size).toBe(ids.length);
});
