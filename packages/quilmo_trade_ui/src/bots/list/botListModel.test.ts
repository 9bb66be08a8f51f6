/*
 * Checks `BotListData` against a simulated service with random but repeatable histories. `bots` is
 * the truth on the service, while `requests` and `pushes` hold what is still on its way to the
 * list. Random steps change the bots, deliver messages late or lose them, and call the list's
 * methods. At the end everything outstanding is delivered, and the list must then equal the
 * running bots of the service, in the same order.
 */
import type { BotOrderPage } from '@kestrelvane/trade_lib';
import { Subject } from 'rxjs';
import { expect, test } from 'vitest';
import { botOf } from '../__fixtures__/bots';
import { OrderListStatus, OrderPairType } from '../types/tradeEnums';
import { BotListData } from './BotListData';
import { getOrderListData, updateOrderList } from './orderSections';

interface Bot {
  id: number;
  profit: number;
  isRunning: boolean;
}

interface PendingRequest {
  token?: string;
  answer: Subject<BotOrderPage>;
  /**
   * The service's response. It is created some time before the list receives it, so that it can be
   * outdated by then.
   */
  page?: BotOrderPage;
}

const PAGE = 3;
const btc = { base: 'BTC', baseDisplay: 'BTC', quote: 'USDT' };

/**
 * The id also serves as the creation time, so sorting by id sorts by age.
 */
const recordOf = ({ id, profit, isRunning }: Bot) =>
  botOf(
    'grid_v3',
    { grid_profit: profit },
    { kv_order_id: id, create_time: id, status: isRunning ? 'open' : 'canceled' },
  );

/**
 * Creates a function that returns random integers from 0 to `sides` - 1. The same seed gives the
 * same numbers, so that a failure can be repeated.
 */
const diceOf = (seed: number) => {
  let state = seed;
  return (sides: number) => {
    // The mask keeps the state within 31 bits and never negative, so the remainder below is a
    // valid index.
    state = (Math.imul(state, 1_103_515_245) + 12_345) & 0x7fffffff;
    // The lowest bits of such a generator repeat after a few calls, so they are dropped.
    return (state >> 8) % sides;
  };
};

/**
 * Simulates responses and pushes that arrive in random order while the user scrolls and reloads.
 */
const simulate = (seed: number) => {
  const roll = diceOf(seed);
  // For an empty list this gives undefined, and the callers then skip the step.
  const pick = <T>(list: readonly T[]) => list[roll(list.length || 1)];
  const data = new BotListData();
  let bots: Bot[] = [];
  let requests: PendingRequest[] = [];
  let pushes: Bot[] = [];
  let isConnected = true;

  const running = () => bots.filter(({ isRunning }) => isRunning).sort((a, b) => b.id - a.id);
  // Changes the bot on the service. While disconnected no push is created, so only a reload can
  // tell the list about the change.
  const change = (bot: Bot) => {
    bots = [...bots.filter(({ id }) => id !== bot.id), bot];
    if (isConnected) pushes.push(bot);
  };
  const changeOne = (make: (bot: Bot) => Partial<Bot>) => {
    const bot = pick(running());
    if (bot) change({ ...bot, ...make(bot) });
  };
  const fetchPage = (token?: string) => {
    const answer = new Subject<BotOrderPage>();
    requests.push({ token, answer });
    return answer;
  };
  // Freezes the page as the service sees it now; later changes don't alter it. The token is the id
  // of the last bot on the page, and the next page holds the smaller ids. With running bots 5 to
  // 1, the first page is 5, 4, 3 with token "3", and the second is 2, 1 without a token.
  const createResponse = (request = pick(requests)) => {
    if (!request || request.page) return;
    const rest = running().filter(({ id }) => !request.token || id < Number(request.token));
    const page = rest.slice(0, PAGE);
    const nextPageToken = rest.length > PAGE ? String(page.at(-1)?.id) : null;
    request.page = { orders: page.map(recordOf), nextPageToken };
  };
  const answer = (request = pick(requests)) => {
    createResponse(request);
    requests = requests.filter((other) => other !== request);
    if (request?.page) request.answer.next(request.page);
  };
  const deliver = () => {
    // Delivers the pushes of different bots in any order, but those of the same bot in their own
    // order.
    const { id } = pick(pushes) ?? {};
    // Pushes are appended as they occur, so the first match is the oldest one of this bot.
    const next = pushes.find((bot) => bot.id === id);
    pushes = pushes.filter((bot) => bot !== next);
    if (next) data.push(recordOf(next));
  };
  const disconnect = () => {
    isConnected = false;
    pushes = [];
  };
  const connect = () => {
    if (!isConnected) data.reload();
    isConnected = true;
  };

  // Repeated entries make a step likelier: `deliver` has 3 of 15 places, whereas each of the four
  // rare actions at the end has a quarter of one place.
  const steps = [
    () => change({ id: bots.length + 1, profit: 0, isRunning: true }),
    () => changeOne(({ profit }) => ({ profit: profit + 1 })),
    () => changeOne(() => ({ isRunning: false })),
    ...[deliver, deliver, deliver, connect],
    ...[() => createResponse(), () => answer(), () => answer()],
    ...[() => data.loadNextPage(), () => data.loadNextPage()],
    () => data.setVisibleIds(data.state.value.orders.filter(() => roll(2)).map(({ id }) => id)),
    () => data.reloadUnlessLoading(),
    () =>
      pick([disconnect, () => data.refresh(), () => data.reload(), () => data.open(fetchPage)])?.(),
  ];
  data.open(fetchPage);
  for (let step = 0; step < 100; step += 1) pick(steps)?.();

  // Reconnecting comes first, because its reload makes up for lost pushes. Then each round answers
  // all requests and asks for the next page; one round per bot is enough, as a page with a
  // successor holds three bots.
  connect();
  while (pushes.length > 0) deliver();
  for (let page = 0; page < bots.length; page += 1) {
    data.setVisibleIds(data.state.value.orders.map(({ id }) => id));
    while (requests.length > 0) answer();
    data.loadNextPage();
  }
  return { onServer: running().map(recordOf), listed: data.state.value.orders };
};

test('after random pushes, responses and reloads the list shows the bots of the service', () => {
  for (let seed = 0; seed < 150; seed += 1) {
    const { onServer, listed } = simulate(seed);
    // The comparison uses the sections that the list shows, since ended bots don't belong in the
    // running one even if the data still holds them.
    const [{ data }] = getOrderListData(
      OrderListStatus.running,
      OrderPairType.all,
      updateOrderList(listed, btc),
    );
    expect(data, `seed ${seed}`).toEqual(onServer);
  }
});
